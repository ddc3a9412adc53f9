using static Veloria.Client.RankTreeTag;

namespace Veloria.Client;

/// <summary>The nodes of the ranking window's menu.</summary>
public enum RankTreeTag { TopTen, PlayerLevel, Power, PVP, Guild, Tower, FriendBoss, FriendBossMark, FriendBossHurt, DungeonStar }

public enum CommonRankType { Top10, PlayerLevel, PlayerPower, PVPRank, TowerRank, FriendBossGrade, FriendBossMaxHurt, DungeonStarNum, GuildRank }

/// <summary>All rankings, chosen from a menu. Whoever opens it sets <see cref="TreeTag"/> first.</summary>
public sealed partial class RankUI : UIBase<RankUI>
{
    const int GuildHeading = 2223, HiddenBarDepth = -1800, HomeBarDepth = -100;
    const string RowName = "normalRankItemGo";

    /// <param name="Name">Text ids: of the node, of the figure's column and of the name's.</param>
    sealed record Page(CommonRankType Kind, int Name, int Title, int Info, Action<TcpSendBuf> Request);

    static readonly Dictionary<RankTreeTag, Page> pages = new()
    {
        [TopTen] = new(CommonRankType.Top10, 2201, 0, 0, Common(RankType.RANK_TOPTEN)),
        [PlayerLevel] = new(CommonRankType.PlayerLevel, 2202, 2210, Texts.Player, Common(RankType.RANK_LEVEL)),
        [Power] = new(CommonRankType.PlayerPower, 2203, 2211, Texts.Player, Common(RankType.RANK_POWER)),
        [PVP] = new(CommonRankType.PVPRank, 2204, 2212, Texts.Player, static server => server.PVPListRequest()),
        [Guild] = new(CommonRankType.GuildRank, 2222, 1306, GuildHeading, Common(RankType.RANK_GUILD)),
        [Tower] = new(CommonRankType.TowerRank, 2205, 2213, Texts.Player, Common(RankType.RANK_TOWER)),
        [FriendBoss] = new(CommonRankType.FriendBossGrade, 2207, 2214, Texts.Player, Boss(BOSS_RANK_TYPE.BOSS_MARK_RANK)),
        [FriendBossMark] = new(CommonRankType.FriendBossGrade, 2208, 2214, Texts.Player, Boss(BOSS_RANK_TYPE.BOSS_MARK_RANK)),
        [FriendBossHurt] = new(CommonRankType.FriendBossMaxHurt, 2209, 2215, Texts.Player, Boss(BOSS_RANK_TYPE.BOSS_HURT_RANK)),
        [DungeonStar] = new(CommonRankType.DungeonStarNum, 2220, 2221, Texts.Player, Common(RankType.RANK_DUNGEONSTAR)),
    };

    [FromLayout] TreeUI rankBtnTree = null!;
    [FromLayout] SceneObject normalRankPanel = null!, normalRankItemGo = null!, emptyHint = null!;
    [FromLayout] VirtualGrid normalRankGrid = null!;
    public RankItem selfRankInfo = null!;
    [FromLayout] UILabel rankTypeLabel = null!, rankInfoLabel = null!;

    /// <summary>The node to show at the next opening.</summary>
    [Fresh] public RankTreeTag TreeTag;
    CommonRankType commonRankType;

    SceneObject? rankRedPoint;

    /// <summary>The list on show is only renewed, or come back to.</summary>
    bool keepsPlace;

    /// <summary>Whose card each row opens; empty for guilds.</summary>
    List<string> rowPids = [];

    static readonly PressTable<RankUI> releases = new PressTable<RankUI>()
        .On("CloseBtn", static ui => ui.Leave())
        .OnPrefix(TopTenRowName, static (ui, rank) => ui.Praise(rank))
        .OnPrefix(RowName, static (ui, row) =>
        {
            if (ui.rowPids.ElementAtOrDefault(row) is { } pid) PlayerCard.Request(pid, ui);
        });

    public static void OpenAt(RankTreeTag node)
    {
        Instance.TreeTag = node;
        UIManager.Instance.OpenUI(UIName.RANK_UI);
    }

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        rankBtnTree.CreateNode(
        [
            Node(TopTen), Node(PlayerLevel), Node(Power), Node(PVP), Node(Guild), Node(Tower),
            Node(FriendBoss, Node(FriendBossMark), Node(FriendBossHurt)), Node(DungeonStar),
        ]);
        rankRedPoint = rankBtnTree.table.Owner.Child("nodeBtn0")?.Child("redPoint");

        static TreeNode Node(RankTreeTag tag, params List<TreeNode> below) => new((int)tag, Dialogs.Text(pages[tag].Name), below);
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        UIManager.Instance.CloseUI(UIName.WAITING_UI);
        Client.IsShowPlayerInfoUI(false, PlayerType.P_MoyDiTi, HiddenBarDepth);
        UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
        ResetTopTen();
        SelectRank((int)TreeTag);
        ShowRankDot();
    }

    public void SelectRank(int index)
    {
        // A group opens at its first child.
        rankBtnTree.SelectNode(index == (int)FriendBoss ? (int)FriendBossMark : index);
        TreeNodeSendMessage(index);
    }

    public void Renew() => ShowPage((int)TreeTag, keepsPlace: true);

    public void TreeNodeSendMessage(int nodeId) => ShowPage(nodeId, keepsPlace: ComesBack);

    void ShowPage(int nodeId, bool keepsPlace)
    {
        if (!pages.TryGetValue((RankTreeTag)nodeId, out var page)) return;
        TreeTag = (RankTreeTag)nodeId;
        commonRankType = page.Kind;
        this.keepsPlace = keepsPlace;
        (top10RankPanel.Active, normalRankPanel.Active) = (TreeTag == TopTen, TreeTag != TopTen);
        Dialogs.Ask(page.Request);
        if (TreeTag == TopTen) return;
        rankTypeLabel.text = Dialogs.Text(page.Title);
        rankInfoLabel.text = Dialogs.Text(page.Info);
        if (keepsPlace) return;
        // Until the answer is here, or if it is a refusal, the last list must not stand under the new headings.
        Fill<PBRankInfo>([], static (_, _, _) => { }, null);
        emptyHint.Active = selfRankInfo.Owner.Active = false;
    }

    public void CommonRankResponse(PBCommonRankResponse response)
    {
        switch ((RankType)response.type)
        {
            case RankType.RANK_TOPTEN:
                ShowTopTen(response);
                break;
            case RankType.RANK_GUILD:
                Fill(response.list, static (row, guild, rank) => row.InitGuildRank(guild, rank), null);
                selfRankInfo.InitSelfGuildInfo(response.selfRank, response.selfData);
                break;
            default:
                Fill(response.list, static (row, player, rank) => row.InitCommonRank(player, rank), static player => player.pid);
                selfRankInfo.InitSelfInfo(response.selfRank, response.selfData);
                break;
        }
    }

    public void SetPVPRankInfo(PBPVPListResponse response)
    {
        Fill(response.infos, static (row, player, _) => row.InitPVPRank(player), static player => player.pid);
        selfRankInfo.InitSelfInfo(response.self, Client.teamPower);
    }

    public void FriendBossRankResponse(PBWBossRankResponse response)
    {
        Fill(response.ranks, static (row, player, rank) => row.InitBossRank(player, rank), static player => player.pid);
        selfRankInfo.InitSelfInfo(response.self, response.data);
    }

    static Action<TcpSendBuf> Common(RankType type) => server => server.CommonRankRequest((int)type);

    static Action<TcpSendBuf> Boss(BOSS_RANK_TYPE type) => server => server.RequestWBossRankSave((int)type);

    void Fill<T>(List<T> entries, Action<RankItem, T, int> show, Func<T, string>? pidOf)
    {
        rowPids = pidOf == null ? [] : [.. entries.Select(pidOf)];
        emptyHint.Active = entries.Count == 0;
        selfRankInfo.Owner.Active = true;
        normalRankGrid.Fill(normalRankItemGo, [.. entries.Index()], (cell, entry) => show(cell.Get<RankItem>()!, entry.Item, entry.Index + 1),
            static entry => RowName + Digits(entry.Index), toStart: !keepsPlace);
    }

    void ShowRankDot() => rankRedPoint?.Active = RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.RANK];

    void Leave()
    {
        Client.IsShowPlayerInfoUI(true, PlayerType.P_MoyDiTi, HomeBarDepth);
        CloseAndBack();
    }
}
