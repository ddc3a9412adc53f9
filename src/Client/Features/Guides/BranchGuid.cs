namespace Veloria.Client;

/// <summary>One guide on its way: shows a step, waits for what finishes it, shows the next.</summary>
/// <param name="point">The guide point that a main guide moves on; 0 for others.</param>
public sealed partial class BranchGuid(IReadOnlyList<GuidInfo> steps, int point = 0)
{
    const string NothingToShow = "Wait";
    const int PlayStory = -4, EnableTarget = -5, PauseFight = -6, ResumeFight = -7;

    bool preparing, holdsFight;

    public IReadOnlyList<GuidInfo> GuidList => steps;
    public int mRunGuidID { get; private set; } = point;
    public bool bOver { get; private set; }

    /// <summary>The place of the step that comes after the present one.</summary>
    public int mNowGuid { get; private set; }

    /// <summary>The step whose end is awaited.</summary>
    public GuidInfo mNowGuidInfo { get; private set; } = steps[0];

    public bool WaitsFor(GuidFinType type, string name) => !bOver && mNowGuidInfo.mGuidFinType == type && mNowGuidInfo.mGuidFinName == name;

    /// <summary>Makes sure that the player is where the first step begins. That step only led here if its window is open already.</summary>
    public void CheckStart()
    {
        preparing = true;
        var first = steps[0];
        if (first.mDefultWindow != "" && UIManager.Instance.isOpenWindow(first.mDefultWindow))
        {
            mNowGuid = 1;
            if (first.mMust)
            {
                MainBtnUI.Existing?.RestRightBtnGroup();
                if (first.mEX == PlayStory) Tell(first.mDragMove);
                if (GameClient.Instance.mGameState == GameState.GameState_Fight) RecordUIManager.ClearToMap();
                else if (first.mDefultWindow == UIName.DUNGEON_MAP_UI)
                {
                    // Whoever came to the map from another window would be led back there, and not home.
                    RecordUIManager.ClearAll();
                    // A sweep that brings a level can start the guide, which would else go on behind these two.
                    SaoDangResultUI.Opened?.CloseSelf();
                    DungeonInfoUI.Opened?.CloseSelf();
                }
            }
        }
        else if (first.mMust) GuidManager.ResetToHome();
        preparing = false;
    }

    /// <summary>Shows the next step, or one that it names for when it can't be shown, or ends the guide.</summary>
    public void RunGuid()
    {
        if (preparing)
        {
            // CheckStart opens the first step's window, which can report an event that ends this step. Then the guide goes on with the
            // second.
            mNowGuid = 1;
            return;
        }
        // Each step is tried once: two steps that name each other as their fallback would form an endless loop.
        for (var tried = new HashSet<int>(); tried.Add(mNowGuid);)
        {
            if (mNowGuid >= steps.Count)
            {
                sendOver();
                break;
            }
            DestroyGuidObj();
            // The counter moves on before the step is shown, since a window that the step opens can finish it at once.
            var step = mNowGuidInfo = steps[mNowGuid++];
            if (step.mEX == PlayStory) Tell(step.mDragMove);
            if (step.mEX == ResumeFight) HoldFight(false);
            if (step.mGuidTarget == NothingToShow) return;
            if (step.mEX < 1 || !GuidManager.Instance.checkEx(step.mEX))
            {
                var target = Highlight.FindControl(step.mGuidTarget);
                if (target is { ActiveInScene: true })
                {
                    if (CanBePressed(target, step))
                    {
                        if (step.mEX == PauseFight) HoldFight(true);
                        Raise(target, step);
                        if (step.mChapterNum >= 0) DungeonMapUI.Instance.ShowChapter((DungeonMapUI.MapType)(step.mChapterNum / 100), step.mChapterNum % 100);
                        return;
                    }
                    // The step's control is there but has nothing left to do, so the guide counts as followed.
                    if (step.mFailTo == 0) sendOver();
                }
            }
            if (step.mFailTo < 1) break;
            mNowGuid = step.mFailTo - 1;
        }
        GuidOver();
    }

    static void Tell(int story)
    {
        if (StoryInfoTable.Instance.getStoryList(story) != null) StoryUI.Play(story);
    }

    /// <summary>Stops a running fight, or lets it go on if this guide has stopped it.</summary>
    void HoldFight(bool hold)
    {
        var fight = FightRender.Instance;
        if (hold ? !fight.isFight() : !holdsFight) return;
        holdsFight = hold;
        if (fight.PlayerCtrl == null) return;
        fight.FightState = hold ? FightState.FightState_Wait : FightState.FightState_Fight;
        World.Current.Time.Scale = hold ? 0 : RoleControl.Instance.GameSpeed;
    }

    static bool CanBePressed(SceneObject target, GuidInfo step)
    {
        if (target.Get<MobUIClickButton>() is not { } button) return true;
        if (step.mEX == EnableTarget) button.clickEnabled = true;
        return button.clickEnabled;
    }

    /// <summary>Moves the guide point on, if the step says where to and the guide is the guide point's own.</summary>
    public void sendOver()
    {
        if (mNowGuidInfo.mSendOver >= 1 && mRunGuidID == GameClient.Instance.PlayerInfo.guide_point) GuidManager.SetPoint(mNowGuidInfo.mSendOver);
    }

    public void GuidOver()
    {
        mNowGuid = 0;
        mRunGuidID = 0;
        bOver = true;
        HoldFight(false);
        DestroyGuidObj();
    }
}
