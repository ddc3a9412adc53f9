using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Client.Fights;

/// <summary>What reaches the director and the control bar from the units' rules, and the other way round.</summary>
public sealed class UnitReportTests : DirectorTest
{
    const int Stronger = 710001, Tougher = 710003, Faster = 710005;

    [Fact]
    public void State_icons_stand_in_the_order_of_their_rows_and_go_with_their_states()
    {
        Begin();
        var hero = Director.RoleList[0];
        foreach (var id in (int[])[Faster, Stronger, Tougher]) hero.addState(SkillStateInfoTable.Instance.getSkillStateInfo(id), 1, hero);
        Assert.Equal(["BUFF-11", "BUFF-12", "BUFF-14"], Icons());
        hero.State.StateList.Single(state => state.mID == Stronger).mSurplusTime = 1;
        game.StepUntil(() => Icons().Count() == 2, limit: 10);
        Assert.Equal(["BUFF-12", "BUFF-14"], Icons());

        static IEnumerable<string> Icons() =>
            RoleControl.Instance.Owner.AllBelow<UISprite>().Select(icon => icon.spriteName).Where(name => name.StartsWith("BUFF-"));
    }

    [Fact]
    public void The_bar_of_elites_shows_the_states_of_the_one_that_it_stands_for()
    {
        SetWaves([[Elite, Elite]]);
        Begin();
        var (first, second) = (Director.EnemyList[0], Director.EnemyList[1]);
        second.addState(SkillStateInfoTable.Instance.getSkillStateInfo(Stronger), 1, second);
        Assert.DoesNotContain("BUFF-11", Icons());
        Kill(first);
        game.Step(2);
        Assert.Contains("BUFF-11", Icons());

        static IEnumerable<string> Icons() => RoleControl.Instance.bossInfoSet.root.AllBelow<UISprite>().Select(icon => icon.spriteName);
    }

    [Fact]
    public void A_heavy_boss_shakes_the_view_with_its_steps()
    {
        const int Golem = 3004;
        SetWaves([[Golem]], bossModel: 1);
        Begin();
        var boss = Director.EnemyList.Single();
        Assert.Same(boss, boss.View.Model!.GetBelow<BossMove>(inactive: true)!.BossActor);
    }

    [Fact]
    public void World_boss_fight_multiplies_damage_by_the_heros_step_and_keeps_the_largest_hit()
    {
        Begin();
        var (hero, enemy) = (Director.RoleList[0], Director.EnemyList[0]);
        Client.HeroData[hero.RoleData.mID].bases[1] = 3;
        // The window in which a boss was chosen may be long closed.
        (Client.mReadyType, Client.FightTarget.IsDoubleFight) = (ReadyType.Ready_WorldBoss, true);
        enemy.changeHP(2, HitKind.Plain, hero, false);
        Assert.Equal((0, 2), (Director.MaxDam, Director.AllDps));
        (Director.FightType, Director.AllDps, Director.MyDps[hero.DpsID]) = (eFightType.FightType_WORLDBOSS, 0, 0);
        enemy.changeHP(2, HitKind.Plain, hero, false);
        enemy.changeHP(1, HitKind.Plain, hero, false);
        Assert.Equal((35, 52, 52), (Director.MaxDam, Director.AllDps, Director.MyDps[hero.DpsID]));
    }

    [Fact]
    public void What_follows_a_great_skill_in_its_first_step_counts()
    {
        Begin();
        var (caster, fallen, enemy) = (Director.RoleList[0], Director.RoleList[1], Director.EnemyList[0]);
        Director.SetShowSkill(caster, caster.SkillCDList[0].mId);
        Kill(fallen);
        enemy.changeHP(2, HitKind.Plain, caster, false);
        Assert.Equal((FightState.FightState_ShowSkill, 1, 2), (Director.FightState, Director.DieNum, Director.AllDps));
    }

    [Theory]
    [InlineData(1001, 3_600_000, 0, 196)]
    [InlineData(1002, 3_600_000, 0, 168)]
    [InlineData(1002, -1, 0, 196)]
    [InlineData(1002, -1, 3, 196)] // the chosen place is empty, so the first hero is steered
    public void Only_the_steered_hero_cools_down_faster_and_more_so_with_the_second_month_card(int card, long left, int place, int steps)
    {
        Client.TcpMessage.mRechargeHome = new() { timeCards = { new TimeCard { card = card, end = Client.GetSynNowTime() + left } } };
        Client.mGameSetting.SelHero = place;
        Launch();
        Assert.Equal([steps, 280, 280], Director.RoleList.Select(hero => hero.SkillCDList[0].mCDMaxTime));
    }
}
