namespace Veloria.Client;

partial class GameClient
{
    [On(SessionEvent.LoggedOut)]
    void ForgetDots() => RedPointManager.Instance.ClearPointState();
}
