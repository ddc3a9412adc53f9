namespace Veloria.Server;

/// <summary>Entries by their figure, the greatest first. Equal figures keep their order; a figure of 0 is not ranked.</summary>
sealed class Leaderboard<T>(IEnumerable<(T Entry, long Figure)> figures) where T : class
{
    /// <summary>As many rows as a ranking shows.</summary>
    public const int Shown = 50;

    readonly List<(T Entry, long Figure)> rows = [.. figures.Where(row => row.Figure > 0).OrderByDescending(row => row.Figure)];

    public IEnumerable<(T Entry, long Figure)> Top(int count = Shown) => rows.Take(count);

    /// <summary>The number of the entry's row, from 1; 0 without one.</summary>
    public int PlaceOf(T? entry) => rows.FindIndex(row => row.Entry == entry) + 1;

    public long FigureOf(T? entry) => rows.Find(row => row.Entry == entry).Figure;

    /// <summary>The rank that all with this figure share; 0 for a figure of 0.</summary>
    public int RankOf(long figure) => figure > 0 ? rows.Count(row => row.Figure > figure) + 1 : 0;

    /// <summary>What a figure lacks to the next better one; 0 at the top.</summary>
    public long GapAbove(long figure) => Math.Max(0, rows.FindLast(row => row.Figure > figure).Figure - figure);
}
