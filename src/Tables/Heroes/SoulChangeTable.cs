namespace Veloria.Tables;

/// <summary>The price of turning a soul of one quality into one of another.</summary>
public sealed class SoulChange(RowReader row)
{
    public int mQuality { get; init; } = row.Int();
    public int mChangeQuality { get; init; } = row.Int();
    public IReadOnlyList<ActiveTaskReward> mExpendList { get; init; } = row.Rewards(3, price => price.mId > 0);
}

public sealed class SoulChangeTable() : ListTable<SoulChangeTable, SoulChange>("SoulChangeTable", row => new(row))
{
    public bool LoadSoulChangeTable(string text) => Load(text);

    public SoulChange? GetSoulChangeExpend(int quality1, int quality2) =>
        mData.FirstOrDefault(change => change.mQuality == quality1 && change.mChangeQuality == quality2);

    /// <summary>The souls that one of this quality can become.</summary>
    public List<int> GetChangeList(int quality) =>
    [
        .. from change in mData
           where change.mQuality == quality
           from soul in SoulChangeItemTable.Instance.mData.Values
           where soul.mQuality == change.mChangeQuality
           select soul.mId,
    ];
}
