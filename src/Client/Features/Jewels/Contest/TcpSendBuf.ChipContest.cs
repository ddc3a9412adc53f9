namespace Veloria.Client;

partial class TcpSendBuf
{
    public void JewelRivalRequest(int chipId) => Send(new PBJewelRivalRequest { chipId = chipId });

    public void JewelFightRequest(string target) =>
        Send(new PBJewelFightRequest { target = target, chipId = Client.jewelChipId });

    public void JewelFightEndRequest(int win) => Send(new PBJewelEndFightRequest
    {
        self = OwnId,
        target = Client.jewelTarget,
        win = win,
        chipId = Client.jewelChipId,
    });
}
