/*
 * Loads guide steps and groups them, so one id leads to a list of steps instead of a single row.
 * Each step reads its cells in property order, from its conditions and target to what finishes it.
 */
namespace Veloria.Tables;

/// <summary>What finishes a step of a guide.</summary>
public enum GuidFinType
{
    /// <summary>
    /// The table stores these as numbers, 0 for GuidFin_OpenWindow to 5 for GuidFin_RefreshOver, so
    /// reordering the members changes what existing rows mean.
    /// </summary>
    GuidFin_OpenWindow, GuidFin_CloseWindow, GuidFin_BtnPress, GuidFin_BtnPressOver, GuidFin_OpenWindowOver, GuidFin_RefreshOver,
}

/// <summary>One step of a guide.</summary>
public sealed class GuidInfo(RowReader row)
{
    public int mID { get; init; } = row.IntOrZero();
    public int mNeedLevel { get; init; } = row.Int();
    public int mNeedDungeon { get; init; } = row.Int();
    public string mDefultWindow { get; init; } = row.Text();
    public bool mAlphaBlock { get; init; } = row.Flag();
    public string mGuidPreFab { get; init; } = Pointer(row);
    public string mGuidTarget { get; init; } = row.Text();
    public bool mBlock { get; init; } = row.Flag();
    public GuidFinType mGuidFinType { get; init; } = (GuidFinType)row.Int();
    public string mGuidFinName { get; init; } = row.Text();
    public int mSendOver { get; init; } = row.Int();
    public bool mMust { get; init; } = row.Flag();
    public int mFailTo { get; init; } = row.Int();
    public string mSayInfo { get; init; } = row.Text();
    public int mEX { get; init; } = row.Int();
    public int mDragMove { get; init; } = row.Int();
    public int mChapterNum { get; init; } = row.Int();

    /// <summary>
    /// Puts the row's key into the path: key 12 with the cell "hand" gives "Guid/12/hand". The
    /// property therefore holds a path, not the bare cell.
    /// </summary>
    static string Pointer(RowReader row) => $"Guid/{row.Key}/{row.Cell(nameof(mGuidPreFab))}";
}

public sealed class GuidInfoTable() : GroupedTable<GuidInfoTable, GuidInfo>("guidinfoTable", row => new(row))
{
    public IReadOnlyDictionary<int, IReadOnlyList<GuidInfo>> mGuidData => mData;

    public bool loadGuidInfoTable(string text) => Load(text);

    public IReadOnlyList<GuidInfo>? getGuidData(int id) => Group(id);
}
