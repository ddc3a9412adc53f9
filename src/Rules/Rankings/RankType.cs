namespace Veloria.Rules;

/// <summary>The rankings that <see cref="PBCommonRankRequest"/> asks for.</summary>
public enum RankType { RANK_TOPTEN = -1, RANK_LEVEL, RANK_POWER, RANK_TOWER, RANK_DUNGEONSTAR = 100, RANK_GUILD }

/// <summary>The rankings that <see cref="PBWBossRankRequest"/> asks for.</summary>
public enum BOSS_RANK_TYPE { BOSS_HURT_RANK, BOSS_MARK_RANK, DRAGON_MARK_RANK, DRAGON_HURT_RANK, DRAGON_GUILD_RANK }
