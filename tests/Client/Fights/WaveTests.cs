using Veloria.Client;
using Veloria.Tables;
using static Veloria.Client.FightState;

namespace Veloria.Tests.Client.Fights;

public sealed class WaveTests : DirectorTest
{
    [Fact]
    public void Reinforcements_take_the_rows_of_the_fallen_when_too_few_are_left()
    {
        SetWaves([[Minion, Minion, Minion, Archer, Archer, Archer]], least: 2, most: 3);
        Begin();
        var first = Living.ToArray();
        Kill(first[0]);
        FightSteps();
        Assert.Equal(2, Living.Count());
        Kill(first[1]);
        FightSteps();
        Assert.Equal([Minion, Archer, Archer], Living.Select(enemy => enemy.RoleData!.mID));
        Assert.Equal([3200, 3400, 3600], Living.Select(enemy => enemy.Position.X).Order());
    }

    [Fact]
    public void When_the_last_elite_dies_no_reinforcements_come_but_the_others_fight_on()
    {
        SetWaves([[Elite, Minion, Minion, Minion]], least: 2, most: 2);
        Begin();
        Kill(Living.First());
        FightSteps();
        Assert.Single(Living);
        End(won: true);
        Assert.True(Director.Win);
    }

    [Fact]
    public void A_boss_counts_toward_the_field_and_its_fall_ends_the_fight()
    {
        SetWaves([[Boss, Minion, Minion, Minion, Minion]], least: 2, most: 3, bossModel: Boss);
        Begin();
        Assert.Equal([Boss, Minion, Minion], Living.Select(enemy => enemy.RoleData!.mID));
        Kill(Director.mBossActor!);
        FightSteps();
        Assert.Equal((FightState_SlowPlay, true, 0.3f), (Director.FightState, Director.Win, Time.Scale));
    }

    [Theory]
    [InlineData(0, Boss)] // no entrance to wait for
    [InlineData(7, Elite)] // the row promises a boss that the wave doesn't have
    public void A_boss_round_always_brings_its_followers(int entrance, int leader)
    {
        SetWaves([[leader, Minion]], bossModel: Boss);
        Stages[Stage] = Stages[Stage] with { BossBirth = entrance };
        Begin();
        Assert.Equal([leader, Minion], Living.Select(enemy => enemy.RoleData!.mID));
    }

    /// <summary>Stages of the built tables, one of each kind. All name a leader, but only a boss has an entrance to wait for.</summary>
    [Theory]
    [InlineData(10209, false)]
    [InlineData(50102, false)]
    [InlineData(60102, false)]
    [InlineData(23001, false)]
    [InlineData(30101, false)]
    [InlineData(10108, true)]
    [InlineData(50108, true)]
    [InlineData(60105, true)]
    [InlineData(20101, true)]
    [InlineData(30106, true)]
    public void Last_wave_stands_before_the_running_team_unless_it_has_a_boss(int stage, bool hasBoss)
    {
        Assert.True(Stages[stage].mBossModel > 0);
        Begin(stage: stage);
        while (Director.Round < 2)
        {
            Kill(Living);
            var leader = Director.PlayerCtrl!;
            leader.Position = leader.Position with { Z = Director.LeftPoint + 1900 };
            FightSteps();
            if (Director.FightState == FightState_NextRound && Director.Round < 2) StepTo(FightState_Fight);
        }
        game.Step(20);
        Assert.Equal((FightState_NextRound, !hasBoss), (Director.FightState, Living.Any()));
        game.StepUntil(() => Director.FightState != FightState_NextRound, 100);
        Assert.Equal(hasBoss ? FightState_ShowBoss : FightState_Fight, Director.FightState);
        StepTo(FightState_Fight);
        Assert.Contains(Living, enemy => enemy.RoleData!.mID == Stages[stage].mBossModel);
    }

    [Fact]
    public void Enemies_and_reinforcements_enter_with_their_whole_body_on_the_ground()
    {
        SetWaves([], least: 1, most: 1);
        Stages[Stage] = Stages[Stage] with { mEnemyList = [[new(Minion, 2200), new(Archer, 2200)], [], []] };
        Launch();
        game.StepUntil(() => Living.Any(), limit: 100);
        var first = Assert.Single(Living);
        Assert.Equal(Global.FightSceneWidth, first.BodyRect.xMax);
        StepTo(FightState_Fight);
        Kill(first);
        FightSteps();
        Assert.Equal(Global.FightSceneWidth, Assert.Single(Living).BodyRect.xMax);
    }

    [Fact]
    public void A_stall_during_the_run_does_not_skip_the_wave()
    {
        SetWaves([[Minion]]);
        Launch();
        game.World.Frame(5);
        game.Step(2);
        Assert.Equal(FightState_Fight, Director.FightState);
        Assert.Single(Living);
    }

    [Fact]
    public void Next_wave_starts_when_the_steered_hero_reaches_the_far_edge_and_dead_heroes_stay_dead()
    {
        SetWaves([[Minion], [Boss]], bossModel: Boss);
        Begin();
        var (leader, fallen) = (Director.PlayerCtrl!, Director.RoleList[1]);
        Kill([fallen, .. Living]);
        FightSteps(30);
        Assert.Equal((true, 0), (Director.CanRunNext(), Director.Round));
        leader.Position = leader.Position with { Z = 1900 };
        FightSteps(10);
        Assert.Equal(0, Director.Round);
        FightSteps();
        Assert.Equal((FightState_NextRound, 1, Global.FightTime), (Director.FightState, Director.Round, Director.FightTime));
        StepTo(FightState_Fight);
        Assert.True(fallen.isDie());
        Assert.InRange(leader.Position.Z, 2560, 2560 + 500);
    }

    [Fact]
    public void A_wave_lasts_1800_steps_and_the_next_one_loses_the_fight()
    {
        SetWaves([[Minion]]);
        SetTeam(attack: 1, 101);
        Begin();
        FightSteps(1800);
        Assert.Equal((FightState_Fight, 0), (Director.FightState, Director.FightTime));
        FightSteps();
        Assert.Equal((FightState_SlowPlay, false), (Director.FightState, Director.Win));
        Assert.True(game.Exists("TimeOutObj"));
    }

    [Fact]
    public void When_both_sides_fall_in_one_step_the_fight_is_lost()
    {
        SetWaves([[Minion]]);
        Begin();
        Kill(Living);
        End(won: false);
        Assert.False(Director.Win);
    }

    [Theory]
    [InlineData(1, FightState_SlowPlay, 0.3f)]
    [InlineData(2, FightState_NextRound, Global.NorGameSpeed)]
    public void A_skill_show_ends_with_the_step_that_ends_the_wave(int waves, FightState then, float speed)
    {
        SetWaves([.. Enumerable.Repeat<int[]>([Minion], waves)]);
        Begin();
        var leader = Director.PlayerCtrl!;
        var depth = leader.Position.X;
        leader.Position = leader.Position with { Z = 1900 };
        Kill(Living);
        if (waves > 1) FightSteps(10);
        leader.SkillCDList[0].mCDTime = leader.SkillCDList[0].mCDMaxTime;
        leader.UISetAtk(0);
        FightSteps();
        Assert.InRange(leader.SkillCDList[0].mCDTime, 0, 1);
        Assert.Equal((then, speed, depth), (Director.FightState, Time.Scale, leader.Position.X));
    }

    [Fact]
    public void A_skill_show_stops_time_for_half_a_real_second()
    {
        Begin();
        Director.SetShowSkill(Director.PlayerCtrl!, 101501);
        var clock = Director.FightTime;
        game.Step(9);
        Assert.Equal((FightState_ShowSkill, 0, clock), (Director.FightState, Time.Scale, Director.FightTime));
        game.Step(2);
        Assert.Equal((FightState_Fight, Global.NorGameSpeed), (Director.FightState, Time.Scale));
    }
}
