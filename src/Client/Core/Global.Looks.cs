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

    /// <summary>Windows that follow what the player owns while they are hidden, too.</summary>
    public static readonly string[] RefreshUI =
    [
        UIName.SHOP_UI, UIName.PLAYER_INFO_UI, UIName.TOWER_UI, UIName.REWARD_UI, UIName.ROLE_INFO_UI, UIName.SOUL_CHANGE_UI,
        UIName.GUILD_TASK_UI, UIName.WORLD_BOSS_UI, UIName.BOSS_UI, UIName.PVP_UI, UIName.MYSTICAL_UI, UIName.GRIMHOLD_UI,
        UIName.GRIMHOLD_DUNGEON_UI, UIName.sGAME_KNOCKWALL_UI, UIName.sGAME_Monopoly_UI, UIName.sGAME_DIALLOTTERY_UI,
        UIName.sGAME_ENTRANCE_UI, UIName.COS_HOME_UI, UIName.COS_POINT_PVP_UI, UIName.COS_WAR_PVP_UI, UIName.TEAM_BUY_UI,
        UIName.PET_DUNGEONMAP_UI,
    ];

    static Color Bytes(int red, int green, int blue) => new(red / 255f, green / 255f, blue / 255f);
}
