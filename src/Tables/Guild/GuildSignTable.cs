/*
 * Lists the ways to sign in for the guild, both in sequence and by id, and builds their price
 * text.
 */
namespace Veloria.Tables;

/// <summary>A way to sign in for the guild.</summary>
public sealed class GuildSign(RowReader row)
{
    /// <summary>
    /// Keys of the currency words in FontInfoTable.
    /// </summary>
    const int DiamondsName = 522;
    const int GoldName = 523;

    public int mID { get; init; } = row.IntOrZero();
    public string mSignName { get; init; } = row.Text();
    public int mPayType { get; init; } = row.Int();
    public int mPayNumber { get; init; } = row.Int();
    public int mGuildMoney { get; init; } = row.Int();
    public int mSignProgress { get; init; } = row.Int();
    public int mGuildExp { get; init; } = row.Int();
    public int mGuildActive { get; init; } = row.Int();

    /// <summary>
    /// Looks up the currency word on each call, so FontInfoTable must be filled by then. Any pay
    /// type other than gold gets the diamonds word.
    /// </summary>
    public string GetPayTypeNum() =>
        $"{mPayNumber} {FontInfoTable.Instance.getFont(mPayType == (int)mMoneyType.MONEY_GOLD ? GoldName : DiamondsName)}";
}

public sealed class GuildSignTable() : ListedTable<GuildSignTable, GuildSign>("GuildSignTable", row => new(row))
{
    public IReadOnlyList<GuildSign> signTypeList => Listed;

    public bool LoadGuildSignTable(string text) => Load(text);

    public GuildSign? GetGuildSign(int id) => Find(id);
}
