namespace Veloria.Client;

partial class GameClient
{
    [On(SessionEvent.LoggedOut)]
    void ForgetChosenJewel() => jewelId = heroId = jewelChipId = 0;
}
