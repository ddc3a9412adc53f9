namespace Veloria.Tables;

/// <summary>A number of draws at which something special waits.</summary>
public sealed class EnlistInfo(RowReader row)
{
    public int mCount { get; init; } = row.Int();
    public string des { get; init; } = row.Text();
}

public sealed class EnlistTable() : ListTable<EnlistTable, EnlistInfo>("EnlistTable", row => new(row))
{
    // From here on the milestones come round again.
    const int Round = 31;

    public bool loadEnlistTable(string text) => Load(text);

    /// <summary>Folds a count of draws into the round of milestones; without a milestone beyond the round's start it stays.</summary>
    public int GetCount(int count)
    {
        var length = mData.Count == 0 ? 0 : mData[^1].mCount - Round;
        return count <= Round || length <= 0 ? count : (count - Round) % length + Round;
    }

    public EnlistInfo? GetNextEnlistCount(int curCount) => mData.FirstOrDefault(row => row.mCount > curCount) ?? mData.FirstOrDefault();
}
