namespace Veloria.Client;

/// <summary>Packets of diamonds that all players grab shares of, the player's own packets, and who has caught most.</summary>
public sealed class RedPacketUI : WelfareWindow<RedPacketUI>
{
    const int CatchesLeft = 2706, CaughtFrom = 2708, Caught = 2718;
    const int Overall = 0, OnePacket = 1, GrabByHand = 0, GrabAtExpiry = 1;

    [FromLayout] UILabel titleLabel = null!, desLabel = null!, surplusCountLabel = null!, surplusTimeLabel = null!, singlePlayerLabel = null!;
    [FromLayout] RadioButtonGroup homeRadioGroup = null!, radioBtnGroup = null!;
    [FromLayout] SceneObject packetListObj = null!, mineDetailObj = null!, allRankObj = null!, rankListObj = null!, rankRewardObj = null!;
    [FromLayout] SceneObject singleRankObj = null!;
    public VirtualGrid homePacklistGrid = null!;
    [FromLayout] VirtualGrid mineRedPacketGrid = null!, logGrid = null!, rankGrid = null!, singleRankGrid = null!, rankRewardGrid = null!;
    [FromLayout] SceneObject homePacket = null!, minePacket = null!, logLine = null!, rankRow = null!, rewardRow = null!;

    /// <summary>What stands in the empty lists.</summary>
    [FromLayout] SceneObject noPackets = null!, noOwnPackets = null!, noLog = null!, noRanks = null!, noSingleRanks = null!;
    [FromLayout] RankItem selfRank = null!, singleRankItem = null!;

    /// <summary>The day's catches are used up; empty while some are left.</summary>
    string catchObstacle = "";

    /// <summary>The packets of the page drawn last.</summary>
    readonly Dictionary<string, PBRedPackedInfo> redPackedDic = [];

    /// <summary>Cells are filled again as they scroll, but an expiry is reported once.</summary>
    readonly HashSet<string> reported = [];
    bool resetReard = true;
    int ownRank;

    static readonly PressTable<RedPacketUI> releases = new PressTable<RedPacketUI>()
        .On("CloseUI", static ui => ui.CloseSelf())
        .On("homeBtn", static ui => ui.ShowPage(own: false))
        .On("mineBtn", static ui => ui.ShowPage(own: true))
        .On("rankBtn", static ui => ui.OpenRanking())
        .On("closeSingle", static ui => ui.singleRankObj.Active = false)
        .On("closeRank", static ui => ui.allRankObj.Active = false)
        .On("launchBtn", static ui => ui.Launch())
        .On("rankRewardBtn", static ui => ui.ShowRankPage(rewards: true))
        .On("rankListBtn", static ui => ui.ShowRankPage(rewards: false))
        .OnPrefix<string>("grabBtn", static (ui, rid) => ui.Grab(rid))
        .OnPrefix<string>("showDetailBtn", static (ui, rid) => ui.OpenPacketRanking(rid));

    public override bool EventIsOver => !Cache.redPacketsRun;

    protected override RadioButtonGroup PageTabs => homeRadioGroup;

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        singleRankObj.Active = allRankObj.Active = false;
        Client.IsShowPlayerInfoUI(true, PlayerType.P_MoyDiTi, 0);
        // What was drawn last may have landed.
        SetHomeCells([]);
        noPackets.Active = false;
        ShowPage(own: false);
    }

    public void Reload()
    {
        var own = mineDetailObj.Active;
        // It also brings the catches left, which stand beside both pages. The shown page's packets have to come last.
        if (own) RedPackedHomeRequest();
        ShowPage(own);
    }

    public static void RedPackedHomeRequest() => Dialogs.Ask(static server => server.RedPackedHomeRequest());

    public static void RedPackedRankRequest(int type, string pid, string rid) => Dialogs.Ask(server => server.RedPackedRankRequest(type, pid, rid));

    public void RedPackedHomeResponse(PBRedPackedHomeResponse home)
    {
        surplusCountLabel.text = $"{Dialogs.Text(CatchesLeft)}{home.leftCount}/{home.count}";
        catchObstacle = home.leftCount < 1 ? surplusCountLabel.text : "";
        SetHomeInfo(home.info);
        titleLabel.text = home.name;
        desLabel.text = home.describe;
        surplusTimeLabel.Get<Countdown>()!.Until(home.leftTime, static seconds => UIManager.Instance.GetSurplsTime(seconds * 1000L));
        if (home.leftCount < 1) EraseDot();
    }

    public void RedPackedMyResponse(PBRedPackedMyResponse mine)
    {
        SetLog(mine.robInfo);
        SetMineInfo(mine.info);
    }

    public void RedPackedRobResponse(PBRedPackedRobResponse grab)
    {
        if (grab.num > 0) ShowGainPanel([new(mId: Currencies.Diamonds, mType: (int)RewardItemType.Diamond, mNum: grab.num)], Dialogs.Text(Caught));
        if (grab.type == GrabByHand) RedPackedHomeRequest();
    }

    public void RedPackedRankResponse(PBRedPackedRankResponse ranking)
    {
        if (ranking.type == Overall) ownRank = ranking.self;
        if (ranking.type == Overall) SetAllRank(ranking.ranks);
        else SetSingleRank(ranking.ranks);
        var own = ranking.type == Overall ? selfRank : singleRankItem;
        own.Owner.Active = true;
        own.InitSelfInfo(ranking.self, ranking.data);
    }

    public static int SortByStatus(PBRedPackedInfo x, PBRedPackedInfo y) => (x.flag, x.num).CompareTo((y.flag, y.num));

    public void SetHomeInfo(List<PBRedPackedInfo> packets)
    {
        var now = Client.GetSynNowTime();
        var flying = packets.FindAll(packet => packet.num >= 1 && packet.leftTime > now);
        SetHomeCells(flying);
        if (!flying.Exists(static packet => packet.flag == 0)) EraseDot();
    }

    public void SetMineInfo(List<PBRedPackedInfo> packets)
    {
        Keep(packets);
        noOwnPackets.Active = packets.Count == 0;
        mineRedPacketGrid.Fill(minePacket, packets, static (cell, packet) => cell.Get<RedPacketItem>()!.SetMineRedPackInfo(packet),
            static packet => "mineRedPacket" + packet.rid);
    }

    public void SetLog(List<string> lines)
    {
        noLog.Active = lines.Count == 0;
        logGrid.Fill(logLine, lines, static (cell, line) => cell.SetText("content", line), static _ => "log");
    }

    public void SetAllRank(List<PBRedPackedRank> ranks) => FillRanks(rankGrid, noRanks, ranks);

    public void SetSingleRank(List<PBRedPackedRank> ranks)
    {
        singleRankObj.Active = true;
        FillRanks(singleRankGrid, noSingleRanks, ranks);
    }

    public void SetRewardList() =>
        rankRewardGrid.Fill(rewardRow, RedPacketRewardTable.Instance.MList,
            static (row, tier) => row.Get<RankItem>()!.InitRedPacketRewardRank(tier));

    internal void ReportExpired(PBRedPackedInfo packet)
    {
        if (reported.Add(packet.rid)) TcpSendBuf.Instance.RedPackedRobRequest(packet.pid, packet.rid, GrabAtExpiry);
    }

    void SetHomeCells(List<PBRedPackedInfo> packets)
    {
        Keep(packets);
        noPackets.Active = packets.Count == 0;
        homePacklistGrid.Fill(homePacket, packets, (cell, packet) => cell.Get<RedPacketItem>()!.SetRedPacketInfo(packet, catchObstacle),
            static packet => "homeRedPacket" + packet.rid, toStart: false);
    }

    void Keep(List<PBRedPackedInfo> packets)
    {
        packets.Sort(SortByStatus);
        redPackedDic.Clear();
        reported.Clear();
        foreach (var packet in packets) redPackedDic[packet.rid] = packet;
    }

    void FillRanks(VirtualGrid grid, SceneObject hint, List<PBRedPackedRank> ranks)
    {
        hint.Active = ranks.Count == 0;
        grid.Fill(rankRow, [.. ranks.Index()], static (row, rank) => row.Get<RankItem>()!.InitRedPacketRank(rank.Item, rank.Index + 1));
    }

    static void EraseDot()
    {
        var dots = RedPointManager.Instance;
        if (!dots.RedPointList[(int)RedPointType.REDPACKET]) return;
        TcpSendBuf.Instance.RedPointEraseQequest((int)RedPointType.REDPACKET);
        dots.RedPointList[(int)RedPointType.REDPACKET] = false;
        dots.SetRedPacketSpr();
    }

    void ShowPage(bool own)
    {
        homeRadioGroup.SelectIndex(own ? 1 : 0);
        mineDetailObj.Active = own;
        packetListObj.Active = !own;
        if (own) Dialogs.Ask(static server => server.RedPackedMyRequest());
        else RedPackedHomeRequest();
    }

    void OpenRanking()
    {
        allRankObj.Active = true;
        selfRank.Owner.Active = false;
        ShowRankPage(rewards: false);
        RedPackedRankRequest(Overall, "", "");
    }

    void ShowRankPage(bool rewards)
    {
        radioBtnGroup.SelectIndex(rewards ? 1 : 0);
        rankRewardObj.Active = rewards;
        rankListObj.Active = !rewards;
        if (!rewards) return;
        if (resetReard) SetRewardList();
        resetReard = false;
        rankRewardGrid.OpenAt(RedPacketRewardTable.Instance.MList.RowOfRank(ownRank, static row => row.mMinRank));
    }

    // The home screen's buttons stay up behind this window, but not behind the market.
    void Launch()
    {
        if (MainBtnUI.Opened is { } home)
        {
            home.RecordHasChild(this);
            home.CloseSelf();
        }
        else Record(false);
        MarketUI.Instance.CurrentPage = MarketType.Recharge;
        UIManager.Instance.OpenUI(UIName.MARKET_UI);
        CloseSelf();
    }

    void Grab(string rid)
    {
        if (redPackedDic.TryGetValue(rid, out var packet)) Dialogs.Ask(server => server.RedPackedRobRequest(packet.pid, rid, GrabByHand));
    }

    void OpenPacketRanking(string rid)
    {
        if (!redPackedDic.TryGetValue(rid, out var packet)) return;
        SetSingleRank([]);
        noSingleRanks.Active = singleRankItem.Owner.Active = false;
        singlePlayerLabel.text = Dialogs.Text(CaughtFrom, ("$", PlayerText.Escape(packet.name)));
        RedPackedRankRequest(OnePacket, packet.pid, rid);
    }
}
