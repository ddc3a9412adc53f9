namespace Veloria.Tables;

/// <summary>A unit that an attack brings into the fight.</summary>
public sealed class CallInfo(RowReader row)
{
    public int mID { get; init; } = row.IntOrZero();
    public int mDelay { get; init; } = row.Int();
    public int mOverTime { get; init; } = row.Int();
    public int mCallID { get; init; } = row.Int(Link.Role);
    public TargetType mCallTargetType { get; init; } = (TargetType)row.Int();
    public int mCallPos { get; init; } = row.Int();
    public bool mbCheckMove { get; init; } = row.Flag();
    public int mBirthType { get; init; } = row.Int();
    public int mDieType { get; init; } = row.Int();
    /// <summary>The unit's share of its damage, in ten-thousandths.</summary>
    public int mAtkPer { get; init; } = row.Int();
    public int mLiveTime { get; init; } = row.Int();
}

public sealed class CallInfoTable() : KeyedTable<CallInfoTable, CallInfo>("CallInfoTable", row => new(row))
{
    public IReadOnlyDictionary<int, CallInfo> mCallData => mData;

    public bool loadCallTable(string text) => Load(text);

    public CallInfo? getCallInfo(int id) => Find(id);
}
