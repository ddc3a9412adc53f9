using System.Numerics;

namespace Veloria.Client;

/// <summary>The dragon, whose life all players wear down together in instant fights.</summary>
public sealed partial class WorldBossUI : UIBase<WorldBossUI>
{
    const int NoGuild = 1061, AttemptCap = 1062, LevelWord = 1748, AlreadyFallen = 1755, UntilNext = 1599;
    const int countDownTime = 600, HiddenBarDepth = -1800, Full = -1;

    [FromLayout] BossPurse purse = null!;
    [FromLayout] SceneObject openGo = null!, unopenGo = null!, fallenGo = null!, tips = null!;
    [FromLayout] UILabel surplsNumLabel = null!, hurtInfolabel = null!, integralInfoLabel = null!, guildRankLabel = null!;
    [FromLayout] UILabel bossCurHpLabel = null!, bossNameLabel = null!, recoverCountLabel = null!;
    [FromLayout] UIFilledSprite bossCurHpProbar = null!;
    [FromLayout] ShowModel bossFace = null!;
    [FromLayout] MobUIClickButton fightBtn = null!;

    [Fresh] public DragonBoss? dragonBossInfo;

    /// <summary>The question for the next attempt has had no answer yet.</summary>
    bool bAddCount;
    int timeCount;

    /// <summary>The seconds until the next attempt that are shown; null makes them be written again.</summary>
    long? shownSeconds;

    static readonly PressTable<WorldBossUI> releases = new PressTable<WorldBossUI>()
        .On("CloseBtn", static ui => ui.CloseAndBack())
        .On("AddDiamond", static _ => Client.CheckOrRechVIP(true))
        .On("fightBtn", static ui => ui.Fight())
        .On("BuyBtn", static _ => AskForPurchases())
        .On("helpBtn", static _ => HelpUI.Show(HelpType.DragonBoss));

    /// <summary>Null until the first answer.</summary>
    public PBDragonHomeResponse? DragonHomeResponse { get; private set; }

    public override void OnGetPressMessageOver(SceneObject pressed) => _ = releases.Run(pressed) || panelReleases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        if (Client.Platform < PlatformType.NevaAndroid) return;
        // Below its caption, since it would otherwise cover it.
        recoverCountLabel.Owner.Position -= new Vector3(150, 16, 0);
        tips.Position += new Vector3(-20, 6, 0);
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        HidePanels();
        // The last answer may be out of date.
        DragonHomeResponse = null;
        openGo.Active = false;
        unopenGo.Active = false;
        bAddCount = false;
        timeCount = 0;
        surplsNumLabel.text = hurtInfolabel.text = integralInfoLabel.text = guildRankLabel.text = "";
        ShowRecovery(Full);
        Client.IsShowPlayerInfoUI(false, PlayerType.P_MoyDiTi, HiddenBarDepth);
        purse.Show();
        Dialogs.Ask(static server => server.DragonHomeRequest());
    }

    public override void CloseWindow()
    {
        showrewardPanels.Clear();
        base.CloseWindow();
    }

    public override void SetPlayerInfo() => purse.Show();

    public void ReceiveDragonHomeResponse(PBDragonHomeResponse response)
    {
        DragonHomeResponse = response;
        timeCount = 0;
        RefreshNum(response.num);
        pointLabel.text = Dialogs.Text(BossLists.MarksLead) + BossLists.Numeral(response.mark);
        hurtInfolabel.text = BossLists.Numeral(response.hurt) + BossLists.RankNote(response.hurtRank);
        integralInfoLabel.text = BossLists.Numeral(response.mark) + BossLists.RankNote(response.markRank);
        guildRankLabel.text = Client.PlayerInfo.guild == "" ? Dialogs.Text(NoGuild)
            : response.rank >= 1 ? Digits(response.rank)
            : BossLists.RankNote(0).Trim();
        openGo.Active = response.state == BossRules.DragonPresent;
        unopenGo.Active &= response.state == BossRules.DragonAway;
        if (response.state == BossRules.DragonAway) RequestFormerBest();
        else if (openGo.Active) ShowDragon(response);
        BossLists.MarkReached(BOSS_REWARD_TYPE.DRAGON_MARK, response.mark);
        CheckRedpoint();
    }

    /// <summary>Somebody else has struck the last blow.</summary>
    public void ShowFallen()
    {
        if (DragonHomeResponse is not { } home) return;
        home.bossCurLife = 0;
        ShowDragon(home);
    }

    public void RefreshNum(int num)
    {
        if (DragonHomeResponse is not { } home) return;
        home.num = num;
        surplsNumLabel.text = $"{Digits(num)}/{Dialogs.Text(AttemptCap, ("$", BossRules.MaxDragonAttempts))}";
    }

    public void AddCountResponse(PBAddPointResponse response)
    {
        const long PauseAfterRefusal = 5000;
        if (response.result != "")
        {
            if (bAddCount) DragonHomeResponse?.time = Client.GetSynNowTime() + PauseAfterRefusal;
        }
        else
        {
            if (DragonHomeResponse?.num < BossRules.MaxDragonAttempts) DragonHomeResponse.time = response.nextTime;
            UIManager.Instance.CloseUI(UIName.BUY_NUM_UI);
        }
        bAddCount = false;
    }

    /// <summary>The answer to a purchase closes the dialog; that to the question how many are left opens it.</summary>
    public void DragonBuyCountResponse(PBDragonBuyCountResponse response)
    {
        if (BuyNumUI.Opened != null) UIManager.Instance.CloseUI(UIName.BUY_NUM_UI);
        else BuyNumUI.Instance.OpenUIByType(NumUIType.DragronUI, 1, response.left);
        shownSeconds = null;
    }

    protected override void FixedStep()
    {
        if (DragonHomeResponse is not { } home) return;
        // A dragon that is away is asked for like a fallen one, or the window would never see it come.
        if ((home.state == BossRules.DragonAway || home.bossCurLife <= 0) && ++timeCount >= countDownTime)
        {
            timeCount = 0;
            TcpSendBuf.Instance.DragonHomeRequest();
        }
        var wait = home.time - Client.GetSynNowTime();
        if (home.num >= BossRules.MaxDragonAttempts) ShowRecovery(Full);
        else if (wait > 0) ShowRecovery(wait / 1000);
        else if (!bAddCount)
        {
            bAddCount = true;
            TcpSendBuf.Instance.AddPointRequest(BossRules.DragonAttemptType, 0);
        }
    }

    static void AskForPurchases() => Dialogs.Ask(static server => server.DragonBuyCountRequest(0));

    void ShowRecovery(long seconds)
    {
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        tips.Active = seconds != Full;
        recoverCountLabel.text = seconds == Full ? "" : UIManager.Instance.GetCountDownTime(int.CreateSaturating(seconds));
        BuyNumUI.Opened?.SetThirdTip(seconds == Full ? "" : recoverCountLabel.text + Dialogs.Text(UntilNext));
    }

    void ShowDragon(PBDragonHomeResponse home)
    {
        bossCurHpLabel.text = BossRules.PercentLeft(home.bossCurLife, home.bossLife) + "%";
        bossCurHpProbar.fillAmount = (float)home.bossCurLife / Math.Max(home.bossLife, 1);
        fallenGo.Active = home.bossCurLife <= 0;
        dragonBossInfo = DragonBossTable.Instance.GetDragonBossById(home.bossId);
        bossFace.ShowBossOf(dragonBossInfo?.mDungeonId ?? 0, isGrey: fallenGo.Active);
        fightBtn.ShowObstacle(fallenGo.Active ? Dialogs.Text(AlreadyFallen, ("$", dragonBossInfo?.mBossName ?? "")) : "");
        bossNameLabel.text = $"{dragonBossInfo?.mBossName} {Dialogs.Text(LevelWord)}{Digits(home.bossLevel)}";
    }

    void Fight()
    {
        if (DragonHomeResponse is not { } home || dragonBossInfo is not { } dragon) return;
        if (home.bossCurLife <= 0)
        {
            Dialogs.Tip(AlreadyFallen, ("$", dragon.mBossName));
            TcpSendBuf.Instance.DragonHomeRequest();
        }
        else if (home.num < 1) AskForPurchases();
        else
        {
            Client.SelDungeonID = dragon.mDungeonId;
            Client.mReadyType = ReadyType.Ready_Dragon;
            Client.FightTarget.Dragon = home;
            Client.mRunFightType = RunFightType.RunFightType_Quick;
            Dialogs.Ask(static server => server.DragonFightRequest());
        }
    }
}
