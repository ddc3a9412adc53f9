namespace Veloria.Tables;

/// <summary>Who says a line, and where.</summary>
public enum PopoType { Top10Normal = 1, Top10Guild, Top10Fisrt, Top10Click, PVPNormal, PVPGuild }

public sealed class PopoMsg
{
    public PopoMsg(RowReader row)
    {
        row.Cell("id");
        mMsg = row.Text(nameof(mMsg));
        mType = (PopoType)row.Int(nameof(mType));
    }

    /// <summary>The row's place in the table, from 0.</summary>
    public int mId { get; internal set; }
    public string mMsg { get; init; }
    public PopoType mType { get; init; }
}

public sealed class PopoTable() : ListTable<PopoTable, PopoMsg>("PopoTable", row => new(row))
{
    public bool LoadPopoTable(string text) => Load(text);

    public List<string> GetPopoListByType(PopoType type) => [.. mData.Where(line => line.mType == type).Select(line => line.mMsg)];

    protected override void Store(RowReader row, PopoMsg item)
    {
        item.mId = mData.Count;
        base.Store(row, item);
    }
}
