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
        if (WorldBossUI.Opened != null) TcpSendBuf.Instance.DragonHomeRequest();
    }

    [On(SessionEvent.DayBegan)]
    [On(SessionEvent.Renewed)]
    void RenewBossRanking() => BossUI.Opened?.RenewRanking();

    [On(SessionEvent.LoggedOut)]
    void ForgetBosses() => bossPointReset = dragonPointReset = dragonKillsReset = true;

    [AsksAtStart(OpenUILevel.FRIEND_BOSS, Order = 100)]
    [OnLevelUp(OpenUILevel.FRIEND_BOSS, Order = 40)]
    void AskForFriendBoss()
    {
        TcpSendBuf.Instance.RequestWBossHome();
        TcpSendBuf.Instance.RequestBossAwardHome(BOSS_REWARD_TYPE.BOSS_MARK);
    }

    [AsksAtStart(OpenUILevel.DRAGON_BOSS, Order = 110)]
    [OnLevelUp(OpenUILevel.DRAGON_BOSS, Order = 130)]
    void AskForDragon() => TcpSendBuf.Instance.DragonHomeRequest();

    [AsksAtStart(OpenUILevel.DRAGON_BOSS, Order = 115)]
    [OnLevelUp(OpenUILevel.DRAGON_BOSS, Order = 50)]
    void AskForDragonAwards()
    {
        TcpSendBuf.Instance.RequestBossAwardHome(BOSS_REWARD_TYPE.DRAGON_MARK);
        TcpSendBuf.Instance.RequestBossAwardHome(BOSS_REWARD_TYPE.DRAGON_KILLS);
    }

    [OnValue(PlayerValue.BossTickets)]
    void ChangeBossTickets(int value)
    {
        PlayerInfo.bosscount = value;
        BossUI.Opened?.RefreshBossNum();
    }

    [OnValue(PlayerValue.DragonAttempts)]
    void ShowDragonAttempts(int value)
    {
        WorldBossUI.Opened?.RefreshNum(value);
        // Whether a dragon is there to be fought, and so whether the attempt gets a red dot, only the server knows.
        var isLit = RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.DRAGON];
        if (value > 0 && !isLit && Gates.IsOpen(OpenUILevel.DRAGON_BOSS)) TcpSendBuf.Instance.DragonHomeRequest();
    }

    [ReturnsFrom(eFightType.FightType_WORLDBOSS, RunFightType.RunFightType_Normal)]
    void ReturnToFriendBoss()
    {
        if (UIManager.Instance.RecordUIList.Count > 0) WorldBOSSInfoUI.Instance.BattleBack = true;
        OpenRecorded();
    }

    [ReturnsFrom(eFightType.FightType_Dragon, RunFightType.RunFightType_Quick)]
    void ReturnToDragon() => UIManager.Instance.OpenUI(UIName.WORLD_BOSS_UI);

    public void ShowWorldBoss()
    {
        mShowBoss = false;
        MessageBoxManager.Instance.OpenWorldBossMessage(mBossId, static go =>
        {
            if (go) GoToFriendBoss();
            GuidManager.Instance.CheckGuidStart(); // the next guide has waited behind the notice
        });
    }

    public static void GoToFriendBoss()
    {
        var windows = UIManager.Instance;
        RecordUIManager.ClearAll();
        windows.CloseAllUI();
        // The home screen's buttons wait on the back-stack: open, they would show through the team window before the fight.
        // The player bar stays closed, too: the bosses' own amounts stand in its place.
        foreach (var name in (string[])[UIName.MAIN_UI, UIName.BOSS_UI]) windows.OpenUI(name);
    }
}
