/*
 * Finds the special sign-in rewards of a level by the row's first cell; the file's name,
 * SpecicalSignTable, is spelled differently from the class's.
 */
namespace Veloria.Tables;

public sealed class SpecialSignInfo(RowReader row)
{
    public int mLevel { get; init; } = row.Int();
    public IReadOnlyList<ActiveTaskReward> mRewardList { get; init; } = row.Rewards(3);
}

public sealed class SpecialSignTable() : KeyedTable<SpecialSignTable, SpecialSignInfo>("SpecicalSignTable", row => new(row))
{
    public bool LoadSpecialSignInfoTable(string text) => Load(text);

    public SpecialSignInfo? GetSpecialSignInfo(int id) => Find(id);
}
