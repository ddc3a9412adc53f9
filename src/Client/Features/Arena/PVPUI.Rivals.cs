namespace Veloria.Client;

// The rivals' banners, and the speech bubble that goes from one to the next.
partial class PVPUI
{
    const string TutorialRival = "bot_guide";
    const string Stronger = "[ffc23c]", TooStrong = "[ff7a5c]";

    /// <summary>With a little more power a rival still loses one fight in five; with this many times the player's, hardly any.</summary>
    const float HopelessLead = 1.04f;

    const float PVPBtnGridPOne = -200, PVPBtnGridPDouble = -175;

    [FromLayout] UIGrid enemyGrid = null!;
    [FromLayout] UIDraggablePanel enemyDragPanel = null!;
    [FromLayout] SceneObject enemyTemplate = null!;

    /// <summary>Fixed steps for which a bubble shows, and between two.</summary>
    [FromLayout] int popoShowTime = 80, popoIntervalTime = 40;

    [Fresh] public readonly Dictionary<string, PBPVPBaseInfo> PlayersInfoDis = [];

    readonly List<string> EnemyNameIndexList = [], top10GuildList = [];
    readonly List<SceneObject> top10PopoList = [];
    List<string> sysMsgList = [], guildMsgList = [];
    int runTime, popoId, oldmsg = -1;
    bool isShowPopo;
    SceneObject? shownPopo;

    void AskForNewRivals()
    {
        if (!isRefreshEnemyLit) return;
        isRefreshEnemyLit = false;
        TcpSendBuf.Instance.PVPPlayersRequest();
    }

    public void SetEnemyInfo()
    {
        if (Cache.mPVPEnemyInfo is { } players) ShowRivals(players.infos);
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "PVPEnemySetOver");
    }

    void ShowRivals(List<PBPVPBaseInfo> rivals)
    {
        PlayersInfoDis.Clear();
        EnemyNameIndexList.Clear();
        top10PopoList.Clear();
        top10GuildList.Clear();
        shownPopo = null;
        enemyGrid.Fill(enemyTemplate, rivals.Index(), (row, entry) => FillRival(row, entry.Item, entry.Index),
            static entry => $"EnemyObj_{entry.Index}");
        ShowFightGates();
        enemyDragPanel.ResetPosition();
    }

    /// <summary>Without attempts all fights are grey. A press then says how to get some.</summary>
    void ShowFightGates()
    {
        enemyGrid.ShowGates("QuickFightBtn", OpenUILevel.QUICK_PVP);
        var isOver = Cache.mPVPHome is { pvp_times: < 1 };
        foreach (var button in enemyGrid.Owner.AllBelow<MobUIClickButton>())
        {
            var name = button.Owner.Name;
            if (name.StartsWith("FightBtn", StringComparison.Ordinal) || isOver && name.StartsWith("QuickFightBtn", StringComparison.Ordinal))
                button.Grey(isOver);
        }
    }

    void FillRival(SceneObject row, PBPVPBaseInfo rival, int position)
    {
        PlayersInfoDis[rival.pid] = rival;
        EnemyNameIndexList.Add(rival.pid);
        top10GuildList.Add(rival.guild);
        top10PopoList.Add(row.FindDeep("popo")!);
        top10PopoList[^1].Active = false;
        row.GetBelow<PlayerHead>()!.SetHeadIcon(rival.icon, rival.frame, rival.level);
        row.SetText("nameLab", PlayerText.Escape(rival.nick_name));
        row.SetText("ranknumLab", Digits(rival.index));
        row.SetText("SwordnumLab", ColourOf(rival.fightPoint) + Client.GetNumeral(rival.fightPoint));
        row.SetText("WinRewardLabel", Digits(PVPNewRuleInfoTable.Instance.GetPVPNewRuleInfoCount(rival.index, Self.max_index)));
        var isSelf = rival.pid == Client.PlayerInfo.pid;
        row.SetSprite("banner", isSelf ? "banner_own" : rival.index <= 3 ? "banner_top" : rival.index > Self.index ? "banner_below" : "banner_above");
        row.Show("ownMark", isSelf);
        SetRivalButtons(row, rival, position, isSelf);
    }

    string ColourOf(int power) =>
        Self.fightPoint <= 0 || power <= Self.fightPoint ? "" : power < HopelessLead * Self.fightPoint ? Stronger : TooStrong;

    void SetRivalButtons(SceneObject row, PBPVPBaseInfo rival, int position, bool isSelf)
    {
        var buttons = row.FindDeep("btnGrid")!;
        var fight = buttons.FindDeep("FightBtn")!;
        var quick = buttons.FindDeep("QuickFightBtn")!;
        fight.Name += Digits(position);
        quick.Name += Digits(position);
        var isBelow = rival.index > Self.index;
        var paysFirstWin = !isBelow && rival.index < Self.max_index;
        row.Show("WinReward", paysFirstWin);
        buttons.Position = buttons.Position with { Y = paysFirstWin ? PVPBtnGridPOne : PVPBtnGridPDouble };
        fight.Active = !isSelf;
        quick.Active = isBelow && !isSelf && rival.pid != TutorialRival;
        buttons.Get<UIGrid>()!.Reposition();
    }

    void StepBubbles()
    {
        runTime++;
        if (!isShowPopo && runTime >= popoIntervalTime)
        {
            runTime = 0;
            isShowPopo = true;
            ShowTop10Popo(popoId);
            popoId = popoId + 1 < top10PopoList.Count ? popoId + 1 : 0;
        }
        else if (runTime >= popoShowTime)
        {
            runTime = 0;
            isShowPopo = false;
            shownPopo?.Active = false;
        }
    }

    public void ShowTop10Popo(int popoId)
    {
        if (popoId < 0 || popoId >= top10PopoList.Count) return;
        foreach (var bubble in top10PopoList) bubble.Active = false;
        var guild = top10GuildList[popoId];
        var count = sysMsgList.Count + (guild == "" ? 0 : guildMsgList.Count);
        if (count == 0) return;
        var drawn = World.Current.Looks.Range(0, count);
        oldmsg = drawn == oldmsg ? (drawn + 1) % count : drawn;
        var line = oldmsg < sysMsgList.Count ? sysMsgList[oldmsg] : guildMsgList[oldmsg - sysMsgList.Count];
        (shownPopo = top10PopoList[popoId]).Active = true;
        shownPopo.GetBelow<UILabel>()?.text = line.Replace("guild_name", PlayerText.Escape(guild));
        // At the edge of the screen it would be cut off.
        var (view, place) = (enemyDragPanel.panel.clipRange, Bounds.OfWidgets(shownPopo, enemyDragPanel.Owner));
        shownPopo.Active = MathF.Abs(place.Centre.X - view.X) <= (view.Z - place.Size.X) / 2;
    }
}
