using Veloria.Rules;
using static Veloria.Rules.RoleState;
using static Veloria.Tables.RoleATTR;

namespace Veloria.Tests.Rules.Fights;

public sealed class MovementTests : FightTest
{
    [Theory]
    [InlineData(500, true, 0)]
    [InlineData(600, true, 45)]
    [InlineData(600, false, 0)]
    public void Only_a_fast_forward_run_ends_in_a_slide(int speed, bool forward, float slide)
    {
        var hero = Hero();
        (hero[ATTR_MOVE_SPEED], hero.bForward, hero.m_bMove) = (speed, forward, true);
        Fight.Run(2);
        var stopped = hero.Z;
        hero.setMove(false);
        Fight.Run(10);
        Assert.Equal((Role_Stand, slide), (hero.m_State, hero.Z - stopped));
    }

    [Fact]
    public void Walk_ends_at_an_opponents_body_and_at_the_edge_but_passes_friends()
    {
        var (hero, _, enemy) = (Hero(), Hero(700), Enemy(1000));
        hero.setMove(true);
        Fight.Run(40);
        Assert.Equal((899, 1000), (hero.Z, enemy.Z));
        hero.setTurn(false);
        Fight.Run(60);
        Assert.Equal(50, hero.Z);
    }

    [Fact]
    public void Standing_hero_who_is_steered_the_other_way_turns_before_the_first_step()
    {
        var hero = Hero(1000);
        hero.setMove(true);
        hero.setTurn(false);
        Fight.Run();
        Assert.InRange(hero.Z, 900, 999);
    }

    [Theory]
    [InlineData(1000, "mRoleType=0", 899)]
    [InlineData(1010, "mRoleType=0", 1101)]
    [InlineData(1010, "mRoleType=4 mMoveSpeed=0.5", 899)]
    public void Overlapping_unit_is_put_beside_the_other_and_always_before_an_immobile_boss(float at, string role, float place)
    {
        var (hero, enemy) = (Hero(at), Enemy(1000, role));
        Fight.Run();
        Assert.Equal((place, 1000), (hero.Z, enemy.Z));
    }

    [Theory]
    [InlineData(0, 900, 50)]
    [InlineData(1, 900, 150)]
    [InlineData(1, 500, 150)] // there already
    public void Walk_to_a_later_wave_heals_a_tenth_and_arrives(int round, float point, long life)
    {
        Fight.Round = round;
        var hero = Hero();
        hero.mHP = 50;
        hero.setNextPoint(point, 1, true);
        Assert.Contains(Enumerable.Range(0, 25), _ => hero.RunToNext(0.05f));
        Assert.Equal((life, Role_Stand), (hero.NowHP, hero.m_State));
        Assert.InRange(hero.Z, point, point + 20);
    }

    [Fact]
    public void The_dead_stay_down_when_all_are_told_to_stand()
    {
        var hero = Hero();
        hero.changeHP(1000, 0, Enemy(), false);
        hero.SetStand();
        Assert.Equal(Role_Die, hero.m_State);
    }

    [Fact]
    public void Entrance_stops_cool_downs_and_keeps_the_unit_out_of_play()
    {
        var (hero, enemy) = (Hero(), Enemy(role: $"mSkillAtkInfo={Attack(Skill, "mCDTime=50", Hit())}"));
        (enemy.m_BirthType, enemy.m_BirthOverTime) = (1, 20);
        enemy.setBirth();
        Assert.Equal(21, StepsUntil(hero.FindTarget));
        Assert.Equal(0, enemy.SkillCDList[0].mCDTime);
    }

    [Fact]
    public void Target_is_the_nearest_edge_and_throws_go_to_middles_in_front()
    {
        var hero = Hero(1200);
        var (small, twin, wide, dead) = (Enemy(1500), Enemy(900), Enemy(1600, "mBodyWidth=400"), Enemy(1350));
        dead.SetHp(0);
        Assert.Equal([wide, small, wide], [hero.getNearTarget(), hero.getNearTargetObj(false), hero.getFarTargetObj(true)]);
        hero.setLeft(false);
        Assert.Equal(900, hero.getFarParabolaTargetPos());
        twin.m_State = Role_Exile;
        Assert.Equal(700, hero.getNearParabolaTargetPos());
    }
}
