namespace Veloria.Client;

partial class GameClient
{
    [On(SessionEvent.DayBegan)]
    void RefreshGear()
    {
        if (EquipIntensifyUI.Existing != null) TcpSendBuf.Instance.ReqHero();
    }

    // The next player may not have reached the pages that this one left open.
    [On(SessionEvent.LoggedOut)]
    void ForgetGearPages()
    {
        EquipIntensifyUI.Existing?.CurrentState = EquipIntensifyUI.StrengthenPage;
        EquipIntensifyInfoUI.Existing?.Type = SuitIntensifyType.Strong;
    }
}
