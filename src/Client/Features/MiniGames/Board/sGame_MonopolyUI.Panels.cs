using System.Globalization;

namespace Veloria.Client;

// Tickets, the prize wheel, the shop, achievements and rankings.
partial class sGame_MonopolyUI
{
    const int RoundsEarnSpins = 42000, SpinsLeft = 5958, PointsToEarn = 5959, ScoreToBeRanked = 5962;
    const string GoodsPrefix = "ShopItem_";
    const float WheelRest = 1;

    [FromLayout] UILabel BuyNeedDiamond_1 = null!, BuyNeedDiamond_10 = null!, ticketCount = null!;
    [FromLayout] MobUIClickButton BuyBtn_1 = null!, BuyBtn_10 = null!;
    [FromLayout] RollCost singleCost = null!, tenCost = null!, againCost = null!;
    public PrizeWheel wheel = null!;
    public MobUIClickButton OKBtn = null!;
    public BoxCollider wheelCloseBox = null!;
    [FromLayout] UILabel LotterySurplus = null!, LotteryNumChangeLabel = null!;
    [FromLayout] AudioSource wheelSound = null!;
    [FromLayout] UIGrid MonoShopGrid = null!;
    [FromLayout] UIDraggablePanel ShopDP = null!;
    [FromLayout] SceneObject goodsRow = null!;
    [FromLayout] MiniGameRecords records = null!;
    [FromLayout] FinalRanking finalRanking = null!;

    int TicketNum, BuyPropNum, LotterySurplusNum;

    readonly PointTimer ticketTimer = new(MiniGameRules.TicketPoint);
    int rankType = 1, AchievementGetID, ShopGoodId;
    MonoLotteryInfo? wheelPrize;

    /// <summary>A ranking reply opens the ranking's tab, unless the end panel waits for it.</summary>
    bool IsShowRank => !finalRanking.Owner.Active;

    // --- tickets ---

    int PriceOf(int tickets) => MiniGameRules.Price(MiniGame.Board, BuyPropNum, tickets);

    void UpdateTicketNum()
    {
        ticketTimer.Arm();
        ticketCount.text = Digits(TicketNum);
        BuyBtn_1.ShowPrice(BuyNeedDiamond_1, Digits(PriceOf(1)));
        BuyBtn_10.ShowPrice(BuyNeedDiamond_10, Digits(PriceOf(MiniGameRules.Batch)));
        singleCost.Show(1, TicketNum, PriceOf(1 - TicketNum));
        tenCost.Show(MiniGameRules.Batch, TicketNum, PriceOf(MiniGameRules.Batch - TicketNum));
        againCost.Show(DiceNum, TicketNum, PriceOf(DiceNum - TicketNum));
    }

    void BuyTickets(int count)
    {
        if (BeginPurchase(PriceOf(count))) Server.RequestMonopolyQuickBuy(count);
    }

    public void MonopolyQuickBuy(PBBigWealthBuyCountResponse reply)
    {
        BuyPropNum = reply.buyNum;
        UpdateTicketNum();
        gainSound.Play();
    }

    public void MonopolyTicketUpdate(int Value)
    {
        TicketNum = Value;
        UpdateTicketNum();
    }

    public void MonopolyTicketAutoAdd(PBAddPointResponse reply) => ticketTimer.Take(reply);

    // --- prize wheel ---

    void BuildWheel() => wheel.Build([.. MonoLotteryTable.Instance.nData.Values], static (grid, prize) => GridAddItem(grid, RewardOf(prize)));

    static ActiveTaskReward RewardOf(MonoLotteryInfo prize) => new(prize.RewardID, prize.RewardType, prize.RewardNum);

    public void MonopolylotteryUpdate(int Value)
    {
        LotterySurplusNum = Value;
        LotterySurplus.text = Dialogs.Text(SpinsLeft, ("$", Value));
        CountTo(LotteryNumChangeLabel, Value);
        if (wheelCloseBox.Enabled) ShowWhetherWheelTurns();
    }

    void ShowWhetherWheelTurns() => OKBtn.ShowObstacle(LotterySurplusNum < 1 ? Dialogs.Text(RoundsEarnSpins) : "");

    void SpinWheel()
    {
        if (LotterySurplusNum < 1)
        {
            Dialogs.Tip(RoundsEarnSpins);
            return;
        }
        LockWheel(ReplyPatience);
        HoldDiamonds();
        Server.RequestMonopolyLottery();
    }

    void LockWheel(float seconds)
    {
        OKBtn.unEnableClick = false;
        OKBtn.clickEnabled = wheelCloseBox.Enabled = false;
        CancelScheduled(nameof(UpdateLotteryButton));
        Schedule(nameof(UpdateLotteryButton), seconds);
    }

    public void UpdateLotteryButton()
    {
        CancelScheduled(nameof(UpdateLotteryButton));
        RevealDiamonds();
        wheelCloseBox.Enabled = true;
        ShowWhetherWheelTurns();
    }

    public void MonopolyLottery(PBBigWealthRewardResponse reply)
    {
        LockWheel(ReplyPatience);
        wheelPrize = MonoLotteryTable.Instance.GetMonoLotteryInfo(reply.baseid);
        wheel.Spin(MonoLotteryTable.Instance.GetMonoLotteryIndex(reply.baseid));
        wheelSound.Play();
        Server.RequestSGUpdateInfo();
    }

    void StepWheel()
    {
        if (!wheel.Step()) return;
        RevealDiamonds();
        if (wheelPrize is { RewardType: > 0 } prize) PopupReward(RewardOf(prize));
        LockWheel(WheelRest);
    }

    // --- shop ---

    public void MonopolyShopInterface(PBBigWealthShopResponse reply)
    {
        ClosePopups();
        PopupConrol(ShopPopup, true);
        var goods = from entry in reply.info
                    let ware = MonoShopTable.Instance.GetMonoShopInfo(entry.id)
                    where ware != null
                    select (Ware: ware, Left: entry.num);
        MonoShopGrid.Fill(goodsRow, goods, static (row, entry) => row.Get<SGShopItem>()!.ShowShopItem(entry.Ware, entry.Left),
            static entry => GoodsPrefix + Digits(entry.Ware.ShopID));
        ShopDP.ResetPosition();
        // A pedlar who has sold everything leaves, so the next roll needs no warning.
        if (reply.info.Exists(static entry => entry.num > 0)) return;
        ShopNum = 0;
        shopEntrance.Active = false;
    }

    void BuyGoods(SceneObject button)
    {
        var id = int.Parse(button.Parent!.Name[GoodsPrefix.Length..], CultureInfo.InvariantCulture);
        button.GetAbove<SGShopItem>()!.Buy(() =>
        {
            if (!BeginRequest()) return;
            ShopGoodId = id;
            Server.RequestMonopolyShop(id);
        });
    }

    public void MonopolyShopBuy(PBBigWealthBuyResponse reply)
    {
        IntegralNum = reply.mark;
        UpdateTitleInfo();
        Server.RequestSGUpdateInfo();
        if (MonoShopTable.Instance.GetMonoShopInfo(ShopGoodId) is { } ware) PopupReward(SGShopItem.GoodsOf(ware));
    }

    // --- achievements and rankings ---

    public void MonopolyAchieveInfo(PBBigWealthAchievementResponse reply)
    {
        var opens = !records.Shows(MiniGameRecords.AchievementTab);
        PopupConrol(FirstTab + MiniGameRecords.AchievementTab, true);
        records.ShowAchievements(MiniGame.Board, reply.info.Select(static entry => (entry.id, entry.state)), reply.mark, PointsToEarn, toStart: opens);
    }

    void ClaimAchievement(SceneObject button)
    {
        if (!BeginRequest()) return;
        AchievementGetID = records.AchievementOf(button);
        Server.RequestMonopolyAchieveGet(AchievementGetID);
    }

    public void MonopolyAchievementGget()
    {
        if (MiniGameAchievement.Find(MiniGame.Board, AchievementGetID) is { Reward.mType: > 0 } achievement) PopupReward(achievement.Reward);
        Server.RequestMonopolyAchieveInfo();
        Server.RequestSGUpdateInfo();
    }

    public void MonopolyRank(PBBigWealthRankResponse reply)
    {
        if (!IsShowRank)
        {
            finalRanking.Show(MiniGame.Board, reply.infos, reply.self, reply.rankType);
            return;
        }
        MyRank = reply.self;
        UpdateTitleInfo();
        PopupConrol(FirstTab + MiniGameRecords.RankingTab, true);
        var note = reply.self <= MiniGameRules.RankedPlaces || reply.num == 0 ? "" : Dialogs.Text(ScoreToBeRanked, ("$", reply.num));
        records.ranking.Show(reply.infos, 0, reply.self, reply.selfdata, note);
    }

    void UpdateMonopolyRankRewardTable()
    {
        PopupConrol(FirstTab + MiniGameRecords.RewardTab, true);
        records.rewards.Show(MiniGame.Board, rankType, MyRank);
    }
}
