using static Veloria.Client.COSRankType;

namespace Veloria.Client;

public enum COSRankType { PointPlayerRank, PointRewardRank, WarPlayerRank, WarRewardRank, WarAllServerRewardRank, WarEndShowRank }

/// <summary>The contest's rankings and their rewards. A page is asked for with <see cref="OpenPage"/> and shows when the list comes.</summary>
public sealed class COSRankUI : UIBase<COSRankUI>
{
    const int RewardsTab = 5920, ByRankTab = 2627, ForAll = 2626, PointRewards = 2635, War = 2634, WarRewards = 2617;
    const int PlayerColumn = 5935, Points = 2621, PowerColumn = 2211;
    const int YourRank = 2628, EndsIn = 2629, WhoGetsThese = 2630, Farewell = 2224, Medals = 3;
    const float ShiftedX = -65;

    [FromLayout] SceneObject parentObj = null!, pageLabObj = null!, firstTab = null!, secondTab = null!, titleLab2Obj = null!, titleLab3Obj = null!;
    [FromLayout] RadioButtonGroup radioBtnGroup = null!;
    [FromLayout] UILabel title = null!, self_tip_1 = null!, self_tip_2 = null!, popoSay = null!;
    [FromLayout] UILabel[] titleLabs_2 = [], titleLabs_3 = [];
    [FromLayout] SceneObject selfInfoObj = null!, selfInfo_pointReward = null!, withSelfInfoGridObj = null!, withoutSelfInfoGridObj = null!;
    [FromLayout] RankItem selfInfo_pointRank = null!;
    [FromLayout] VirtualGrid gridListWithSelf = null!, gridListWithoutSelf = null!;
    [FromLayout] SceneObject NPCObj = null!, PlayerInfoPrefabs = null!, RankRewardPrefabs = null!, PlayerRankRewardPrefabs = null!;
    [FromLayout] float COSPointPlayerRankHeight = 100, COSPointRewardRankHeight = 150, COSWarPlayerAndRewardRankHeight = 120;

    COSRankType curRankType;
    int shownSeconds;

    static readonly PressTable<COSRankUI> releases = new PressTable<COSRankUI>()
        .On("CloseBtn", static ui => ui.CloseSelf())
        .On("Btn_1", static ui => ui.Turn((WarAllServerRewardRank, WarRewardRank), (PointRewardRank, PointPlayerRank)))
        .On("Btn_2", static ui => ui.Turn((WarRewardRank, WarAllServerRewardRank), (PointPlayerRank, PointRewardRank)));

    static List<PBSpanListInfo> Players => Client.TcpMessage.mSpanListResponse?.infos ?? [];

    /// <summary>The text for the ranks of a reward row, and whether it is the number of a medal.</summary>
    /// <param name="front">The last rank of the row before.</param>
    public static (string Text, bool IsMedal) CaculateRegionNum(int now, int front) =>
        now < front ? ("", false) : now - front < 2 ? (Digits(now), now <= Medals) : ($"{front + 1}-{now}", false);

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        NPCObj.Active = false;
    }

    public void OpenPage(COSRankType type)
    {
        curRankType = type;
        Dialogs.Ask(static server => server.SpanListRequest());
    }

    public void ReceiveListInfo()
    {
        // Opening the open window again would replay its opening animation at each change of tabs.
        if (!isOpen) UIManager.Instance.OpenUI(Name);
        NPCObj.Active = curRankType == WarEndShowRank;
        parentObj.Position = parentObj.Position with { X = curRankType == WarPlayerRank ? ShiftedX : 0 };
        ShowTabs();
        ShowSelfInfoType();
        switch (curRankType)
        {
            case PointPlayerRank:
                ShowHeadings(Points, Texts.Rank, PlayerColumn, Points);
                ShowPlayers(static (row, player) => row.InitCOSPointPlayerRank(player));
                break;
            case WarPlayerRank:
                ShowHeadings(War, Texts.Rank, Texts.Player, PowerColumn);
                ShowPlayers(static (row, player) => row.InitCOSWarPlayerRank(player));
                break;
            case PointRewardRank:
                ShowRewards(PointRewards, COSPointRewardTable.Instance.mData, static row => row.InitCOSPointRewardList);
                break;
            case WarRewardRank:
                ShowRewards(WarRewards, COSWarRewardTable.Instance.mData, static row => row.InitCOSWarRewardRank);
                break;
            case WarAllServerRewardRank:
                ShowRewards(ForAll, COSWarAllServerRewardTable.Instance.mData, static row => row.InitCOSWarAllServerRewardRank);
                break;
            case WarEndShowRank: ShowCOSWarEndShowRank(); break;
        }
    }

    protected override void FixedStep()
    {
        if (curRankType != PointRewardRank || Contest.Home is not { } home) return;
        var left = home.SecondsLeft();
        if (left < 0) CloseSelf();
        else if (left != shownSeconds) ShowTimeLeft(home);
    }

    void Turn(params ReadOnlySpan<(COSRankType From, COSRankType To)> turns)
    {
        var shown = curRankType;
        foreach (var (from, to) in turns)
            if (shown == from) OpenPage(to);
    }

    void ShowTabs()
    {
        pageLabObj.Active = curRankType is not (WarPlayerRank or WarEndShowRank);
        if (!pageLabObj.Active) return;
        var ofPoints = curRankType is PointPlayerRank or PointRewardRank;
        firstTab.SetText("label", Dialogs.Text(ofPoints ? Points : ByRankTab));
        secondTab.SetText("label", Dialogs.Text(ofPoints ? RewardsTab : ForAll));
        radioBtnGroup.SelectIndex(curRankType is PointPlayerRank or WarRewardRank ? 0 : 1);
    }

    void ShowHeadings(int heading, params int[] columns)
    {
        title.text = Dialogs.Text(heading);
        (titleLab2Obj.Active, titleLab3Obj.Active) = (columns.Length == 2, columns.Length == 3);
        foreach (var (label, text) in (columns.Length == 2 ? titleLabs_2 : titleLabs_3).Zip(columns)) label.text = Dialogs.Text(text);
    }

    void ShowPlayers(Action<RankItem, PBSpanListInfo> fill) =>
        ShowRows(PlayerInfoPrefabs, COSPointPlayerRankHeight, Players, static player => $"Rank_{player.index}", fill);

    void ShowRewards<T>(int heading, IReadOnlyDictionary<int, T> table, Func<RankItem, Action<T, string, bool>> fill) where T : COSRankReward
    {
        ShowHeadings(heading, Texts.Rank, Texts.Rewards);
        List<T> tiers = [.. ContestRules.InOrder(table)];
        var list = ShowRows(RankRewardPrefabs, COSPointRewardRankHeight, tiers, static tier => $"RankReward_{tier.mID}", (row, tier) =>
        {
            var (ranks, isMedal) = CaculateRegionNum(tier.mlastRank, (table.GetValueOrDefault(tier.mID - 1) ?? tier).mlastRank);
            fill(row)(tier, ranks, isMedal);
        });
        // The player's own rank has no part in what the whole server earns.
        if (curRankType != WarAllServerRewardRank) list.OpenAt(tiers.RowOfRank(Contest.Home?.rank ?? 0, static tier => tier.mlastRank));
    }

    void ShowCOSWarEndShowRank()
    {
        var players = Players;
        ShowHeadings(War, Texts.Rank, Texts.Player, ForAll);
        popoSay.text = Dialogs.Text(Farewell);
        ShowRows(PlayerRankRewardPrefabs, COSWarPlayerAndRewardRankHeight, players, static player => "Rank_" + player.pid, (row, player) =>
            row.InitCOSWarEndRewardRank(COSWarAllServerRewardTable.Instance.GetCOSWarAllServerRewardInfo(players.IndexOf(player) + 1), player));
    }

    VirtualGrid ShowRows<T>(SceneObject template, float height, List<T> entries, Func<T, string> name, Action<RankItem, T> fill)
    {
        var list = selfInfoObj.Active ? gridListWithSelf : gridListWithoutSelf;
        list.cellHeight = height;
        list.Fill(template, entries, (cell, entry) =>
        {
            cell.Name = name(entry);
            fill(cell.Get<RankItem>()!, entry);
        });
        return list;
    }

    void ShowSelfInfoType()
    {
        selfInfoObj.Active = withSelfInfoGridObj.Active = curRankType is not (WarRewardRank or WarEndShowRank);
        withoutSelfInfoGridObj.Active = !selfInfoObj.Active;
        selfInfo_pointRank.Owner.Active = curRankType is PointPlayerRank or WarPlayerRank;
        selfInfo_pointReward.Active = !selfInfo_pointRank.Owner.Active;
        var home = Contest.Home ?? new();
        if (selfInfo_pointRank.Owner.Active)
        {
            selfInfo_pointRank.InitSelfInfo(home.rank, curRankType == PointPlayerRank ? home.score : Client.teamPower);
            selfInfo_pointRank.nameLabel?.text += "\n" + RankItem.ServerOf(Client.PlayerInfo.pid);
        }
        else if (curRankType == PointRewardRank)
        {
            self_tip_1.text = Dialogs.Text(YourRank) + home.RankText();
            ShowTimeLeft(home);
        }
        else
        {
            self_tip_1.text = Dialogs.Text(WhoGetsThese);
            self_tip_2.text = "";
        }
    }

    void ShowTimeLeft(PBSpanHomeResponse home)
    {
        shownSeconds = home.SecondsLeft();
        self_tip_2.text = Dialogs.Text(EndsIn, ("$", BuyNumUI.CaculateTimeCountDown(home.nextTime, true)));
    }
}
