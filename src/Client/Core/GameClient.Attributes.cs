using System.Globalization;

namespace Veloria.Client;

// Attributes of heroes and equipment as text.
partial class GameClient
{
    const int ColouredNames = 2000, PlainNames = 3300, EquipmentNames = 344;

    /// <summary>An attribute with its name, as in "Attack+120"; nothing when it has none.</summary>
    /// <param name="heroId">The hero whose level-bound attributes are meant; 0 shows their plain value.</param>
    /// <param name="bAttrColor">The name comes with its colour.</param>
    public string GetAttrStr(int attrType, int attrvalue, bool isHideName = false, int heroId = 0, bool bAttrColor = false)
    {
        var name = Dialogs.Text((bAttrColor ? ColouredNames : PlainNames) + attrType);
        if (!isHideName && name == "") return "";
        var value = (RoleATTR)attrType switch
        {
            RoleATTR.ATTR_LIFE or RoleATTR.ATTR_ATTACK or RoleATTR.ATTR_DEFEND
                or RoleATTR.ATTR_MOVE_SPEED or RoleATTR.ATTR_STUN or RoleATTR.ATTR_DESTUN => Digits(attrvalue),
            (>= RoleATTR.ATTR_CRITICAL and <= RoleATTR.ATTR_BLOCK_DAMAGE) or RoleATTR.ATTR_CURE_ADD or RoleATTR.ATTR_CURED_PERCENT
                or RoleATTR.ATTR_LIFE_PERCENT or RoleATTR.ATTR_ATTACK_PERCENT or RoleATTR.ATTR_DEFEND_PERCENT =>
                (attrvalue / 100m).ToString("0.##", CultureInfo.InvariantCulture) + "%",
            RoleATTR.ATTR_LIFE_LEVEL or RoleATTR.ATTR_ATTACK_LEVEL or RoleATTR.ATTR_DEFEND_LEVEL =>
                heroId >= 1 ? GetLevelAttr((RoleATTR)attrType, attrvalue, heroId) : Digits(attrvalue),
            _ => null,
        };
        return value == null ? "" : isHideName ? value : $"{name.TrimEnd()} +{value}";
    }

    /// <summary>What a hero gains with each level from a level-bound attribute.</summary>
    public string GetLevelAttr(RoleATTR roleAttr, int value, int heroId) =>
        Digits(HeroMath.BoundAttribute((int)roleAttr) is { } attribute ? HeroMath.OfPoints(heroId, attribute, value) : 0);

    /// <summary>The attributes of a piece of equipment, a line each; none for other items.</summary>
    public List<string> GetEqProperty(int bid)
    {
        if (ItemInfoTable.Instance.getItemData(bid) is not { mItemType: ItemType.Item_Equip } item) return [];
        (int Type, int Value)[] properties =
        [
            (item.mItemPropertyType1, item.mItemPropertyValue1),
            (item.mItemPropertyType2, item.mItemPropertyValue2),
            (item.mItemPropertyType3, item.mItemPropertyValue3),
        ];
        return [.. from property in properties where property.Type >= 0 select $"{Dialogs.Text(EquipmentNames + property.Type)}+{property.Value}"];
    }

    /// <summary>What strengthening adds to equipment of a quality, as a part of its attributes.</summary>
    public float ItemPropertyScel(ItemQualityType quality, int mEuipLevel) =>
        EquipStrongTable.Instance.mEquipStrongData.GetValueOrDefault(mEuipLevel) is { } row ? (row.mShuXingScale[quality] - 100) / 100f : 0;
}
