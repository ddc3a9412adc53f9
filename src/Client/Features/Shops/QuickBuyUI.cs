using System.Numerics;

namespace Veloria.Client;

public enum QuickBuyType { Buy_Power, Buy_Money, Buy_Vim, Buy_Truce1, Buy_Truce2, Buy_FriendBoss }

/// <summary>Sells one ware of the market where the player runs short of it, and uses it.</summary>
public sealed partial class QuickBuyUI : UIBase<QuickBuyUI>
{
    public const int PowerItemID = Supplies.Soup;
    const int OutOfStamina = 461, MoreStamina = 462, OutOfGold = 463, MoreGold = 464, MoreEnergy = 469, OutOfEnergy = 470;
    const int TruceTitle = 474, TicketTitle = 483;

    [FromLayout] RewardCell ItemObj = null!;
    [FromLayout] UILabel NameLab = null!, NumLab = null!, BuyCountLab = null!, BuyPriceLab = null!, itemName = null!;
    [FromLayout] SceneObject UseObj = null!, BuyObj = null!;
    [FromLayout] MobUIClickButton BuyBtn = null!, UseBtn = null!;
    [FromLayout] TweenScale gainTween = null!;
    [FromLayout] AudioSource gainSound = null!;

    QuickBuyType buyType;

    /// <summary>The player came by choice, not for want of something.</summary>
    bool bEnough;

    PBShopItem? ShopInfo;
    int ItemIndex, price;
    Vector3 buyVec3;

    static readonly PressTable<QuickBuyUI> releases = new PressTable<QuickBuyUI>()
        .OnDeal("BuyBtn", static ui => ui.Buy())
        .OnDeal("UseBtn", static ui => ui.Use())
        .On("CloseUI", static ui => ui.CloseSelf());

    int GoodsId => buyType switch
    {
        QuickBuyType.Buy_Power => PowerItemID,
        QuickBuyType.Buy_Money => Currencies.Gold,
        QuickBuyType.Buy_Vim => Supplies.Lamp,
        QuickBuyType.Buy_Truce1 => Supplies.SmallFlag,
        QuickBuyType.Buy_Truce2 => Supplies.LargeFlag,
        _ => Supplies.BossTicket,
    };

    int Title => buyType switch
    {
        QuickBuyType.Buy_Power => bEnough ? MoreStamina : OutOfStamina,
        QuickBuyType.Buy_Money => bEnough ? MoreGold : OutOfGold,
        QuickBuyType.Buy_Vim => bEnough ? MoreEnergy : OutOfEnergy,
        QuickBuyType.Buy_FriendBoss => TicketTitle,
        _ => TruceTitle,
    };

    /// <param name="bEnough">The player came by choice, not for want of it.</param>
    public static void Open(QuickBuyType kind, bool bEnough = false)
    {
        Instance.buyType = kind;
        Instance.bEnough = bEnough;
        // On the island the player's bar lies over the diamond shop, which would hide this.
        if (RechargeUI.Opened is { IsDialog: true } shop) shop.CloseSelf();
        UIManager.Instance.OpenUI(UIName.QUICK_BUY_UI);
    }

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        buyVec3 = BuyObj.Position;
        if (Client.Platform >= PlatformType.NevaAndroid) curTime.Owner.Position += new Vector3(30, 0, 0);
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        SetBuyInfo();
        SetTimeTips();
        if (TcpMessageManage.Instance.shopHome == null) TcpSendBuf.Instance.ShopHomeRequest((int)ShopType.market_shop, ShopRules.ListOnly);
    }

    public void BuyItemResponse(PBBuyItemResponse response) => ShowGain();

    public void UseItemResponse()
    {
        ShowGain();
        if (buyType is QuickBuyType.Buy_Truce1 or QuickBuyType.Buy_Truce2) CloseSelf();
    }

    public void SetBuyInfo()
    {
        var id = GoodsId;
        var isGold = buyType == QuickBuyType.Buy_Money;
        var market = TcpMessageManage.Instance.shopHome?.items ?? [];
        ItemIndex = market.FindIndex(ware => ware.iid == id);
        ShopInfo = market.ElementAtOrDefault(ItemIndex);
        price = ShopInfo switch
        {
            null => 0,
            { canbuy: >= 0, price: < 0 } => Math.Max(ShopPriceTable.Instance.GetShopPrice(ShopInfo.index, ShopInfo.buy + 1), 0),
            _ => ShopInfo.price,
        };
        itemName.text = Client.GetShopItemName(id);
        NameLab.text = Dialogs.Text(Title, ("$", itemName.text));
        var owned = isGold ? Client.GetNumeral(Client.MoneyData.GetValueOrDefault(mMoneyType.MONEY_GOLD)) : Digits(Client.GetItemNum(id));
        NumLab.text = $"{Cost.Enough}{owned}[-]";
        BuyCountLab.text = ShopInfo is { canbuy: >= 0 } ? Dialogs.Text(Texts.MayBuyMore, ("$", ShopInfo.Left)) : "";
        ItemObj.Show(id, isGold ? ShopInfo?.num ?? 0 : 0, drag: false);
        UseObj.Active = !isGold;
        UseBtn.ShowObstacle(HasGoods ? "" : Dialogs.Text(Texts.TooFew));
        BuyObj.Active = ShopInfo != null;
        BuyObj.Position = isGold ? buyVec3 with { X = 0 } : buyVec3;
        var isSoldOut = ShopInfo?.IsSoldOut == true;
        BuyBtn.ShowObstacle(ShopInfo == null ? "" : Wares.SoldOutText(ShopInfo));
        BuyBtn.ShowPrice(BuyPriceLab, isSoldOut ? "-" : Digits(price));
    }

    void ShowGain()
    {
        SetBuyInfo();
        gainTween.Replay();
        gainSound.Play();
    }

    void Buy()
    {
        if (ShopInfo == null || Dialogs.IsRefused(Wares.SoldOutText(ShopInfo))) return;
        if (Client.CostDiamondValidate(price)) ShopInfo.Buy(ShopType.market_shop, ItemIndex);
    }

    bool HasGoods => Client.GetItemNum(GoodsId) > 0;

    void Use()
    {
        if (!HasGoods) Dialogs.Tip(Texts.TooFew);
        else if (buyType == QuickBuyType.Buy_Power && !Supplies.HasRoomForStamina(Client.PlayerInfo.curPower)) Dialogs.Tip(ItemTexts.StaminaFull);
        else Dialogs.Ask(server => server.ItemUseRequest(0, Digits(GoodsId), 1, 0));
    }
}
