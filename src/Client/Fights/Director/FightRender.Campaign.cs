namespace Veloria.Client;

// What a won campaign or elite-chapter fight changes on this side: stories, the way ahead, stars and attempts.
partial class FightRender
{
    /// <summary>Some platforms want to hear that a player has come this far.</summary>
    const int ReportedDungeon = 10106;

    public void ReceivePVEResult(PBEndFightResponse reply)
    {
        FightResponse = reply;
        m_bGetResult = true;
        if (reply.sf > 0) TryTrainUI.RefreshSFightNum(reply);
        if (!m_bWin) return;
        if (reply.sf > 0)
        {
            FightResult.Instance.setExp();
            return;
        }
        RememberStory();
        AdvanceSeries();
        CountWin();
        FightResult.Instance.setExp();
        Client.mGetStarReward |= reply.starReward != null;
        if (reply.boss > 0)
        {
            Client.mBossId = reply.boss;
            Client.mShowBoss = true;
        }
        if (DetailsUI.Opened is { } details) details.SetComposeInfo(details.mItemInfo);
    }

    void RememberStory()
    {
        var stories = m_DungeonInfo.mDungeonStory;
        var told = Client.mGameSetting.story;
        if (told.Contains(StoryKey) || stories.All(static story => story == 0)) return;
        if (stories[2] != 0) Client.StoryID = stories[2];
        told.Add(StoryKey);
        Client.SaveData();
    }

    void AdvanceSeries()
    {
        var client = Client;
        var settings = Client.mGameSetting;
        var won = m_DungeonInfo.mID;
        if (won == client.mDungeonNowID)
        {
            Advance(ref client.mDungeonNowID, ref settings.PTNewSection);
            if (client.mDungeonNowID == ReportedDungeon && client.Platform is PlatformType.KaravAndroid or PlatformType.KaravIOS)
                client.qelModule?.PassLevel();
        }
        if (won == client.mDungeonJYNowID) Advance(ref client.mDungeonJYNowID, ref settings.JYNewSection);
        if (won == client.mDungeonSYNowID) Advance(ref client.mDungeonSYNowID, ref settings.SYNewSection);
        if (won == client.mDungeonGrimholdNowID && client.NextDungeon(won) is { } next) client.mDungeonGrimholdNowID = next.mID;
    }

    static void Advance(ref int current, ref int completedChapter)
    {
        var map = DungeonMapUI.Existing;
        map?.SetDungeonBoxOpen(current);
        map?.NeedReset = true;
        if (Client.NextDungeon(current) is { } next) Client.GoOnTo(next, ref current, ref completedChapter);
    }

    void CountWin()
    {
        var record = Client.RecordOf(m_DungeonInfo);
        record.num--;
        if (m_FightType == eFightType.FightType_Grimhold)
        {
            GrimholdStarNum = CheckGrimholdStarNum(m_bWin, m_DieNum, PVEUseTime);
            record.star |= GetBitStarNum(m_bWin, m_DieNum, PVEUseTime);
        }
        else if (Campaign.Stars(m_DieNum) > record.star)
        {
            record.star = Campaign.Stars(m_DieNum);
            DungeonMapUI.Existing?.ShowStarID = record.bid;
        }
    }

    public int CheckGrimholdStarNum(bool mWin, int dieNum, int mUseTime) => EliteChapters.Stars(GetBitStarNum(mWin, dieNum, mUseTime));

    public int GetBitStarNum(bool mWin, int dieNum, int mUseTime) => StarConditions.Met(
        GrimholdDungeonTable.Instance.GetGrimholdDungeonDetailInfo(Target.GrimholdDetailID)?.mGetStarCondition ?? [], mWin, dieNum, mUseTime);
}
