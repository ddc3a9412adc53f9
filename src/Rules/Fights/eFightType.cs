namespace Veloria.Rules;

/// <summary>The kinds of fight. The numbers are stored in recordings.</summary>
public enum eFightType
{
    FightType_PVE, FightType_PVP, FightType_ORV, FightType_TRAIN, FightType_GUID, FightType_Daily, FightType_WORLDBOSS,
    FightType_Guild, FightType_Tower, FightType_DIAMONDDUNGEON, FightType_Mystical, FightType_Jewel, FightType_Grimhold,
    FightType_Dragon, FightType_COS, FightType_Pet,
}
