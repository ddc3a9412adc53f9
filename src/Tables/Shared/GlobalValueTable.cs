/*
 * Keeps tuning numbers by id and lets code ask for them by name. GetGlobalValue casts the enum
 * member to its number and looks up the row with that id. The members' numbers therefore have to
 * agree with the ids in the table, while their names are free.
 */
namespace Veloria.Tables;

/// <summary>The tuning values that the game asks for by name.</summary>
public enum GlobalValueType
{
    Global_Grow, Global_Level, Global_BaseValueLevel,
    Global_MinCri, Global_MaxCri, Global_MinBlock, Global_MaxBlock, Global_MinDef, Global_MaxDef,
    Global_MinDam, Global_MaxDam, Global_MinPVPDam, Global_MaxPVPDam, Global_MinSTUN, Global_MaxSTUN,
    /// <summary>
    /// Explicit numbers step over ids without a name: Global_MaxSTUN is 14, so 15 to 18 are skipped
    /// here. A name inserted without a number shifts those after it, up to the next explicit one.
    /// </summary>
    Global_MaxRoleStep = 19, Global_MaxRolePractice,
    Global_MaxEquipStep = 23,
    Global_DungeonDiamondNumber = 27, Global_JewelStrongMax, Global_JewelRefineMax, Global_JewelStrongExpend,
    Global_TiliExp, Global_TiliGold, Global_BaseGold, Global_VimExp, Global_VimGold,
    Global_AddLifeLevel, Global_AddAttackLevel, Global_AddDefendLevel, Global_AwakeMaxLevel,
    Global_HeroReliveCost, Global_JewelReliveCost, Global_FashionStrong, Global_FashionReliveCost, Global_MaxGuildTaskCount,
    Global_WallBlood, Global_WallOneBlood, Global_WallTwoBlood, Global_WallThreeBlood, Global_WallAllBlood,
    Global_FourOpenDID = 52,
    Global_DragonNum = 55, Global_COSPointRefresh,
    Global_MonoRankLimit = 58, Global_WallRankLimit, Global_LuckyRankLimit, Global_LuxuryRankLimit,
    Global_PetAttend_1, Global_PetAttend_2, Global_PetAttend_3, Global_PetMaxLevel, Global_PetSkillCD,
    Global_PetMapReset, Global_PetMapHp, Global_PetMapFullHp, Global_PetRelive,
    /// <summary>
    /// Global_Max counts on from Global_SpanOpen, 74, and so is 75; a name added before it moves
    /// it.
    /// </summary>
    Global_PVPPetSkillCD = 72, Global_PetOpen, Global_SpanOpen, Global_Max,
}

public sealed class GlobalValue(RowReader row)
{
    /// <summary>
    /// An empty id reads as 0, the number of Global_Grow, where Int would fail the row.
    /// </summary>
    public int mID { get; init; } = row.IntOrZero();
    public int mGlobalValue { get; init; } = row.Int();
}

public sealed class GlobalValueTable() : KeyedTable<GlobalValueTable, GlobalValue>("GlobalValueTable", row => new(row))
{
    public bool LoadRoleQualityTable(string text) => Load(text);

    /// <summary>
    /// A missing row gives 0, which callers can't tell from a stored 0.
    /// </summary>
    public int GetGlobalValue(GlobalValueType type) => Find((int)type)?.mGlobalValue ?? 0;
}
