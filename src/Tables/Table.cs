using System.Runtime.CompilerServices;

namespace Veloria.Tables;

/// <summary>One configuration table: its file's name, its columns and the way a text becomes rows.</summary>
public abstract class Table(string name)
{
    /// <summary>The file's name, which often differs from the class's.</summary>
    public string Name => name;

    /// <summary>The columns in the file's order, as its header names them.</summary>
    public IReadOnlyList<string> Columns
    {
        get
        {
            var columns = new List<string>();
            Describe(RowReader.ForColumns(columns));
            return columns;
        }
    }

    /// <summary>
    /// Adds the rows of a text. Nothing is cleared before: a text that is loaded later renews the rows it names
    /// and leaves the others. A row with a bad cell is reported and left out.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public bool Load(string text)
    {
        var data = LoadData.Instance;
        var row = new RowReader(name, text, data.Trace);
        while (row.NextLine())
        {
            if (!IsRow(row.Current)) continue;
            if (!Take(row))
            {
                data.Problems.Add(row.Problem!);
                continue;
            }
            row.Stored++;
            data.Trace?.Lines.TryAdd((name, row.Key), row.Line);
        }
        return true;
    }

    protected virtual bool IsRow(ReadOnlySpan<char> line) => line.Contains('\t');

    private protected abstract void Describe(RowReader row);

    private protected abstract bool Take(RowReader row);
}

public abstract class Table<TSelf, TRow>(string name, Func<RowReader, TRow> read) : Table(name)
    where TSelf : Table<TSelf, TRow>, new()
{
    /// <summary>This side's table, empty until its file has been loaded.</summary>
    public static TSelf Instance => Registry.Current.Get<TSelf>();

    protected abstract void Store(RowReader row, TRow item);

    private protected override void Describe(RowReader row) => read(row);

    private protected override bool Take(RowReader row)
    {
        var item = read(row);
        if (row.Problem != null) return false;
        Store(row, item);
        return true;
    }
}

/// <summary>Rows by the number in their first cell. A later row replaces an earlier one and keeps its place.</summary>
public abstract class KeyedTable<TSelf, TRow>(string name, Func<RowReader, TRow> read) : Table<TSelf, TRow>(name, read)
    where TSelf : KeyedTable<TSelf, TRow>, new() where TRow : class
{
    // Nothing is ever removed, so it keeps its order. The ordered dictionary, compiled ahead for Windows, allocates in every search.
    readonly Dictionary<int, TRow> rows = [];

    /// <summary>The rows by key, in the order in which the file first names them.</summary>
    public IReadOnlyDictionary<int, TRow> mData => rows;

    protected TRow? Find(int key) => rows.GetValueOrDefault(key);

    protected virtual int KeyOf(RowReader row, TRow item) => row.Key;

    protected override void Store(RowReader row, TRow item) => rows[KeyOf(row, item)] = item;
}

/// <summary>Rows by key, and besides those that count as listed in file order, repeated ones included.</summary>
public abstract class ListedTable<TSelf, TRow>(string name, Func<RowReader, TRow> read, Func<TRow, bool>? isListed = null)
    : KeyedTable<TSelf, TRow>(name, read) where TSelf : ListedTable<TSelf, TRow>, new() where TRow : class
{
    readonly List<TRow> listed = [];

    protected IReadOnlyList<TRow> Listed => listed;

    protected override void Store(RowReader row, TRow item)
    {
        base.Store(row, item);
        if (isListed == null || isListed(item)) listed.Add(item);
    }
}

/// <summary>Rows in file order, repeated ones included.</summary>
public abstract class ListTable<TSelf, TRow>(string name, Func<RowReader, TRow> read) : Table<TSelf, TRow>(name, read)
    where TSelf : ListTable<TSelf, TRow>, new()
{
    readonly List<TRow> rows = [];

    public IReadOnlyList<TRow> mData => rows;

    protected override void Store(RowReader row, TRow item) => rows.Add(item);
}

/// <summary>Lists of rows, in file order, by the number in their first cell divided by <paramref name="span"/>.</summary>
public abstract class GroupedTable<TSelf, TRow>(string name, Func<RowReader, TRow> read, int span = 1) : Table<TSelf, TRow>(name, read)
    where TSelf : GroupedTable<TSelf, TRow>, new()
{
    readonly Groups<TRow> groups = new();

    public IReadOnlyDictionary<int, IReadOnlyList<TRow>> mData => groups.All;

    protected IReadOnlyList<TRow>? Group(int key) => groups.Find(key);

    protected override void Store(RowReader row, TRow item) => groups.Add(row.Key / span, item);
}

/// <summary>Lists in file order under a key, the keys in the order in which they first appear.</summary>
public sealed class Groups<TRow>
{
    // In order, since nothing is ever removed.
    readonly Dictionary<int, IReadOnlyList<TRow>> groups = [];

    public IReadOnlyDictionary<int, IReadOnlyList<TRow>> All => groups;

    public IReadOnlyList<TRow>? Find(int key) => groups.GetValueOrDefault(key);

    public void Add(int key, TRow item)
    {
        if (!groups.TryGetValue(key, out var group)) groups.Add(key, group = new List<TRow>());
        ((List<TRow>)group).Add(item);
    }
}
