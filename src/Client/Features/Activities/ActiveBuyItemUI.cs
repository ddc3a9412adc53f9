namespace Veloria.Client;

/// <summary>Asks how many of an activity's ware to buy. It sends nothing itself.</summary>
public sealed class ActiveBuyItemUI : CountDialog<ActiveBuyItemUI>
{
    public delegate void BuyItemDelegate(int count);

    [FromLayout] RewardCell buyItemParent = null!;
    [FromLayout] UILabel buyItemName = null!, buyNumLab = null!, costLab = null!, ownNumLab = null!, maxNumLab = null!;
    [FromLayout] SceneObject ownNumGo = null!, secondCost = null!;
    [FromLayout] UIGrid costGrid = null!;
    [FromLayout] UILabel secondCostLab = null!;
    [FromLayout] UISprite moneyIcon = null!, secondMoneyIcon = null!;
    public MobUIClickButton okBtn = null!;

    readonly Stepper count;
    BuyItemDelegate? buyItemDelegate;
    int price, secondPrice;

    public ActiveBuyItemUI() => count = new(ShowCount);

    static readonly PressTable<ActiveBuyItemUI> presses = CountPresses("add", "sub");

    static readonly PressTable<ActiveBuyItemUI> releases = CountReleases("add", "sub",
            ok: static ui => ui.CloseAnswered(ref ui.buyItemDelegate)?.Invoke(ui.count.Value))
        .On("cancelBtn", static ui => ui.CloseSelf());

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    /// <param name="cost">Of one.</param>
    /// <param name="portion">How many each purchase brings.</param>
    /// <param name="second">What one takes besides.</param>
    public void InitBuyItem(int id, PBActivityItem cost, int maxNum, BuyItemDelegate? callBack, int portion = 1, PBActivityItem? second = null)
    {
        UIManager.Instance.OpenUI(Name);
        (price, secondPrice) = (cost.num, second?.num ?? 0);
        buyItemDelegate = callBack;
        maxNumLab.text = Dialogs.Text(Texts.CountLeft, ("$", maxNum));
        SetItemInfo(id, portion);
        secondCost.Active = second != null;
        costGrid.maxPerLine = second == null ? 1 : 2;
        costGrid.Reposition();
        count.Start(Affordable(second, secondMoneyIcon, Affordable(cost, moneyIcon, maxNum)));
    }

    static int Affordable(PBActivityItem? cost, UISprite icon, int most)
    {
        if (cost == null || ActivityClaim.CostOf(cost) is not { } unit) return most;
        icon.SetCost(unit);
        return unit.Affordable(most);
    }

    public void SetItemInfo(int id, int portion = 1)
    {
        var ware = RewardCell.Of(id, portion > 1 ? portion : 0);
        buyItemParent.Show(ware, drag: false);
        buyItemName.text = portion > 1 ? WithAmount(RewardCell.NameOf(ware), portion) : RewardCell.NameOf(ware);
        ownNumGo.Active = (RewardItemType)ware.mType is not (RewardItemType.Hero or RewardItemType.Jewel or RewardItemType.Fashion);
        ownNumLab.text = Wares.Owned(id);
    }

    public override void SetCount(int delta) => Add(count, delta);

    void ShowCount(int chosen)
    {
        buyNumLab.text = Digits(chosen);
        costLab.text = Digits((long)price * chosen);
        secondCostLab.text = Digits((long)secondPrice * chosen);
        okBtn.Refuse(chosen > 0 ? "" : Dialogs.Text(Texts.NotEnough));
    }
}
