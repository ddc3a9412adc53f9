using Veloria.Rules;
using Veloria.Tables;
using static Veloria.Tables.RoleATTR;

namespace Veloria.Tests.Rules.Fights;

public sealed class BulletTests : FightTest
{
    const string Straight = "mAtkMoveSpeed=1000 mAtkRectMove=0,100";

    TestUnit Shoot(params int[] bullets)
    {
        Attack(Skill, "mAtkType=1", bullets);
        return Caster();
    }

    static string Hits(params TestUnit[] units) => string.Concat(units.Select(unit => unit.Numbers.Count));

    [Theory]
    [InlineData(EffectType.Effect_Once, "100")]
    [InlineData(EffectType.Effect_Last, "111")]
    [InlineData(EffectType.Effect_HitBomb, "210")]
    public void Bullet_type_decides_what_it_hits_after_its_first_target(EffectType type, string hits)
    {
        TestUnit[] enemies = [Enemy(900), Enemy(900), Enemy(1400)];
        Shoot(Fly($"mEffectType={(int)type} mBombInfoList={Fly("mEffectType=1")}", Straight));
        Fight.Run(60);
        Assert.Equal(hits, Hits(enemies));
        Assert.Empty(Fight.Bullets);
    }

    [Fact]
    public void Lasting_bullet_strikes_once_in_each_of_its_cycles_with_the_attack_it_was_fired_with()
    {
        var enemy = Enemy(900);
        var hero = Shoot(Fly("mEffectType=1 mTargetType=1 mMaxCount=2", "mAtkDelayTime=2 mAtkOverTime=10"));
        Assert.Equal(3, StepsUntil(() => enemy.NowHP == 900));
        hero[ATTR_ATTACK] = 500;
        Assert.Equal(12, StepsUntil(() => enemy.NowHP == 800));
        Assert.Equal(26, StepsUntil(() => Fight.Bullets.Count == 0));
        Assert.Equal(800, enemy.NowHP);
    }

    [Theory]
    [InlineData(Bullet.AtOpponents, "001")]
    [InlineData(Bullet.AtOwnSide, "110")]
    [InlineData(Bullet.AtCaster, "100")]
    public void Bullet_hits_the_side_that_mAtkTargetType_names(int kind, string hits)
    {
        var (friend, enemy) = (Hero(700), Enemy(900));
        var hero = Shoot(Fly($"mEffectType=1 mAtkTargetType={kind}", Straight));
        Fight.Run(20);
        Assert.Equal(hits, Hits(hero, friend, enemy));
    }

    [Theory]
    [InlineData(TargetType.Target_Self, 530)]
    [InlineData(TargetType.Target_NearEnemy, 930)]
    [InlineData(TargetType.Target_FarEnemy, 1430)]
    public void Later_count_starts_where_the_bullet_before_did(TargetType kind, float start)
    {
        Enemy(350);
        Enemy(900);
        Enemy(1400);
        Shoot(Fly($"mEffectType=1 mTargetType={(int)kind}", "mAtkRectMove=30,0"), Fly("mEffectType=1 mTargetType=2", "mAtkRectMove=200,0"));
        Fight.Run(3);
        Assert.Equal([start, start + 200], Fight.Bullets.Select(bullet => bullet.Position.Z));
    }

    [Theory]
    [InlineData(TargetType.Target_Parabola, true, 1200, 1200, 505)]
    [InlineData(TargetType.Target_FixParabola, true, 0.5f, 1200, 505)]
    [InlineData(TargetType.Target_FarFixParabola, true, 0.5f, 2400, 505)]
    [InlineData(TargetType.Target_FarFixParabola, false, 0.5f, 2400, 505)]
    public void Arc_is_aimed_to_land_on_its_target(TargetType kind, bool realTime, float speedOrTime, float forward, float upward)
    {
        Fight.Variant = realTime ? FightVariant.RealTime : FightVariant.Instant;
        Enemy(1100);
        Enemy(1700);
        var hero = Shoot(Fly($"mTargetType={(int)kind} mMaxCount=0", $"mAtkRectMove=0,60 mAtkMoveSpeed={speedOrTime}"));
        hero.UpdateFrameRate();
        var bullet = Assert.Single(Fight.Bullets);
        Assert.Equal((forward, upward), (bullet.mAtkMoveSpeed, bullet.m_FlySpeed));
        StepsUntil(() => Fight.Bullets.Count == 0, limit: 22);
        Assert.Equal(bullet.mParabolaTarPos, bullet.Position.Z, 0.05f * forward + 1);
    }

    [Fact]
    public void Returning_bullet_flies_from_the_last_aim_back_to_its_caster()
    {
        Enemy(1100);
        const string Lob = "mAtkRectMove=0,60 mAtkMoveSpeed=0.5";
        Shoot(Fly("mTargetType=4 mEffectType=1", Lob), Fly("mTargetType=6 mEffectType=1", Lob));
        Fight.Run(2);
        Assert.Equal((1040f, 500), (Fight.Bullets[1].Position.Z, (int)Fight.Bullets[1].mParabolaTarPos));
    }

    [Fact]
    public void Arc_without_speed_is_not_fired()
    {
        Shoot(Fly("mTargetType=3"), Fly("mTargetType=4"));
        Fight.Run(5);
        Assert.Empty(Fight.Bullets);
    }

    [Theory]
    [InlineData(true, eFightType.FightType_PVP, 50)]
    [InlineData(true, eFightType.FightType_Jewel, 100)]
    [InlineData(false, eFightType.FightType_Jewel, 50)]
    public void Factor_against_players_applies_to_bullets_as_the_variant_says(bool realTime, eFightType type, long damage)
    {
        (Fight.Variant, Fight.FightType) = (realTime ? FightVariant.RealTime : FightVariant.Instant, type);
        var enemy = Enemy(900);
        enemy[ATTR_PVPDAMAGE_SUB] = 5000;
        Shoot(Fly("", Straight));
        Fight.Run(20);
        Assert.Equal(1000 - damage, enemy.NowHP);
    }
}
