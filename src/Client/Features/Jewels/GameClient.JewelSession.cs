namespace Veloria.Client;

partial class GameClient
{
    [On(SessionEvent.LoggedOut)]
    void ForgetChosenJewel()
    {
        jewelId = heroId = jewelChipId = 0;
        JewelUI.Existing?.CurrentPage = JewelUI.StrengthenPage;
        JewelComponentUI.Existing?.ForgetAccount();
    }

    // What was under way when the connection broke may or may not have been booked.
    [On(SessionEvent.Renewed)]
    void AbandonJewelGrab() => JewelComponentUI.Existing?.AbandonGrab();
}
