namespace Veloria.Client;

public enum DoubleRewardTask { Dungeon, PVP, FriendBoss, Tower }

// The panels without a list: meal, draw bonus, double rewards, gift code, first top-up and cards.
partial class ActiveUI3
{
    const int CodeAccepted = 5081, CodeTooShort = 5082, ShortestCode = 7;
    const int BringsFriend = 5060, BringsSouls = 5062;
    const int FirstCardRow = 1001, RowsOfEdition = 100, ThreeCardsWidth = 256, TwoCardsWidth = 380, LomenTitle = 45;

    [FromLayout] SceneObject ui_powerGetRewardPanel = null!, ui_CommonTextActivePanel = null!, ui_DoubleRewardPanel = null!;
    [FromLayout] SceneObject ui_GiftNumberPanel = null!, ui_FirstChargePanel = null!, ui_monthCardPanel = null!;
    [FromLayout] ActivityHeader powerGetReward_header = null!, commonTextActive_header = null!, doubleReward_header = null!, monthCard_header = null!;
    public ClaimButtons powerGetReward_Btn = null!;
    [FromLayout] ClaimButtons firstCharge_buttons = null!;
    [FromLayout] UILabel firstCharge_tips = null!;
    [FromLayout] SceneObject commonTextActive_btn = null!, doubleReward_gotoBtn = null!;
    [FromLayout] UIInput giftNum_text = null!;
    [FromLayout] MobUIClickButton GetGiftBtn = null!;
    [FromLayout] RewardLine firstCharge_rewardList = null!;
    public MonthCard monthCard_leftCard = null!, monthCard_foreverCard = null!;
    [FromLayout] MonthCard monthCard_rightCard = null!;
    [FromLayout] UIGrid monthCard_grid = null!;

    public void OnOpenPowerGetPanel()
    {
        if (Page() is not { } page) return;
        ui_powerGetRewardPanel.Active = true;
        powerGetReward_header.Show(page, times: 0);
        powerGetReward_Btn.NameClaim(PowerGet, -1);
        powerGetReward_Btn.Show(page.info.FirstOrDefault()?.status ?? RowStatus.Pending);
        ShowRoomForMeal();
    }

    static bool HasRoomForMeal => Supplies.HasRoomForStamina(Client.PlayerInfo.curPower);

    void ShowRoomForMeal() => powerGetReward_Btn.claim.Get<MobUIClickButton>()!.ShowObstacle(HasRoomForMeal ? "" : Dialogs.Text(ItemTexts.StaminaFull));

    public void OnOpenHeroGetActivePanel()
    {
        OnOpenCommonTextActivePanel();
        commonTextActive_btn.Active = true;
        commonTextActive_labRedPoint = false;
        SetActivityLabelRedPoint(currentClickButton, false);
    }

    public void OnOpenCommonTextActivePanel()
    {
        if (Page() is not { } page) return;
        ui_CommonTextActivePanel.Active = true;
        commonTextActive_btn.Active = false;
        commonTextActive_header.Show(page, times: 1);
    }

    public void OnOpenDoubleRewardPanel(DoubleRewardTask task)
    {
        if (Page() is not { } page) return;
        ui_DoubleRewardPanel.Active = true;
        doubleReward_header.Show(page, times: 1);
        doubleReward_gotoBtn.Name = $"GoTo{task}";
    }

    void SendGiftCode()
    {
        var code = giftNum_text.text;
        if (code.Length < ShortestCode) Dialogs.Tip(CodeTooShort);
        else Dialogs.Ask(server => server.GiftCodeRequest(code, 0));
    }

    public void ReceiveGiftReward(PBGiftCodeResponse response)
    {
        giftNum_text.text = "";
        // The rest of some quick presses was meant for this code, not for the empty field.
        GetGiftBtn.Renew();
        if (response.items.Count == 0) Dialogs.Tip(CodeAccepted);
        else ShowRewardPopup(response.items.ConvertAll(static item => RewardCell.Of(item.bid, item.num)));
    }

    public void OnOpenFirstRechargePanel()
    {
        if (Page()?.info is not [var fund, ..] || SingleRechargeTable.Instance.GetSingleRechargeInfo(fund.id) is not { } gift) return;
        ui_FirstChargePanel.Active = true;
        var taken = fund.status == RowStatus.Claimed;
        firstCharge_tips.text = Dialogs.Text(!taken && gift.mRewardList.Any(static reward => RewardCell.AsGiven(reward) != reward) ? BringsSouls : BringsFriend);
        firstCharge_rewardList.Show(gift.mRewardList, FirstRecharge, taken);
        firstCharge_buttons.NameClaim(FirstRecharge, gift.mId);
        firstCharge_buttons.NameGo("RechargeBtn");
        firstCharge_buttons.Show(fund.status);
    }

    public void OnOpenMonthCardPanel()
    {
        if (Page() is not { } page) return;
        ui_monthCardPanel.Active = true;
        monthCard_header.Show(page, times: 0);
        MonthCard[] cards = [monthCard_leftCard, monthCard_rightCard, monthCard_foreverCard];
        foreach (var (index, card) in cards.Index())
        {
            var row = CardRow(index);
            var isForever = card == monthCard_foreverCard;
            var isClosed = isForever && row?.mAppleClose == 1 && (Client.mPlatFrom == Global.applePlatform || Client.Platform == PlatformType.Morvane);
            card.Owner.Active = row != null && !isClosed;
            if (row == null) continue;
            var status = page.info.FindLast(fund => fund.id % RowsOfEdition == index + 1)?.status ?? 0;
            if (isForever) card.InitForeverCardInfo(row, status);
            else card.InitMonthCard(row, status);
        }
        (monthCard_grid.maxPerLine, monthCard_grid.cellWidth) = monthCard_foreverCard.Owner.Active ? (3, ThreeCardsWidth) : (2, TwoCardsWidth);
        monthCard_grid.Reposition();
        SetShownRedPoint(HasClaim(page));
        RefreshWhenCardEnds(page);
    }

    /// <summary>The card is then for sale again.</summary>
    void RefreshWhenCardEnds(PBActivityList page)
    {
        long[] ends =
        [
            .. from card in Cache.mRechargeHome?.timeCards ?? []
               where page.info.Exists(fund => fund.id == card.card && fund.status != (int)CardStatus.NotHeld)
               select card.end,
        ];
        if (ends.Length > 0) RefreshAt(ends.Min());
    }

    /// <summary>An edition without cards of its own sells the usual ones.</summary>
    static RechargeInfo? CardRow(int index) =>
        RechargeTable.Instance.getRechargeData((int)Client.Platform * RowsOfEdition + FirstCardRow + index)
        ?? RechargeTable.Instance.getRechargeData(FirstCardRow + index);

    void StyleMonthCards()
    {
        if (!RowTexts.Edition.IsLomen) return;
        foreach (var card in monthCard_grid.Owner.AllBelow<MonthCard>(inactive: true))
        {
            card.l_title.BaseLab = 0;
            card.l_title.Owner.Scale = new(LomenTitle, LomenTitle, 1);
        }
    }
}
