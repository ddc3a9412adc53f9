using System.Numerics;

namespace Veloria.Rules;

/// <summary>Constants and geometry of the fight field. Times are fixed steps; z runs along the fight, y is the height, x the depth.</summary>
public static class FightRules
{
    /// <summary>Rates are hundredths of a percent.</summary>
    public const int Whole = 10_000;

    /// <summary>Seconds of one step.</summary>
    public const float UpdataTime = 1f / StepsPerSecond;
    public const int StepsPerSecond = 20;

    /// <summary>A fight lasts 90 seconds at most.</summary>
    public const int FightTime = 1800;

    /// <summary>The state of the lead hero in a doubled world boss fight.</summary>
    public const int WorldBossBeResistID = 700022;

    /// <summary>A pet runs in front of every unit, a little below their ground.</summary>
    public const float PetDepth = 4200, PetHeight = earthHight - 25;

    public const float earthHight = -100, FightSceneWidth = 2048;

    /// <summary>Pull on whatever flies, in units and seconds.</summary>
    public const float m_DamFlyAddSpeed = -2500;

    /// <summary>A run faster than <see cref="GlideAbove"/> ends in a slide of this speed and <see cref="GlideTime"/> steps.</summary>
    public const float GlideSpeed = 300, GlideAbove = 500;
    public const int GlideTime = 3;

    /// <summary>How long a unit stays down.</summary>
    public const int LieTime = 20;

    /// <summary>How long a queued skill waits for its start.</summary>
    public const int SkillOverTime = 20;

    /// <summary>What elites and bosses do when they stand up: a state put on them, and their attack.</summary>
    public const int BossBeResistID = 700000, BossBeResistAtkID = 700521;

    /// <summary>The volley of the first fight's boss.</summary>
    public const int GuidAtkID = 999988;

    /// <summary>The percent of an attack that no defence stops.</summary>
    public const long MinDamPer = 10;

    /// <summary>A resistance above this makes immune.</summary>
    public const int NoDamResis = 100000;

    /// <summary>How long a dead unit stays, by the kind of its death.</summary>
    public static readonly int[] DieRemoveTime = [30, 60, 40, 40, 50, 25, 30, 30, 40, 25, 25, 25, 30, 40, 25, 40, 40];

    public static bool IsNormalAttack(AttackInfo attack) => attack.mID % 1000 < 500;

    public static bool IsImmobileBoss(RoleData role) => role is { mRoleType: RoleFightType.RoleFight_WorldBoss, mMoveSpeed: < 1 };

    /// <summary>How fast the running bullet or hit of an attack carries its user ahead.</summary>
    public static float AttackSpeed(AtkInfo? attack, FlyInfo? bullet, AtkCountInfo? hit) => attack?.mAtkType switch
    {
        AtkType.Atk_Far => bullet?.mBulletMoveSpeed ?? 0,
        AtkType.Atk_Near => hit?.mAtkMoveSpeed ?? 0,
        _ => 0,
    };

    /// <summary>Whether two rectangles overlap; a shared edge is enough.</summary>
    public static bool isCollsionWithRect(Rect r1, Rect r2) =>
        r1.xMax >= r2.xMin && r1.xMin <= r2.xMax && r1.yMax >= r2.yMin && r1.yMin <= r2.yMax;

    /// <summary>The middle of what two rectangles share.</summary>
    public static Vector3 getHitPoint(Rect r1, Rect r2) => new(0,
        (Math.Max(r1.yMin, r2.yMin) + Math.Min(r1.yMax, r2.yMax)) / 2,
        (Math.Max(r1.xMin, r2.xMin) + Math.Min(r1.xMax, r2.xMax)) / 2);
}
