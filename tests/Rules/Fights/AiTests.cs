using Veloria.Rules;
using Veloria.Tables;
using static Veloria.Rules.eFightType;
using static Veloria.Rules.RoleState;

namespace Veloria.Tests.Rules.Fights;

public sealed class AiTests : FightTest
{
    /// <summary>Dictates decisions ten steps apart whose rolls are too high for any attack.</summary>
    void RollHigh(int decisions)
    {
        for (var i = 0; i < decisions; i++) Fight.Dictate(0, 99);
    }

    [Fact]
    public void Unit_turns_walks_into_reach_and_plays_its_whole_combo()
    {
        var (hero, enemy) = (Hero(1500, $"mAtkPre=100 mNorAtkInfo={Blow};{Blow};{Blow}", thinks: true), Enemy(500));
        StepsUntil(() => hero.m_State == Role_Attack);
        Assert.InRange(hero.EdgeDistanceTo(enemy), 100, 150);
        Assert.Equal(30, StepsUntil(() => hero.m_State == Role_Stand));
        Assert.Equal(700, enemy.NowHP);
    }

    [Fact]
    public void Skill_is_cast_on_the_way_as_soon_as_it_reaches()
    {
        var hero = Hero(100, $"mUseSkillPre=100 mSkillAtkInfo={Attack(Skill, "mSkillDis=600", Hit())}", thinks: true);
        var enemy = Enemy(1500);
        StepsUntil(() => hero.m_State == Role_SkillAttack);
        Assert.InRange(hero.EdgeDistanceTo(enemy), 560, 600);
    }

    [Theory]
    [InlineData(true, FightType_PVE, 3)] // forced after the role's two idle decisions
    [InlineData(true, FightType_Jewel, 3)]
    [InlineData(true, FightType_PVP, 1)]
    [InlineData(false, FightType_PVE, 5)]
    [InlineData(false, FightType_Jewel, 1)]
    public void Unit_that_keeps_rolling_no_attack_is_forced_to_attack(bool realTime, eFightType type, int decision)
    {
        (Fight.Variant, Fight.FightType) = (realTime ? FightVariant.RealTime : FightVariant.Instant, type);
        var hero = Hero(role: "mAtkPre=1 mMinAtkTime=2", thinks: true);
        Enemy();
        RollHigh(6);
        Assert.Equal(decision * 10 + 1, StepsUntil(() => hero.m_State == Role_Attack));
    }

    [Theory]
    [InlineData(600, 1000, 200)] // an archer backs away
    [InlineData(600, 1860, 0)] // unless its target stands at the edge behind it
    [InlineData(500, 1000, 100)]
    [InlineData(400, 1000, 100)]
    public void Ranged_enemy_retreats_on_its_fifth_idle_decision(int keep, float target, float retreat)
    {
        Hero(target);
        var enemy = Enemy(target + 120, $"mKeepDis={keep}", thinks: true);
        Fight.Run(50);
        Assert.Equal(target + 120, enemy.Z);
        Fight.Run(20);
        Assert.InRange(enemy.Z - target - 120, retreat, retreat * 1.2f);
        Assert.False(enemy.getLeft());
    }

    [Fact]
    public void Heroes_follow_their_leader_at_its_pace_once_the_wave_is_cleared()
    {
        var (leader, follower) = (Hero(1500), Hero(200, thinks: true));
        (follower.m_Type, Fight.PlayerCtrl, leader[RoleATTR.ATTR_MOVE_SPEED]) = (RoleType.Role_Player, leader, 480);
        Fight.Run(10);
        Assert.Equal(200, follower.Z);
        Fight.CanRunNext = true;
        Fight.Run(100);
        Assert.InRange(follower.EdgeDistanceTo(leader), 50, 100);
        Assert.Equal(480, follower.MoveSpeed);
        follower.setNextPoint(3000, 1, true);
        Assert.Equal((400, 150, null), (follower.MoveSpeed, follower.KeepDis, follower.m_Target));
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("mRoleType=4 mMoveSpeed=0", false)] // a boss that can't walk
    public void A_taunted_unit_keeps_to_its_taunter_until_the_state_ends(string role, bool follows)
    {
        var (near, taunter, enemy) = (Hero(1000), Hero(700), Enemy(1200, role, thinks: true));
        enemy.FindTarget();
        enemy.addState(StateRow(StateType.State_Sneer, "mSurplusTime=30"), 1, taunter);
        Assert.Same(follows ? taunter : near, enemy.m_Target);
        enemy.FindTarget();
        Assert.Same(follows ? taunter : near, enemy.m_Target);
        Fight.Run(40);
        enemy.FindTarget();
        Assert.Same(near, enemy.m_Target);
    }

    [Fact]
    public void A_taunted_unit_fights_the_front_row_that_keeps_it_from_its_taunter_and_forgets_one_who_falls()
    {
        var (front, taunter, enemy) = (Hero(1000), Hero(700), Enemy(1200, "mAtkPre=100", thinks: true));
        enemy.addState(StateRow(StateType.State_Sneer, "mSurplusTime=1000"), 1, taunter);
        StepsUntil(() => front.NowHP < 800);
        Assert.Equal(1000, taunter.NowHP);
        enemy.FindTarget();
        Assert.Same(taunter, enemy.m_Target);
        taunter.changeHP(1000, HitKind.Plain, enemy, false);
        Assert.Same(front, enemy.m_Target);
    }

    [Fact]
    public void Melee_with_running_states_allocates_nothing()
    {
        TestUnit[] units = [Hero(role: "mAtkPre=100", thinks: true), Enemy(1200, "mAtkPre=100", thinks: true)];
        foreach (var unit in units)
        {
            unit.mHP = unit[RoleATTR.ATTR_LIFE] = 1_000_000;
            unit.Numbers.Capacity = 10_000;
            unit.addState(StateRow(StateType.State_ChangeHP, "mChangePer=-1 mUseTime=5 mSurplusTime=9999"), 1, unit);
        }
        Fight.Run(100);
        var life = units[0].NowHP;
        Assert.Equal(0, Heap.TakenBy(() => Fight.Run(500)));
        Assert.True(units[0].NowHP < life - 1000);
    }
}
