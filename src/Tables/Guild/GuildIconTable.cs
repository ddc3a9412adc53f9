namespace Veloria.Tables;

/// <summary>The emblems a guild can choose, each the name of its sprite.</summary>
public sealed class GuildIconTable() : Table<GuildIconTable, int>("GuildIconTable", row => row.IntOrZero("icon"))
{
    readonly List<int> icons = [];

    public IReadOnlyList<int> mIconList => icons;

    public bool loadGuildIconTable(string text) => Load(text);

    public IReadOnlyList<int> getIconList() => icons;

    protected override bool IsRow(ReadOnlySpan<char> line) => true;

    protected override void Store(RowReader row, int item)
    {
        if (item > 0) icons.Add(item);
    }
}
