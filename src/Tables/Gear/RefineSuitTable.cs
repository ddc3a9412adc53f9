/*
 * Leaves row parsing to Suit, passing 2, and keeps lookup by level apart from lookup by id.
 */
namespace Veloria.Tables;

public sealed class RefineSuit(RowReader row) : Suit(row, 2);

public sealed class RefineSuitTable() : SuitTable<RefineSuitTable, RefineSuit>("RefineSuitTable", row => new(row))
{
    public bool LoadRefineSuitTable(string text) => Load(text);

    public RefineSuit? GetRefineSuit(int level) => Reached(level);

    public RefineSuit? GetRefineSuitByID(int id) => At(id);
}
