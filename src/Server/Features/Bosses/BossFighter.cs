namespace Veloria.Server;

/// <summary>The fight record of a boss whose life is kept from one fight to the next.</summary>
static class BossFighter
{
    /// <summary>As strong as its dungeon makes its enemies, with every skill at level 1.</summary>
    public static PBFightInfo Of(RoleData role, DungeonInfo dungeon, int level, long life, long fullLife)
    {
        var attributes = new long[(int)RoleATTR.ATTR_FightMax];
        new EnemyAttributes(role, dungeon, FightVariant.Instant, _ => { }).WriteTo(attributes);
        attributes[(int)RoleATTR.ATTR_LIFE] = life;
        return new()
        {
            hid = role.mID, level = level, maxLife = fullLife, attrs = [.. attributes], skills = [.. role.mSkillAtkInfo.Select(_ => 1)],
        };
    }
}
