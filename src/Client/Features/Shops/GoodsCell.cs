namespace Veloria.Client;

/// <summary>One ware of the market or a shop, with its costs and its buy button.</summary>
public sealed class GoodsCell : Component
{
    const int PriceRises = 39001;

    public RewardCell goods = null!;
    public UILabel nameLabel = null!, buyLimitLab = null!;
    [FromLayout] UILabel MoneyLab = null!, exLab = null!;
    [FromLayout] UISprite moneyIcon = null!, exIcon = null!;
    [FromLayout] UIGrid costs = null!;
    public MobUIClickButton buyBtn = null!;

    string? buttonPrefix;
    Cost? price, second;

    /// <summary>Lists each ware that the player's level shows. A ware's key is its position, hidden wares counted.</summary>
    /// <param name="shown">Takes the wares that are listed, by their keys.</param>
    public static void Fill(VirtualGrid grid, SceneObject template, List<PBShopItem> wares, Dictionary<int, PBShopItem> shown,
        Action<GoodsCell, PBShopItem>? finish = null)
    {
        shown.Clear();
        var listed = wares.Index().Where(static entry => entry.Item.limitlevel <= GameClient.Instance.PlayerInfo.level).ToList();
        foreach (var (key, ware) in listed) shown[key] = ware;
        grid.Fill(template, listed, (row, entry) =>
        {
            var (key, ware) = entry;
            var cell = row.Get<GoodsCell>()!;
            cell.goods.Forget();
            cell.Show(RewardCell.Of(ware.iid, ware.num), key, ware.money > 0 && ware.price >= 0 ? ware.Price : null, ware.SecondCost);
            if (ware.num > 1) cell.nameLabel.text = WithAmount(cell.nameLabel.text, ware.num);
            cell.buyBtn.ShowObstacle(ware.Obstacle);
            cell.buyLimitLab.text = ware.Limit != "" ? ware.Limit : LeftText(ware);
            finish?.Invoke(cell, ware);
        }, static entry => $"ShopObj/{Digits(entry.Index)}", toStart: false);
    }

    /// <summary>Scrolls to the ware for which the player has come, if it is on sale.</summary>
    public static void Reveal(VirtualGrid grid, Dictionary<int, PBShopItem> shown, ref int sought)
    {
        var thing = sought;
        if (thing == 0 || shown.Count == 0) return;
        sought = 0;
        var index = shown.OrderBy(static ware => ware.Key).ToList().FindIndex(ware => ware.Value.iid == thing);
        if (index >= 0) grid.Reveal(index);
    }

    /// <summary>Colours the prices anew, also on pages that are hidden now.</summary>
    public static void ShowWhetherPayable(UIBase window)
    {
        foreach (var ware in window.Owner.AllBelow<GoodsCell>(inactive: true)) ware.ShowCosts();
        foreach (var offer in window.Owner.AllBelow<OfferPrice>(inactive: true)) offer.ShowWhetherPayable();
    }

    /// <summary>"3 left", and what the player should know before they buy.</summary>
    static string LeftText(PBShopItem ware) => !ware.IsLimited ? "" : Dialogs.Text(Texts.CountLeft, ("$", ware.Left))
        + (ware.Left < 1 ? "" : ware.index > 0 ? Dialogs.Text(PriceRises) : Wares.Known(Wares.KnownTag, ware.iid));

    public static void ShowTip(int id, SceneObject cell)
    {
        const TipsUIType Box = TipsUIType.T_TipsRewardBox;
        var tips = TipsMesManager.Instance;
        switch (RewardCell.KindOf(id))
        {
            case RewardItemType.Hero: tips.OpenRewardBoxHeroTips(id, cell, Box); break;
            case RewardItemType.Jewel: tips.OpenJewelTips(id, cell, Box); break;
            case RewardItemType.Fashion: tips.OpenFashionTips(id, cell, Box); break;
            default: tips.OpenItemTips(id, cell, Box); break;
        }
    }

    // Also after a drag, which ends without a release message.
    public void OnPress(bool down)
    {
        if (!down) Dialogs.ReleaseTips();
    }

    /// <param name="key">Follows the name of the buy button.</param>
    public void Show(ActiveTaskReward ware, int key, Cost? price, Cost? second)
    {
        goods.ShowWare(ware);
        nameLabel.text = RewardCell.NameOf(ware);
        buyBtn.Owner.Name = (buttonPrefix ??= buyBtn.Owner.Name) + Digits(key);
        (this.price, this.second) = (price, second);
        ShowCosts();
        costs.Reposition();
    }

    void ShowCosts()
    {
        ShowCost(moneyIcon, MoneyLab, price);
        ShowCost(exIcon, exLab, second);
    }

    static void ShowCost(UISprite icon, UILabel label, Cost? cost)
    {
        label.Owner.Parent!.Active = cost != null;
        if (cost is not { } due) return;
        icon.SetCost(due);
        Wares.ShowAmount(label, due.Need, due.IsShort, "[00FF00]");
    }
}
