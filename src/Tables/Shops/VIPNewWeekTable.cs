namespace Veloria.Tables;

/// <summary>A gift pack that is sold each week.</summary>
public sealed class VIPNewWeekInfo(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public string giftName { get; init; } = row.Text();
    public int openLevel { get; init; } = row.Int();
    public IReadOnlyList<ActiveTaskReward> mRewardList { get; init; } =
        row.Rewards(4, reward => reward.mType != -1 && reward.mId != -1 && reward.mNum != 0);
    public int price { get; init; } = row.Int();
    /// <summary>Tenths of the full price, as a decimal number; "-1" for none.</summary>
    public string discount { get; init; } = row.Text();
    public int buyNum { get; init; } = row.Int();
}

public sealed class VIPNewWeekTable() : KeyedTable<VIPNewWeekTable, VIPNewWeekInfo>("VIPWeekTable", row => new(row))
{
    public bool LoadVIPNewWeekTable(string text) => Load(text);

    public VIPNewWeekInfo? GetVIPNewWeekInfo(int id) => Find(id);
}
