namespace Veloria.Client;

/// <summary>What the player's chips allow. They are known from the login on, before their window has ever been open.</summary>
static class HeldChips
{
    /// <summary>By the chip's item id.</summary>
    public static Dictionary<int, int> Counts => TcpMessageManage.Instance.jewelChipDic;

    public static int GetJewelChipNum(int chip) => Counts.GetValueOrDefault(chip);

    /// <summary>The jewels that chips are being collected for, in the order of the table.</summary>
    public static IEnumerable<JewelInfo> Collected() =>
        JewelTable.Instance.GetJewelInfoList().Where(static jewel => JewelChips.IsCollected(jewel, GetJewelChipNum));

    /// <summary>The server lists only chips that are held.</summary>
    public static bool CanCombine(JewelInfo jewel) => jewel.mJewelComponentIds is [_, ..] chips && chips.All(Counts.ContainsKey);

    public static void RefreshDot()
    {
        RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.JEWEL_GRAB] = Collected().Any(CanCombine);
        RedPointManager.Instance.SetJewelSpr();
    }
}
