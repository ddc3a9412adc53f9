using Veloria.Rules;
using Veloria.Tables;
using static Veloria.Rules.RoleState;
using static Veloria.Tables.RoleATTR;

namespace Veloria.Tests.Rules.Fights;

public sealed class AttackTests : FightTest
{
    [Fact]
    public void Melee_strikes_each_target_in_front_once_a_count_and_repeats_its_last_row()
    {
        Attack(Skill, "mMaxCount=3 mAtkTime=30", Hit(), Hit("mAtkPer=50"));
        var (near, edge, far, behind) = (Enemy(650), Enemy(800), Enemy(801), Enemy(390));
        Caster();
        Assert.Equal(3, StepsUntil(() => near.NowHP < 1000));
        Fight.Run(30);
        Assert.Equal([100, 50, 50], near.Numbers.Select(number => number.Amount));
        Assert.Equal((800, 1000, 1000), (edge.NowHP, far.NowHP, behind.NowHP));
    }

    [Theory]
    [InlineData(10, 1)]
    [InlineData(11, 0)]
    public void Manual_combo_goes_on_within_ten_steps(int pause, int next)
    {
        var hero = Hero(role: $"mNorAtkInfo={Blow};{Blow};{Blow}");
        hero.setAtk(true);
        Fight.Run();
        StepsUntil(() => hero.m_State == Role_Stand);
        Fight.Run(pause - 1);
        hero.setAtk(true);
        Fight.Run();
        Assert.Equal((Role_Attack, next), (hero.m_State, hero.m_NorAtk));
    }

    [Theory]
    [InlineData(20, true)]
    [InlineData(21, false)]
    public void Queued_skill_waits_twenty_steps_for_its_cool_down(int coolDown, bool starts)
    {
        var hero = Hero(role: $"mSkillAtkInfo={Attack(Skill, $"mCDTime={coolDown}", Hit())}");
        hero.setSkillAtk(0);
        Fight.Run(22);
        Assert.Equal((starts, -1), (hero.m_State == Role_SkillAttack, hero.m_SkillAtkID));
    }

    [Theory]
    [InlineData(0, 5, "1111100")]
    [InlineData(3, 2, "0000100")]
    [InlineData(0, 0, "0000000")]
    public void Immunity_resistance_and_hiding_of_an_attack_last_from_delay_to_end(int delay, int length, string steps)
    {
        Attack(Skill, $"m_NoDamDelayTime={delay} m_NoDamOverTime={length} m_BeResistDelayTime={delay} m_BeResistOverTime={length} "
            + $"m_HideDelayTime={delay} m_HideOverTime={length}", Hit());
        var hero = Caster();
        foreach (var open in steps.Select(step => step == '1'))
        {
            Assert.Equal((!open, open, open), (hero.canBeDam(false), hero.isBeResist(), hero.m_BeHide));
            Assert.True(hero.canBeDam(true));
            Fight.Run();
        }
    }

    [Fact]
    public void Only_normal_attacks_are_evaded()
    {
        Attack(Skill, "", Hit());
        var enemy = Enemy();
        enemy.mMissNorAtk = 10000;
        var hero = Caster();
        Fight.Run(10);
        hero.setAtk(true);
        Fight.Run(10);
        Assert.Equal((900, 1), (enemy.NowHP, enemy.Misses));
    }

    [Theory]
    [InlineData(AtkType.Atk_MovePos, 1080)]
    [InlineData(AtkType.Atk_MovePosFar, 1680)]
    public void Jump_lands_before_its_target_and_strikes(AtkType kind, float landing)
    {
        Attack(Skill, $"mAtkType={(int)kind}", Hit("mAtkRectMove=-120,0"), Hit());
        TestUnit[] enemies = [Enemy(700, "mHeroType=1"), Enemy(1500), Enemy(1200), Enemy(1800, "mHeroType=2")];
        var hero = Caster();
        Fight.Run(9);
        Assert.Equal(landing, hero.Z);
        Assert.Equal(landing + 120, Assert.Single(enemies, enemy => enemy.NowHP < 1000).Z);
    }

    [Theory]
    [InlineData(0, 1500)]
    [InlineData(4, 900)]
    public void Position_swap_moves_the_nearest_enemy_to_the_farthest_unless_it_is_a_world_boss(int kind, float place)
    {
        Attack(Skill, "mAtkType=6", Hit());
        var near = Enemy(900, $"mRoleType={kind}");
        Enemy(1500);
        Caster();
        Fight.Run(9);
        Assert.Equal((900, place), (near.NowHP, near.Z));
    }

    [Theory]
    [InlineData(StateTargetType.Target_Self, "00010")]
    [InlineData(StateTargetType.Target_All, "11010")]
    [InlineData(StateTargetType.Target_HPMin, "10000")]
    [InlineData(StateTargetType.Target_AllEnemy, "00001")]
    public void State_attack_reaches_the_units_that_its_mTarget_names(StateTargetType target, string reached)
    {
        Attack(Skill, "mAtkType=2", Hit($"mAddStateList={StateRow(StateType.State_NoFly, $"mTarget={(int)target}").mID}"));
        TestUnit[] units = [Hero(), Hero(), Hero(), Caster(), Enemy(900)];
        (units[0].mHP, units[1].mHP, units[2].mHP, units[2].m_State) = (500, 500, 1, Role_Exile);
        Fight.Run(3);
        Assert.Equal(reached, string.Concat(units.Select(unit => unit.State.StateList.Count)));
    }

    [Fact]
    public void Stolen_life_is_paid_once_after_the_delay()
    {
        Attack(Skill, "mAddHPTime=8", Hit("mAddHPPer=30"), Hit("mAddHPPer=30"));
        Enemy();
        var hero = Caster();
        hero.mHP = 500;
        Assert.Equal(8, StepsUntil(() => hero.NowHP > 500));
        hero.OverAddHP();
        Fight.Run(20);
        Assert.Equal(560, hero.NowHP);
    }

    TestUnit Summoner(int liveTime)
    {
        Row(SkillLevelInfoTable.Instance, 7, "mSkill=3333");
        var call = Row(CallInfoTable.Instance, 1, $"mCallID={Role("mRoleType=0")} mCallPos=160 mAtkPer=5000 mLiveTime={liveTime} mDelay=1");
        Attack(Skill, "mAtkType=4 mLevelPer=7", call);
        return Caster();
    }

    [Fact]
    public void Summon_has_a_share_of_its_masters_life_and_fights_in_its_name()
    {
        var (master, enemy) = (Summoner(100), Enemy(900));
        master[ATTR_LIFE] = 12345;
        Fight.Run(2);
        var summon = Fight.Mine[1];
        Assert.Equal((4114, 660), (summon.NowHP, summon.Z));
        Assert.Same(summon, enemy.getNearTarget());
        Strike(summon, enemy);
        Assert.Equal(50, Fight.Dps[master.DpsID]);
    }

    [Fact]
    public void Summon_of_a_master_at_the_edge_enters_on_the_ground()
    {
        var master = Summoner(100);
        master.Position = master.Position with { Z = FightRules.FightSceneWidth - 60 };
        StepsUntil(() => Fight.Mine.Count == 2);
        var body = Fight.Mine[1].BodyRect;
        Assert.Equal(FightRules.FightSceneWidth, body.x + body.width);
    }

    [Theory]
    [InlineData("time")]
    [InlineData("killed in its last step")]
    [InlineData("master dies")]
    [InlineData("master calls again")]
    public void Summon_leaves_exactly_once(string reason)
    {
        var (master, enemy) = (Summoner(5), Enemy(900));
        Fight.Run(5);
        var summon = Fight.Mine[1];
        Assert.Empty(Fight.Dismissed);
        if (reason == "killed in its last step") summon.changeHP(9999, 0, enemy, true);
        if (reason == "master dies") master.changeHP(9999, 0, enemy, true);
        if (reason == "master calls again") master.setAtkInfo(Skill);
        Fight.Run(3);
        Assert.Equal([summon], Fight.Dismissed);
        Assert.Equal(0, summon.HealthBar);
        Assert.True(summon.isDie());
        Assert.DoesNotContain(summon, master.CallActorList);
    }
}
