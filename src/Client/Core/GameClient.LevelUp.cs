namespace Veloria.Client;

// A new level opens features, whose data has to be fetched, and dungeons.
partial class GameClient
{
    /// <param name="before">The level until now: one push can bring several.</param>
    public void SetLevelUp(int before)
    {
        var send = TcpSendBuf.Instance;
        if (Gates.IsOpen(OpenUILevel.DAILY_TASK))
        {
            send.ReqTaskListRequest(TaskState.MainTasks);
            send.ReqTaskListRequest(TaskState.DailyTasks);
            RedPointManager.Instance.SetTaskSpr();
        }
        if (OpensNow(OpenUILevel.PVP))
        {
            send.PVPHomeRequest();
            send.AchievementShopRequest((int)ShopType.pvp_shop);
        }
        if (OpensNow(OpenUILevel.GUILD) && PlayerInfo.guild != "")
        {
            send.SendGuildHomeRequest();
            send.AchievementShopRequest((int)ShopType.guild_shop);
        }
        if (OpensNow(OpenUILevel.FRIEND_BOSS))
        {
            send.RequestWBossHome();
            send.RequestBossAwardHome(BOSS_REWARD_TYPE.BOSS_MARK);
        }
        if (OpensNow(OpenUILevel.DRAGON_BOSS)) RequestDragonAwards();
        if (OpensNow(OpenUILevel.DIAMOND_DUNGEON)) send.BookHomeRequest();
        if (OpensNow(OpenUILevel.DAILY_CHALLENGE)) send.ReqDailyDunHome();
        if (OpensNow(OpenUILevel.TOWER))
        {
            send.TowerHomeRequest();
            send.AchievementShopRequest((int)ShopType.tower_shop);
        }
        if (OpensNow(OpenUILevel.JEWEL_GRAB) || OpensNow(OpenUILevel.FRIEND_BOSS)) send.ShopHomeRequest((int)ShopType.market_shop, 0);
        if (OpensNow(OpenUILevel.COMBAT_OF_SERVER)) send.SpanHomeRequest();
        MarkNewFeatures(OpensNow(OpenUILevel.FASHION), OpensNow(OpenUILevel.JEWEL_METLING), OpensNow(OpenUILevel.SOUL_CHANGE));
        if (OpensNow(OpenUILevel.PET_DUNGEON)) send.SpiritHomeRequest(0);
        OpenNextDungeons();

        bool OpensNow(OpenUILevel feature) => before < OpenLevel(feature) && Gates.IsOpen(feature);
    }

    void MarkNewFeatures(bool fashion, bool jewels, bool souls)
    {
        if (!fashion && !jewels && !souls) return;
        mGameSetting.fashionOpen |= fashion;
        mGameSetting.jewelMetlingOpen |= jewels;
        mGameSetting.soulChangeOpen |= souls;
        SaveData();
        RedPointManager.Instance.SetMainFasionSpr();
        RedPointManager.Instance.SetMainJewelSpr();
        RedPointManager.Instance.SetMainSoulChangeSpr();
    }

    void OpenNextDungeons()
    {
        if (!(MoveOn(ref mDungeonNowID) | MoveOn(ref mDungeonJYNowID) | MoveOn(ref mDungeonSYNowID))) return;
        DungeonMapUI.Existing?.NeedReset = true;
        DungeonMapUI.Opened?.ShowStarOver();
    }

    bool MoveOn(ref int progress)
    {
        if (!IsWon(progress) || NextDungeon(progress) is not { } next) return false;
        progress = RecordOf(next).bid;
        return true;
    }

    bool IsWon(int dungeon) => StarsOf(dungeon) > 0;

    /// <summary>The dungeon after another, if the player's level lets them in.</summary>
    internal DungeonInfo? NextDungeon(int dungeon) =>
        DungeonInfoTable.Instance.getDungeonInfo(dungeon) is { mNextDungeon: > 0 } row
        && DungeonInfoTable.Instance.getDungeonInfo(row.mNextDungeon) is { } next
        && PlayerInfo.level >= next.mMinLevel ? next : null;

    public void RequestDragonAwards()
    {
        TcpSendBuf.Instance.RequestBossAwardHome(BOSS_REWARD_TYPE.DRAGON_MARK);
        TcpSendBuf.Instance.RequestBossAwardHome(BOSS_REWARD_TYPE.DRAGON_KILLS);
    }
}
