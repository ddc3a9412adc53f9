namespace Veloria.Client;

partial class GameClient
{
    [On(SessionEvent.LoggedOut)]
    void ForgetHome()
    {
        MainBtnUI.Existing?.ForgetPlayer();
        PlayerInfoUI.Existing?.ForgetPlayer();
        UpgradeUI.Existing?.ForgetPlayer();
        RedPointManager.Instance.ClearPointState();
    }
}
