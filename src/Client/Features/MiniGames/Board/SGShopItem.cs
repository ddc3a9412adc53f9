namespace Veloria.Client;

/// <summary>A row of the board's shop.</summary>
public sealed class SGShopItem : Component
{
    const int Was = 6108, Now = 6109, Price = 6110, PurchasesLeft = 6111, Points = 6112;

    [FromLayout] UILabel ItemName = null!, OriginalPriceLabel = null!, NewPriceLabel = null!, OriginalLabel = null!, NewLabel = null!;
    [FromLayout] UILabel CanBuyNumLabel = null!, IntegralLabel = null!, DiscountLabel = null!;
    [FromLayout] UISprite MoneyIconOld = null!, MoneyIconNew = null!;

    /// <summary>Looks disabled when nothing is left, and then tells why.</summary>
    [FromLayout] MobUIClickButton buyGoodsBtn = null!;
    [FromLayout] UIGrid ItemGrid = null!;

    /// <summary>The old price with its discount.</summary>
    [FromLayout] SceneObject OriginalObj = null!;

    int left, count;
    Cost price;

    /// <summary>Asks first, except for what is sold out: that the server refuses, with its reason.</summary>
    public void Buy(Action request)
    {
        if (left < 1) request();
        else Dialogs.ConfirmPurchase(Texts.BuySomeFor, ItemName.text, price, request, count);
    }

    public static ActiveTaskReward GoodsOf(MonoShopInfo ware) => new(ware.RewardID, ware.RewardType, ware.RewardNum);

    public static string DiscountText(int oldPrice, int newPrice, PlatformType edition)
    {
        var percent = 100m * newPrice / oldPrice;
        return edition.IsLomen ? Digits((int)(100 - percent)) + "%off" : Discounts.ShareText(percent, edition);
    }

    public void ShowShopItem(MonoShopInfo ware, int CanBuyNum)
    {
        (left, count, price) = (CanBuyNum, ware.RewardNum, new(0, (mMoneyType)ware.MoneyType, ware.NewPrice));
        OriginalObj.Active = ware.OriginalPrice != ware.NewPrice;
        NewLabel.text = Dialogs.Text(OriginalObj.Active ? Now : Price);
        OriginalLabel.text = Dialogs.Text(Was);
        OriginalPriceLabel.text = Digits(ware.OriginalPrice);
        if (OriginalObj.Active) DiscountLabel.text = DiscountText(ware.OriginalPrice, ware.NewPrice, GameClient.Instance.Platform);
        NewPriceLabel.text = Digits(ware.NewPrice);
        CanBuyNumLabel.text = Dialogs.Text(PurchasesLeft, ("$", CanBuyNum), ("#", ware.BuyNum));
        IntegralLabel.text = Dialogs.Text(Points) + Digits(ware.IntegralNum);
        MoneyIconOld.SetMoney((mMoneyType)ware.MoneyType);
        MoneyIconNew.SetMoney((mMoneyType)ware.MoneyType);
        sGame_MonopolyUI.FillGrid(ItemGrid, [GoodsOf(ware)]);
        ItemName.text = RewardCell.NameOf(GoodsOf(ware));
        buyGoodsBtn.Grey(CanBuyNum < 1);
    }
}
