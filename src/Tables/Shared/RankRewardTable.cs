/*
 * Gives the rank reward tables their common row and a second index. A concrete table supplies the
 * row type and its reader; each stored row then goes both into the base table by id and into a
 * group by type. Id 203, for example, belongs to group 2.
 */
namespace Veloria.Tables;

/// <summary>What a group of ranks earns, down to <see cref="MinRank"/>.</summary>
public abstract class RankReward(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public int MinRank { get; init; } = row.Int();
    /// <summary>
    /// Each reward takes three cells, type, id and count, so the five fill cells 3 to 17 and Title
    /// is cell 18.
    /// </summary>
    public ActiveTaskReward One { get; init; } = row.Reward();
    public ActiveTaskReward Two { get; init; } = row.Reward();
    public ActiveTaskReward Three { get; init; } = row.Reward();
    public ActiveTaskReward Four { get; init; } = row.Reward();
    public ActiveTaskReward Five { get; init; } = row.Reward();
    public string Title { get; init; } = row.Text();

    public int ID => mId;
    public int type => mId / 100;
    /// <summary>
    /// Builds a new list on each call and keeps unused places, so it has five entries even where a
    /// type is 0.
    /// </summary>
    public IReadOnlyList<ActiveTaskReward> Rewards => [One, Two, Three, Four, Five];
}

/// <summary>Rank rewards by id and, in file order, by the group that an event names.</summary>
public abstract class RankRewardTable<TSelf, TRow>(string name, Func<RowReader, TRow> read) : KeyedTable<TSelf, TRow>(name, read)
    where TSelf : RankRewardTable<TSelf, TRow>, new() where TRow : RankReward
{
    readonly Groups<TRow> groups = new();

    public IReadOnlyDictionary<int, IReadOnlyList<TRow>> mList => groups.All;

    protected IReadOnlyList<TRow>? Group(int type) => groups.Find(type);

    protected override void Store(RowReader row, TRow item)
    {
        base.Store(row, item);
        // Rows join their group as they are stored, which keeps the groups in file order.
        groups.Add(item.type, item);
    }
}
