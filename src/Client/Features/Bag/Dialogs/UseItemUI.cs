namespace Veloria.Client;

/// <summary>Asks how many: of an item to use, or of a bundle to buy. It sends nothing itself.</summary>
public sealed class UseItemUI : CountDialog<UseItemUI>
{
    public delegate void UseItemDelegate(int count);

    const int UseTitle = 6127, BuyTitle = 1715;

    [FromLayout] UILabel titleLab = null!, curUseNumLab = null!, costLab = null!;
    [FromLayout] SceneObject itemObj = null!, buyItemParent = null!;
    [FromLayout] UIGrid itemGrid = null!;

    readonly Stepper count;
    UseItemDelegate? useItemdelegate;
    int price;

    public UseItemUI() => count = new(ShowCount);

    /// <summary>It asks about a purchase, not about what the player holds.</summary>
    public bool IsOffer => buyItemParent.Active;

    static readonly PressTable<UseItemUI> holds = CountPresses("up", "down");

    static readonly PressTable<UseItemUI> releases = CountReleases("up", "down",
            ok: static ui => ui.CloseAnswered(ref ui.useItemdelegate)?.Invoke(ui.count.Value))
        .On("cancelBtn", static ui => ui.CloseSelf());

    public override void OnGetChildrenMessage(SceneObject pressed) => holds.Run(pressed);

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    /// <param name="title">Empty for the usual one.</param>
    public void InitUseItemInfo(int id, int maxNum, string title, UseItemDelegate? callBack) =>
        Ask(Dialogs.TextOr(title, UseTitle), [RewardCell.Of(id, 0)], null, maxNum, callBack);

    /// <param name="price">Of one bundle, in diamonds.</param>
    public void InitBuyItemInfo(List<ActiveTaskReward> items, int price, int maxNum, UseItemDelegate? callBack) =>
        Ask(Dialogs.Text(BuyTitle), [.. items.Select(static item => RewardCell.Of(item.mId, item.mNum))], price,
            Cost.Of(Currencies.Diamonds, price).Affordable(maxNum), callBack);

    void Ask(string title, List<ActiveTaskReward> things, int? unitPrice, int most, UseItemDelegate? callBack)
    {
        UIManager.Instance.OpenUI(UIName.USE_ITEM_UI);
        useItemdelegate = callBack;
        titleLab.text = title;
        price = unitPrice ?? 0;
        buyItemParent.Active = unitPrice != null;
        count.Start(most);
        itemGrid.maxPerLine = things.Count;
        itemGrid.Fill(itemObj, things, SetItemInfo);
    }

    static void SetItemInfo(SceneObject entry, ActiveTaskReward thing)
    {
        RewardCell.MakeWare(entry, thing);
        entry.SetText("ItemName", RewardCell.NameOf(thing));
    }

    public override void SetCount(int delta) => Add(count, delta);

    void ShowCount(int count) => (curUseNumLab.text, costLab.text) = (Digits(count), Digits((long)price * count));
}
