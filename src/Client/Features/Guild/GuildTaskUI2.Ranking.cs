namespace Veloria.Client;

partial class GuildTaskUI2
{
    const int RankRewardTitle = 2370;

    static readonly string[] rank_box_name = ["map_box_L_closed", "map_box_L_closed_2", "map_box_L_closed_1"];

    [FromLayout] SceneObject ui_rankPanel = null!, rankRow = null!, rank_self = null!, noDamage = null!;
    [FromLayout] VirtualGrid rankGrid = null!;

    static readonly PressTable<GuildTaskUI2> rankReleases = new PressTable<GuildTaskUI2>()
        .On("rankObj", static _ => Dialogs.Ask(static server => server.GuildRankRequest()))
        .On("CloseRankUI", static ui => ui.ui_rankPanel.Active = false)
        .OnPrefix("boxReward_", static (_, rank) => PreviewRankRewardInfo(rank));

    public void ReceiveGuildRankResponse(PBGuildRankResponse response)
    {
        var ranks = response.ranks;
        var own = Client.PlayerInfo;
        var best = ranks.FirstOrDefault()?.damage ?? 0;
        (ui_rankPanel.Active, noDamage.Active) = (true, ranks.Count == 0);
        rankGrid.Fill<int>(rankRow, [.. Enumerable.Range(1, ranks.Count)], (row, rank) =>
        {
            row.Name = "rank_" + Digits(rank);
            InitRankPrefabs(row, ranks[rank - 1], rank, best);
        });
        var index = ranks.FindIndex(entry => entry.name == own.nick_name);
        var ownEntry = index >= 0 ? ranks[index] : new() { name = own.nick_name, icon = own.icon, frame = own.frame, level = own.level };
        InitRankPrefabs(rank_self, ownEntry, index + 1, best);
    }

    /// <param name="rank">0 for a player who isn't ranked.</param>
    static void InitRankPrefabs(SceneObject row, PBGuildRank entry, int rank, long best)
    {
        row.GetBelow<PlayerHead>(inactive: true)!.SetHeadIcon(entry.icon, entry.frame, entry.level);
        row.SetText("namelab", PlayerText.Escape(entry.name));
        row.SetText("hurtNumLab", Client.GetNumeralByLong(entry.damage));
        row.FindDeep("bar")!.Get<UIFilledSprite>()!.fillAmount = best > 0 ? (float)((double)entry.damage / best) : 0;

        var hasBadge = rank <= rank_box_name.Length;
        row.SetText("rankLab", hasBadge ? "" : Digits(rank));
        row.Show("rankSpr", hasBadge);
        if (hasBadge) row.SetSprite("rankSpr", rank == 0 ? "titleWords-015" : "ranking_" + Digits(rank));

        var box = row.FindDeep("chest")!.Parent!;
        box.Active = hasBadge && rank > 0;
        if (!box.Active) return;
        box.Name = "boxReward_" + Digits(rank);
        box.SetSprite("chest", rank_box_name[rank - 1]);
    }

    static void PreviewRankRewardInfo(int rank)
    {
        if (GuildRules.RankReward(GuildUI.Instance.GuildHomeInfo?.info?.level ?? 0, rank) is { } reward)
            ShowRewardUI.Instance.ShowRewardPanel([reward], Dialogs.Text(RankRewardTitle), null, "", clickEnabled: true, showCloseBtn: false);
    }
}
