using System.Globalization;

namespace Veloria.Content;

/// <summary>A design sheet: rows that follow a curve, written once and worked out for each number of a range.</summary>
/// <remarks>
/// "@name = formula" defines a name for the formulas of every row; a line that begins with "*" fills the cells
/// that the rows below it leave empty; "a..b" and "a..b/step" in the first cell stand for one row each number.
/// </remarks>
sealed class Sheet(string file, TableSources sources)
{
    readonly Dictionary<string, Formula> names = [];
    readonly Dictionary<string, Formula> formulas = [];
    string[]? header;
    string[] fill = [];

    public void Read(SourceTable table)
    {
        var line = 0;
        foreach (var text in File.ReadLines(file))
        {
            line++;
            if (text == "" || text[0] == '#') continue;
            try
            {
                if (header == null && text[0] == '@') Define(text);
                else if (header == null) table.Join(file, header = text.Split('\t'));
                else if (text.Split('\t') is ["*", ..] cells) fill = cells;
                else Rows(table, text.Split('\t'), line);
            }
            catch (FormulaException problem)
            {
                sources.Report(file, line, 0, problem.Message);
            }
        }
    }

    void Define(string text)
    {
        var parts = text[1..].Split('=', 2);
        if (parts.Length < 2) throw new FormulaException("a definition needs a '='");
        names[parts[0].Trim()] = new(parts[1]);
    }

    void Rows(SourceTable table, string[] cells, int line)
    {
        if (cells.Length > header!.Length || cells.Length < header.Length && fill.Length == 0)
            throw new FormulaException($"{cells.Length} cells instead of {header.Length}");
        var (from, to, step) = Range(cells[0]);
        for (var (n, i) = (from, 1); n <= to; n += step, i++)
        {
            var row = new Row(this, n, i);
            var made = new string[header.Length];
            made[0] = from == to && !cells[0].Contains("..", StringComparison.Ordinal) ? cells[0] : n.ToString(CultureInfo.InvariantCulture);
            for (var column = made[0].StartsWith('=') ? 0 : 1; column < made.Length; column++)
            {
                var cell = column < cells.Length && cells[column] != "" ? cells[column] : column < fill.Length ? fill[column] : "";
                try
                {
                    made[column] = cell.StartsWith('=') ? Formula(cell).Text(row) : cell;
                }
                catch (FormulaException problem)
                {
                    sources.Report(file, line, column + 1, problem.Message);
                    return;
                }
            }
            table.Add(new(made, file, line));
        }
    }

    object Cell(string table, string key, string column) => sources.Cell(table, key, column);

    Formula Formula(string cell)
    {
        if (!formulas.TryGetValue(cell, out var formula)) formulas[cell] = formula = new(cell[1..]);
        return formula;
    }

    static (int From, int To, int Step) Range(string cell)
    {
        var ends = cell.Split("..");
        if (ends.Length == 1) return int.TryParse(cell, CultureInfo.InvariantCulture, out var number) ? (number, number, 1) : (0, 0, 1);
        var last = ends[1].Split('/');
        return int.TryParse(ends[0], CultureInfo.InvariantCulture, out var from)
            && int.TryParse(last[0], CultureInfo.InvariantCulture, out var to) && from <= to
            && int.TryParse(last.Length > 1 ? last[1] : "1", CultureInfo.InvariantCulture, out var step) && step > 0
            ? (from, to, step)
            : throw new FormulaException($"'{cell}' is not a range");
    }

    sealed class Row(Sheet sheet, int n, int i) : IFormulaRow
    {
        readonly HashSet<string> asked = [];

        public object? Named(string name)
        {
            if (name is "n" or "i") return (double)(name == "n" ? n : i);
            if (!sheet.names.TryGetValue(name, out var formula)) return null;
            if (!asked.Add(name)) throw new FormulaException($"'{name}' is defined by itself");
            var value = formula.Value(this);
            asked.Remove(name);
            return value;
        }

        public object From(string table, string key, string column) => sheet.Cell(table, key, column);
    }
}
