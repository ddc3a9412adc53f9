namespace Veloria.Client;

partial class GameClient
{
    [On(SessionEvent.DayBegan)]
    void RefreshGear()
    {
        if (EquipIntensifyUI.Existing != null) TcpSendBuf.Instance.ReqHero();
    }
}
