namespace Veloria.Client;

// Awakening, soul swap and rebirth.
partial class TcpSendBuf
{
    public void AwakeRequest(int heroId) => Send(new PBAwakeRequest { hid = heroId });

    public void SoulExchangeRequest(int userId, int targetId, int num) =>
        Send(new PBSoulExchangeRequest { useId = userId, targetId = targetId, num = num });

    public void ReqReliveHome(int heroId) => Send(new PBReliveHomeRequest { hid = heroId });

    public void ReqReliveSave(int heroId) => Send(new PBReliveSaveRequest { hid = heroId });
}
