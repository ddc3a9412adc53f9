using Veloria.Rules;
using Veloria.Tables;
using static Veloria.Rules.RoleState;
using static Veloria.Tables.RoleATTR;
using static Veloria.Tables.StateType;

namespace Veloria.Tests.Rules.Fights;

public sealed class StateTests : FightTest
{
    void Put(TestUnit unit, StateType kind, string cells = "") => unit.addState(StateRow(kind, cells), 1, unit);

    [Theory]
    [InlineData(State_ChangeHPMax, "", ATTR_LIFE, 250)]
    [InlineData(State_ChangeAtk, "", ATTR_ATTACK, 250)]
    [InlineData(State_ChangeDef, "", ATTR_DEFEND, 250)]
    [InlineData(State_ChangeCri, "", ATTR_CRITICAL, 250)]
    [InlineData(State_ChangeSpeed, "", ATTR_MOVE_SPEED, 200)]
    [InlineData(State_ChangePhyResis, "", ATTR_PHYSICS_DEFENCE, 20)]
    [InlineData(State_ChangeMagResis, "", ATTR_MAGIC_DEFFENCE, 20)]
    [InlineData(State_ChangeCriDam, "", ATTR_CRITICAL_DAMAGE, 500)]
    [InlineData(State_ChangeAttr, "mAddPer=0", ATTR_LIFE, 250)]
    [InlineData(State_ChangeAttr, "mAddPer=5", ATTR_BLOCK, 20)]
    public void State_changes_one_attribute_for_its_duration(StateType kind, string cells, RoleATTR key, long change)
    {
        Row(SkillLevelInfoTable.Instance, 7, "mSkill=500");
        var hero = Hero();
        hero[key] = 1000;
        Put(hero, kind, $"mChangePer=20 mLevelPer=7 {cells}");
        Fight.Run(9);
        Assert.Equal((change, change), (hero.GetRoleChangeAttr(key), hero.m_ChangeATTR.Sum()));
        Assert.Equal(hero.MaxHP, hero.NowHP);
        Fight.Run();
        Assert.Equal((0, 1000), (hero.GetRoleChangeAttr(key), hero.NowHP));
    }

    [Theory]
    [InlineData(29, 1)]
    [InlineData(30, 0)]
    public void Roll_must_stay_below_the_chance(int roll, int applied)
    {
        var hero = Hero();
        Fight.Dictate(roll);
        Put(hero, State_NoSkill, "mAddPer=30");
        Assert.Equal(applied, hero.State.StateList.Count);
    }

    [Theory]
    [InlineData(0, 140)]
    [InlineData(1, 120)]
    public void State_added_twice_stacks_unless_mCover_is_set(int covers, long attack)
    {
        var (hero, row) = (Hero(), StateRow(State_ChangeAtk, $"mChangePer=20 mCover={covers}"));
        hero.addState(row, 1, hero);
        hero.addState(row, 1, hero);
        Assert.Equal(attack, hero.Atk);
    }

    [Theory]
    [InlineData(10_000, -500, 1900)]
    [InlineData(10_000, 499, 2099)]
    [InlineData(500_000_000, 0, 100_000_000)] // far beyond what a product of 64 bits could hold
    public void Heal_state_varies_by_the_random_spread_and_does_not_overflow(long attack, int spread, long heal)
    {
        var hero = Hero();
        (hero[ATTR_ATTACK], hero[ATTR_LIFE]) = (attack, 1_000_000_000);
        Fight.Dictate(0, spread);
        Put(hero, State_ChangeHP, "mChangePer=20");
        Assert.Equal(1000 + heal, hero.NowHP);
    }

    [Fact]
    public void Burn_ticks_at_once_and_then_by_its_period()
    {
        var hero = Hero();
        Put(hero, State_ChangeHP, "mChangePer=-10 mUseTime=4");
        Put(hero, State_ChangeHPPer, "mChangePer=-10 mUseTime=5");
        Fight.Run(30);
        Assert.Equal([10, 100, 10, 100, 10, 100], hero.Numbers.Select(number => number.Amount));
    }

    [Fact]
    public void Fatal_tick_undoes_every_state_once_and_revives_nobody()
    {
        var hero = Hero();
        Put(hero, State_ChangeAtk, "mChangePer=50 mSurplusTime=1");
        Put(hero, State_ChangeHPMax, "mChangePer=-20");
        Put(hero, State_ChangeHPPer, "mChangePer=-50 mUseTime=1");
        Fight.Run(3);
        Assert.Equal((0, 100, 1000, 1), (hero.NowHP, hero.Atk, hero.MaxHP, Fight.Deaths));
        Assert.Empty(hero.State.StateList);
    }

    [Fact]
    public void Unit_killed_by_a_state_of_a_throwing_hit_does_not_get_up()
    {
        var (hero, boss) = (Hero(), Enemy(role: "mRoleType=2"));
        (boss.m_State, boss.mFlyDamage) = (Role_Fly, 999);
        Strike(hero, boss, $"mAddStateList={StateRow(State_ChangeHPPer, "mChangePer=-100").mID}");
        StepsUntil(() => boss.m_State == Role_Remove, limit: 60);
    }

    [Theory]
    [InlineData(State_DelBuff, "weak slow mute")]
    [InlineData(State_DelDeBuff, "strong slow")]
    [InlineData(State_NoDam, "strong")]
    [InlineData(State_BeResist, "strong")]
    [InlineData(State_ChangeSpeed, "strong weak mute")]
    public void New_state_removes_the_states_that_its_type_cancels(StateType kind, string left)
    {
        var hero = Hero();
        var names = new Dictionary<int, string>();
        foreach (var (name, row) in (ReadOnlySpan<(string, SkillStateInfo)>)
            [("strong", StateRow(State_ChangeAtk, "mChangePer=10 mBuffType=1")),
            ("weak", StateRow(State_ChangeAtk, "mChangePer=-10 mBuffType=2")),
            ("slow", StateRow(State_ChangeSpeed, "mChangePer=-10")), ("mute", StateRow(State_NoSkill, "mBuffType=2"))])
        {
            names[row.mID] = name;
            hero.addState(row, 1, hero);
        }
        Put(hero, kind);
        Assert.Equal(left, string.Join(' ', hero.State.StateList.SkipLast(1).Select(state => names[state.mID])));
    }

    [Fact]
    public void Speed_changes_of_different_kinds_survive_each_other_and_the_walk_to_the_next_wave()
    {
        var hero = Hero();
        Put(hero, State_ChangeAttr, "mAddPer=17 mChangePer=100");
        Put(hero, State_ChangeSpeed, "mChangePer=-50 mSurplusTime=2");
        Assert.Equal(300, hero.MoveSpeed);
        Fight.Run(2);
        hero.setNextPoint(900, 1, true);
        Assert.Equal(500, hero.MoveSpeed);
        Fight.Run(10);
        Assert.Equal(400, hero.MoveSpeed);
    }

    [Theory]
    [InlineData(State_Sleep, Role_Sleep, Role_Dam)]
    [InlineData(State_NoAction, Role_Frozen, Role_Frozen)]
    public void Damage_ends_sleep_but_not_freezing(StateType kind, RoleState held, RoleState afterHit)
    {
        var (hero, enemy) = (Hero(), Enemy());
        Strike(hero, enemy, $"mAtkPer=0 mAddStateList={StateRow(kind).mID}");
        Assert.Equal((held, 1000), (enemy.m_State, enemy.NowHP));
        Strike(hero, enemy, "m_DamTime=5");
        Assert.Equal(afterHit, enemy.m_State);
        Fight.Run(10);
        Assert.Equal(Role_Stand, enemy.m_State);
    }

    [Fact]
    public void Banished_unit_is_no_target_and_returns_even_if_warded_meanwhile()
    {
        var (hero, enemy) = (Hero(thinks: true), Enemy());
        hero.FindTarget();
        Put(enemy, State_Exile);
        Assert.Null(hero.m_Target);
        Put(enemy, State_NoExile, "mSurplusTime=50");
        Assert.Equal(10, StepsUntil(() => enemy.m_State == Role_Stand));
        Put(enemy, State_Exile);
        Assert.Equal(Role_Stand, enemy.m_State);
    }

    [Fact]
    public void Palsy_strikes_by_its_period_and_a_taunt_takes_the_target()
    {
        var (near, far, enemy) = (Hero(), Hero(100), Enemy(thinks: true));
        Assert.Same(near, enemy.getNearTarget());
        enemy.addState(StateRow(State_Sneer), 1, far);
        Assert.Same(far, enemy.m_Target);
        Put(near, State_Palsy, "mChangePer=3 mUseTime=6");
        Assert.Equal(6, StepsUntil(() => near.m_State == Role_Dam));
        Assert.Equal(3, StepsUntil(() => near.m_State == Role_Stand));
    }

    [Fact]
    public void Area_state_harms_on_both_sides_whatever_the_defence_but_spares_an_entrance()
    {
        var (hero, before, behind, far) = (Hero(), Enemy(650), Enemy(350), Enemy(900));
        before[ATTR_DEFEND] = 9999;
        var entering = Enemy(500);
        (entering.m_BirthType, entering.m_BirthOverTime) = (1, 50);
        entering.setBirth();
        Put(hero, State_Atk, $"mChangePer=-30 mUseTime=6 mEXValue={Hit("mAtkWidth=300")}");
        Fight.Run(20);
        Assert.Equal((940, 940, 1000, 1000), (before.NowHP, behind.NowHP, far.NowHP, entering.NowHP));
    }

    [Fact]
    public void Area_states_that_hand_states_back_and_forth_leave_a_sound_list()
    {
        var (hero, enemy) = (Hero(), Enemy());
        var cleanse = StateRow(State_DelBuff, "mSurplusTime=1");
        var thorns = StateRow(State_Atk, $"mChangePer=-1 mEXValue={Hit($"mAtkWidth=400 mAddStateList={cleanse.mID}")}");
        var aura = StateRow(State_Atk, $"mBuffType=1 mChangePer=-1 mUseTime=1 mEXValue={Hit($"mAtkWidth=400 mAddStateList={thorns.mID}")}");
        hero.addState(aura, 1, hero);
        Put(hero, State_ChangeAtk, "mBuffType=1 mChangePer=50 mSurplusTime=1");
        Fight.Run(2);
        Assert.Equal((100, 998), (hero.Atk, enemy.NowHP));
        Assert.Empty(hero.State.StateList);
    }
}
