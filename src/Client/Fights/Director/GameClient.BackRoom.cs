using static Veloria.Rules.eFightType;

namespace Veloria.Client;

// From a fight back to the window that it was started from, and what has waited for that.
partial class GameClient
{
    /// <summary>To be called when the director has cleared the field.</summary>
    public void BackRoom() => LoadRoom(SetBackRoom);

    internal void LoadRoom(DownloadManager.DownloadOverCallback loaded)
    {
        ShowLoading("LoadingUI");
        var list = new LoadList();
        addStartRes(list);
        MusicManager.Instance.addRoomMusic(list);
        LoadFor(GameState.GameState_Room, list, loaded);
    }

    public void SetBackRoom()
    {
        var windows = UIManager.Instance;
        windows.OpenUI("MainUI");
        var instant = mRunFightType == RunFightType.RunFightType_Quick;
        if (!(instant ? OpenInstantOrigin() : OpenOrigin())) windows.OpenUI("MainBtnUI");
        mReStart = false;
        windows.CloseUI("LoadingUI");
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
                ReturnTo(Trials.Of(SelDungeonID) != null ? "TryTrainUI" : "DungeonMapUI");
                if (mReStart) ReturnTo("DungeonInfoUI");
                return true;
            case FightType_PVP: return ReturnTo("PVPUI");
            case FightType_ORV: return ReturnTo("ORVMapUI");
            case FightType_TRAIN: return ReturnTo(uiType == 0 ? "PlayerGuideInfoUI" : "RoleInfoUI");
            case FightType_Daily: return ReturnTo("DailyChallengeUI");
            case FightType_Jewel: return OpenJewelContest();
            case FightType_Pet: return ReturnTo("PetDungeonMapUI");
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
        return ReturnTo("JewelComponentUI");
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
        foreach (var name in (string[])["MainUI", "MainBtnUI", "BossUI", "PlayerInfoUI"]) windows.OpenUI(name);
    }

    /// <summary>From a lost fight straight to where the team gets stronger.</summary>
    /// <param name="index">A shortcut of the help index.</param>
    public void BackToStrongUI(int index)
    {
        RecordUIManager.ClearAll();
        LoadRoom(() =>
        {
            UIManager.Instance.OpenUI("MainUI");
            UIManager.Instance.OpenUI("MainBtnUI");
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
        windows.CloseUI("LoadingUI");
        if (PlayerInfo.nick_name != "")
        {
            OpenHome();
            return;
        }
        windows.OpenUI("CreateNameUI");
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
            UIManager.Instance.OpenUI("TryTrainUI");
            UIManager.Instance.CloseUI("MainBtnUI");
            return;
        }
        Dialogs.Ask(server => server.SFightHomeRequest(first), Loading);
        TcpSendBuf.Instance.SFightHomeRequest(first + 1);
    }
}
