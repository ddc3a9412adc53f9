namespace Veloria.Client;

/// <summary>The friend boss that was chosen in the list: to be fought, swept or shared.</summary>
public sealed class WorldBOSSInfoUI : UIBase<WorldBOSSInfoUI>
{
    const int SharedTip = 33000, GoneHomeTip = 33002, WordLeft = 33003, CallFriends = 33005, LeaveWord = 33006;

    [FromLayout] UILabel BossNameLab = null!, sliderNum = null!, SurplusNumLab = null!, maxHarmlabel = null!, bossNameLabel = null!, question = null!;
    [FromLayout] UILabel sweepExpendLabel = null!, doubleExpendLabel = null!;
    [FromLayout] SceneObject PM2ActiveLabel = null!, PM2UnActiveLabel = null!, PM8ActiveLabel = null!, PM8UnActiveLabel = null!, sharePanel = null!, fightFirst = null!;
    [FromLayout] UIFilledSprite SliderBgValue = null!;
    public MobUIClickButton sweepBtn = null!;
    [FromLayout] ShowModel bossModel = null!;
    [FromLayout] RoleHeadBase shareBoss = null!;

    /// <summary>The window comes back after a fight, and offers to share a boss that isn't shared yet.</summary>
    [Fresh] public bool BattleBack;

    int bossLevel = -1, doubleCost;
    long shownMinute = -1;

    static readonly PressTable<WorldBOSSInfoUI> releases = new PressTable<WorldBOSSInfoUI>()
        .On("CloseBtn", static ui => ui.CloseSelf())
        .On("BuyBtn", static _ => Client.OpenQuickBuyBoss())
        .On("PlayingBtn", static ui => ui.FightSetout(isDouble: false))
        .On("doublePlayingBtn", static ui => ui.FightSetout(isDouble: true))
        .On("sweepBtn", static ui => ui.Sweep())
        .On("ShareBtn", static ui => ui.Share())
        .On("CancelShareBtn", static ui => ui.sharePanel.Active = false);

    /// <summary>The tickets that the last fight or sweep costs.</summary>
    public int FightPoint => Client.FightTarget.BossTickets;

    public bool IsDoubleFight => Client.FightTarget.IsDoubleFight;

    /// <summary>The kind of the chosen boss.</summary>
    internal static WorldBoss? Kind => Boss == null ? null : WorldBossTable.Instance.GetWorldBoss(Boss.boss);

    static PBWorldBoss? Boss => TcpMessageManage.Instance.WorldBoss;

    /// <summary>It has attacks left and hasn't gone home.</summary>
    static bool IsBossThere => Boss is { num: >= 1 } boss && boss.end > Client.GetSynNowTime();

    static bool HasFriends => Client.FriendList.Count > 0;

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        if (Client.Platform >= PlatformType.NevaAndroid) maxHarmlabel.Owner.Position += new System.Numerics.Vector3(30, 0, 0);
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        ShowShareOffer(false);
        SetBossInfo();
        SetPlayerInfo();
        CheckActiveTime();
    }

    public override void SetPlayerInfo() => sweepBtn.ShowGate(OpenUILevel.FRIEND_BOSS_SWEEP);

    public void SetMaxHit()
    {
        var best = BossUI.Existing?.mWBossHomeResponse?.hitmax ?? 0;
        maxHarmlabel.text = BossLists.Numeral(best);
        fightFirst.Active = best == 0 && Gates.IsOpen(OpenUILevel.FRIEND_BOSS_SWEEP);
    }

    public void RefreshBossNum() => SurplusNumLab.text = TicketCountdown.Tickets;

    public void SetBossProgress()
    {
        if (Boss is not { } boss) return;
        // A double fight may take the last attack.
        var left = Math.Max(boss.num, 0);
        sliderNum.text = $"{Digits(left)}/{Digits(boss.max)}";
        SliderBgValue.fillAmount = (float)left / Math.Max(boss.max, 1);
    }

    /// <summary>After a sweep: the boss may be gone, or wait to be shared.</summary>
    public void CheckBossStatus()
    {
        TcpSendBuf.Instance.RequestWBossHome();
        TcpSendBuf.Instance.RequestWorldBossListSave();
        if (IsBossThere)
        {
            ShowShareOffer(Boss?.shared == 0);
            return;
        }
        CloseSelf();
        TcpMessageManage.Instance.WorldBoss = null;
    }

    public void ReceiveWorldBossShare(PBWBossShareResponse response)
    {
        if (sharePanel.Active) Dialogs.Tip(HasFriends ? SharedTip : WordLeft);
        ShowShareOffer(false);
        if (response.level == bossLevel && Boss?.level == bossLevel) Boss.shared = 1;
    }

    protected override void FixedStep()
    {
        CheckActiveTime();
        if (Boss is not { } boss || boss.end > Client.GetSynNowTime()) return;
        Dialogs.Tip(GoneHomeTip);
        CloseSelf();
    }

    void SetBossInfo()
    {
        var offersShare = BattleBack && Boss?.shared == 0;
        BattleBack = false;
        if (!IsBossThere || Kind is not { } kind)
        {
            CloseSelf();
            return;
        }
        ShowShareOffer(offersShare);
        BossNameLab.ShowBossName(kind);
        bossModel.ShowBossOf(kind.mDungeonID);
        SetBossProgress();
        RefreshBossNum();
        SetMaxHit();
    }

    void ShowShareOffer(bool shown)
    {
        sharePanel.Active = shown;
        if (!shown || Kind is not { } kind) return;
        shareBoss.SetWorldBoss(kind);
        bossNameLabel.ShowBossName(kind);
        // Sharing also counts for a task of the day, so it is offered to everybody.
        question.text = Dialogs.Text(HasFriends ? CallFriends : LeaveWord);
    }

    void CheckActiveTime()
    {
        var now = Client.GetSynNowTime();
        if (now / Durations.Minute == shownMinute) return;
        shownMinute = now / Durations.Minute;
        var hour = UIManager.Instance.GetHourTime(now);
        doubleCost = BossRules.DoubleCost(hour);
        sweepExpendLabel.text = doubleExpendLabel.text = Digits(doubleCost);
        (PM2ActiveLabel.Active, PM2UnActiveLabel.Active) = (BossRules.IsHalfPrice(hour), !BossRules.IsHalfPrice(hour));
        (PM8ActiveLabel.Active, PM8UnActiveLabel.Active) = (BossRules.DoublesMarks(hour), !BossRules.DoublesMarks(hour));
    }

    void FightSetout(bool isDouble)
    {
        Client.FightTarget.IsDoubleFight = isDouble;
        if (!Affords(isDouble ? doubleCost : 1)) return;
        CloseSelf();
        UIManager.Instance.CloseUI(UIName.BOSS_UI);
        Client.mReadyType = ReadyType.Ready_WorldBoss;
        UIManager.Instance.OpenUI(UIName.SET_ROLE_READY_UI);
        parentUI?.Record(true);
    }

    void Sweep()
    {
        // Behind the waiting box, so that a double click is one sweep.
        if (Boss is { } boss && Gates.Pass(OpenUILevel.FRIEND_BOSS_SWEEP) && Affords(doubleCost))
            Dialogs.Ask(server => server.RequestWBossSweep(boss.pid, boss.level));
    }

    /// <summary>Notes the cost for the fight, or offers tickets to a player who is short of them.</summary>
    static bool Affords(int tickets)
    {
        if (Client.PlayerInfo.bosscount >= tickets)
        {
            Client.FightTarget.BossTickets = tickets;
            return true;
        }
        Client.OpenQuickBuyBoss();
        return false;
    }

    void Share()
    {
        if (Boss is { } boss) TcpSendBuf.Instance.RequestWBossShareSave(bossLevel = boss.level);
    }
}
