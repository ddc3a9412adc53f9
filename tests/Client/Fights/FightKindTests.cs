using protobuf;
using Veloria.Client;
using Veloria.Tables;
using static Veloria.Client.FightState;

namespace Veloria.Tests.Client.Fights;

/// <summary>Each kind of fight, from its launcher to the request that ends it.</summary>
public sealed class FightKindTests : DirectorTest
{
    const int WorldBoss = 855, TowerElite = 4001, TowerBoss = 4101;

    static FightTarget Target => Client.FightTarget;

    T Sent<T>() where T : new() => Assert.Single(game.Server.Sent<T>());

    static void SetOpponents(params int[] heroes)
    {
        foreach (var id in heroes) Director.FightEnemyData[id] = Fighter(id, attack: 1);
    }

    [Fact]
    public void A_long_frame_leaves_the_first_hero_in_the_picture()
    {
        Client.StartGuidFight();
        game.StepUntil(static () => GuidFight.Instance.GuidStep == 0);
        game.World.Frame(2);
        game.StepUntil(static () => GuidFight.Instance.GuidStep > 0);
        Assert.InRange(Director.PlayerCtrl!.Position.Z, StartScene.MainCamera.Owner.Position.Z - Global.FightSceneWidth * 0.4f, float.MaxValue);
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void The_book_reports_a_win_as_1(bool won, int code)
    {
        SetWaves([[Minion]]);
        (Target.BookPage, Target.BookStage) = (3, 2);
        Begin(Client.StartDiamondDungeon);
        End(won);
        var end = Sent<PBBookEndFightRequest>();
        Assert.Equal((code, 3, 2), (end.win, end.yid, end.stage));
    }

    [Fact]
    public void A_daily_fight_reports_its_kills_and_holds_its_damage_at_the_limit()
    {
        SetWaves([[Minion, Archer]]);
        Begin(Client.StartDaily);
        Director.AllDps = 5_000_000_000;
        End(won: true);
        var end = Sent<PBDailyDunEndRequest>();
        Assert.Equal((0, 2, int.MaxValue), (end.win, end.kill, end.damage));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_daily_fight_uses_up_an_attempt_won_or_lost(bool won)
    {
        SetWaves([[Minion]]);
        Client.TcpMessage.mDailyDunHomeResponse = new() { last = 2 };
        game.Server.Answer((PBDailyDunEndRequest _) => new PBDailyDunEndResponse());
        Begin(Client.StartDaily);
        End(won);
        game.StepUntil(static () => Director.DailyResponse != null);
        Assert.Equal(1, Client.TcpMessage.mDailyDunHomeResponse.last);
    }

    [Fact]
    public void The_tower_fields_its_chosen_enemies_in_one_wave_and_leaves_the_table_alone()
    {
        SetWaves([[Minion], [Minion]]);
        Client.mReadyType = ReadyType.Ready_Tower;
        Target.TowerEnemies = [new() { key = TowerElite, value = 2 }, new() { key = TowerBoss, value = 1 }];
        Begin(Client.StartTower);
        Assert.Equal([TowerElite, TowerElite, TowerBoss], Living.Select(enemy => enemy.RoleData!.mID).Order());
        End(won: true);
        Assert.Equal([101, 103, 108], Sent<PBTowerFightEndRequest>().damages.Select(hero => hero.key));
        Assert.Equal(Minion, DungeonInfoTable.Instance.getDungeonInfo(Stage)!.mEnemyList[0].Single().mID);
    }

    [Fact]
    public void Another_fight_leaves_the_tower_no_answer_to_read_together_with_its_outcome()
    {
        Director.TowerResponse = new() { floor = 4 };
        Begin();
        Assert.Null(Director.TowerResponse);
    }

    [Fact]
    public void The_world_boss_waits_on_the_field_and_even_a_time_out_counts_as_won()
    {
        SetWaves([[WorldBoss]], bossModel: WorldBoss);
        (Client.mTcpMes.WorldBoss, Target.BossTickets) = (new() { num = 5 }, 2);
        Launch(Client.StartWorldBoss);
        var boss = Assert.Single(Living);
        StepTo(FightState_Fight, limit: 600);
        Assert.Same(boss, Assert.Single(Living));
        Director.mFightTime = 0;
        FightSteps();
        Assert.Equal((1800, true, 3), (Sent<PBWBossEndRequest>().usetime, Director.Win, Client.mTcpMes.WorldBoss.num));
    }

    [Fact]
    public void An_exploration_fight_reports_its_row_and_best_hit()
    {
        SetWaves([[Boss]], bossModel: Boss);
        Target.MysticalID = 7;
        Begin(Client.StartMysticalFight);
        Director.MaxDam = 6_000_000_000;
        End(won: false);
        var end = Sent<PBMysticalEndFightRequest>();
        Assert.Equal((1, 7, int.MaxValue), (end.win, end.bid, end.maxdam));
    }

    [Fact]
    public void The_guilds_boss_is_fought_on_auto_without_changing_the_players_choice()
    {
        SetWaves([[Boss, Minion], [Minion]], bossModel: Boss);
        SetOpponents(Boss);
        (Target.GuildTask, Target.GuildStage) = (4, Stage);
        Begin(Client.StartGuildTask);
        var boss = Assert.Single(Living);
        Assert.True(Director.PlayerCtrl!.Auto);
        boss.SetHp(123_456);
        End(won: false);
        var end = Sent<PBGFightEndRequest>();
        Assert.Equal((4, Stage, 123_456, true), (end.task, end.stage, end.remain, Director.Win));
        Director.DungeonOver();
        Assert.False(Client.mGameSetting.bAuto);
    }

    [Theory]
    [InlineData("")]
    [InlineData("The guild has gone home.")]
    public void A_granted_guild_fight_fields_the_servers_teams_and_ends_with_its_answer(string refusal)
    {
        SetWaves([[Boss]], bossModel: Boss);
        SetOpponents(Elite);
        (Client.mReadyType, Target.GuildTask, Target.GuildStage) = (ReadyType.Ready_Guild, 4, Stage);
        var grant = new PBGFightStartResponse { heroes = Client.FormationList.ConvertAll(hero => Fighter(hero, attack: 7)), boss = Fighter(Boss, 1) };
        Begin(() => game.Push(grant));
        Assert.Equal([Boss], Director.FightEnemyData.Keys);
        Assert.Equal([7, 7, 7], Director.FightHeroData.Values.Select(hero => hero.attrs[(int)RoleATTR.ATTR_ATTACK]));
        Assert.Equal(Boss, Assert.Single(Living).RoleData!.mID);

        End(won: true);
        Assert.True(Director.AwaitsResult);
        game.Push(new PBGFightEndResponse { result = refusal });
        if (refusal == "") StepToResult();
        else
        {
            game.StepUntil(() => game.Texts.Contains(refusal));
            game.Press("MessageBoxUI/OKBtn");
            StepToRoom();
        }
    }

    [Fact]
    public void The_auto_switch_of_a_campaign_fight_is_kept_for_the_next()
    {
        Begin();
        game.Press("ControlUI/auto");
        RoleControl.Instance.ExitFight();
        StepToRoom();
        Begin();
        Assert.True(Director.PlayerCtrl!.Auto);
    }

    [Fact]
    public void In_a_jewel_contest_both_teams_run_in_and_fight_by_themselves()
    {
        SetOpponents(102, 112);
        Client.jewelTarget = "rival";
        Launch(Client.StartJewelFight);
        Assert.All(Living, enemy => Assert.True(enemy.Position.Z > Global.FightSceneWidth));
        StepTo(FightState_Fight);
        Assert.All(Living, enemy => Assert.InRange(enemy.Position.Z, 1200, 1800));
        game.StepUntil(() => Director.MyDps["Mine101"] > 0 && Director.EnemyDps["Enemy102"] > 0, limit: 400);
        StepTo(FightState_Fight);
        End(won: true);
        Assert.Equal(("rival", 0), (Sent<PBJewelEndFightRequest>().target, Sent<PBJewelEndFightRequest>().win));
    }

    [Fact]
    public void An_arena_fight_reports_the_damage_of_both_teams()
    {
        SetOpponents(102, 112);
        Client.mTcpMes.mStartFightResponse = new() { target_heroes = [.. Director.FightEnemyData.Values] };
        Target.OpponentID = "rival";
        Client.mNeedRecordFight = true;
        Begin(() => Client.StartPK(Director.startPK));
        FightSteps(40);
        End(won: false);
        var record = Director.fightRecordData;
        Assert.Equal([101, 103, 108, 102, 112], record.actorInfo.Select(unit => unit.bid));
        Assert.Equal([1, 2, 3], record.FrameDatas[^2].hpInfos.Rows.ToArray().Where(row => row.changHp > 1000).Select(row => (int)row.tmpId));
        var end = Sent<PBEndPVPFightRequest>();
        Assert.Equal(("rival", 1, 3), (end.target, end.win, end.self_heroes.Count));
        Assert.Equal([102, 112], end.target_heroes.Select(hero => hero.key));
    }

    [Fact]
    public void The_pet_dungeon_reports_what_is_left_of_both_teams()
    {
        SetOpponents(102, 112);
        Begin(Client.StartPetFight);
        Kill(Living.First());
        End(won: false);
        var end = Sent<PBSpiritEndFightRequest>();
        Assert.Equal([(102, false), (112, true)], end.targetSurplus.Select(hero => (hero.key, hero.value > 0)));
        Assert.Equal((1, true, 2), (end.win, Target.PetFightFailed, Client.enemyTeamActor.Count));
    }

    [Theory]
    [InlineData(true, 0, 0)]
    [InlineData(false, 1, 3)] // both enemies, and the one that had fallen before
    public void The_island_carries_both_teams_over_to_the_next_fight(bool won, int state, int targets)
    {
        SetOpponents(102, 112);
        Target.IslandTargets = [new() { hid = "Enemy105" }, new() { hid = "Enemy102", hp = 5 }];
        Client.mTcpMes.mIslandStartResponse = new() { fid = Stage, level = 33, target_heroes = [.. Director.FightEnemyData.Values] };
        Begin(Client.StartORV);
        var wounded = Director.RoleList[0];
        wounded.changeHP(wounded.NowHP - 1000, 0, Living.First(), true);
        End(won);
        var end = Sent<PBIslandEndRequest>();
        Assert.Equal((state, targets, won), (end.win, end.target.Count, Target.IslandPassed));
        Assert.Equal(won ? 1000 + wounded.MaxHP / 10 : 0, end.heroes[0].hp);
        Assert.NotEqual(33, DungeonInfoTable.Instance.getDungeonInfo(Stage)!.mEnemyLevel);
    }

    [Fact]
    public void Heroes_in_costume_stand_on_both_sides_of_an_island_fight()
    {
        SetOpponents(105, 112);
        Director.FightHeroData[101].suits = 10101;
        Director.FightEnemyData[105].suits = 10501;
        Client.mTcpMes.mIslandStartResponse = new() { fid = Stage, target_heroes = [.. Director.FightEnemyData.Values] };
        Begin(Client.StartORV);
        Assert.Equal([101, 103, 108, 105, 112], Director.RoleList.Concat(Living).Select(static unit => unit.RoleData!.mID));
        RoleControl.Instance.PlayFace();
        var shown = RoleControl.Instance.Owner.GetBelow<FightFace>()!.portraits[^1].CommonMaterial!.MainTexture!.Name;
        Assert.Equal(FashionTable.Instance.GetFashionById(10101)!.mRes, shown);
    }

    [Fact]
    public void An_island_boss_node_fields_only_the_boss()
    {
        SetWaves([[Minion, Boss]], bossModel: Boss);
        Client.mTcpMes.mIslandStartResponse = new() { fid = Stage, stat = 1, level = 5, star = 1 };
        Begin(Client.StartORV);
        Assert.Equal(Boss, Assert.Single(Living).RoleData!.mID);
        Director.mFightTime = 0;
        FightSteps();
        Assert.Equal((2, true), (Sent<PBIslandEndRequest>().win, Director.Win));
        Assert.True(Director.RoleList[0].View.RoleAni!.IsPlaying("win00"), "nobody hangs their head");
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(4, false)]
    public void An_edition_that_the_server_has_not_opened_enters_by_a_training_fight(int features, bool trains)
    {
        (Client.Platform, Client.mOpenCliendFunc) = (PlatformType.LomenAndroid, features);
        Client.EnterGame();
        game.StepUntil(() => DownloadManager.Instance.Open == 0, limit: 600);
        Assert.Equal(trains ? 835 : null, Director.PlayerCtrl?.RoleData.mID);
    }

    [Fact]
    public void Training_has_skills_no_clock_and_no_end_of_opponents()
    {
        Client.mReadyType = ReadyType.Ready_WorldBoss;
        Begin(() => Client.StartTrain(112));
        Assert.Equal(3, Director.PlayerCtrl!.SkillCDList.Count);
        for (var i = 0; i < 5; i++)
        {
            Kill(Living);
            FightSteps();
            Assert.Equal(3, Living.Count());
        }
        Assert.Equal((Global.FightTime, ReadyType.Ready_PVE), (Director.FightTime, Client.mReadyType));
    }
}
