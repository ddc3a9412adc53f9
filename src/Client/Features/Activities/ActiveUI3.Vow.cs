namespace Veloria.Client;

// The wishing well: diamonds for gold, and boxes along a bar of the day's vows.
partial class ActiveUI3
{
    const int NoVowsLeft = 4500, VowTooDear = 4501, LeastGold = 5400, VowPrice = 5401, VowsLeft = 5404, GoldSoFar = 5409, BoxGoal = 5411;
    const int TwoFold = 5420, ThreeFold = 5421, FiveFold = 5422, TenFold = 5423;
    const int VowLogLine = 5412, Free = 5413, InsideBox = 5944, ClaimBox = 1332, BarWidth = 450, WinSlideDepth = -700;

    [FromLayout] SceneObject ui_diamondRewardPanel = null!, diamondReward_DiamIcon = null!, diamondReward_NPC_popo = null!;
    [FromLayout] SceneObject diamondReward_lightObj = null!, diamondReward_DetailPanel = null!, diamondReward_noLog = null!;
    [FromLayout] ActivityHeader diamondReward_header = null!;
    [FromLayout] UILabel diamondReward_lastNum = null!, diamondReward_costTip = null!;
    [FromLayout] UILabel diamondReward_LessGetGold = null!, diamondReward_summationGold = null!;
    public MobUIClickButton diamondReward_getBtn = null!;
    [FromLayout] ActivityHost diamondReward_NPC = null!;
    [FromLayout] TweenPosition diamondReward_Ball = null!;
    [FromLayout] UIFilledSprite diamondReward_CountBar = null!;
    [FromLayout] UIGrid diamondReward_rewardGrid = null!, diamondReward_contentGrid = null!;
    [FromLayout] SceneObject diamondReward_rewardBoxItem = null!, diamondReward_contentItem = null!;

    /// <summary>The well's page, kept up to date by the answers.</summary>
    PBActivityList vows = new();

    readonly DiamondSwitch paidVows = new();

    static int VowsAllowed => VipTable.Instance.mVipData.GetValueOrDefault(Client.PlayerInfo.vip)?.mDiamondRewardCount ?? 0;

    int VowsUsed => VowsAllowed - (int)vows.num;

    int VowsOfFullBar => vows.info.LastOrDefault()?.times ?? 0;

    int VowsOfBox(int box) => box * (VowsOfFullBar / vows.info.Count);

    public void OnOpenDiamondRewardPanel()
    {
        if (Page() is not { } page) return;
        vows = page;
        // What lies over an open page stays when the page comes anew.
        if (!ui_diamondRewardPanel.Active)
        {
            ui_diamondRewardPanel.Active = true;
            diamondReward_DetailPanel.Active = false;
            paidVows.Forget();
            PlayBallLightOrNot(false);
            UIManager.Instance.CloseUI(UIName.SHOW_REWARD_UI);
        }
        diamondReward_header.Show(page, times: 0);
        ShowVows();
    }

    void ShowVows()
    {
        diamondReward_getBtn.ShowPrice(diamondReward_costTip, vows.price == 0 ? Dialogs.Text(Free) : Dialogs.Text(VowPrice, ("#", vows.price)));
        diamondReward_LessGetGold.text = vows.num > 0 ? Dialogs.Text(LeastGold, ("#", vows.ldimaond)) : Dialogs.Text(NoVowsLeft);
        diamondReward_summationGold.text = Dialogs.Text(GoldSoFar, ("#", vows.gdiamond));
        diamondReward_lastNum.text = Dialogs.Text(VowsLeft, ("#", vows.num));
        IsCanVow();
        diamondReward_CountBar.fillAmount = Math.Clamp((float)VowsUsed / Math.Max(VowsOfFullBar, 1), 0, 1);
        diamondReward_rewardGrid.cellWidth = BarWidth / Math.Max(vows.info.Count, 1);
        diamondReward_rewardGrid.Owner.Position = diamondReward_rewardGrid.Owner.Position with { X = diamondReward_rewardGrid.cellWidth };
        diamondReward_rewardGrid.Fill(diamondReward_rewardBoxItem, vows.info.Index(), ShowVowBox,
            static box => $"reward{box.Index + 1}", pooled: true);
        SetActivityLabelRedPoint(currentClickButton, vows.num > 0 && HasDiamonds(vows.price) || HasClaim(vows));
    }

    void ShowVowBox(SceneObject box, (int Index, PBFund Fund) entry)
    {
        var goal = VowsOfBox(entry.Index + 1);
        box.SetText("rewardLab", Dialogs.Text(BoxGoal, ("#", goal)));
        var vip = VipTable.Instance.LevelThat(row => row.mDiamondRewardCount >= goal);
        box.Show("needsVip", Client.PlayerInfo.vip < vip);
        box.SetText("vipLabel", Dialogs.Text(NeedsVip, ("#", vip)));
        box.SetSprite("reward_State", entry.Fund.status == RowStatus.Pending ? "mapBox0" : "mapBox1");
        box.Show("light", entry.Fund.status == RowStatus.Claimable);
        box.Get<MobUIClickButton>()!.clickEnabledNoColorChange = entry.Fund.status != RowStatus.Claimed;
    }

    void IsCanVow()
    {
        diamondReward_costTip.Owner.Active = diamondReward_DiamIcon.Active = vows.num > 0;
        diamondReward_getBtn.Refuse(vows.num > 0 ? "" : Dialogs.Text(NoVowsLeft));
        if (diamondReward_lightObj.Active) diamondReward_getBtn.clickEnabled = false;
    }

    // The waiting box holds off a second press, so the button needn't be switched off, and no refusal leaves it dead.
    void Vow()
    {
        if (vows.num <= 0) Dialogs.Tip(NoVowsLeft);
        else if (!HasDiamonds(vows.price)) OfferRecharge(VowTooDear);
        else paidVows.Pay(1, vows.price, static () => Dialogs.Ask(static server => server.VowRequest()));
    }

    public void ReseiveVowResponse(PBVowResponse response)
    {
        if (!ui_diamondRewardPanel.Active) return;
        if (response.coin > vows.ldimaond) PlayBallLightOrNot(true);
        else gainSound.Play();
        vows.num = VowsAllowed - response.num;
        vows.price = response.price;
        vows.ldimaond = response.next;
        vows.gdiamond += response.coin;
        foreach (var (index, box) in vows.info.Index())
            if (box.status == RowStatus.Pending && VowsUsed >= VowsOfBox(index + 1)) box.status = RowStatus.Claimable;
        ShowVows();
    }

    /// <summary>Starts or ends the effect of a vow that paid more than it promised.</summary>
    public void PlayBallLightOrNot(bool key)
    {
        diamondReward_Ball.Enabled = diamondReward_NPC_popo.Active = !key;
        diamondReward_lightObj.Active = key;
        SlideBtnUI.Existing?.SetZindex(key ? WinSlideDepth : SlideDepth);
        if (!key) return;
        diamondReward_NPC.figure.PlayAniByName("interact00", bStand: true);
        foreach (var tween in diamondReward_lightObj.AllBelow<Tween>()) tween.Replay();
    }

    /// <summary>Called by the end of the effect.</summary>
    public void AfterGetDiamondReward()
    {
        PlayBallLightOrNot(false);
        IsCanVow();
    }

    List<ActiveTaskReward> BoxRewards(int box) => vows.awards.ElementAtOrDefault(box - 1) is { } award ? ActivityClaim.Gains(award) : [];

    void PreviewVowBox(int box)
    {
        if (box < 1 || box > vows.info.Count) return;
        ShowRewardUI.Instance.ShowRewardPanel(BoxRewards(box), Dialogs.Text(InsideBox), _ => Dialogs.Ask(server => server.VowBoxRequest(box)),
            Dialogs.Text(ClaimBox), clickEnabled: VowsUsed >= VowsOfBox(box), showCloseBtn: true);
    }

    public void ReceiveVowBoxResponse(PBVowBoxResponse response)
    {
        if (!ui_diamondRewardPanel.Active) return;
        Fly(BoxRewards(response.box));
        vows.info.ElementAtOrDefault(response.box - 1)?.status = RowStatus.Claimed;
        ShowVows();
    }

    public void SetRewardDetail(PBVowLogsResponse response)
    {
        (diamondReward_DetailPanel.Active, diamondReward_noLog.Active) = (true, response.logs.Count == 0);
        diamondReward_contentGrid.Fill(diamondReward_contentItem, response.logs.OrderByDescending(static log => log.time), static (line, log) =>
            line.SetText("line", Dialogs.Text(VowLogLine, ("#", UIManager.Instance.GetTime(log.time, "HH:mm:ss")),
                ("$", GetMultipleString(log.multiple)), ("%", log.use), ("^", log.coin))));
        diamondReward_contentGrid.Owner.GetAbove<UIDraggablePanel>()?.ResetPosition();
    }

    static string GetMultipleString(int multiple) => multiple switch
    {
        2 => Dialogs.Text(TwoFold),
        3 => Dialogs.Text(ThreeFold),
        5 => Dialogs.Text(FiveFold),
        10 => Dialogs.Text(TenFold),
        _ => "",
    };
}
