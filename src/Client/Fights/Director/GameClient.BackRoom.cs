using static Veloria.Rules.eFightType;

namespace Veloria.Client;

// From a fight back to the window that it was started from, and what has waited for that.
partial class GameClient
{
    /// <summary>To be called when the director has cleared the field.</summary>
    public void BackRoom() => LoadRoom(SetBackRoom);

    internal void LoadRoom(DownloadManager.DownloadOverCallback loaded)
    {
        ShowLoading(UIName.LOADING_UI);
        var list = new LoadList();
        addStartRes(list);
        MusicManager.Instance.addRoomMusic(list);
        LoadFor(GameState.GameState_Room, list, loaded);
    }

    public void SetBackRoom()
    {
        var windows = UIManager.Instance;
        windows.OpenUI(UIName.MAIN_UI);
        var instant = mRunFightType == RunFightType.RunFightType_Quick;
        if (!(instant ? OpenInstantOrigin() : OpenOrigin())) windows.OpenUI(UIName.MAIN_BTN_UI);
        mReStart = false;
        windows.CloseUI(UIName.LOADING_UI);
        MusicManager.Instance.PlayMusic(!instant && Director.FightType == FightType_Tower ? MusicType.Misic_Tower : MusicType.Misic_Room, false);
        if (StoryID > 0) StoryUI.Play(StoryID);
        else PlayStoryOver();
        ShowDeferredNotice();
    }

    /// <summary>False if there is no window to return to.</summary>
    bool OpenOrigin()
    {
        if (Director.FightType == FightType_Grimhold) GrimholdDungeonUI.Existing?.ReturnFromFight();
        switch (Director.FightType)
        {
            case FightType_PVE:
                ReturnTo(Trials.Of(SelDungeonID) != null ? UIName.TRY_TRAIN_UI : UIName.DUNGEON_MAP_UI);
                if (mReStart) ReturnTo(UIName.DUNGEON_INFO_UI);
                return true;
            case FightType_PVP: return ReturnTo(UIName.PVP_UI);
            case FightType_ORV: return ReturnTo(UIName.ORV_MAP_UI);
            case FightType_TRAIN: return ReturnTo(uiType == 0 ? UIName.PLAYER_GUIDE_INFO_UI : UIName.ROLE_INFO_UI);
            case FightType_Daily: return ReturnTo(UIName.DAILY_CHALLENGE_UI);
            case FightType_Jewel: return OpenJewelContest();
            case FightType_Pet: return ReturnTo(UIName.PET_DUNGEONMAP_UI);
            case FightType_WORLDBOSS or FightType_Guild or FightType_Tower or FightType_DIAMONDDUNGEON or FightType_Mystical or FightType_Grimhold
                when UIManager.Instance.RecordUIList.Count > 0:
                if (Director.FightType == FightType_WORLDBOSS) WorldBOSSInfoUI.Instance.BattleBack = true;
                RecordUIManager.OpenRecord("");
                return true;
            default: return false;
        }
    }

    static bool OpenJewelContest()
    {
        JewelComponentUI.Instance.pageType = PageTypeOfGrab.GrabJewelPage;
        return ReturnTo(UIName.JEWEL_COMBINE_UI);
    }

    /// <summary>Always true, for the switches that answer whether a fight has a window to return to.</summary>
    static bool ReturnTo(string window)
    {
        UIManager.Instance.OpenUI(window);
        return true;
    }

    /// <summary>What has waited behind the story of a won fight.</summary>
    public void PlayStoryOver()
    {
        var mapHasWaited = StoryID != 0;
        StoryID = 0;
        if (mapHasWaited) DungeonMapUI.Opened?.PlayOpenShow();
        // While the map shows that a star reward can be claimed, neither a boss nor a guide interrupts it.
        if (mGetStarReward) mGetStarReward = false;
        else if (mShowBoss) ShowWorldBoss();
        else if (mapHasWaited || !SweepGuid.Instance.StartIfDue()) GuidManager.Instance.CheckGuidStart();
    }

    public void ShowWorldBoss()
    {
        mShowBoss = false;
        MessageBoxManager.Instance.OpenWorldBossMessage(mBossId, static go =>
        {
            if (go) GoToFriendBoss();
        });
    }

    public static void GoToFriendBoss()
    {
        var windows = UIManager.Instance;
        RecordUIManager.ClearAll();
        windows.CloseAllUI();
        foreach (var name in (string[])[UIName.MAIN_UI, UIName.MAIN_BTN_UI, UIName.BOSS_UI, UIName.PLAYER_INFO_UI]) windows.OpenUI(name);
    }

    /// <summary>From a lost fight straight to where the team gets stronger.</summary>
    /// <param name="index">A shortcut of the help index.</param>
    public void BackToStrongUI(int index)
    {
        RecordUIManager.ClearAll();
        LoadRoom(() =>
        {
            UIManager.Instance.OpenUI(UIName.MAIN_UI);
            UIManager.Instance.OpenUI(UIName.MAIN_BTN_UI);
            SystemHelpUI.Instance.GoToAnotherUIByType(index);
            MusicManager.Instance.PlayMusic(MusicType.Misic_Room, false);
            ShowDeferredNotice();
        });
    }

    public void OverGuidFight() => LoadRoom(SetOverGuidFight);

    public void SetOverGuidFight()
    {
        const int Naming = -1;
        var windows = UIManager.Instance;
        windows.CloseUI(UIName.LOADING_UI);
        if (PlayerInfo.nick_name != "")
        {
            OpenHome();
            return;
        }
        windows.OpenUI(UIName.CREATE_NAME_UI);
        PlayerInfo.guide_point = Naming;
        TcpSendBuf.Instance.SendPlayerGuide();
    }

    /// <summary>Shows the server's notice of closing, if one came during the fight.</summary>
    public void ShowDeferredNotice()
    {
        if (!bBackLogin) return;
        bBackLogin = false;
        LeaveWith(mBackLoginStr);
    }

    [On(SessionEvent.LoggedOut)]
    void ForgetFights()
    {
        FightTarget = new();
        StoryID = 0;
        bBackLogin = mGetStarReward = mShowBoss = mReStart = false;
        enemyTeamActor.Clear();
    }

    /// <summary>Opens the trial fights of a kind, or first asks for the two pages that it has.</summary>
    public void CheckSFightType(SFightType kind)
    {
        const int Loading = 125;
        FightTarget.Trial = kind;
        var first = Enum.IsDefined(kind) ? Trials.LeftKey((int)kind) : 0;
        if (TryTrainUI.IsKnown(kind))
        {
            UIManager.Instance.OpenUI(UIName.TRY_TRAIN_UI);
            UIManager.Instance.CloseUI(UIName.MAIN_BTN_UI);
            return;
        }
        Dialogs.Ask(server => server.SFightHomeRequest(first), Loading);
        TcpSendBuf.Instance.SFightHomeRequest(first + 1);
    }
}
