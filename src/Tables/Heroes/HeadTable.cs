namespace Veloria.Tables;

/// <summary>The atlases that hold a portrait, as sprites "L-" and "S-" followed by its id.</summary>
public sealed class HeadIcon(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public string lAtlas { get; init; } = row.Text();
    public string sAtlas { get; init; } = row.Text();
}

public sealed class HeadTable() : KeyedTable<HeadTable, HeadIcon>("HeadTable", row => new(row))
{
    const int Fallback = 100;

    public bool LoadHeadIconTalbe(string text) => Load(text);

    public HeadIcon? GetHeadIconById(int icon) => Find(icon) ?? Find(Fallback);
}
