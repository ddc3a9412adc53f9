namespace Veloria.Tables;

public enum OpenUILevel
{
    DAILY_TASK, ROLE_STEPUP, EQUIP_STEPUP, CHAT, SWEEP, PVP, ROLE_FOSTER, JY_DUNGEON, JEWEL_GRAB, TOWER,
    EQUIP_REFINE, DIAMOND_DUNGEON, DAILY_CHALLENGE, FIGHT_THREE_TIME, MYSTICAL, GUILD, FRIEND_BOSS, QUICK_EXIT_FIGHT, ROLE_PROCTICE, SY_DUNGEON,
    QUICK_JEWELGRAB, QUICK_PVP, JEWEL, VIM, AWAKE, RANK, ORV, FIGHT_DOUBLE_TIME, FRIEND_BOSS_SWEEP, FASHION,
    AUTO_FIGHT, FASHION_STRONG, DRAGON_BOSS, COMBAT_OF_SERVER, PVP_FIGHT_SHARE, JEWEL_METLING, PET, PET_DUNGEON, SOUL_CHANGE, AID,
}

/// <summary>When a feature opens: at a level, or for VIP players at another.</summary>
public sealed class OpenFuncLevel(RowReader row)
{
    public OpenUILevel mType { get; init; } = (OpenUILevel)row.Int();
    public int mLevel { get; init; } = row.Int();
    /// <summary>Below 0 all players wait for the same level.</summary>
    public int mVipLevel { get; init; } = row.Int();
    public int mVipOpenLevel { get; init; } = row.Int();

    public int mId => (int)mType;
}

public sealed class OpenUILevelTable() : KeyedTable<OpenUILevelTable, OpenFuncLevel>("OpenUILevelTable", row => new(row))
{
    public bool LoadOpenUILevelTable(string text) => Load(text);

    /// <summary>The player level that opens a feature; one without a row is open from the start.</summary>
    public int GetOpenUILevel(OpenUILevel type, int vip) =>
        Find((int)type) is not { } row ? 0
        : row.mVipLevel < 0 || vip < row.mVipLevel ? row.mLevel
        : row.mVipOpenLevel;

    public int GetOpenUIVIPLv(OpenUILevel type) => Find((int)type)?.mVipLevel ?? 0;
}
