using System.Numerics;

namespace Veloria.Tables;

/// <summary>What earns a star: 0 a win, 1 at most so many own dead, 2 within so many seconds.</summary>
public sealed record GetStarCondition(int type, int condition);

/// <summary>A dungeon of a Grim Castle: chapter × 100 + its place.</summary>
public sealed class GrimholdDungeonDetailInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public int mDungeonID { get; init; } = row.Int(Link.Dungeon);
    public int mHeadID { get; init; } = row.Int(Link.Role);
    public IReadOnlyList<GetStarCondition> mGetStarCondition { get; init; } =
        row.Pairs(3, (type, condition) => new GetStarCondition(type, condition));
    public Vector2 mPos { get; init; } = row.Vector2();
    public float mMoveDistance { get; init; } = row.Float();
}

public sealed class GrimholdDungeonTable()
    : KeyedTable<GrimholdDungeonTable, GrimholdDungeonDetailInfo>("GrimholdDungeonTable", row => new(row))
{
    public bool LoadGrimholdDungeonTable(string text) => Load(text);

    public GrimholdDungeonDetailInfo? GetGrimholdDungeonDetailInfo(int id) => Find(id);
}
