namespace Veloria.Client;

partial class GameClient
{
    /// <summary>Whatever was on its way is lost, and only the server knows whether it was booked.</summary>
    [On(SessionEvent.Renewed)]
    void ReloadTower() => TowerUI.Opened?.Reload();

    [On(SessionEvent.LoggedOut)]
    void ForgetTower() => FightRender.Instance.TowerResponse = null;

    [AsksAtStart(OpenUILevel.TOWER, Order = 60)]
    void AskForTower() => TcpSendBuf.Instance.TowerHomeRequest();

    [OnLevelUp(OpenUILevel.TOWER, Order = 80)]
    void OpenTower()
    {
        AskForTower();
        TcpSendBuf.Instance.AchievementShopRequest((int)ShopType.tower_shop);
    }
}
