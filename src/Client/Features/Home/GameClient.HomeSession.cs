namespace Veloria.Client;

partial class GameClient
{
    [On(SessionEvent.LoggedOut)]
    static void ForgetHome()
    {
        MainBtnUI.Existing?.ForgetPlayer();
        PlayerInfoUI.Existing?.ForgetPlayer();
    }
}
