/*
 * Turns preview rows into three separate hero lists, one per kind of draw; the rows themselves
 * aren't kept here.
 */
namespace Veloria.Tables;

public sealed class EnlistPreviewInfo(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public int normalId { get; init; } = row.Int(Link.Role);
    public int luxuryId { get; init; } = row.Int(Link.Role);
    public int sqHeroId { get; init; } = row.Int(Link.Role);
}

/// <summary>The heroes that each kind of draw shows beforehand.</summary>
public sealed class EnlistPreviewTable() : Table<EnlistPreviewTable, EnlistPreviewInfo>("EnlistPreviewTable", row => new(row))
{
    public List<int> normalIds { get; } = [];
    public List<int> luxuryIds { get; } = [];
    public List<int> sqHeroIds { get; } = [];

    public bool loadEnlistPreviewTable(string text) => Load(text);

    /// <summary>
    /// Returns the table's own list for types 0 to 2, so a caller's change stays in it; other types
    /// get an empty list.
    /// </summary>
    public List<int> GetEnlistPriviewList(int type) => type switch { 0 => normalIds, 1 => luxuryIds, 2 => sqHeroIds, _ => [] };

    protected override void Store(RowReader row, EnlistPreviewInfo item)
    {
        // Columns are judged separately: 5, 0, 7 adds to the first and third lists only, so equal
        // positions needn't share a row.
        if (item.normalId > 0) normalIds.Add(item.normalId);
        if (item.luxuryId > 0) luxuryIds.Add(item.luxuryId);
        if (item.sqHeroId > 0) sqHeroIds.Add(item.sqHeroId);
    }
}
