namespace Veloria.Client;

partial class GameClient
{
    /// <summary>These lists have to be built anew when their window opens next.</summary>
    public bool bossPointReset = true, dragonPointReset = true, dragonKillsReset = true;

    /// <summary>
    /// At midnight the marks are reset and the dragon is away for ten minutes, so open boss windows ask for their data again.
    /// </summary>
    [On(SessionEvent.DayBegan)]
    void RenewBosses()
    {
        if (Gates.IsOpen(OpenUILevel.FRIEND_BOSS)) TcpSendBuf.Instance.RequestBossAwardHome(BOSS_REWARD_TYPE.BOSS_MARK);
        if (Gates.IsOpen(OpenUILevel.DRAGON_BOSS)) AskForDragonAwards();
        if (BossUI.Opened != null) TcpSendBuf.Instance.RequestWBossHome();
        if (WorldBossUI.Opened != null) TcpSendBuf.Instance.DragonHomeRequest();
    }

    [On(SessionEvent.LoggedOut)]
    void ForgetBosses()
    {
        bossPointReset = true;
        BossUI.Existing?.IsFirstOpenRule = true;
    }

    [AsksAtStart(OpenUILevel.FRIEND_BOSS, Order = 100)]
    [OnLevelUp(OpenUILevel.FRIEND_BOSS, Order = 40)]
    void AskForFriendBoss()
    {
        TcpSendBuf.Instance.RequestWBossHome();
        TcpSendBuf.Instance.RequestBossAwardHome(BOSS_REWARD_TYPE.BOSS_MARK);
    }

    [AsksAtStart(OpenUILevel.DRAGON_BOSS, Order = 110)]
    void AskForDragon()
    {
        TcpSendBuf.Instance.DragonHomeRequest();
        AskForDragonAwards();
    }

    [OnLevelUp(OpenUILevel.DRAGON_BOSS, Order = 50)]
    void AskForDragonAwards()
    {
        TcpSendBuf.Instance.RequestBossAwardHome(BOSS_REWARD_TYPE.DRAGON_MARK);
        TcpSendBuf.Instance.RequestBossAwardHome(BOSS_REWARD_TYPE.DRAGON_KILLS);
    }
}
