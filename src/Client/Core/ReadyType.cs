namespace Veloria.Client;

/// <summary>The kind of fight that the team is being made ready for.</summary>
public enum ReadyType
{
    Ready_PVE, Ready_PVP, Ready_Daily, Ready_WorldBoss, Ready_Guild, Ready_Tower, Ready_DiamondDungeon,
    Ready_mystical, Ready_Jewel, Ready_Grimhold, Ready_Dragon, Ready_COS, Ready_Pet,
}

/// <summary>Whether a fight is fought before the player's eyes or worked out at once and shown as a recording.</summary>
public enum RunFightType { RunFightType_Normal, RunFightType_Quick }
