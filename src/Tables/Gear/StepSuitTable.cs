/*
 * Builds on Suit with 3 as its argument; a level and an id go to different lookups.
 */
namespace Veloria.Tables;

public sealed class StepSuit(RowReader row) : Suit(row, 3);

public sealed class StepSuitTable() : SuitTable<StepSuitTable, StepSuit>("StepSuitTable", row => new(row))
{
    public bool LoadStepSuitTable(string text) => Load(text);

    public StepSuit? GetStepSuit(int level) => Reached(level);

    public StepSuit? GetStepSuitByID(int id) => At(id);
}
