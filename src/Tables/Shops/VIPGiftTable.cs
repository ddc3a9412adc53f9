/*
 * Finds a VIP level's gift, with its old and present price, by the number in the row's first cell,
 * or null where there is none.
 */
namespace Veloria.Tables;

/// <summary>The gift that a VIP level may buy once.</summary>
public sealed class VIPGift(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public int mOldPrice { get; init; } = row.Int();
    public int mNowPrice { get; init; } = row.Int();
    /// <summary>
    /// The test lets id 0 pass and turns down only negative ids.
    /// </summary>
    public IReadOnlyList<ActiveTaskReward> mGiftList { get; init; } = row.Rewards(6, gift => gift.mId >= 0);
    public string mName { get; init; } = row.Text();
}

public sealed class VIPGiftTable() : KeyedTable<VIPGiftTable, VIPGift>("VIPGiftTable", row => new(row))
{
    public bool LoadVIPGiftTable(string text) => Load(text);

    public VIPGift? GetVipGiftByLevel(int id) => Find(id);
}
