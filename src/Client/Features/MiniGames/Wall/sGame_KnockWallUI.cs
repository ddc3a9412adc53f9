namespace Veloria.Client;

/// <summary>The wall game: each strike takes a hammer and a piece, and a fallen wall leaves a box of rewards.</summary>
public sealed partial class sGame_KnockWallUI : MiniGameWindow<sGame_KnockWallUI>
{
    const int Greeting = 5915, EndsIn = 5953, LifeText = 5964;
    const int QuickBuyPopup = 0, BoxPopup = 2, ShowQuickBuy = 11, ShowBox = 12;

    /// <summary>Seconds until somebody who strikes on has noticed the offer of hammers.</summary>
    const float NoticedAfter = 1;

    [FromLayout] UILabel WallBloodLabel = null!, ScreenNum = null!, SurplusTime = null!, HammerNum = null!, Price1 = null!, Price10 = null!;
    [FromLayout] MobUIClickButton BuyBtn_1 = null!, BuyBtn_10 = null!;
    [FromLayout] UIFilledSprite WallBloodBar = null!;
    public UISprite RedPoint = null!;
    [FromLayout] SceneObject ShowGrilSay = null!;
    [FromLayout] UILabel ShowGrilSayContent = null!;
    [FromLayout] Animation SayPopoAni = null!;
    [FromLayout] float SayNoShowTime = 5;

    /// <summary>What makes way for the end panel.</summary>
    [FromLayout] List<SceneObject> whileRunning = [];

    int WallsScopeNewBlood, HammerResidueNum, BuyPropNum;

    readonly PointTimer hammerTimer = new(MiniGameRules.HammerPoint);

    static readonly PressTable<sGame_KnockWallUI> releases = CommonPresses("Btn_RuleHelp", HelpType.KnockWall)
        .On("AddHammer", static ui => ui.PopupConrol(ShowQuickBuy, true))
        .On("Btn_Ranking", static ui => ui.OpenRanking())
        .On("RankingBtn", static ui => ui.OpenRanking())
        .On("Btn_RankingReward", static ui => ui.ReadRankRewardTable())
        .On("RankRewardBtn", static ui => ui.ReadRankRewardTable())
        .On("Btn_AchieveReward", static _ => Server.RequestWallAchieveInfo())
        .On("AchieveRewardBtn", static _ => Server.RequestWallAchieveInfo())
        .On("GetRewardBox", static ui => ui.PopupConrol(ShowBox, false))
        .OnPrefix<string>("CloseBtn", static (ui, _) => ui.PopupConrol(HideAll, false))
        .On("OKBtn", static ui => ui.ClaimBox())
        .OnDeal("BuyBtn_1", static ui => ui.BuyHammers(1))
        .OnDeal("BuyBtn_10", static ui => ui.BuyHammers(MiniGameRules.Batch))
        .On("GetRewardBtn", static (ui, button) => ui.ClaimAchievement(button))
        .OnPrefix("Wall_", static (ui, piece) => ui.Strike(piece));

    static int WallsScopeTotalBlood => MiniGameRules.WallLife;

    protected override UILabel TimeLabel => SurplusTime;

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        ClearScene();
        PopupConrol(HideAll, false);
        records.ranking.Clear();
        ShowPlaying(true);
        hero.AddShowModel(heroRole, "RoleUI/", 0);
        RequestHome();
        ShowPopo();
    }

    public override void CloseWindow()
    {
        ClearScene();
        base.CloseWindow();
    }

    protected override void RequestHome() => Server.RequestKnockWallUI();

    protected override void FixedStep()
    {
        TurnBoxGlow();
        if (EndTime != null) hammerTimer.Step();
        StepClock(EndsIn);
    }

    public void ShowPopo()
    {
        CancelScheduled(nameof(ShowPopo));
        ShowGrilSayContent.text = Dialogs.Text(Greeting);
        ShowGrilSay.Active = true;
        SayPopoAni.Play();
    }

    /// <summary>Called by the bubble's clip.</summary>
    public void HidePopo()
    {
        ShowGrilSay.Active = false;
        Schedule(nameof(ShowPopo), SayNoShowTime);
    }

    /// <param name="InputNum">A tab of the tabbed panel, or <see cref="ShowQuickBuy"/>, <see cref="ShowBox"/> or HideAll.</param>
    /// <param name="Black">Whether the wall behind is dimmed.</param>
    void PopupConrol(int InputNum, bool Black)
    {
        switch (InputNum)
        {
            case HideAll: HidePopups(); break;
            case ShowQuickBuy:
                PopupUIList[QuickBuyPopup].Active = true;
                AllowPurchases(true);
                break;
            case ShowBox:
                PopupUIList[BoxPopup].Active = true;
                FillBox();
                break;
            default:
                PopupUIList[BoxPopup].Active = false;
                records.ShowPage(InputNum);
                break;
        }
        BlackBG.Owner.Active = Black;
    }

    public void ReceiveKonckWallUIResponse(PBWallHomeResponse reply)
    {
        EndTime = reply.time;
        BuyPropNum = reply.num;
        WallsScopeNewBlood = reply.life;
        ranType = reply.rankType;
        ScreenNum.text = Digits(reply.guanqia);
        hammerTimer.Expect(reply.countTime);
        ClearScene();
        foreach (var reward in MiniGameRules.StageRewards(reply.guanqia)) ShowReward(reward, 0);
        foreach (var box in reply.info) ShowReward(new(box.id, box.type, box.num), 0);
        ScrollRewards(0);
        ShowPlaying(true);
        if (WallsScopeNewBlood < 1) WallsFall();
        else WallsBuild();
        if (PopupUIList[BoxPopup].Active) FillBox();
        UpdateWallBlood();
        ReceiveWallHammerNumUpdateResponse(reply.count);
        if (!IsRunning) ShowEnd();
    }

    /// <summary>The home request was refused.</summary>
    public void WallEnd(PBWallHomeResponse reply)
    {
        ClearScene();
        PopupConrol(HideAll, false);
        EndTime = reply.time;
        WallsScopeNewBlood = reply.life;
        HammerNum.text = Digits(reply.count);
        ScreenNum.text = "";
        UpdateWallBlood();
        ShowPlaying(true);
        if (!IsRunning) ShowEnd();
    }

    public void ReceiveWallSGUpdateResponse(PBSmallGameUpdateResponse reply) =>
        ApplyEndRules(reply.info.Where(static status => status.id == (int)MiniGame.Wall));

    protected override void ShowEnd()
    {
        if (finalRanking.Owner.Active) return;
        PopupConrol(HideAll, false);
        ShowPlaying(false);
        finalRanking.Clear();
        Server.RequestWallRanking();
    }

    void ShowPlaying(bool playing)
    {
        SetActive(whileRunning, playing);
        finalRanking.Owner.Active = !playing;
    }

    void UpdateWallBlood()
    {
        WallsScopeNewBlood = Math.Max(WallsScopeNewBlood, 0);
        WallBloodLabel.text = Dialogs.Text(LifeText, ("$", WallsScopeNewBlood), ("#", WallsScopeTotalBlood));
        WallBloodBar.fillAmount = (float)WallsScopeNewBlood / WallsScopeTotalBlood;
    }

    // --- hammers ---

    int PriceOf(int hammers) => MiniGameRules.Price(MiniGame.Wall, BuyPropNum, hammers);

    void UpdateHammerNum()
    {
        hammerTimer.Arm();
        HammerNum.text = Digits(HammerResidueNum);
        BuyBtn_1.ShowPrice(Price1, Digits(PriceOf(1)));
        BuyBtn_10.ShowPrice(Price10, Digits(PriceOf(MiniGameRules.Batch)));
    }

    void AllowPurchases(bool allowed) => BuyBtn_1.clickEnabled = BuyBtn_10.clickEnabled = allowed;

    void BuyHammers(int count)
    {
        if (BeginPurchase(PriceOf(count))) Server.RequestQuickBuyHammer(count);
    }

    public void ReceiveQuickBuyHammerResponse(PBWallCountBuyResponse reply)
    {
        BuyPropNum = reply.buyNum;
        ReceiveWallHammerNumUpdateResponse(reply.num);
        gainSound.Play();
    }

    public void ReceiveWallHammerNumUpdateResponse(int hammers)
    {
        HammerResidueNum = hammers;
        UpdateHammerNum();
    }

    public void ReceiveWallHammerAutoAddResponse(PBAddPointResponse reply) => hammerTimer.Take(reply);
}
