namespace Veloria.Tables;

/// <summary>Names to draw from, one a line behind its number.</summary>
public abstract class NameTable<TSelf>(string name) : ListTable<TSelf, string>(name, row => { row.Cell("id"); return row.Text("name"); })
    where TSelf : NameTable<TSelf>, new()
{
    public bool loadTable(string text) => Load(text);

    protected override bool IsRow(ReadOnlySpan<char> line) => line.Length > 1 && base.IsRow(line);

    /// <param name="draw">Gives a number from 0 up to, but not including, its argument.</param>
    protected string? Draw(Func<int, int> draw) => At(draw(mData.Count));

    protected string? At(int place) => place >= 0 && place < mData.Count ? mData[place] : null;
}

public sealed class RoleNameTable() : NameTable<RoleNameTable>("roleNameTable")
{
    public string? getName(Func<int, int> draw) => Draw(draw);

    public string? getFamilyName(int id) => At(id);
}
