namespace Veloria.Client;

/// <summary>A slot of the sale: goods with their former and present price.</summary>
public sealed class DiscountItem : Component
{
    [FromLayout] UILabel labelDiscount = null!, labelName = null!, labelFormerMoneyCount = null!, labelNowMoneyCount = null!;
    [FromLayout] UISprite spriteFormerMoney = null!, spriteNowGood = null!;
    [FromLayout] MobUIClickButton buttonBuy = null!;
    [FromLayout] RewardCell goods = null!;
    [FromLayout] SceneObject GoEffect = null!, labelHasBought = null!;

    FavourableGood? row;
    int gridId;

    static GameClient Client => GameClient.Instance;

    /// <summary>False for goods that the table lacks.</summary>
    public bool Init(PBGoods pbGood, int gridIndex)
    {
        gridId = gridIndex;
        row = FavourableTable.Instance.getFavourableGoodById(pbGood.goodsId);
        if (row == null) return false;
        GoEffect.Active = row.isPlayEffect == 1;
        goods.Show(GoodsOf(row), drag: false);
        labelName.text = RewardCell.NameOf(GoodsOf(row));
        var bought = pbGood.flag == 1;
        buttonBuy.Owner.Active = !bought;
        labelHasBought.Active = bought;
        labelDiscount.text = DiscountText(row.mPayNowNumber, row.mPayFormerNumber, Client.Platform);
        labelFormerMoneyCount.text = Digits(row.mPayFormerNumber);
        labelNowMoneyCount.text = Digits(row.mPayNowNumber);
        ShowWhetherPayable();
        Client.SetRewardMoneyIcon((RewardItemType)row.mPayType, spriteFormerMoney);
        Client.SetRewardMoneyIcon((RewardItemType)row.mPayType, spriteNowGood);
        return true;
    }

    public void ShowWhetherPayable()
    {
        if (row is { } offer) labelNowMoneyCount.color = offer.mPayNowNumber <= Client.Holds(offer.mPayItemId) ? Color.White : new(1, 0, 0);
    }

    /// <summary>Whole percents, cut off and not rounded.</summary>
    public static string DiscountText(int now, int former, PlatformType edition)
    {
        former = Math.Max(former, 1);
        return edition.IsLomen ? $"{100L * (former - now) / former}%off" : Discounts.ShareText(100L * now / former, edition);
    }

    public void OnGetPressMessageOver(SceneObject pressed)
    {
        if (pressed != buttonBuy.Owner || row is not { } offer) return;
        var slot = gridId;
        void Send() => FavourableUI.Instance.Ask([GoodsOf(offer)], server => server.FavourableBuyRequest(offer.mId, slot));
        if (offer.mPayItemId == Currencies.Diamonds)
        {
            Dialogs.ConfirmPurchase(Texts.BuySomeFor, labelName.text, Cost.Of(Currencies.Diamonds, offer.mPayNowNumber), Send, offer.mNum);
        }
        else Send();
    }

    static ActiveTaskReward GoodsOf(FavourableGood row) => new(mId: row.mItemId, mType: row.mType, mNum: row.mNum);
}
