/*
 * Supplies the icon and tip for a trait id. RoleData.mIntroduceIds holds such ids as one text,
 * which has to be split and parsed before the lookup here.
 */
namespace Veloria.Tables;

/// <summary>A hero's trait: an icon and the tip behind it.</summary>
public sealed class CharacteristicData(RowReader row)
{
    public int mID { get; init; } = row.IntOrZero();
    public string mIcon { get; init; } = row.Text();
    public string mIntroduce { get; init; } = row.Text();
}

public sealed class CharacteristicInfoTable()
    : KeyedTable<CharacteristicInfoTable, CharacteristicData>("characteristicTable", row => new(row))
{
    public bool LoadCharacteristicTable(string text) => Load(text);

    public CharacteristicData? GetCharacteristicData(int id) => Find(id);
}
