namespace Veloria.Tables;

/// <summary>One of the things that may lie at a place of a box with a surprise.</summary>
public sealed class Surprise(RowReader row)
{
    public int box { get; init; } = row.Int();
    public int place { get; init; } = row.Int();
    /// <summary>How likely it is, measured by the sum of the place.</summary>
    public int share { get; init; } = row.Int();
    public ActiveTaskReward gain { get; init; } = row.Reward();

    internal int Line { get; } = row.Line;
}

/// <summary>Boxes that give one thing from each of their places. Only the server reads it.</summary>
public sealed class SurpriseBoxTable() : GroupedTable<SurpriseBoxTable, Surprise>("SurpriseBoxTable", row => new(row))
{
    public IReadOnlyList<Surprise> ContentsOf(int box) => Group(box) ?? [];

    /// <summary>A hero comes out alone.</summary>
    public bool HoldsHero(int box) => ContentsOf(box).Any(static thing => (RewardItemType)thing.gain.mType == RewardItemType.Hero);

    /// <param name="draw">A random number from 0 to below its argument.</param>
    public List<ActiveTaskReward> Open(int box, Func<int, int> draw) =>
        [.. ContentsOf(box).GroupBy(static thing => thing.place).Select(place => Pick([.. place], draw))];

    static ActiveTaskReward Pick(List<Surprise> things, Func<int, int> draw)
    {
        var left = draw(things.Sum(static thing => thing.share));
        return things.First(thing => (left -= thing.share) < 0).gain;
    }
}
