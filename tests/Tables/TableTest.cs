using Veloria.Tables;

namespace Veloria.Tests;

/// <summary>Gives every test tables of its own.</summary>
public abstract class TableTest : IDisposable
{
    readonly Registry.Scope scope = Registry.Enter(new Registry());

    protected static List<TableProblem> Problems => LoadData.Instance.Problems;

    public void Dispose()
    {
        scope.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Loads rows below a header; '|' stands for the tab.</summary>
    protected static void Load(Table table, params string[] rows) =>
        table.Load(string.Join('\n', rows.Prepend("header")).Replace('|', '\t'));

    /// <summary>Loads one row whose cells are 0 but for those named.</summary>
    protected static void LoadRow(Table table, params (string Column, object Cell)[] cells)
    {
        var left = cells.ToList();
        var row = table.Columns.Select(column =>
        {
            var place = left.FindIndex(cell => cell.Column == column);
            if (place < 0) return "0";
            var cell = left[place].Cell;
            left.RemoveAt(place);
            return cell;
        }).ToList();
        Assert.Empty(left);
        Load(table, string.Join('|', row));
    }
}
