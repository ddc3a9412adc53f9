namespace Veloria.Client;

/// <summary>The sign-in, which lies over the activity hub: a sheet of days, and a special gift for days with a top-up.</summary>
public sealed partial class SignUI : WelfareWindow<SignUI>
{
    const int DailyPage = 0, DailyTitle = 1165, VipOffer = 366, VipDoubles = 385;

    [FromLayout] UILabel MonthLab = null!;
    [FromLayout] UISprite titleBG = null!, signRedPoint = null!;
    [FromLayout] Color dailySignTitleColor, specialSignTitleColor;
    [FromLayout] RadioButtonGroup radioButtonGroup = null!;
    [FromLayout] SceneObject DailySignPanel = null!, ItemObj = null!;
    [FromLayout] UIGrid ItemGrid = null!;
    [FromLayout] UIDraggablePanel SginItemDrag = null!;

    /// <summary>The popup that signs today, with the day's reward and its VIP part.</summary>
    [FromLayout] ChildUICtrl SignItemObj = null!;
    [FromLayout] SceneObject SignReward = null!, VIPSignRward = null!;
    [FromLayout] UIGrid SignRewardGrid = null!;
    [FromLayout] UILabel VIPRewardInfoLab = null!;

    [FromLayout] SignTooltip SignItemInfoObj = null!;

    readonly ActivityClaim claim = new();
    int daysSigned;
    SignStatus status;

    /// <summary>Today's row.</summary>
    public SignInfo? NowSginInfo { get; private set; }

    static ActiveUI3 Hub => ActiveUI3.Instance;

    static readonly PressTable<SignUI> releases = new PressTable<SignUI>()
        .OnMade("CloseBtn", static ui => ui.CloseSelf())
        .On("SignOKBtn", static ui => ui.Sign())
        .On("CloseSignItem", static ui => ui.SignItemObj.Close(true))
        .On("Btn_1", static ui => ui.ShowSignPanel())
        .On("Btn_2", static ui => ui.ShowSpecialSignPanel())
        .On("GetRewardBtn", static ui => ui.ClaimSpecial())
        .On("RechargeBtn", static _ => GoToRecharge());

    static readonly PressTable<SignUI> presses = new PressTable<SignUI>()
        .OnPrefix<int>("ItemObj_", static (ui, id, cell) => ui.ClickItem(id, cell));

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    public override void OnGetPressMessageOver(SceneObject pressed)
    {
        HeldTips.Release(SignItemInfoObj.Owner);
        releases.Run(pressed);
    }

    public override void OpenWindow()
    {
        UIManager.Instance.CloseUI(UIName.WAITING_UI);
        base.OpenWindow();
        SignItemObj.Close(false);
        SignItemInfoObj.Owner.Active = false;
        CheckSpecialSignRedPoint();
        if (Hub.showsSecondPage && FundOf(SpecialPage) != null) ShowSpecialSignPanel();
        else ShowSignPanel();
        SginItemDrag.ResetPosition();
        CheckSignRedPoint();
    }

    public void ShowSignPanel()
    {
        Hub.showsSecondPage = false;
        ShowPanel(DailyPage, dailySignTitleColor, DailyTitle);
        SetSginInitInfo();
        CheckSignRedPoint();
    }

    /// <summary>The server has granted the claim of the panel that is shown.</summary>
    public void AfterGetReward()
    {
        if (DailySignPanel.Active)
        {
            ShowGain(claim.Granted());
            Dialogs.Ask(static _ => Hub.AskForPages(), delay: 0);
        }
        else AfterGetSpecialSignReward();
        claim.ShowHeroGetEffect();
    }

    /// <summary>The pages have come anew.</summary>
    public void ReceivePages()
    {
        if (DailySignPanel.Active) GetSignRewardCall();
        else ShowSpecialSignPanel();
        CheckSignRedPoint();
        CheckSpecialSignRedPoint();
        SetActivityLabelRedPoint();
    }

    /// <summary>The pages also come anew with each hour, while the player may be looking at today's gift.</summary>
    void GetSignRewardCall()
    {
        var shown = (NowSginInfo, status);
        SetSginInitInfo();
        if (shown != (NowSginInfo, status)) SignItemObj.Close(false);
    }

    /// <summary>The answer of older servers, which names a hero among its items.</summary>
    public void GetSignRewardCall(PBSignResponse SignResponse)
    {
        SignItemObj.Close(false);
        SetSginInitInfo();
        if (SignResponse.type == (int)RewardItemType.Hero && GetRoleUI.Opened == null
            && SignResponse.items.Find(static item => RoleTable.Instance.getRoleData(item.id) != null) is { } hero)
            GetRoleUI.Present(hero.id);
    }

    /// <summary>A new VIP level can bring a second part of a gift that was claimed before.</summary>
    public void CheckSignRedPoint()
    {
        if (FindToday() != null) signRedPoint.Enabled = NowSginInfo is { } day && SignRules.Portions(day, status, Client.PlayerInfo.vip) > 0;
    }

    public void SetActivityLabelRedPoint()
    {
        if (!signRedPoint.Enabled && !specialSignRedPoint.Enabled) Hub.SetShownRedPoint(false);
    }

    static PBFund? FundOf(int page) => Cache.mActivityInfo?.ElementAtOrDefault(page)?.info.FirstOrDefault();

    static void Claim(int page, int row) =>
        Dialogs.Ask(server => server.ActivityGetRequest(Hub.currentActivityInfo?.aid ?? Hub.Sign_aid, page, row, -1, 1));

    static void GoToRecharge() => ActivityWays.GoToRecharge(Hub);

    static void VipSginReward(int vipLevel) => Dialogs.Confirm(Dialogs.Text(VipOffer, ("_", vipLevel)), GoToRecharge);

    void ShowPanel(int page, Color colour, int title)
    {
        radioButtonGroup.SelectIndex(page);
        (DailySignPanel.Active, SpecialSignPanel.Active) = (page == DailyPage, page == SpecialPage);
        titleBG.color = colour;
        MonthLab.text = Dialogs.Text(title);
    }

    void SetSginInitInfo()
    {
        if (FindToday() is not { } days) return;
        ItemGrid.Fill(ItemObj, days, ShowDay, static day => $"ItemObj_{day.mID}", pooled: true);
    }

    /// <summary>The sheet's days, or null before they have come.</summary>
    IReadOnlyList<SignInfo>? FindToday()
    {
        if (FundOf(DailyPage) is not { } fund) return null;
        var days = SignTable.Instance.GetSignListByLevel(int.CreateSaturating(Cache.mActivityInfo![DailyPage].num));
        status = (SignStatus)fund.status;
        // When today's sign-in completed the sheet, the server already sends 0 signed days.
        daysSigned = status != SignStatus.Open && fund.id <= 0 ? days.Count : fund.id;
        NowSginInfo = days.ElementAtOrDefault(status == SignStatus.Open ? daysSigned : daysSigned - 1);
        return days;
    }

    bool IsSigned(SignInfo day) => day.mID % 100 <= daysSigned;

    /// <summary>What a day gave or would give: a hero whom the player has comes as soul stones.</summary>
    ActiveTaskReward RewardOf(SignInfo day) => IsSigned(day) ? SignRules.Reward(day) : RewardCell.AsGiven(SignRules.Reward(day));

    void ShowDay(SceneObject cell, SignInfo day)
    {
        var isDue = day == NowSginInfo && status == SignStatus.Open;
        var vipPartWaits = day == NowSginInfo && status == SignStatus.VipPartOpen && day.mVipLevelReward >= 1;
        var reward = RewardOf(day);
        cell.GetBelow<RewardCell>()!.Show(reward with { mNum = 0 }, tips: false, drag: false);
        cell.SetText("Timenum", $"X{reward.mNum}");
        cell.Show("vipBadge", day.mVipLevelReward >= 1);
        cell.SetText("vipLevelLab", Digits(day.mVipLevelReward));
        cell.Show("SelGroup", IsSigned(day) && !vipPartWaits);
        cell.Show("due", isDue);
        cell.Show("blink", vipPartWaits);
        cell.Get<ButtonEffect>()!.SetTweenScale(isDue);
    }

    void ClickItem(int id, SceneObject cell)
    {
        if (SignTable.Instance.GetSignInfoById(id) is not { } day) return;
        var isToday = day == NowSginInfo;
        if (isToday && SignRules.Portions(day, status, Client.PlayerInfo.vip) > 0) GetSignItemInfo(day);
        else if (isToday && status == SignStatus.VipPartOpen && day.mVipLevelReward >= 1) VipSginReward(day.mVipLevelReward);
        else SignItemInfoObj.Show(day, RewardOf(day), cell);
    }

    void GetSignItemInfo(SignInfo day)
    {
        SignItemObj.Open(true);
        var doubles = SignRules.Doubles(day, Client.PlayerInfo.vip);
        SignReward.Active = status == SignStatus.Open;
        VIPSignRward.Active = doubles;
        VIPRewardInfoLab.text = day.mVipLevelReward >= 1 && !doubles ? Dialogs.Text(VipDoubles, ("_Num", day.mVipLevelReward)) : "";
        var reward = RewardCell.AsGiven(SignRules.Reward(day));
        foreach (var panel in (SceneObject[])[SignReward, VIPSignRward])
        {
            panel.GetBelow<RewardCell>(inactive: true)!.Show(reward with { mNum = 0 }, drag: false);
            panel.SetText("nameLab", reward.mNum >= 2 ? WithAmount(RewardCell.NameOf(reward), reward.mNum) : RewardCell.NameOf(reward));
        }
        SignRewardGrid.maxPerLine = SignReward.Active && doubles ? 2 : 1;
        SignRewardGrid.Reposition();
    }

    void Sign()
    {
        if (NowSginInfo is not { } day) return;
        claim.Plain([SignRules.Reward(day, SignRules.Portions(day, status, Client.PlayerInfo.vip))]);
        Claim(DailyPage, day.mID);
    }
}
