namespace Veloria.Tables;

/// <summary>A prize of the board game's wheel.</summary>
public sealed class MonoLotteryInfo(RowReader row)
{
    /// <summary>The line's place below the header, from 1: also the prize's slot on the wheel.</summary>
    public int mID { get; init; } = row.Filled;
    public int LotteryID { get; init; } = row.Int();
    public int RewardType { get; init; } = row.Int();
    public int RewardID { get; init; } = row.Int(Link.Thing);
    public int RewardNum { get; init; } = row.Int();
    public int Weight { get; init; } = row.Int();
    public int IsShow { get; init; } = row.Int();
}

public sealed class MonoLotteryTable() : KeyedTable<MonoLotteryTable, MonoLotteryInfo>("sGameMonoLotteryTable", row => new(row))
{
    readonly OrderedDictionary<int, MonoLotteryInfo> places = [];

    /// <summary>The prizes by their place.</summary>
    public IReadOnlyDictionary<int, MonoLotteryInfo> nData => places;

    public bool LoadMonoLotteryInfoTable(string text) => Load(text);

    public MonoLotteryInfo? GetMonoLotteryInfo(int id) => Find(id);

    public MonoLotteryInfo? GetMonoLotteryMID(int place) => places.GetValueOrDefault(place);

    public int GetMonoLotteryInfoCount() => mData.Count;

    public int GetMonoLotterySum() => places.Values.Sum(prize => prize.Weight);

    /// <summary>The wheel's slot for a prize; 0 when no slot shows it.</summary>
    public int GetMonoLotteryIndex(int id) => Find(id) is { } prize && prize.mID <= mData.Count ? prize.mID : 0;

    protected override void Store(RowReader row, MonoLotteryInfo item)
    {
        base.Store(row, item);
        places[item.mID] = item;
    }
}
