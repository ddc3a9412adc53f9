namespace Veloria.Client;

// An exploration under way or over: its finds, its log, and the claim.
partial class MysticalUI
{
    const int SearchingText = 5833;

    [FromLayout] UILabel searchingOrNotLabel = null!, costTimelabel = null!, logLabel = null!;
    [FromLayout] SceneObject costTimeTip = null!, helpFriendBtn = null!, FinshReward = null!, noFindsHint = null!;
    [FromLayout] MobUIClickButton getRewardBtn = null!;
    [FromLayout] SceneObject getRewardBtnEffect = null!;
    [FromLayout] UIGrid rewardListGrid = null!;
    [FromLayout] UIDraggablePanel rewardDragPanel = null!, logDragPanel = null!;
    [FromLayout] Animation quakeAnimaion = null!;
    [FromLayout] AudioSource gainSound = null!;

    long nextRebuild;

    static readonly PressTable<MysticalUI> resultReleases = new PressTable<MysticalUI>()
        .On("GetRewardBtn", static ui => ui.ClaimReward());

    /// <summary>The exploration of the result page.</summary>
    public PBMystical CurrentSearchMystical { get; private set; } = new();

    public void OpenMysticalResult(PBMystical exploration)
    {
        CurrentSearchMystical = exploration;
        OpenInfoPage(mysticalLeftResult, MapRow(exploration.id));
        mysticalRightModel.Show(exploration.hero, ExplorerState());
        InitSelfResultPanel();
    }

    void ClaimReward()
    {
        // A friend may have helped since the page was opened, and after the claim nobody tells of what was found.
        TcpSendBuf.Instance.MysticalRequest(CurrentPlayerId);
        Dialogs.Ask(server => server.GetMysticalRewardRequest(CurrentSearchMystical.id));
    }

    public void AfterGetReward()
    {
        gainSound.Play();
        getRewardBtn.clickEnabled = false;
        ShowRewardUI.Instance.ShowRewardPanel(ExplorationRules.Yield(CurrentSearchMystical), Dialogs.Text(Texts.Rewards), _ =>
        {
            mysticalInfoPanel.Active = false;
            RequestMaps();
        }, "", true, false);
    }

    protected override void FixedStep()
    {
        if (mysticalLeftResult.ActiveInScene && Now >= nextRebuild) InitSelfResultPanel();
    }

    StateOfMysticalHero ExplorerState() => CurrentSearchMystical.overTime <= Now + ExplorationLog.Slack ? StateOfMysticalHero.Finished
        : CurrentSearchMystical.bollapse != 0 ? StateOfMysticalHero.Risking : StateOfMysticalHero.Searching;

    void InitSelfResultPanel()
    {
        var exploration = CurrentSearchMystical;
        var state = ExplorerState();
        var now = Now;
        var isOwn = IsOnMySelfMysticalUI;
        var ended = state == StateOfMysticalHero.Finished;
        nextRebuild = ExplorationLog.NextChange(exploration, now);
        Dialogs.CloseTips();
        searchingOrNotLabel.text = Dialogs.Text(ended && isOwn ? BackText : SearchingText);
        getRewardBtn.Owner.Active = isOwn;
        getRewardBtn.Refuse(ended ? "" : Dialogs.Text(SearchingText));
        getRewardBtnEffect.Active = ended;
        helpFriendBtn.Active = !isOwn && state == StateOfMysticalHero.Risking;
        costTimeTip.Active = !ended;
        FinshReward.Active = ended;
        costTimelabel.Get<Countdown>()!.Until(exploration.overTime);
        if (mysticalRightModel.state != state) mysticalRightModel.Enter(state);
        if (state == StateOfMysticalHero.Risking) quakeAnimaion.Play();
        else quakeAnimaion.Stop();

        var finds = ExplorationRules.Yield(exploration, now + ExplorationLog.Slack);
        noFindsHint.Active = finds.Count == 0;
        rewardListGrid.Fill(itemBase, finds, static (cell, find) => cell.Get<RewardCell>()!.Show(find), static find => $"reward_{find.mId}");
        logLabel.text = string.Join('\n', ExplorationLog.Lines(exploration, now));
        rewardDragPanel.ResetPosition();
        logDragPanel.ResetPosition();
    }
}
