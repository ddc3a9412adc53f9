namespace Veloria.Client;

partial class GameClient
{
    /// <summary>Whatever was on its way is lost, and only the server knows whether it was booked.</summary>
    [On(SessionEvent.Renewed)]
    static void ReloadTower() => TowerUI.Opened?.Reload();

    [On(SessionEvent.LoggedOut)]
    static void ForgetTower() => TowerUI.Existing?.ForgetPlayer();
}
