namespace Veloria.Tables;

/// <summary>The life that one layer of a boss's bar stands for, by the boss's maximum life.</summary>
public sealed class HpBarValue(RowReader row)
{
    public long mMinHp { get; init; } = row.Long();
    public long mMaxHp { get; init; } = row.Long();
    public int mHp { get; init; } = row.Int();
}

public sealed class HpBarValueTable() : ListTable<HpBarValueTable, HpBarValue>("HpBarValueTable", row => new(row))
{
    public bool LoadHpBarValue(string text) => Load(text);

    public int GetHpBarValue(long hp) => mData.FirstOrDefault(band => band.mMinHp <= hp && hp <= band.mMaxHp)?.mHp ?? 100_000_000;
}
