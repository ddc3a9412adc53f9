using Veloria.Rules;
using Veloria.Tables;
using static Veloria.Rules.eFightType;
using static Veloria.Rules.RoleState;
using static Veloria.Tables.RoleATTR;

namespace Veloria.Tests.Rules.Fights;

public sealed class DamageTests : FightTest
{
    const string Attack150 = "mAtkAdd=150 mLevelPer=7";

    /// <summary>A pair with a different value in everything that the formula reads.</summary>
    (TestUnit Attacker, TestUnit Target) Veterans(bool attackerIsMine = true)
    {
        Row(SkillLevelInfoTable.Instance, 7, "mSkill=250");
        var (a, t) = attackerIsMine ? (Hero(), Enemy()) : (Enemy(), Hero());
        (a[ATTR_ATTACK], a[ATTR_PHYSICS_IGNORE], a[ATTR_CRITICAL], a[ATTR_DEBLOCK]) = (5000, 500, 3000, 300);
        (a[ATTR_CRITICAL_DAMAGE], a[ATTR_DAMAGE_ADD], a[ATTR_PVPDAMAGE_ADD]) = (15000, 1200, 500);
        (t[ATTR_DEFEND], t[ATTR_PHYSICS_DEFENCE], t[ATTR_DECRITICAL], t[ATTR_BLOCK]) = (1200, 2000, 500, 2000);
        (t[ATTR_BLOCK_DAMAGE], t[ATTR_DAMAGE_SUB], t[ATTR_PVPDAMAGE_SUB]) = (6000, 700, 2500);
        t.mHP = t[ATTR_LIFE] = 123456;
        return (a, t);
    }

    [Theory]
    [InlineData(2499, FightType_PVE, 6785, HitKind.Critical)]
    [InlineData(2500, FightType_PVE, 2714, HitKind.Blocked)]
    [InlineData(4199, FightType_PVE, 2714, HitKind.Blocked)]
    [InlineData(4200, FightType_PVE, 4524, HitKind.Plain)]
    [InlineData(4200, FightType_Jewel, 3618, HitKind.Plain)]
    public void One_draw_decides_the_kind_of_hit_and_a_second_its_spread(int draw, eFightType type, long damage, int kind)
    {
        var (attacker, target) = Veterans();
        Fight.FightType = type;
        Fight.Dictate(draw, -137);
        Strike(attacker, target, "mAtkPer=80", Attack150);
        Assert.Equal([(damage, kind)], target.Numbers);
        Assert.Equal((123456 - damage, 2), (target.NowHP, Fight.Draws));
    }

    [Fact]
    public void Enemy_damage_follows_the_dungeon_ratio_and_the_gap_of_levels()
    {
        var (attacker, target) = Veterans(attackerIsMine: false);
        Fight.NowDungeonInfo = new() { mDamageRatio = new Dictionary<RoleFightType, int> { [RoleFightType.RoleFight_Player] = 85 } };
        Row(LevelDamAmendTable.Instance, 100, "mEnemyDamAmend=1.15 mMineDamAmend=9");
        (attacker.mLevel, Fight.AmendLevel) = (170, 20);
        Fight.Dictate(4200, 0);
        Strike(attacker, target, "mAtkPer=80", Attack150);
        Assert.Equal(4482, target.Numbers[0].Amount);
    }

    [Theory]
    [InlineData(0, 12345)]
    [InlineData(3500, 4320)]
    public void Share_of_life_ignores_criticals_and_immunity_but_not_a_summons_rate(int summonRate, long damage)
    {
        var (attacker, target) = Veterans();
        target[ATTR_PHYSICS_DEFENCE] = target[ATTR_MAGIC_DEFFENCE] = 200000;
        if (summonRate > 0) (attacker.m_Type, attacker.m_CallInfo) = (RoleType.Role_Call, new(RowReader.Blank) { mAtkPer = summonRate });
        Strike(attacker, target, attack: "mAtkAttriBute=2 mAtkAdd=10");
        Assert.Equal([(damage, HitKind.Plain)], target.Numbers);
    }

    [Theory]
    [InlineData(1000, ATTR_DEFEND, 400, 0, 600)]
    [InlineData(1000, ATTR_DEFEND, 5000, 0, 100)] // a tenth always gets through
    [InlineData(-50, ATTR_DEFEND, 0, 0, 1)]
    [InlineData(1000, ATTR_PHYSICS_DEFENCE, 100000, 0, 100)] // the lowest factor
    [InlineData(1000, ATTR_PHYSICS_DEFENCE, 100001, 0, 0)] // immune
    [InlineData(1000, ATTR_PHYSICS_DEFENCE, 100001, 1, 1000)] // but not to magic
    [InlineData(1000, ATTR_MAGIC_DEFFENCE, 3000, 1, 700)]
    public void Damage_has_its_minimum_and_immunity_reduces_it_to_0(long attack, RoleATTR guard, long value, int attribute, long damage)
    {
        var (hero, enemy) = (Hero(), Enemy());
        (hero[ATTR_ATTACK], enemy[guard]) = (attack, value);
        Strike(hero, enemy, attack: $"mAtkAttriBute={attribute}");
        Assert.Equal(damage, enemy.Numbers[0].Amount);
    }

    [Fact]
    public void Bonuses_by_sex_read_the_other_units_sex()
    {
        var (woman, man) = (Hero(role: "mSex=0"), Enemy(role: "mSex=1"));
        (woman.mManAtkAdd, woman.mWomanAtkAdd, man.mWomanDamReduce, man.mManDamReduce) = (5000, 700, 2000, 900);
        Strike(woman, man);
        Assert.Equal(120, man.Numbers[0].Amount);
    }

    [Fact]
    public void World_boss_takes_more_by_step_and_never_dies()
    {
        Assert.Equal(1767, HitFormula.AgainstWorldBoss(101, attackerStep: 3, masterStep: 0, doubled: true));
        Fight.FightType = FightType_WORLDBOSS;
        var boss = Enemy();
        Assert.False(boss.changeHP(5000, 0, Hero(), true));
        Assert.Equal(1000, boss.NowHP);
    }

    [Fact]
    public void Totals_count_only_the_life_that_was_there()
    {
        var (hero, enemy) = (Hero(), Enemy());
        enemy.changeHP(200, 0, hero, true);
        enemy.changeHP(-500, 0, hero, true);
        Assert.True(enemy.changeHP(5000, 0, hero, true));
        Assert.Equal((1200, 1, Role_Die), (Fight.Dps[hero.DpsID], Fight.Deaths, enemy.m_State));
    }

    [Theory]
    [InlineData(8, 9)]
    [InlineData(9, 20)]
    public void Stagger_restarts_only_when_it_would_last_longer(int left, int length)
    {
        var (hero, enemy) = (Hero(), Enemy(role: "mDamResist=4"));
        hero[ATTR_STUN] = 3;
        (enemy.m_State, enemy.m_DamTime, enemy.m_DamStartTime) = (Role_Dam, 20, 20 - left);
        Strike(hero, enemy, "m_DamTime=10");
        Assert.Equal(length, enemy.m_DamTime);
    }

    [Theory]
    [InlineData(2001, Role_Dam)]
    [InlineData(2501, Role_Stand)]
    public void Stun_bonus_counts_for_normal_attacks_only(int attack, RoleState state)
    {
        var (hero, enemy) = (Hero(), Enemy(role: "mDamResist=4"));
        hero[ATTR_STUN] = 1;
        Strike(hero, enemy, "m_DamTime=4", id: attack);
        Assert.Equal(state, enemy.m_State);
    }

    [Fact]
    public void Negative_push_carries_the_unit_away_from_a_blow_in_its_back()
    {
        var (hero, enemy) = (Hero(800), Enemy(650));
        Strike(hero, enemy, "m_DamTime=5 m_DamMoveSpeed=-100");
        Assert.Equal(5, StepsUntil(() => enemy.m_State == Role_Stand));
        Assert.Equal(630, enemy.Z, 0.01f);
    }

    [Fact]
    public void Unit_killed_in_the_air_dies_on_landing()
    {
        var (hero, enemy) = (Hero(), Enemy());
        Strike(hero, enemy, "mDamType=1 m_DamFlySpeed=600");
        Fight.Run(2);
        Strike(hero, enemy, "mAtkPer=5000 m_DieAni=1");
        Assert.Equal((Role_Fly, 0), (enemy.m_State, enemy.NowHP));
        StepsUntil(() => enemy.m_State == Role_Die);
        Assert.Equal(30, StepsUntil(() => enemy.m_State == Role_Remove));
    }

    [Fact]
    public void Boss_drops_out_of_a_juggle_and_gets_up_with_a_ward_and_a_burst()
    {
        Row(SkillStateInfoTable.Instance, FightRules.BossBeResistID, "mStateType=9 mAddPer=100 mSurplusTime=60");
        Attack(FightRules.BossBeResistAtkID, "mAtkType=1", Fly(""), Fly("mFlyDir=1"));
        var (hero, boss) = (Hero(100), Enemy(role: "mRoleType=2"));
        Strike(hero, boss, "mDamType=1 m_DamFlySpeed=600");
        Strike(hero, boss, "m_DamFlySpeed=600");
        Assert.Equal(Role_Fly, boss.m_State);
        Strike(hero, boss, "m_DamFlySpeed=600");
        Assert.False(boss.canBeDam(true));
        Assert.Equal(20, StepsUntil(() => boss.m_State == Role_Wait));
        Assert.True(boss.isBeResist());
        Assert.Equal([false, true], Fight.Bullets.Select(bullet => bullet.m_Left));
        Assert.Equal(11, StepsUntil(() => boss.m_State == Role_Stand));
    }

    [Theory]
    [InlineData(true, 0, Role_Dam, 0)]
    [InlineData(true, 9, Role_Dam, 0)]
    [InlineData(false, 0, Role_Stand, 0)]
    [InlineData(false, 9, Role_Dam, -70)]
    public void Stagger_of_an_immovable_unit_depends_on_the_fight_variant(bool realTime, int time, RoleState state, float push)
    {
        Fight.Variant = realTime ? FightVariant.RealTime : FightVariant.Instant;
        var (hero, enemy) = (Hero(), Enemy());
        enemy.m_stateNoFly = enemy.m_stateBeResist = true;
        Strike(hero, enemy, $"mDamType=1 m_DamFlySpeed=600 m_DamMoveSpeed=-70 m_DamTime={time}");
        Assert.Equal((state, push), (enemy.m_State, enemy.m_DamMoveSpeed));
    }

    [Fact]
    public void What_becomes_immovable_in_the_air_staggers_on_the_ground()
    {
        var (hero, enemy) = (Hero(), Enemy());
        var ground = enemy.Position.Y;
        Strike(hero, enemy, "mDamType=1 m_DamFlySpeed=600");
        Fight.Run(3);
        Assert.True(enemy.Position.Y > ground);
        enemy.m_stateNoFly = true;
        Strike(hero, enemy, "m_DamTime=9");
        Assert.Equal((Role_Dam, ground), (enemy.m_State, enemy.Position.Y));
    }
}
