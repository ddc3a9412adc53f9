namespace Veloria.Tables;

/// <summary>One attribute bonus of a set; a type of -1 gives none.</summary>
public sealed record SuitInfo(int SuitType, int SuitValue);

/// <summary>The bonuses that hold from a level on.</summary>
public abstract class Suit(RowReader row, int pairs)
{
    /// <summary>The row's place in the file, from 0.</summary>
    public int mId { get; internal set; }
    public int mLevel { get; init; } = row.IntOrZero();
    public IReadOnlyList<SuitInfo> mSuitInfoList { get; init; } = row.Pairs(pairs, (type, value) => new SuitInfo(type, value));
}

public abstract class SuitTable<TSelf, TRow>(string name, Func<RowReader, TRow> read) : ListTable<TSelf, TRow>(name, read)
    where TSelf : SuitTable<TSelf, TRow>, new() where TRow : Suit
{
    protected override void Store(RowReader row, TRow item)
    {
        item.mId = mData.Count;
        base.Store(row, item);
    }

    /// <summary>The last row in the file whose level is reached; the levels need not rise.</summary>
    protected TRow? Reached(int level)
    {
        for (var i = mData.Count - 1; i >= 0; i--)
            if (mData[i].mLevel <= level) return mData[i];
        return null;
    }

    protected TRow? At(int place) => place >= 0 && place < mData.Count ? mData[place] : null;
}
