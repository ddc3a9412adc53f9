namespace Veloria.Tables;

public sealed class MysticalWords(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public string mWord { get; init; } = row.Text();
}

public sealed class MysticalWordsTable() : KeyedTable<MysticalWordsTable, MysticalWords>("MysticalWordsTable", row => new(row))
{
    public bool LoadMysticalWordsTable(string text) => Load(text);

    public MysticalWords? GetMysticalWords(int id) => Find(id);
}
