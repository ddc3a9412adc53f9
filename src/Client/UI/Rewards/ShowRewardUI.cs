namespace Veloria.Client;

/// <summary>Shows what the player gets, or lets the player choose one thing and how many of it.</summary>
public sealed partial class ShowRewardUI : UIBase<ShowRewardUI>
{
    public delegate void ShowRewardOKCallBack(bool bOK);
    public delegate void ShowChooseRewardOKCallBack(int index, int num);

    const int UsualOK = 266;
    const int CellsALine = 4, LinesInSight = 2;

    [FromLayout] SceneObject ui_rewardpanel = null!, ui_chooseRewardPanel = null!;
    public UILabel rewardTitle = null!;
    [FromLayout] UILabel chooseRewardTitle = null!, okLabel = null!;
    public UIGrid reward_list = null!;
    [FromLayout] UIGrid chooseReward_list = null!;
    [FromLayout] UIDraggablePanel dragPanel = null!, chooseDrag = null!;
    [FromLayout] SceneObject closeBtn = null!, anyPress = null!;

    /// <summary>Stands below a reward where there is room for it.</summary>
    [FromLayout] UILabel rewardName = null!;
    public MobUIClickButton getRewardBtn = null!;

    ShowRewardOKCallBack? mShowRewardOKCallBack;
    ShowChooseRewardOKCallBack? mShowChooseRewardOKCallBack;

    static readonly PressTable<ShowRewardUI> presses = CountButtons.Releases<ShowRewardUI>("up", "down", static ui => ui.countButtons)
        .On("CloseRewardPanel", ui => ui.Confirm())
        .On("CloseChooseRewardPanel", ui => ui.ConfirmChoice())
        .On("cancelBtn", ui => ui.Cancel())
        .On("CloseBtn", ui => ui.Cancel())
        .OnPrefix<string>("checkbox_", (ui, _, cell) => ui.Choose(cell));

    public override void OnGetPressMessageOver(SceneObject pressed) => presses.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        countButtons.Release();
        ReportOpened();
    }

    /// <param name="title">Empty for the usual one, as is <paramref name="okTips"/>.</param>
    /// <param name="clickEnabled">Whether the rewards can be taken now.</param>
    /// <param name="showCloseBtn">The rewards wait to be claimed; else the player has them already.</param>
    public void ShowRewardPanel(List<ActiveTaskReward> rewardList, string title, ShowRewardOKCallBack? callback, string okTips,
        bool clickEnabled, bool showCloseBtn, bool claimed = false)
    {
        rewardTitle.text = Dialogs.TextOr(title, Texts.Rewards);
        okLabel.text = Dialogs.TextOr(okTips, UsualOK);
        Open(ui_rewardpanel);
        getRewardBtn.Get<ClaimLook>()!.Show(clickEnabled, claimed);
        if (clickEnabled) getRewardBtn.Owner.SetSprite("back", showCloseBtn ? "btn-green" : "btn-gold");
        mShowRewardOKCallBack = callback;
        closeBtn.Active = showCloseBtn;
        anyPress.Active = !showCloseBtn;

        reward_list.ClearActivedChild();
        var shown = rewardList.FindAll(static reward => reward.mType != -1);
        if (showCloseBtn && !claimed) shown = shown.ConvertAll(RewardCell.AsGiven);
        var count = shown.Count;
        foreach (var reward in shown)
        {
            var kind = reward.mType == (int)RewardItemType.Fashion ? "fashion" : "reward";
            var cell = RewardCell.Make(reward_list.Owner, reward, $"{kind}_rewardpanel_{reward.mType}_{reward.mId}");
            if (count <= CellsALine) AddName(cell, RewardCell.NameOf(reward));
        }
        reward_list.maxPerLine = Math.Clamp(count, 1, CellsALine);
        reward_list.maxPerColumn = (count + CellsALine - 1) / CellsALine;
        reward_list.Reposition();
        dragPanel.ShowFromStart();
        // What needn't scroll takes no press from the box around it.
        dragPanel.Get<BoxCollider>()!.Enabled = count > CellsALine * LinesInSight;
    }

    void AddName(SceneObject cell, string name)
    {
        var label = rewardName.Owner.Copy(cell);
        label.Active = true;
        label.Get<UILabel>()!.text = name;
    }

    void Open(SceneObject panel)
    {
        UIManager.Instance.OpenUI(UIName.SHOW_REWARD_UI);
        costGo.Active = false;
        CloseAllActiveUI();
        panel.Active = true;
    }

    public void CloseAllActiveUI() => ui_rewardpanel.Active = ui_chooseRewardPanel.Active = false;

    // Closed first, since what follows may show the next rewards here.
    void Confirm() => CloseAnswered(ref mShowRewardOKCallBack)?.Invoke(true);

    void Cancel()
    {
        currentChooseIndex = -1;
        UIManager.Instance.CloseUI(UIName.SHOW_REWARD_UI);
    }
}
