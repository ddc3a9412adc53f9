namespace Veloria.Client;

/// <summary>The live ranking of a mini-game, with the player's own row and a note below it.</summary>
public sealed class RankingPage : Component
{
    [FromLayout] VirtualGrid RankingGrid = null!;
    [FromLayout] SceneObject RankingItem = null!;
    [FromLayout] RankItem SelfRankInfo = null!;
    [FromLayout] UILabel RankSelfLabel = null!;

    public static bool IsListed(int rank) => rank is >= 1 and <= MiniGameRules.RankedPlaces;

    /// <summary>The player as a row of the ranking.</summary>
    public static PBBigWealthRankInfo OwnRecord(int score)
    {
        var own = GameClient.Instance.PlayerInfo;
        return new() { pid = own.pid, name = own.nick_name, head = own.icon, frame = own.frame, level = own.level, data = score };
    }

    public void Clear()
    {
        RankingGrid.Fill(RankingItem, Array.Empty<int>(), static (_, _) => { });
        SelfRankInfo.Owner.Active = false;
        RankSelfLabel.text = "";
    }

    public void Show(List<PBWallRankInfo> infos, int self, int score, string note)
    {
        Fill(infos.Count, note, (row, rank) =>
        {
            row.nameLabel?.text = PlayerText.Escape(infos[rank - 1].name);
            row.InitsGameWall(infos[rank - 1], rank);
        });
        SelfRankInfo.InitsGameMono(OwnRecord(score));
        SelfRankInfo.SetRankInfo(IsListed(self) ? self : 0);
    }

    /// <param name="rankType">0 the board game, 1 the lucky dial, 2 the luxury dial.</param>
    public void Show(List<PBBigWealthRankInfo> infos, int rankType, int self, int score, string note)
    {
        Fill(infos.Count, note, (row, rank) =>
        {
            // A vacant place leaves the name alone, and rows are reused.
            row.nameLabel?.text = PlayerText.Escape(infos[rank - 1].name);
            row.InitsGameMono(infos[rank - 1], rank, rankType);
        });
        SelfRankInfo.InitsGameMono(OwnRecord(score), self, rankType);
    }

    void Fill(int count, string note, Action<RankItem, int> fill)
    {
        RankingGrid.Fill(RankingItem, [.. Enumerable.Range(1, count)], (row, rank) => fill(row.Get<RankItem>()!, rank), OverRankItem.RowName);
        SelfRankInfo.Owner.Active = true;
        RankSelfLabel.text = note;
    }
}
