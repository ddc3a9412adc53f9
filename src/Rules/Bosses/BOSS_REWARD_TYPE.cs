namespace Veloria.Rules;

/// <summary>The lists of rewards for points and kills against bosses.</summary>
public enum BOSS_REWARD_TYPE
{
    BOSS_MARK = 0,
    DRAGON_MARK = 1,
    DRAGON_KILLS = 2,
}
