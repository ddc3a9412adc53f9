/*
 * Binds the shared suit classes to the jewel strengthening suits, which are fetched by a level
 * through Reached or by an id through At.
 */
namespace Veloria.Tables;

public sealed class JewelStrongSuit(RowReader row) : Suit(row, 3);

public sealed class JewelStrongSuitTable() : SuitTable<JewelStrongSuitTable, JewelStrongSuit>("JewelStrongSuitTable", row => new(row))
{
    public bool LoadJewelStrongSuitTable(string text) => Load(text);

    public JewelStrongSuit? GetStrongSuit(int level) => Reached(level);

    public JewelStrongSuit? JewelStrongSuitByID(int id) => At(id);
}
