namespace Veloria.Client;

// What the campaign's windows ask about the player's progress.
partial class GameClient
{
    public int StarsOf(int dungeon) => DungeonData.GetValueOrDefault(dungeon)?.star ?? 0;

    public int StarsOf(DungeonChapter chapter) => chapter.dungeonList.Sum(StarsOf);

    /// <summary>A stage that has no record yet gets one, with all of the day's attempts.</summary>
    public PBFuBenInfo RecordOf(DungeonInfo dungeon)
    {
        if (!DungeonData.TryGetValue(dungeon.mID, out var record))
            DungeonData[dungeon.mID] = record = new() { bid = dungeon.mID, num = dungeon.mEnterCount };
        return record;
    }

    /// <summary>A box has the id of the stage that unlocks it.</summary>
    public bool CanClaimBox(int box) =>
        IsWon(box) && !DungeonBoxList.Contains(box) && DungeonBoxTable.Instance.GetDungeonBoxById(box) != null;

    public bool CanClaimStarReward(int reward, int stars) =>
        DungeonStarRewardTable.Instance.GetRewardsInfo(reward)?.mStarNum <= stars && !DungeonRewardList.Contains(reward);

    public bool HasStarReward(DungeonChapter chapter)
    {
        var stars = StarsOf(chapter);
        return chapter.starRewardList.Any(reward => CanClaimStarReward(reward, stars));
    }

    /// <summary>The next map shows how far the player has come, and no longer where an item is found.</summary>
    [On(SessionEvent.LoggedOut)]
    internal void ForgetDropStage()
    {
        if (ItemDropDunID > 0) DungeonMapUI.Existing?.NeedReset = true;
        ItemDropDunID = 0;
    }

    /// <summary>A sweep that was lost with its connection is not asked for again.</summary>
    [On(SessionEvent.Renewed)]
    void EndLostSweep()
    {
        if (SweepSeries.All.Any(static series => series.StopWaiting())) SaoDangResultUI.Opened?.PlayClosingShow();
    }

    /// <summary>The answer opens the home screen, which needs the server's time: that is asked for before.</summary>
    [AsksAtStart(Order = 260)]
    void AskForCampaign() => TcpSendBuf.Instance.ReqDungeon();

    [OnLevelUp]
    void OpenNextDungeons()
    {
        if (!(MoveOn(ref mDungeonNowID, ref mGameSetting.PTNewSection) | MoveOn(ref mDungeonJYNowID, ref mGameSetting.JYNewSection)
            | MoveOn(ref mDungeonSYNowID, ref mGameSetting.SYNewSection))) return;
        DungeonMapUI.Existing?.NeedReset = true;
        DungeonMapUI.Opened?.ShowStarOver();
    }

    bool MoveOn(ref int progress, ref int completedChapter)
    {
        if (!IsWon(progress) || NextDungeon(progress) is not { } next) return false;
        GoOnTo(next, ref progress, ref completedChapter);
        return true;
    }

    /// <param name="completedChapter">The setting that lets the map celebrate the series' last completed chapter.</param>
    internal void GoOnTo(DungeonInfo next, ref int progress, ref int completedChapter)
    {
        if (Campaign.ChapterOf(next.mID) == Campaign.ChapterOf(progress) + 1)
        {
            completedChapter = MapTier.ChapterIndex(progress) + 1;
            SaveData();
            // Over an open map stands what brought the level; nobody would see the celebration.
            if (DungeonMapUI.Instance is { isOpen: false } map && map.Shows(progress)) map.IsPass = true;
        }
        progress = RecordOf(next).bid;
    }

    bool IsWon(int dungeon) => StarsOf(dungeon) > 0;

    /// <summary>The dungeon after another, if the player's level lets them in.</summary>
    internal DungeonInfo? NextDungeon(int dungeon) =>
        DungeonInfoTable.Instance.getDungeonInfo(dungeon) is { mNextDungeon: > 0 } row
        && DungeonInfoTable.Instance.getDungeonInfo(row.mNextDungeon) is { } next
        && PlayerInfo.level >= next.mMinLevel ? next : null;

    [OnValue(PlayerValue.Stamina, Order = 1)]
    void ShowSweepsLeft(int stamina) => DungeonInfoUI.Opened?.SetSaoDangBtnNum();

    [ReturnsFrom(eFightType.FightType_PVE, RunFightType.RunFightType_Normal)]
    void ReturnToCampaign()
    {
        UIManager.Instance.OpenUI(Trials.Of(SelDungeonID) != null ? UIName.TRY_TRAIN_UI : UIName.DUNGEON_MAP_UI);
        if (mReStart) UIManager.Instance.OpenUI(UIName.DUNGEON_INFO_UI);
    }
}
