namespace Veloria.Rules;

/// <summary>Costumes and pet charms are put together from pieces.</summary>
public static class Composing
{
    const int PieceOfCharm = 200;

    /// <summary>How many pieces make a costume; null for one that the tables lack.</summary>
    public static int? PiecesOfCostume(int costume) => FashionTable.Instance.GetFashionById(costume) is { } row
        ? FashionQualityTable.Instance.GetFashionQuality(row.mQuality)?.mComposeNum
        : null;

    /// <summary>The costume that is sewn from a piece; 0 for any other item.</summary>
    public static int CostumeOf(int piece) =>
        ItemInfoTable.Instance.getItemData(piece) is { mItemType: ItemType.Item_FashionPatch } item ? item.mItemTypeData : 0;

    public static PetInfo? PetOf(ItemInfo? charm) => charm == null ? null : PetTable.Instance.GetPetInfoById(charm.mItemTypeData);

    /// <summary>The item of which a pet's charm is made.</summary>
    public static int PieceOf(PetInfo pet) => pet.mKeyId + PieceOfCharm;

    public static ItemInfo? CharmOf(int piece) => ItemInfoTable.Instance.getItemData(piece - PieceOfCharm);
}
