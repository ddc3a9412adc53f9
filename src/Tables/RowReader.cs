using System.Globalization;
using System.Runtime.CompilerServices;

namespace Veloria.Tables;

/// <summary>
/// Hands out the cells of a table's rows from left to right. A row's members are declared in the order of
/// the columns and read themselves from here, so each member's name is also its column's name.
/// </summary>
/// <remarks>A bad cell reads as nothing and is kept as <see cref="Problem"/>; the table then drops the row.</remarks>
// Some methods run two hundred thousand times during the first load, before tiered compilation
// would optimize them: hence AggressiveOptimization.
public sealed partial class RowReader
{
    readonly string file;
    readonly string text;
    readonly List<string>? columns;
    readonly TableTrace? trace;
    int lineEnd;
    int at;

    internal RowReader(string file, string text, TableTrace? trace)
    {
        this.file = file;
        this.text = text.AsSpan().ContainsAny('\r', '"') ? text.Replace("\r", "").Replace("\"", "") : text;
        this.trace = trace;
        lineEnd = EndOfLine(0);
    }

    RowReader(List<string> columns)
    {
        file = text = "";
        this.columns = columns;
    }

    /// <summary>Reads 0, "" and empty lists from every column: for rows that are made in code.</summary>
    public static RowReader Blank => new([]);

    public bool IsBlank => columns != null;

    internal static RowReader ForColumns(List<string> columns) => new(columns);

    /// <summary>The line in the file, the header being line 1.</summary>
    public int Line { get; private set; } = 1;

    /// <summary>How many lines that are not empty follow the header up to this one.</summary>
    public int Filled { get; private set; }

    /// <summary>How many rows of this text have been stored so far.</summary>
    public int Stored { get; internal set; }

    /// <summary>The column read last, counted from 1.</summary>
    public int Column { get; private set; }

    /// <summary>The number in the first cell, by which most tables keep their rows.</summary>
    public int Key { get; private set; }

    public TableProblem? Problem { get; private set; }

    internal ReadOnlySpan<char> Current => text.AsSpan(at, lineEnd - at);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    internal bool NextLine()
    {
        while (lineEnd < text.Length)
        {
            at = lineEnd + 1;
            lineEnd = EndOfLine(at);
            Line++;
            if (lineEnd == at) continue;
            Filled++;
            Column = Key = 0;
            Problem = null;
            return true;
        }
        return false;
    }

    int EndOfLine(int from) => text.IndexOf('\n', from) is >= 0 and var end ? end : text.Length;

    /// <summary>The next cell as it stands.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public ReadOnlySpan<char> Cell([CallerMemberName] string column = "")
    {
        Column++;
        if (at > lineEnd || columns != null)
        {
            if (columns != null) columns.Add(column);
            else Fail($"the row ends before '{column}'");
            return default;
        }
        var rest = Current;
        var tab = rest.IndexOf('\t');
        if (tab < 0)
        {
            at = lineEnd + 1;
            return rest;
        }
        at += tab + 1;
        return rest[..tab];
    }

    public string Text([CallerMemberName] string column = "") => Cell(column).ToString();

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public int Int([CallerMemberName] string column = "") => Int(Link.None, column);

    /// <summary>A number that names a row of another table; 0 and less name none.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public int Int(Link link, [CallerMemberName] string column = "")
    {
        var value = Number(Cell(column));
        if (Column == 1) Key = value;
        Use(link, value);
        return value;
    }

    /// <summary>As <see cref="Int(string)"/>, but an empty cell reads as 0.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public int IntOrZero([CallerMemberName] string column = "")
    {
        var cell = Cell(column);
        var value = cell.IsEmpty ? 0 : Number(cell);
        if (Column == 1) Key = value;
        return value;
    }

    public long Long([CallerMemberName] string column = "")
    {
        var cell = Cell(column);
        return long.TryParse(cell, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : Bad(cell, "a whole number");
    }

    public float Float([CallerMemberName] string column = "") => Decimal(Cell(column));

    /// <summary>True only for "1".</summary>
    public bool Flag([CallerMemberName] string column = "") => Cell(column) is "1";

    /// <summary>False only for "0".</summary>
    public bool UnlessZero([CallerMemberName] string column = "") => Cell(column) is not "0";

    public int Number(ReadOnlySpan<char> cell, Link link)
    {
        var value = Number(cell);
        Use(link, value);
        return value;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public int Number(ReadOnlySpan<char> cell)
    {
        // Nearly all cells are a few plain digits; whatever else a number may look like is left to the library.
        var sign = cell.Length > 0 && cell[0] == '-' ? 1 : 0;
        if (cell.Length - sign is > 0 and < 10)
        {
            var value = 0;
            foreach (var letter in cell[sign..])
            {
                if (!char.IsAsciiDigit(letter)) return Parsed(cell);
                value = value * 10 + (letter - '0');
            }
            return sign == 0 ? value : -value;
        }
        return Parsed(cell);
    }

    int Parsed(ReadOnlySpan<char> cell) =>
        int.TryParse(cell, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : Bad(cell, "a whole number");

    public float Decimal(ReadOnlySpan<char> cell) =>
        float.TryParse(cell, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value)
            ? value
            : Bad(cell, "a number");

    int Bad(ReadOnlySpan<char> cell, string expected)
    {
        if (columns == null) Fail($"'{cell}' is not {expected}");
        return 0;
    }

    public void Fail(string message) => Problem ??= new(file, Line, Column, message);

    void Use(Link link, int id)
    {
        if (link != Link.None && id > 0) trace?.Links.Add(new(file, Line, Column, link, id));
    }
}
