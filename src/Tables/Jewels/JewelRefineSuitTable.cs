/*
 * Binds the shared suit classes to the jewel refining suits, which are fetched by a level through
 * Reached or by an id through At.
 */
namespace Veloria.Tables;

public sealed class JewelRefineSuit(RowReader row) : Suit(row, 2);

public sealed class JewelRefineSuitTable() : SuitTable<JewelRefineSuitTable, JewelRefineSuit>("JewelRefineSuitTable", row => new(row))
{
    public bool LoadJewelRefineSuitTable(string text) => Load(text);

    public JewelRefineSuit? GetRefineSuit(int level) => Reached(level);

    public JewelRefineSuit? JewelRefineSuitByID(int id) => At(id);
}
