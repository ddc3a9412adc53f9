using System.Numerics;

namespace Veloria.Client;

/// <summary>Wares that get cheaper the more of them all players buy.</summary>
public sealed partial class TeamBuyUI : WelfareWindow<TeamBuyUI>
{
    const int PointsText = 3601, BoughtByAll = 3606, ToPay = 3610;

    /// <summary>Where the two amounts end.</summary>
    const float CouponsEnd = 52, DiamondsEnd = 47;
    const int WaresInSight = 7;
    const float ArrowsAway = 500;

    [FromLayout] UILabel scrollLabel = null!, moneyLabel = null!, pointLabel = null!, endCaption = null!, endBuyTimeLabel = null!;
    [FromLayout] UIDraggablePanel itemDragpanel = null!;
    [FromLayout] UIGrid itemGrid = null!;
    [FromLayout] SceneObject itemObj = null!, selectItemEffectObj = null!;
    public SceneObject leftBtn = null!, rightBtn = null!;
    [FromLayout] UIScrollBar scrollBar = null!;

    /// <summary>The selected ware.</summary>
    [FromLayout] SceneObject wareDetail = null!;

    /// <summary>The marks on the bar, each with the labels "needNum" and "discount".</summary>
    [FromLayout] SceneObject[] tierMarks = [];
    [FromLayout] UILabel wareName = null!, buyNumLabel = null!, curDiscountLabel = null!, priceLabel = null!, useScrollLabel = null!;
    [FromLayout] UILabel canBuyNumLabel = null!;
    [FromLayout] UIFilledSprite progressSpr = null!;
    [FromLayout] RewardCell sellItemParent = null!;
    [FromLayout] MobUIClickButton buyBtn = null!;

    [FromLayout] SceneObject buyPromptPanel = null!, promptUseScrollObj = null!;
    [FromLayout] UILabel promptMoneyLab = null!, promptUseScrollLab = null!, promptScrollLab = null!;

    readonly Dictionary<int, SceneObject> wareGoDic = [];
    readonly Dictionary<int, TeamBuyInfo> buyInfoDic = [];
    bool resetItemList = true;
    int wid = -1, diamondsToPay;
    Vector3 leftBtnVec3, rightBtnVec3;

    static PBTeamBuyHomeResponse Home => Cache.mTeamBuyHomeResponse ?? new();

    static int Coupons => Client.GetItemNum(Global.TeamBuyScrollId);

    static readonly PressTable<TeamBuyUI> releases = new PressTable<TeamBuyUI>()
        .On("CloseUI", static ui => ui.CloseAndBack())
        .On("helpBtn", static _ => HelpUI.Show(HelpType.TeamBuy))
        .On("buyBtn", static ui => ui.buyPromptPanel.Active = Client.CostDiamondValidate(ui.diamondsToPay))
        .OnDeal("OKBtn", static ui => ui.TeamBuyingRequest())
        .On("NOBtn", static ui => ui.buyPromptPanel.Active = false)
        .On("rewardBtn", static ui => ui.OpenPointRewards())
        .On("closePointBtn", static ui => ui.pointRewardPanel.Active = false)
        .OnPrefix("teamBuyWare", static (ui, id) => ui.SetItemDetailInfo(id))
        .OnPrefix("getRewardBtn", static (_, points) => TeamBuyAwardResquest(points));

    public override bool EventIsOver => !Cache.teamBuyingRuns;

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        (leftBtnVec3, rightBtnVec3) = (leftBtn.Position, rightBtn.Position);
        scrollBar.onChange = SetBtnStatus;
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        pointRewardPanel.Active = buyPromptPanel.Active = wareDetail.Active = selectItemEffectObj.Active = false;
        wid = -1;
        UIManager.Instance.CloseUI(UIName.PLAYER_INFO_UI);
        SetHomeInfo();
        TeamBuyListRequest();
        // Labels that are empty show their next number at once instead of counting up to it.
        scrollLabel.text = moneyLabel.text = "";
        SetPlayerInfo();
    }

    /// <summary>A new day: the wares may be others.</summary>
    public void Reset() => resetItemList = true;

    public override void SetPlayerInfo()
    {
        AmountLabels.Show(Owner, scrollLabel, CouponsEnd, Coupons);
        AmountLabels.Show(Owner, moneyLabel, DiamondsEnd, Client.Holds(Currencies.Diamonds));
    }

    public void SetHomeInfo()
    {
        ShowPoints();
        var hasEnded = Home.endbuy < Client.GetSynNowTime();
        endCaption.text = Dialogs.Text(hasEnded ? Texts.EndedRewardsUntil : Texts.Ends);
        endBuyTimeLabel.text = ActivityHeader.Moment(hasEnded ? Home.endaward : Home.endbuy);
        if (resetItemList) SetItemList();
        resetItemList = false;
        SetBtnStatus(scrollBar);
        CheckPointRedPoint();
        if (pointRewardPanel.Active) SetPointRewardList();
    }

    public void TeamBuyListRequest() => TcpSendBuf.Instance.TeamBuyListRequest();

    public void TeamBuyListResponse(PBTeamBuyListResponse list)
    {
        foreach (var info in list.infos)
        {
            buyInfoDic[info.tid] = info;
            SetItemDiscount(info);
        }
        if (Home.items is [var first, ..]) SetItemDetailInfo(wid < 0 ? first.wid : wid);
    }

    public void TeamBuyingResponse()
    {
        ShowPoints();
        if (buyInfoDic.TryGetValue(wid, out var info))
        {
            info.buy--;
            info.total++;
            SetItemDiscount(info);
        }
        SetItemDetailInfo(wid);
        if (WareOf(wid) is { } ware) ShowGain(RewardOf(ware.sell));
        SetPlayerInfo();
        CheckPointRedPoint();
    }

    /// <param name="discount">In tenths of the full price.</param>
    public static string DiscountColor(double discount) => discount switch
    {
        > 7 and < 10 => "[00ffff]",
        >= 4 and < 7 => "[fff100]",
        > 0 and < 4 => "[eb6100]",
        _ => "",
    };

    static TeamBuyWare? WareOf(int id) => Home.items.Find(ware => ware.wid == id);

    static ActiveTaskReward RewardOf(TeamBuyItem item) => new(mId: item.iid, mType: item.type, mNum: item.num);

    static int PercentOf(TeamBuyWare ware, TeamBuyInfo info) =>
        TeamPrice.Percent(ware.cuts.Select(static tier => (tier.count, tier.cut)), info.total);

    void ShowPoints() => pointLabel.text = Dialogs.Text(PointsText) + Digits(Home.mark);

    void SetItemList()
    {
        wareGoDic.Clear();
        itemGrid.Fill(itemObj, Home.items, (cell, ware) =>
        {
            wareGoDic[ware.wid] = cell;
            cell.GetBelow<RewardCell>()!.Show(RewardOf(ware.sell) with { mNum = 0 }, tips: false, drag: false);
            if (buyInfoDic.TryGetValue(ware.wid, out var info)) SetItemDiscount(info);
        }, static ware => $"teamBuyWare{ware.wid}");
        itemDragpanel.ResetPosition();
    }

    void SetItemDiscount(TeamBuyInfo info)
    {
        if (!wareGoDic.TryGetValue(info.tid, out var cell) || WareOf(info.tid) is not { } ware) return;
        var percent = PercentOf(ware, info);
        cell.SetText("discount", $"{DiscountColor(percent / 10.0)}{Discounts.ShortText(percent)}[-]");
    }

    void SetItemDetailInfo(int id)
    {
        selectItemEffectObj.Active = false;
        if (!buyInfoDic.TryGetValue(id, out var info) || WareOf(id) is not { } ware) return;
        wid = id;
        wareDetail.Active = true;
        if (wareGoDic.TryGetValue(id, out var cell))
        {
            selectItemEffectObj.WorldPosition = cell.WorldPosition with { Z = selectItemEffectObj.WorldPosition.Z };
            selectItemEffectObj.Active = true;
        }
        ShowTiers(ware, info);
        var percent = PercentOf(ware, info);
        curDiscountLabel.text = Discounts.PercentText(percent);
        ShowPrice(TeamPrice.Of(ware.cost.num, percent, Home.ticketuse, Home.ticketret, Coupons));
        canBuyNumLabel.text = Dialogs.Text(Texts.MayBuyMore, ("$", info.buy));
        buyBtn.Refuse(info.buy > 0 ? "" : Dialogs.Text(Texts.NoMorePurchases));
        sellItemParent.Show(RewardOf(ware.sell));
        wareName.text = RewardCell.NameOf(RewardOf(ware.sell));
    }

    void ShowTiers(TeamBuyWare ware, TeamBuyInfo info)
    {
        var top = (float)ware.cuts.Select(static tier => tier.count).Append(1).Max();
        foreach (var (index, mark) in tierMarks.Index())
        {
            mark.Active = index < ware.cuts.Count;
            if (!mark.Active) continue;
            var tier = ware.cuts[index];
            mark.Position = mark.Position with { X = progressSpr.Owner.Scale.X * (tier.count / top - 0.5f) };
            mark.SetText("needNum", Digits(tier.count));
            mark.SetText("discount", Discounts.ShortText(tier.cut));
        }
        progressSpr.fillAmount = info.total / top;
        buyNumLabel.text = Dialogs.Text(BoughtByAll, ("$", info.total));
    }

    void ShowPrice(TeamPrice price)
    {
        diamondsToPay = price.Diamonds;
        priceLabel.text = Digits(price.Price);
        useScrollLabel.text = Digits(price.Allowance);
        promptMoneyLab.text = Dialogs.Text(ToPay, ("$", price.Diamonds));
        promptScrollLab.text = Digits(price.Returned);
        promptUseScrollObj.Active = price.Coupons >= 1;
        promptUseScrollLab.text = Digits(price.Coupons);
    }

    void TeamBuyingRequest()
    {
        buyPromptPanel.Active = false;
        if (WareOf(wid) is { } ware) Dialogs.Ask(server => server.TeamBuyingRequest(wid, ware.sell.iid));
    }

    void SetBtnStatus(UIScrollBar bar)
    {
        var scrolls = Home.items.Count > WaresInSight;
        leftBtn.Position = leftBtnVec3 - Vector3.UnitX * (scrolls && bar.value > 0 ? 0 : ArrowsAway);
        rightBtn.Position = rightBtnVec3 + Vector3.UnitX * (scrolls && bar.value < 1 ? 0 : ArrowsAway);
    }
}
