namespace Veloria.Client;

/// <summary>The hub of the friend bosses: those that the player may attack, their standing, and the way to the dragon.</summary>
public sealed partial class BossUI : UIBase<BossUI>
{
    const int BestHitText = 1677, MarksText = 1678, HiddenBarDepth = -1800, SlideDepth = -750, StepsOfRefresh = 200;

    public BossPurse purse = null!;
    [FromLayout] UILabel surplsNumLabel = null!, hurtInfolabel = null!, integralInfoLabel = null!, dragonHint = null!, dragonOpening = null!;
    [FromLayout] VirtualGrid BossListGrid = null!;
    [FromLayout] SceneObject BossInfo = null!, goToDunObj = null!, dragonLock = null!, dragonRedPoint = null!;
    [FromLayout] MobUIClickButton worldBossBtn = null!;

    /// <summary>The first boss of the list stands in the scene behind it.</summary>
    [FromLayout] ShowModel bossModel = null!;

    [Fresh] public PBWBossHomeResponse? mWBossHomeResponse;

    /// <summary>Row n shows entry n - 1.</summary>
    List<PBWorldBoss> bosses = [];

    int refreshTime;
    bool hasExpired;

    static readonly PressTable<BossUI> releases = new PressTable<BossUI>()
        .On("CloseBtn", static ui => ui.CloseAndBack())
        .On("AddDiamond", static _ => Client.CheckOrRechVIP(true))
        .On("shopBtn", static ui => ShopUI.OpenFrom(ui, ShopType.boss_shop, closeFirst: true))
        .On("goToDunBtn", static ui => ui.CloseAndGoTo(UIName.DUNGEON_MAP_UI))
        .On("helpBtn", static _ => HelpUI.Show(HelpType.World_Boss))
        .On("worldBossBtn", static ui =>
        {
            if (Gates.Pass(OpenUILevel.DRAGON_BOSS)) ui.CloseAndGoTo(UIName.WORLD_BOSS_UI);
        })
        .On("BuyBtn", static _ => Client.OpenQuickBuyBoss())
        .OnPrefix("fightBtn", static (ui, number) => ui.StartDun(number));

    static TcpMessageManage Cache => TcpMessageManage.Instance;

    public static Color GetBossNameColor(int quality) => Global.HeroBGColors[quality >= 0 && quality < Global.HeroBGColors.Length ? quality : 0];

    public override void OnGetPressMessageOver(SceneObject pressed) => _ = releases.Run(pressed) || panelReleases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        Panel3.Active = integralShopPanel.Active = false;
        Client.IsShowPlayerInfoUI(false, PlayerType.P_MoyDiTi, HiddenBarDepth);
        SlideBtnUI.OpenFor(this, SlideDepth);
        purse.Show();
        // What was shown last may be gone.
        bosses = [];
        ShowBosses(toStart: true);
        goToDunObj.Active = false;
        ShowStanding(Cache.mWBossHomeResponse ?? new());
        TcpSendBuf.Instance.RequestWBossHome();
        TcpSendBuf.Instance.RequestWorldBossListSave();
        ShowDragonEntry();
        refreshTime = 0;
    }

    public override void CloseWindow()
    {
        showrewardPanels.Clear();
        base.CloseWindow();
        UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
    }

    public override void SetPlayerInfo() => purse.Show();

    public override void Record(bool childState) => RecordSelf(childState ? WorldBOSSInfoUI.Instance : null);

    public void ReceiveWorldBoss(PBWBossHomeResponse response)
    {
        BossLists.MarkReached(BOSS_REWARD_TYPE.BOSS_MARK, response.hitmark);
        ShowStanding(response);
        WorldBOSSInfoUI.Opened?.SetMaxHit();
    }

    public void ReceiveWorldBoss(PBWBossListResponse response)
    {
        bosses = response.bosslist.FindAll(static boss => WorldBossTable.Instance.GetWorldBoss(boss.boss) != null);
        RefrenshWorldList();
    }

    /// <summary>Shows the bosses that are still there.</summary>
    public void RefrenshWorldList()
    {
        hasExpired = false;
        bosses = bosses.FindAll(static boss => boss.end > Client.GetSynNowTime());
        // The list comes anew every ten seconds, also while the player scrolls in it.
        ShowBosses(toStart: false);
    }

    /// <summary>With the next step, since the list may just be filling its rows.</summary>
    public void RemoveExpiredSoon() => hasExpired = true;

    public void RefreshBossNum()
    {
        surplsNumLabel.text = TicketCountdown.Tickets;
        WorldBOSSInfoUI.Opened?.RefreshBossNum();
    }

    /// <param name="index">The number of the boss's row, from 1.</param>
    public void StartDun(int index)
    {
        if ((Cache.WorldBoss = bosses.ElementAtOrDefault(index - 1)) == null) return;
        var details = WorldBOSSInfoUI.Instance;
        details.parentUI = this;
        details.BattleBack = false;
        UIManager.Instance.OpenUI(UIName.WORLD_BOSSINFO_UI);
    }

    protected override void FixedStep()
    {
        if (hasExpired) RefrenshWorldList();
        if (++refreshTime < StepsOfRefresh) return;
        refreshTime = 0;
        TcpSendBuf.Instance.RequestWorldBossListSave();
    }

    void ShowBosses(bool toStart)
    {
        goToDunObj.Active = bosses.Count == 0;
        bossModel.ShowBossOf(bosses is [var first, ..] ? WorldBossTable.Instance.GetWorldBoss(first.boss)!.mDungeonID : 0);
        BossListGrid.Fill(BossInfo, [.. bosses.Index()], static (cell, entry) =>
            cell.Get<BossListTime>()!.Show(entry.Item, WorldBossTable.Instance.GetWorldBoss(entry.Item.boss)!, entry.Index + 1), toStart);
    }

    void ShowStanding(PBWBossHomeResponse home)
    {
        mWBossHomeResponse = home;
        RefreshBossNum();
        pointLabel.text = Dialogs.Text(BossLists.MarksLead) + BossLists.Numeral(home.hitmark);
        hurtInfolabel.text = Dialogs.Text(BestHitText, ("$", BossLists.Numeral(home.hitmax))) + BossLists.RankNote(home.hitrank);
        integralInfoLabel.text = Dialogs.Text(MarksText, ("$", BossLists.Numeral(home.hitmark))) + BossLists.RankNote(home.markrank);
        RefreshRewards();
    }

    public void ShowDragonEntry()
    {
        var isOpen = Gates.IsOpen(OpenUILevel.DRAGON_BOSS);
        var dots = RedPointManager.Instance;
        worldBossBtn.Refuse(isOpen ? "" : Client.OpeningText(OpenUILevel.DRAGON_BOSS));
        dragonLock.Active = !isOpen;
        (dragonHint.Owner.Active, dragonOpening.Owner.Active) = (isOpen, !isOpen);
        dragonOpening.text = Dialogs.Text(Texts.OpensAtLevelLine, ("_Level", Client.OpenLevel(OpenUILevel.DRAGON_BOSS)));
        dragonRedPoint.Active = isOpen && (dots.ClientRedPointList[(int)ClientRedPointType.DRAGON]
            || dots.RedPointList[(int)RedPointType.DRAGON_KILL] || dots.ClientRedPointList[(int)ClientRedPointType.DRAGON_REWARD]);
    }
}
