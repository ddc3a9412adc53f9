namespace Veloria.Tables;

/// <summary>A ware of team buying.</summary>
public sealed class TeamWare(RowReader row)
{
    public int id { get; init; } = row.Int();
    public ActiveTaskReward goods { get; init; } = row.Reward();

    /// <summary>In diamonds, before any tier.</summary>
    public int price { get; init; } = row.Int();
    public int perDay { get; init; } = row.Int();

    /// <summary>About how many the bots buy in a run.</summary>
    public int demand { get; init; } = row.Int();

    /// <summary>The purchases from which each tier holds, and its percentage of the price.</summary>
    public IReadOnlyList<int> counts { get; init; } = row.StrictInts();
    public IReadOnlyList<int> percents { get; init; } = row.StrictInts();

    public IEnumerable<(int Count, int Percent)> Tiers => counts.Zip(percents);
}

/// <summary>Only the server reads it.</summary>
public sealed class TeamWareTable() : KeyedTable<TeamWareTable, TeamWare>("TeamWareTable", row => new(row));

/// <summary>What the points of a run of team buying earn.</summary>
public sealed class TeamPrize(RowReader row)
{
    public int points { get; init; } = row.Int();
    public IReadOnlyList<ActiveTaskReward> rewards { get; init; } = row.Rewards(3, reward => reward.mType > 0);
}

/// <summary>Only the server reads it.</summary>
public sealed class TeamPrizeTable() : KeyedTable<TeamPrizeTable, TeamPrize>("TeamPrizeTable", row => new(row));
