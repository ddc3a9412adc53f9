namespace Veloria.Rules;

/// <summary>The chips that jewels are combined from, and the contest for them.</summary>
public static class JewelChips
{
    /// <summary>What one grab takes.</summary>
    public const int Energy = 2;

    /// <summary>The id of a computer-run rival begins with this; only those can be grabbed five times in a row.</summary>
    public const string BotPrefix = "bot";

    /// <summary>Guide points of the lessons on grabbing and on combining, and the jewel that they are about.</summary>
    public const int GrabLesson = 25, CombineLesson = 26, LessonJewel = 3000;

    public const int Blue = (int)ItemQualityType.ItemQly_Blue, Purple = Blue + 1, Golden = Blue + 2;

    public static bool IsChip(int item) => ItemInfoTable.Instance.getItemData(item)?.mItemType == ItemType.Item_JewelPatch;

    public static bool IsBot(string rival) => rival.StartsWith(BotPrefix, StringComparison.Ordinal);

    /// <summary>A chip's id is that of its jewel with another last digit.</summary>
    public static JewelInfo? JewelOf(int chip) => JewelTable.Instance.GetJewelInfo(chip - chip % 10);

    /// <summary>Blue jewels can always be collected, the others once one of their chips is held.</summary>
    public static bool IsCollected(JewelInfo jewel, Func<int, int> held) =>
        jewel is { mQuailty: Blue, mType: not JewelType.Power } || jewel.mJewelComponentIds.Any(chip => held(chip) > 0);

    /// <summary>In ten-thousandths, that a won grab brings the chip; 0 for chips that can't be contested.</summary>
    public static int Chance(int chip) => JewelOf(chip) is { } jewel && jewel.mJewelComponentIds.Contains(chip)
        ? jewel.mQuailty switch { Blue => 6000, Purple => 3500, Golden => 2000, _ => 0 } : 0;

    public static bool CanBeMelted(PBJewelInfo jewel, RedJewelChipCombineInfo recipe) => recipe.mNeedJewelIDs.Contains(jewel.bid) && jewel.IsSpare();
}
