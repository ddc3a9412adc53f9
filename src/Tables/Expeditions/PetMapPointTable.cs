namespace Veloria.Tables;

/// <summary>An enemy or a box on the pet dungeon's map.</summary>
public sealed class PetMapPoint
{
    public PetMapPoint(RowReader row)
    {
        mId = row.Int(nameof(mId));
        var place = row.Cell("mPoint");
        Span<Range> parts = stackalloc Range[3];
        if (place.Split(parts, ',') >= 2) (mPointX, mPointY) = (row.Number(place[parts[0]]), row.Number(place[parts[1]]));
        else if (!row.IsBlank) row.Fail($"'{place}' is not a place like 120,-40");
        mPointType = row.Int(nameof(mPointType));
        mRewardList = mPointType == 0 ? row.Counted(nameof(mRewardList)) : [];
    }

    public int mId { get; init; }
    public int mPointX { get; init; }
    public int mPointY { get; init; }
    /// <summary>0 an enemy, any other value a box.</summary>
    public int mPointType { get; init; }
    public IReadOnlyList<IntKeyValue> mRewardList { get; init; }
}

public sealed class PetMapPointTable() : Table<PetMapPointTable, PetMapPoint>("PetMapTable", row => new(row))
{
    readonly List<PetMapPoint> enemies = [];
    readonly List<PetMapPoint> boxes = [];

    public IReadOnlyList<PetMapPoint> MEnemyPoints => enemies;
    public IReadOnlyList<PetMapPoint> mEnemyPoints => enemies;
    public IReadOnlyList<PetMapPoint> MBoxPoints => boxes;
    public IReadOnlyList<PetMapPoint> mBoxPoints => boxes;

    public bool LoadPetMapPointTable(string text) => Load(text);

    protected override void Store(RowReader row, PetMapPoint item) => (item.mPointType == 0 ? enemies : boxes).Add(item);
}
