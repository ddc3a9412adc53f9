/*
 * Loads sets of base attributes, each a map from attribute to value, found by id.
 */
namespace Veloria.Tables;

/// <summary>A set of base attributes. It holds no move speed: that is the role's own.</summary>
public sealed class RoleAttrInfo(RowReader row)
{
    /// <summary>
    /// Fixes the column order: ascending enum value, without the two excluded members. A new
    /// RoleATTR member needs a column here or an exclusion.
    /// </summary>
    static readonly RoleATTR[] attributes =
        [.. Enum.GetValues<RoleATTR>().Where(attribute => attribute is not (RoleATTR.ATTR_MOVE_SPEED or RoleATTR.ATTR_FightMax))];

    public int mID { get; init; } = row.IntOrZero();
    public IReadOnlyDictionary<RoleATTR, int> RoleAttrDic { get; init; } = Attributes(row);

    static Dictionary<RoleATTR, int> Attributes(RowReader row)
    {
        var values = new Dictionary<RoleATTR, int>(attributes.Length);
        // The column name stays the same while each call takes the next cell.
        foreach (var attribute in attributes) values.Add(attribute, row.Int(nameof(RoleAttrDic)));
        return values;
    }
}

public sealed class RoleAttrTable() : KeyedTable<RoleAttrTable, RoleAttrInfo>("RoleAttrTable", row => new(row))
{
    public bool LoadRoleAttrTable(string text) => Load(text);

    public RoleAttrInfo? GetRoleAttr(int id) => Find(id);
}
