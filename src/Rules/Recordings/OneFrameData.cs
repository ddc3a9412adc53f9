namespace Veloria.Rules;

/// <summary>All that happened in one fixed step of a fight.</summary>
public sealed class OneFrameData
{
    public RowGroup<RecordPlayerInfo> roles;
    public RowGroup<RecordPlayerHp> hpInfos;
    public RowGroup<RecordEffectInfo> effectInfos;
    public RowGroup<RecordStateInfo> stateInfos;
    public RowGroup<RecordActorInfo> callActorInfos;
    public RowGroup<RecordChangeSpeedInfo> speedChangeInfos;
    public RowGroup<RecordPlayerPetInfo> pets;
}

/// <summary>
/// A frame's rows of one kind. Most groups stay empty, so this is a value that costs nothing before its first row:
/// add through the frame's field, never through a copy.
/// </summary>
public struct RowGroup<T> where T : unmanaged
{
    T[]? rows;

    public RowGroup(T[] all) => (rows, Count) = (all, all.Length);

    public int Count { get; private set; }
    public readonly ReadOnlySpan<T> Rows => rows.AsSpan(0, Count);
    public readonly T this[int index] => Rows[index];

    public void Add(in T row)
    {
        if (rows == null || Count == rows.Length) Array.Resize(ref rows, Math.Max(2, Count * 2));
        rows[Count++] = row;
    }

    public readonly ReadOnlySpan<T>.Enumerator GetEnumerator() => Rows.GetEnumerator();
}
