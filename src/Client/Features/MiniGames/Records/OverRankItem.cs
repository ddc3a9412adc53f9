namespace Veloria.Client;

/// <summary>A row of a final ranking, with the rewards that its rank earns.</summary>
public sealed class OverRankItem : Component
{
    const int Medals = 3;

    [FromLayout] UISprite RankColor = null!, RankSpr = null!;
    [FromLayout] UILabel RankLabel = null!, NameLabel = null!;
    [FromLayout] PlayerHead PlayerHead = null!;
    [FromLayout] UIGrid RewardGrid = null!;
    [FromLayout] Color Rank_1, Rank_2, Rank_3, Rank_999, Self;

    /// <summary>The first rank that is no longer shown as a number.</summary>
    [FromLayout] int MinRank = MiniGameRules.RankedPlaces + 1;

    public static string RowName(int rank) => "Ranking_" + Digits(rank);

    public void Init(MiniGame game, PBBigWealthRankInfo record, int Rank, int rankType)
    {
        RankColor.color = Rank switch { 0 => Self, 1 => Rank_1, 2 => Rank_2, 3 => Rank_3, _ => Rank_999 };
        var isNumber = Rank > Medals && Rank < MinRank;
        (RankSpr.Owner.Active, RankLabel.text) = (!isNumber, isNumber ? Digits(Rank) : "");
        RankSpr.spriteName = Rank is >= 1 and <= Medals ? "ranking_" + Digits(Rank) : "titleWords-015";
        RankSpr.MakePixelPerfect();
        PlayerHead.Owner.Active = record is { data: >= 0, pid: not "" };
        if (PlayerHead.Owner.Active) PlayerHead.SetHeadIcon(record.head, record.frame, record.level);
        NameLabel.text = PlayerText.Escape(record.name);
        sGame_MonopolyUI.FillGrid(RewardGrid, MiniGameRules.RewardsOfRank(game, rankType, Rank));
    }
}

/// <summary>The end panel of the wall and the board.</summary>
public sealed class FinalRanking : Component
{
    [FromLayout] VirtualGrid OverRankGrid = null!;
    [FromLayout] SceneObject overRankRow = null!;
    [FromLayout] OverRankItem SelfRankItem = null!;

    public void Clear()
    {
        OverRankGrid.Fill(overRankRow, Array.Empty<int>(), static (_, _) => { });
        SelfRankItem.Owner.Active = false;
    }

    public void Show(MiniGame game, List<PBBigWealthRankInfo> infos, int self, int rankType)
    {
        OverRankGrid.Fill(overRankRow, [.. Enumerable.Range(1, infos.Count)],
            (row, rank) => row.Get<OverRankItem>()!.Init(game, infos[rank - 1], rank, rankType), OverRankItem.RowName);
        SelfRankItem.Owner.Active = true;
        SelfRankItem.Init(game, RankingPage.OwnRecord(0), self, 0);
    }
}
