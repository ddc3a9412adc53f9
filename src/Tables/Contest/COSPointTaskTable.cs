namespace Veloria.Tables;

/// <summary>A reward for a number of wins.</summary>
public sealed class COSPointTaskInfo(RowReader row)
{
    /// <summary>The row's place among the rows, from 1.</summary>
    public int mID { get; init; } = row.Stored + 1;
    public int mTaskNum { get; init; } = row.Int();
    public ActiveTaskReward mReward { get; init; } = row.Reward();
}

public sealed class COSPointTaskTable() : KeyedTable<COSPointTaskTable, COSPointTaskInfo>("COSPointTaskTable", row => new(row))
{
    public bool LoadCOSPointTaskTable(string text) => Load(text);

    public COSPointTaskInfo? GetCOSPointTaskInfo(int id) => Find(id);

    protected override int KeyOf(RowReader row, COSPointTaskInfo item) => item.mID;
}
