/*
 * Leaves row parsing to Suit, passing 3, and offers separate lookups by level and by row id.
 */
namespace Veloria.Tables;

public sealed class IntensifySuit(RowReader row) : Suit(row, 3);

public sealed class IntensifySuitTable() : SuitTable<IntensifySuitTable, IntensifySuit>("IntensifySuitTable", row => new(row))
{
    public bool LoadIntensifySuitTable(string text) => Load(text);

    public IntensifySuit? GetIntensifySuit(int level) => Reached(level);

    public IntensifySuit? GetIntensifySuitByID(int id) => At(id);
}
