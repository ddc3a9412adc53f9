using System.Collections;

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
        var returns = ReturnsFromAttribute.KeyOf(instant ? QuickFightManager.Instance.FightType : Director.FightType, mRunFightType);
        if (!Run<ReturnsFromAttribute>(hook => hook.Key == returns))
        {
            if (instant) windows.OpenUI(UIName.MAIN_BTN_UI);
            else OpenRecorded();
        }
        mReStart = false;
        windows.CloseUI(UIName.LOADING_UI);
        MusicManager.Instance.PlayMusic(!instant && Director.FightType == eFightType.FightType_Tower ? MusicType.Misic_Tower : MusicType.Misic_Room, false);
        if (StoryID > 0) StoryUI.Play(StoryID);
        else PlayStoryOver();
        ShowDeferredNotice();
    }

    /// <summary>The window at the top of the back-stack, or the home screen's buttons.</summary>
    internal static void OpenRecorded()
    {
        if (UIManager.Instance.RecordUIList.Count > 0) RecordUIManager.OpenRecord("");
        else UIManager.Instance.OpenUI(UIName.MAIN_BTN_UI);
    }

    /// <summary>What has waited behind the story of a won fight: first the hero who joins with it.</summary>
    public void PlayStoryOver()
    {
        if (HeroOfWin > 0)
        {
            var hero = HeroOfWin;
            HeroOfWin = 0;
            GetRoleUI.Present(hero, whenClosed: PlayStoryOver);
            return;
        }
        var mapHasWaited = StoryID != 0;
        // From anywhere else, such as the arena, the lesson on sweeps would lead away.
        var fromCampaign = mRunFightType != RunFightType.RunFightType_Quick && Director.FightType == eFightType.FightType_PVE;
        StoryID = 0;
        if (mapHasWaited) DungeonMapUI.Opened?.PlayOpenShow();
        // While the map shows that a star reward can be claimed, neither a boss nor a guide interrupts it.
        if (mGetStarReward) mGetStarReward = false;
        else World.Current.Scheduler.Start(InterruptAfterCelebration(mayStartSweepGuide: fromCampaign && !mapHasWaited));
    }

    /// <summary>The boss or the next guide: at once, or when the map has celebrated the end of a chapter.</summary>
    IEnumerator InterruptAfterCelebration(bool mayStartSweepGuide)
    {
        while (DungeonMapUI.Opened is { IsCelebrating: true }) yield return Wait.Frame;
        // Whoever has left for another fight meets the boss on the way back from it.
        if (mGameState != GameState.GameState_Room) yield break;
        if (mShowBoss) ShowWorldBoss();
        else if (!mayStartSweepGuide || !SweepGuid.Instance.StartIfDue()) GuidManager.Instance.CheckGuidStart();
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
        StoryID = HeroOfWin = 0;
        bBackLogin = mGetStarReward = mShowBoss = mReStart = false;
        mBackLoginStr = "";
        enemyTeamActor.Clear();
    }
}
