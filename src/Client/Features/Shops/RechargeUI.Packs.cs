using System.Numerics;
using static Veloria.Client.PlatformType;

namespace Veloria.Client;

// The page of packs and cards.
partial class RechargeUI
{
    const int PurchaseBit = 1, AndroidWebBit = 3, IOSWebBit = 4;
    const int HiddenWithWeb = 2402, HiddenWithoutWeb = 2411, RegularsCard = 1699, WeekDays = 7;
    const int ShopClosed = 166, CardOffer = 369, FirstBonus = 370, Bonus = 371, Currency = 372, ForeverOffer = 488, ForeverOwned = 489,
        SecondCardOffer = 490, Claim = 1362, WebPayment = 6423, RegularsOffer = 9999, UnknownPack = 39000;

    static readonly Color claimedTint = new(0.8f, 0.78f, 0.74f);

    [FromLayout] UIGrid RechargeGrid = null!;
    [FromLayout] UIDraggablePanel RechargeDrag = null!;
    [FromLayout] SceneObject RechargeOneObj = null!;

    readonly Dictionary<int, int> monthCardStatusDic = [];
    readonly Dictionary<int, SceneObject> monthCardStatusGoDic = [];

    /// <summary>The card whose diamonds of the day are being claimed.</summary>
    int monthCardId;

    /// <summary>When the first of the cards runs out that are shown as owned.</summary>
    long nextCardEnd = long.MaxValue;

    static List<PBFund> CardFunds => Cache.mMonthCardInfo is [var page, ..] ? page.info : [];

    public void SetMonthCardStatusDic()
    {
        monthCardStatusDic.Clear();
        foreach (var fund in CardFunds) monthCardStatusDic[fund.id] = fund.status;
        RenewPacks();
    }

    /// <summary>The server has something new, at midnight also for somebody who reads about the VIP levels.</summary>
    void RenewPacks()
    {
        var isReading = PrivilObj.Active;
        SetRechargeInfo(false);
        if (isReading) SetPriInfo(NowVipLevel);
    }

    public void SetRechargeInfo(bool isRestGrid)
    {
        RechargeObj.Active = true;
        PrivilObj.Active = false;
        monthCardStatusGoDic.Clear();
        nextCardEnd = long.MaxValue;
        // No row stands for the payment on the web.
        List<RechargeInfo?> rows = PaysOnWeb ? [null] : [];
        if (Client.Platform != RukoCard && Cache.mRechargeHome != null) rows.AddRange(RechargeTable.Instance.mRechargeData.Values.Where(IsListed));
        RechargeGrid.Fill(RechargeOneObj, rows, (cell, row) =>
        {
            if (row == null) SetWebRechargeGoInfo(cell);
            else SetRechargeGoInfo(cell, row, isFirstRecharge(Cache.mRechargeHome!, row.mID));
        }, static row => row == null ? "WebRecharge" : "Recharge_" + Digits(row.mID));
        if (isRestGrid) RechargeDrag.ResetPosition();
    }

    protected override void FixedStep()
    {
        if (RechargeObj.Active && Client.GetSynNowTime() >= nextCardEnd) SetRechargeInfo(false);
    }

    /// <summary>The server has paid out the card that was claimed here.</summary>
    public void GetMonthCard()
    {
        if (RechargeTable.Instance.getRechargeData(monthCardId) is not { } row) return;
        monthCardStatusDic[monthCardId] = (int)CardStatus.Claimed;
        foreach (var fund in CardFunds.Where(fund => fund.id == monthCardId)) fund.status = (int)CardStatus.Claimed;
        ShowRewardUI.Instance.ShowRewardPanel([new(Currencies.Diamonds, (int)RewardItemType.Diamond, row.mDailyReward)], "", null, "", true, false);
        if (monthCardStatusGoDic.TryGetValue(monthCardId, out var cell)) SetRechargeGoInfo(cell, row, false);
        monthCardId = 0;
    }

    public static bool isFirstRecharge(PBVIPHomeResponse vipHome, int rechargeID) =>
        vipHome.cards.FindLast(pack => pack.card == rechargeID) is not { stat: not 0 };

    public static void ClickRechargeBtn(int rechID)
    {
        if (IsSwitchedOn(PurchaseBit)) Dialogs.Ask(server => server.OrderIdRequest(rechID));
        else Dialogs.Tip(ShopClosed);
    }

    /// <summary>Hands the order to the platform's store, which tells only the server whether it was paid.</summary>
    public static void ReceiveOrderIdResponse(PBOrderIdResponse response)
    {
        if (!Client.IsMob) return;
        if (RechargeTable.Instance.getRechargeData(response.card) is not { } row) Dialogs.Tip(UnknownPack);
        else Client.qelModule?.buyProduct(OrderTexts.GetSDKJsonString(row, response.order));
    }

    public static void OnPaymentResponse(string order) => TcpSendBuf.Instance.VIPRechargeRequest(order);

    public static bool IsSoldInEdition(RechargeInfo row) => row.mAppleClose < 0 || row.mAppleClose == (int)Client.Platform;

    static bool IsSwitchedOn(int bit) => Global.GetIntValue(Client.mOpenCliendFunc, bit);

    static bool PaysOnWeb => Client.Platform switch
    {
        RukoCard => true,
        RukoAndroid => IsSwitchedOn(AndroidWebBit),
        RukoIOS => IsSwitchedOn(IOSWebBit),
        _ => false,
    };

    static bool IsListed(RechargeInfo row) =>
        IsSoldInEdition(row) && !(Client.Platform == RukoIOS && row.mID == (IsSwitchedOn(AndroidWebBit) ? HiddenWithWeb : HiddenWithoutWeb));

    void PressRow(int id)
    {
        if (!IsSwitchedOn(PurchaseBit) || Client.RunningCard(id) == null) ClickRechargeBtn(id);
        else if (!monthCardStatusDic.TryGetValue(id, out var status)) TcpSendBuf.Instance.ActivityTRequest(ActiveUI3.Instance.MonthCard_aid);
        else if (status == (int)CardStatus.Claimable)
        {
            monthCardId = id;
            Dialogs.Ask(server => server.ActivityGetRequest(ActiveUI3.Instance.MonthCard_aid, 0, id, -1, 1));
        }
    }

    void SetRechargeGoInfo(SceneObject cell, RechargeInfo row, bool isFirstRech)
    {
        var card = Client.RunningCard(row.mID);
        if (card != null)
        {
            monthCardStatusGoDic[row.mID] = cell;
            nextCardEnd = Math.Min(nextCardEnd, card.end);
        }
        var known = monthCardStatusDic.TryGetValue(row.mID, out var status) && card != null;
        var claimed = known && status != (int)CardStatus.Claimable;
        var gives = Client.Platform == LomenAndroidCard && row.mID == RegularsCard ? Dialogs.Text(RegularsOffer) : OfferText(row, card, isFirstRech);
        var price = card == null ? PriceText(row.mRechargePrice) : claimed ? "" : Dialogs.Text(Claim);
        ShowCell(cell, row.mRechargeIcon, row.mRechargeName, price, gives, claimed);
        cell.Show("amount", row.mRechargeType is RechargeTye.Recharge_Plain or RechargeTye.Recharge_FirstDoub);
        cell.SetText("diamonds", Digits(row.mBasicReward));
        if (Client.Platform.IsLomen)
            cell.FindDeep("LabelName")!.Get<UILabel>()!.color = new(250 / 255f, 90 / 255f, 9 / 255f);
        if (known && !claimed) cell.Get<TweenScale>()!.Replay();
    }

    static void SetWebRechargeGoInfo(SceneObject cell)
    {
        ShowCell(cell, "Shop08", "", Dialogs.Text(WebPayment), "", claimed: false);
        cell.Show("amount", false);
    }

    static void ShowCell(SceneObject cell, string icon, string name, string price, string gives, bool claimed)
    {
        cell.Get<TweenScale>()!.Enabled = false;
        cell.Scale = Vector3.One;
        cell.SetSprite("ResSpr", icon);
        foreach (var sprite in (ReadOnlySpan<string>)["ResSpr", "SpriteBG"])
            cell.FindDeep(sprite)!.Get<UISprite>()!.color = claimed ? claimedTint : Color.White;
        cell.Show("gotMonth", claimed);
        cell.Show("FontLab_1333", claimed);
        cell.Show("priceTag", price != "");
        cell.SetText("LabelName", name);
        cell.SetText("MoneyLab", price);
        cell.SetText("InfoLab", gives);
    }

    /// <summary>A price in real money, with the currency of this edition.</summary>
    public static string PriceText(string price) => Client.Platform switch
    {
        >= LomenAndroid and <= LomenAndroidCard => $"[6c4f0d]{price}THB",
        MirshAndroid or MirshIOS or (>= RukoAndroid and <= RukoCard) => "US$ " + price,
        MirshCard => price + " NT$",
        >= NevaAndroid and <= NevaCard => $"RP {price}k",
        SalbAndroid or SalbIOS => "€ " + price,
        _ => price + Dialogs.Text(Currency),
    };

    static string OfferText(RechargeInfo row, TimeCard? card, bool isFirst)
    {
        string Offer(int text) => Dialogs.Text(text, ("_Gold", row.mBasicReward), ("_DayGold", row.mDailyReward));
        return row.mRechargeType switch
        {
            RechargeTye.Recharge_FirstDoub when isFirst => Dialogs.Text(FirstBonus, ("_Gold", row.mFirstRechReward)),
            RechargeTye.Recharge_Plain or RechargeTye.Recharge_FirstDoub when row.mRechReward > 0 => Dialogs.Text(Bonus, ("_Gold", row.mRechReward)),
            RechargeTye.Recharge_Week => Dialogs.Text(CardOffer, ("_Day", WeekDays), ("_Gold", row.mFirstRechReward)),
            RechargeTye.Recharge_Month when card != null => MonthCard.TimeLeft(card.end),
            RechargeTye.Recharge_Month when row.mID % 100 == 1 => Offer(CardOffer),
            RechargeTye.Recharge_Month when row.mID % 100 == 2 => Offer(SecondCardOffer),
            RechargeTye.Recharge_Forever => card != null ? Dialogs.Text(ForeverOwned) : Offer(ForeverOffer),
            _ => "",
        };
    }
}
