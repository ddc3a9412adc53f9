namespace Veloria.Client;

// What the last answers of the server say about buttons and their red dots.
partial class MainBtnUI
{
    const int SpecialActivities = ActiveUI3.specialActiveId, WelfareActivity = 6, LuckyCharge = (int)ActivityType.TYPE_LUCKYCHARGE, LaunchDays = 7;

    /// <summary>The dots that <see cref="RedPointManager"/> switches.</summary>
    public UISprite DailyTipsSpr = null!, RedPacketTipsSpr = null!, friendTipsSpr = null!, MailTipsSpr = null!, SmallMenuOpenSpr = null!, ChatTipsSpr = null!,
        TaskTipsSpr = null!, GuildTipsSpr = null!, RightTipsSpr = null!, PackBtnTipsSpr = null!, WeixinTipsSpr = null!, RankTipsSpr = null!,
        heroInfoTipSpr = null!, FashionBtnTipsSpr = null!, JewelBtnTipsSpr = null!, SoulChangeBtnTipsSpr = null!, AidBtnTipsSpr = null!,
        TeamBuyTipsSpr = null!, PetTipsSpr = null!, MonthFundTipSpr = null!;

    /// <summary>The dots that this window switches.</summary>
    public UISprite ActiveTipsSpr = null!, MarketTipsSpr = null!, ShopTipsSpr = null!, WelfareTipSpr = null!, halfMonthTipsSpr = null!,
        LaunchTipsSpr = null!, SGTipsSpr = null!, LuckyChargeSpr = null!;
    [FromLayout] UISprite SpecialActiveTipsSpr = null!;

    /// <summary>The window has opened, or two minutes have passed. Only the next step asks, since some ways home open it twice, or lead on at once.</summary>
    bool asksForDots;

    /// <summary>What changes with time, by other players or by goals reached elsewhere: the server doesn't tell of it by itself.</summary>
    void AskForDots()
    {
        asksForDots = false;
        var server = TcpSendBuf.Instance;
        server.RequestSGUpdateInfo();
        server.ActivityLRequest();
        server.ActivityTRequest(ActiveUI3.LuckyCharge_aid);
        if (Client.FavourableIsOpen) server.FavourableHomeRequest();
        if (Gates.IsOpen(OpenUILevel.DRAGON_BOSS)) server.DragonHomeRequest();
        if (Client.m_PlayerInfo?.guild is not (null or "")) server.GuildTaskHomeRequest();
    }

    void CheckDots()
    {
        CheckActiveRedPoint();
        CheckWelfareRedPoint();
        CheckSpecialActiveRedPoint();
        CheckHalfMonthActive();
        // The tasks lead to the challenges, too, past the board that renews their dots.
        ChallengeDots.CheckAll();
        CheckStartGameActiveBtn();
        CheckLaunchRedPoint();
        CheckFriendRedPoint();
        CheckHeroInfoTipSpr();
        CheckAidTipSpr();
    }

    // --- events ---

    static bool AnyActivity(Predicate<PBActivityEntity> wanted) => Client.TcpMessage.mActivityList?.Exists(wanted) == true;

    public void CheckActiveRedPoint() => ActiveTipsSpr.Enabled =
        AnyActivity(static activity => activity.aid < SpecialActivities && ActiveUI3.CheckCurrentActivityRedPointState(activity));

    public void CheckSpecialActiveRedPoint()
    {
        SpecialActiveBtn.Active = ActiveUI3.CheckSpecialActiveIsOpen();
        SpecialActiveTipsSpr.Enabled = AnyActivity(static activity => activity.point == 1 && ActiveUI3.IsSpecial(activity));
    }

    public void CheckWelfareRedPoint() => WelfareTipSpr.Enabled = AnyActivity(static activity => activity is { aid: WelfareActivity, point: 1 });

    public void CheckHalfMonthActive()
    {
        halfMonthBtn.Active = AnyActivity(static activity => activity.aid >= Global.halfMonthActiveId);
        halfMonthTipsSpr.Enabled = AnyActivity(static activity => activity.aid >= Global.halfMonthActiveId && activity.point == 1);
    }

    /// <param name="status">One of <see cref="LuckyReels"/>.</param>
    public void CheckLuckyCharge(int status)
    {
        LuckyChargeBtn.Active = status != LuckyReels.GiftTaken && ActiveUI3.CheckLuckyChargeOpen();
        LuckyChargeSpr.Enabled = status != LuckyReels.Drawn && AnyActivity(static activity => activity is { type: LuckyCharge, point: 1 });
        topBtnGrid.Reposition();
    }

    static bool LaunchRuns => Client.TcpMessage.mLaunchResponse is { state: 1 or 2 };

    public void CheckStartGameActiveBtn()
    {
        startGameActiveBtn.Active = startGameMoneyBtn.Active = LaunchRuns;
        topBtnGrid.Reposition();
    }

    public void CheckLaunchRedPoint() =>
        LaunchTipsSpr.Enabled = LaunchRuns && Client.LaunchRedPointDic.Any(static day => day.Key is >= 1 and <= LaunchDays && day.Value.Contains(true));

    // --- the player's own ---

    public void CheckFriendRedPoint()
    {
        var dots = RedPointManager.Instance;
        dots.RedPointList[(int)RedPointType.FRIEND] = Client.ApplyList.Count > 0 || FriendsUI.HasGiftToClaim;
        dots.SetFriendSpr();
        dots.SetMoreSpr();
    }

    /// <summary>Whether a hero whom the player lacks could be summoned.</summary>
    public void CheckHeroInfoTipSpr()
    {
        var dots = RedPointManager.Instance;
        dots.ClientRedPointList[(int)ClientRedPointType.HEROINFO] = Client.mSPlist.Exists(Client.CanSummon);
        dots.SetHeroInfpSpr();
        dots.SetRightTopSpr();
    }

    /// <summary>Whether a place among the aids is free, and a hero to take it.</summary>
    public void CheckAidTipSpr()
    {
        var dots = RedPointManager.Instance;
        dots.ClientRedPointList[(int)ClientRedPointType.AID] = Gates.IsOpen(OpenUILevel.AID)
            && Client.AidFormationList.Count < AIdPosLevelTable.Instance.GetAidHeroPosByLevel(Client.PlayerInfo.level)
            && Client.HeroData.Keys.Any(static hero => AidHeroTable.Instance.GetAidHeroById(hero) != null
                && !Client.FormationList.Contains(hero) && !Client.IsInAidFormation(hero));
        dots.SetMainAidSpr();
    }

    public void CheckMarketRedPoint() => MarketTipsSpr.Enabled = Client.HasVipGift || Client.HasFreeDraw;

    /// <summary>Has no effect: the mail dot follows the server's flag, through <see cref="RedPointManager"/>.</summary>
    public void SetMailUITipsSpr(bool isRel) { }
}
