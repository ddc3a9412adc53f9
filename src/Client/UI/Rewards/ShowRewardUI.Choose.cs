namespace Veloria.Client;

// One reward of several, and how many of it.
partial class ShowRewardUI
{
    /// <summary>The template of a choice.</summary>
    [FromLayout] ChooseRewardItemInfo chooseBase = null!;

    /// <summary>The price line; only callers that have a price show it.</summary>
    [FromLayout] SceneObject costGo = null!;
    public UISprite moneyIcon = null!;
    public UILabel costLab = null!, curUseNumLab = null!;

    /// <summary>The count with its buttons, for choices that can be had more than once.</summary>
    [FromLayout] SceneObject counter = null!;

    /// <summary>The choices, and how high they stand above a counter and without one.</summary>
    [FromLayout] SceneObject choiceArea = null!;
    [FromLayout] float choicesAbove, choicesAlone;

    /// <summary>The box is so much lower for one line of choices without a counter.</summary>
    [FromLayout] float counterRoom;

    List<SceneObject> chooseReward_boxGroup = [];

    /// <summary>The place of the ticked entry in the caller's list; -1 for none.</summary>
    int currentChooseIndex = -1;

    /// <summary>For one.</summary>
    int price;

    readonly CountButtons countButtons;
    readonly Stepper count;

    public ShowRewardUI() => (count, countButtons) = (new(ShowCount), new(SetCount));

    static readonly PressTable<ShowRewardUI> holds = CountButtons.Presses<ShowRewardUI>("up", "down", static ui => ui.countButtons);

    public override void OnGetChildrenMessage(SceneObject pressed) => holds.Run(pressed);

    public void ShowChooseRewardPanel(List<ActiveTaskReward> rewardList, int maxNum, string title, ShowChooseRewardOKCallBack? callback)
    {
        Open(ui_chooseRewardPanel);
        currentChooseIndex = -1;
        price = 0;
        count.Start(maxNum);
        counter.Active = maxNum > 1;
        chooseRewardTitle.text = Dialogs.TextOr(title, Texts.ChooseReward);
        mShowChooseRewardOKCallBack = callback;

        var choices = rewardList.Index().Where(entry => entry.Item.mType != -1).ToList();
        chooseReward_boxGroup.Clear();
        FitBox(oneLine: choices.Count <= CellsALine);
        chooseReward_list.maxPerLine = Math.Clamp(choices.Count, 1, CellsALine);
        chooseReward_list.Fill(chooseBase.Owner, choices, (cell, entry) =>
        {
            cell.Get<ChooseRewardItemInfo>()!.InitChooseRewardItemInfo(entry.Item);
            cell.GetOrAdd<UIDragPanelContents>();
            chooseReward_boxGroup.Add(cell);
        }, entry => $"checkbox_{entry.Index}_{entry.Item.mId}");
        chooseDrag.ShowFromStart();
    }

    void FitBox(bool oneLine)
    {
        ui_chooseRewardPanel.Get<FittingPanel>()!.GiveUp(counter.Active || !oneLine ? 0 : counterRoom);
        choiceArea.Position = choiceArea.Position with { Y = counter.Active ? choicesAbove : choicesAlone };
    }

    /// <summary>Shows what a choice costs, after the panel has been shown.</summary>
    public void SetPrice(PBActivityItem cost)
    {
        if (cost.type == (int)RewardItemType.Item) moneyIcon.SetPicture(ItemInfoTable.Instance.getItemData(cost.iid)?.mItemAltas ?? "ItemAtlas", Digits(cost.iid));
        else if (Global.moneyTypeDic.TryGetValue(cost.iid, out var money)) moneyIcon.SetMoney(money);
        price = cost.num;
        ShowCount(count.Value);
        costGo.Active = true;
    }

    /// <summary>Raises the count, or lowers it.</summary>
    public void SetCount(int by) => countButtons.Add(count, by);

    void ShowCount(int count)
    {
        curUseNumLab.text = Digits(count);
        costLab.text = Digits((long)price * count);
    }

    protected override void FixedStep() => countButtons.Step();

    void Choose(SceneObject cell)
    {
        if (!int.TryParse(cell.Name.Split('_')[1], out var index)) return;
        currentChooseIndex = index;
        ShowTick(cell);
    }

    void ShowTick(SceneObject? ticked)
    {
        foreach (var cell in chooseReward_boxGroup) cell.Get<ChooseRewardItemInfo>()?.checkObj.Active = cell == ticked;
    }

    // The window stays: whoever asked closes it, or asks for a better choice.
    void ConfirmChoice()
    {
        if (mShowChooseRewardOKCallBack is not { } callback) return;
        var chosen = currentChooseIndex;
        currentChooseIndex = -1;
        ShowTick(null);
        callback(chosen, count.Value);
    }
}
