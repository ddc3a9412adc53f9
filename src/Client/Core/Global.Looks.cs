namespace Veloria.Client;

// Colours and sprites that windows share.
public static partial class Global
{
    /// <summary>Colours of a health bar, from nearly empty to full.</summary>
    public static readonly Color[] HPChangeColors = [Bytes(255, 0, 0), Bytes(255, 170, 0), Bytes(255, 255, 0), Bytes(0, 255, 0)];

    /// <summary>Colours of names by quality, and the same as markup.</summary>
    public static readonly Color[] HeroBGColors =
        [Bytes(255, 255, 255), Bytes(34, 255, 136), Bytes(34, 182, 255), Bytes(178, 56, 255), Bytes(255, 108, 13), Bytes(255, 53, 53)];
    public static readonly string[] HeroNameColors = ["ffffff", "22ff88", "22b6ff", "b238ff", "ff6c0D", "ff3535"];

    /// <summary>Frames of cells by quality.</summary>
    public static readonly string[] ItemBackSprites =
        ["item_frame_1", "item_frame_2", "item_frame_3", "item_frame_4", "item_frame_5", "item_frame_6"];

    /// <summary>Stands before stamina that is above its cap.</summary>
    public const string FullPowerColor = "[80DAFF]";

    public const string GuildMarkIconFrameSprName = "role_frame_";

    /// <summary>Where the amounts of a currency bar begin.</summary>
    public const int UIMoneyPos = 54, UIVimPos = 30, UIDiamondPos = 49, UIPowerPos = 42;

    /// <summary>Windows that show what the player owns.</summary>
    public static readonly string[] RefreshUI =
    [
        "ShopUI", "PlayerInfoUI", "TowerUI", "RewardUI", "RoleInfoUI", "SoulChangeUI", "GuildTaskUI2", "WorldBossUI", "BossUI", "PVPUI",
        "MysticalUI", "GrimholdUI", "GrimholdDungeonUI", "sGame_KnockWallUI", "sGame_MonopolyUI", "sGame_DialLotteryUI", "sGame_EntranceUI",
        "COSHomeUI", "COSPointPVPUI", "COSWarPVPUI", "TeamBuyUI", "PetDungeonMapUI", "RoleListUI", "EquipIntensifyUI",
        "JewelUI", "FashionUI", "PetUI",
    ];

    static Color Bytes(int red, int green, int blue) => new(red / 255f, green / 255f, blue / 255f);
}
