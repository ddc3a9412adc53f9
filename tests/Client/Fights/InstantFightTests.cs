using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Protocol;
using Veloria.Rules;
using Veloria.Tables;
using static Veloria.Rules.eFightType;

namespace Veloria.Tests.Client.Fights;

/// <summary>Instant fights with the game's own tables, from the entry to the request and its answer.</summary>
public sealed class InstantFightTests : DirectorTest
{
    const int Summoner = 404, Strong = 2_000_000_000;

    static QuickFightManager Quick => QuickFightManager.Instance;
    static FightTarget Target => Client.FightTarget;

    public InstantFightTests() => Client.mRunFightType = RunFightType.RunFightType_Quick;

    T Sent<T>() where T : new()
    {
        game.Step(2);
        return Assert.Single(game.Server.Sent<T>());
    }

    static void TakeTeams(int ownAttack, int otherAttack) =>
        Quick.TakeTeams(Client.FormationList.Select(id => Fighter(id, ownAttack)), [Fighter(102, otherAttack), Fighter(Summoner, otherAttack)]);

    [Theory]
    [InlineData(Strong, 1, 0)]
    [InlineData(1, Strong, 1)]
    [InlineData(1, 1, 1)] // the time runs out
    public void The_arena_reports_outcome_damage_and_survivors(int ownAttack, int otherAttack, int win)
    {
        Target.OpponentID = "77";
        Client.TcpMessage.mPVPEnemyInfo = new() { infos = [new() { pid = "77", nick_name = "Bea" }] };
        TakeTeams(ownAttack, otherAttack);
        Quick.startPK(FightType_PVP, true, true);
        var end = Sent<PBEndPVPFightRequest>();
        Assert.Equal(("77", win, "Bea"), (end.target, end.win, Quick.fightRecordData.FightName[1]));
        Assert.Equal([101, 103, 108, 102, Summoner], end.self_heroes.Concat(end.target_heroes).Select(hero => hero.key));
        Assert.Equal(otherAttack == Strong, end.surplus.All(hero => hero.value == 0));
        Assert.All(end.self_heroes, hero => Assert.True(hero.value >= 0));
        Assert.True(UIManager.Instance.isOpenWindow("WaitingUI"));
    }

    [Fact]
    public void The_contest_takes_name_and_power_from_its_target()
    {
        Client.TcpMessage.mTargetPlayerInfo = new() { pid = "9", nickname = "Cid", power = 4321 };
        TakeTeams(Strong, 1);
        Quick.startSpanFightPK(true, false);
        Assert.Equal(("9", "Cid", 4321), (Sent<PBSpanEndFightRequest>().target, Quick.fightRecordData.FightName[1], Quick.TargetFightPoint));
    }

    [Fact]
    public void The_pet_dungeon_keeps_the_heroes_of_both_sides_without_their_summons()
    {
        TakeTeams(1, 1);
        Quick.startPK(FightType_Pet, false, false);
        Assert.Equal((1, true), (Sent<PBSpiritEndFightRequest>().win, Target.PetFightFailed));
        Assert.Equal([101, 103, 108, 102, Summoner], Client.myTeamQuickActor.Concat(Client.enemyTeamQuickActor).Select(unit => unit.RoleData.mID));
        Assert.Empty(Quick.fightRecordData.FrameDatas);
    }

    [Fact]
    public void A_guild_boss_that_outlasts_the_time_counts_as_won_and_the_damage_is_reported()
    {
        Target.GuildTask = 1;
        Quick.TakeTeam(Director.FightHeroData.Values, new() { hid = Boss, attrs = [9_000_000_000, 1], maxLife = 9_000_000_000 });
        Quick.startGuildTask(FightType_Guild, GuildTaskInfoTable.Instance.mData[1].mDungeonID);
        var end = Sent<PBGuildTaskFightEndRequest>();
        Assert.Equal((FightOutcome.Won, 1, 1800, end.dps.Sum(hero => hero.value)), (Quick.Result, end.task, end.usetime, end.damage));
        Assert.True(end.damage > 0);
    }

    [Fact]
    public void Dragons_and_guild_bosses_start_with_the_life_that_the_server_says_they_have_left()
    {
        var lairs = GuildTaskInfoTable.Instance.mData.Values.Select(task => task.mDungeonID)
            .Concat(DragonBossTable.Instance.mData.Values.Select(dragon => dragon.mDungeonId));
        foreach (var lair in lairs.Distinct())
        {
            Quick.TakeTeam(Director.FightHeroData.Values, new() { hid = Stages[lair].mBossModel, attrs = [4000, 1], maxLife = 10000 });
            Quick.startDragon(FightType_Dragon, lair);
            Assert.Equal((lair, 4000L, 10000L), (lair, Quick.fightRecordData.actorInfo[^1].startHp, Quick.fightRecordData.actorInfo[^1].maxHp));
        }
    }

    [Fact]
    public void Every_world_boss_can_be_fought()
    {
        foreach (var boss in WorldBossTable.Instance.mData.Values)
        {
            game.Server.Forget();
            Quick.TakeTeam(Director.FightHeroData.Values);
            Quick.startWorldBoss(boss.mDungeonID);
            Assert.True(Sent<PBWBossEndRequest>().damage > 0, boss.mBossName);
        }
    }

    [Fact]
    public void A_missing_dungeon_ends_the_waiting_and_reports_nothing()
    {
        MessageBoxManager.Instance.OpenWaiting("");
        game.Server.Forget();
        Quick.startDragon(FightType_Dragon, 4711);
        game.Step(2);
        Assert.False(UIManager.Instance.isOpenWindow("WaitingUI"));
        Assert.Empty(game.Server.Sent<PBDragonFightEndRequest>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_new_level_waits_for_the_replay_unless_the_result_was_refused(bool refused)
    {
        TakeTeams(Strong, 1);
        Quick.startPK(FightType_Jewel, true, false);
        game.Step(2);
        if (refused)
        {
            UIManager.Instance.CloseUI("WaitingUI");
            MessageBoxManager.Instance.OpenWaiting("something else");
        }
        game.Push(new PBPlayerUpLevelResponse { level = 20, n_level = 21 });
        game.Step(2);
        Assert.Equal((refused, !refused), (UIManager.Instance.isOpenWindow("UpgradeUI"), FightResult.Instance.isOpenLevelUI));
    }

    [Fact]
    public void What_a_points_fight_has_brought_shows_only_after_its_replay()
    {
        Client.TcpMessage.mSpanHomeResponse = new() { state = 1, score = 10, rank = 50, nextTime = Client.GetSynNowTime() + 3_600_000 };
        game.Open("COSPointPVPUI");
        TakeTeams(Strong, 1);
        Quick.startPK(FightType_COS, true, false);
        game.Step(2);
        game.Push(new PBSpanRankResponse { score = 30, rank = 40 });
        game.Step(2);
        Assert.Equal("10", game.TextOf("myPointScore"));
        game.Open("COSPointPVPUI"); // as the way back does
        Assert.Equal("30", game.TextOf("myPointScore"));
    }

    [Fact]
    public void What_an_arena_fight_has_brought_shows_only_after_its_replay()
    {
        Client.TcpMessage.mPVPHome = new() { self = new() { index = 50 } };
        game.Server.Answer((PBPVPHomeRequest _) => Client.TcpMessage.mPVPHome);
        game.Open("PVPUI");
        game.Step(5);
        (string, string, string) Shown() => (game.TextOf("RankLab"), game.TextOf("DiamondLab"), PVPUI.Instance.PVPUI_DiamondChange.text);
        var before = Shown();
        PlayerInfoUI.Instance.IsShowPVP = false;
        TakeTeams(Strong, 1);
        Quick.startPK(FightType_PVP, true, true);
        game.Step(2);
        game.Push(new PBRefreshPlayer
        {
            money = [new() { key = (int)mMoneyType.MONEY_DIAMOND, value = 832 }],
            other = [new() { key = (int)PlayerValue.ArenaPlace, value = 40 }],
        });
        game.Step(5);
        Assert.Equal(before, Shown());
        game.Push(new PBEndPVPFightResponse { new_index = 40, record = 12 });
        game.StepUntil(() => game.Exists("BackRoom"), limit: 3000);
        game.Press("BackRoom");
        game.StepUntil(() => PVPUI.Opened != null);
        game.Step(5);
        Assert.Equal(("40", "832", "+ 532"), Shown());
    }

    [Fact]
    public void The_answer_starts_the_replay_and_the_upload_once_and_the_result_leads_home()
    {
        TakeTeams(Strong, 1);
        Quick.startPK(FightType_PVP, true, true);
        Quick.ReceivePVPResult(new() { record = 12 });
        Quick.ReceivePVPResult(new() { record = 13 });
        var upload = Sent<PBRecordUploadRequest>();
        Assert.Equal((12, 5), (upload.rid, FightRecordData.ReadDataFromFile(upload.record, out _).actorInfo.Count));
        game.StepUntil(() => game.Exists("BackRoom"), limit: 3000);
        Assert.True(FightResult.Instance.Result_win.Active);
        // A kind without a window to return to.
        Quick.FightType = FightType_COS;
        game.Press("BackRoom");
        StepToRoom();
        Assert.True(UIManager.Instance.isOpenWindow("MainBtnUI"));
    }

    [Theory]
    [InlineData(FightType_PVP, 0, "PVPUI")]
    [InlineData(FightType_Guild, 0, "GuildTaskUI2")]
    [InlineData(FightType_Jewel, 0, "JewelComponentUI")]
    [InlineData(FightType_Dragon, 0, "WorldBossUI")]
    [InlineData(FightType_COS, 1, "COSPointPVPUI")]
    [InlineData(FightType_COS, 3, "COSWarPVPUI")]
    [InlineData(FightType_COS, 2, "MainBtnUI")]
    public void The_way_back_leads_to_the_window_of_the_fights_kind(eFightType type, int contestPhase, string window)
    {
        UIManager.Instance.CloseAllUI();
        (Quick.FightType, JewelComponentUI.Instance.pageType) = (type, PageTypeOfGrab.RedJewelChipPage);
        Client.TcpMessage.mSpanHomeResponse = new() { state = contestPhase };
        Client.SetBackRoom();
        game.StepUntil(() => UIManager.Instance.isOpenWindow(window));
        Assert.Equal(type == FightType_Jewel, JewelComponentUI.Instance.pageType == PageTypeOfGrab.GrabJewelPage);
    }

    [Fact]
    public void An_answer_after_a_logout_plays_nothing()
    {
        TakeTeams(Strong, 1);
        Quick.startPK(FightType_Jewel, true, false);
        Client.BackLogin(1);
        Quick.ReceiveJewelResult(new());
        Assert.Equal(GameState.GameState_Login, Client.mGameState);
    }

    [Fact]
    public void The_pet_dungeon_counts_a_win_once()
    {
        Target.OpponentID = "77";
        var home = Client.TcpMessage.spiritHomeResponse = new() { info = [new() { pid = "77" }] };
        TakeTeams(Strong, 1);
        Quick.startPK(FightType_Pet, false, false);
        for (var answer = 0; answer < 2; answer++) game.Push(new PBSpiritEndFightResponse { curLife = 5 });
        Assert.Equal((1, 5), (home.open, home.curLife));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_friend_boss_shows_its_result_once_and_never_over_the_login(bool loggedOut)
    {
        Quick.TakeTeam(Director.FightHeroData.Values);
        Quick.startWorldBoss(WorldBossTable.Instance.mData.Values.First().mDungeonID);
        if (loggedOut) Client.BackLogin(1);
        game.Push(new PBWBossEndResponse());
        Assert.Equal(!loggedOut, UIManager.Instance.isOpenWindow(UIName.ATTACK_BOSS_WIN_UI));
        UIManager.Instance.CloseUI(UIName.ATTACK_BOSS_WIN_UI);
        game.Push(new PBWBossEndResponse());
        Assert.False(UIManager.Instance.isOpenWindow(UIName.ATTACK_BOSS_WIN_UI));
    }

    // --- whole fights of random teams ---

    sealed class SeededBattle(int seed) : QuickBattle
    {
        readonly Chance chance = new(seed);

        public override int Draw(int from, int to) => chance.Range(from, to);
        public override float Draw(float from, float to) => chance.Range(from, to);
        public override void MissingRow(string what) => Assert.Fail($"No row for {what}.");
    }

    static QuickBattle RandomFight(int teams, int seed, bool record = true)
    {
        var pick = new Chance(teams);
        var heroes = RoleTable.Instance.mData.Values.Where(role => role.mRoleType == RoleFightType.RoleFight_Player).ToList();
        var pets = PetTable.Instance.OpenList;
        var (own, other) = (Side(), Side());
        var pet = pets[pick.Range(0, pets.Count)].mId;
        var keeper = new PBBaseHeroInfo { pets = [new() { key = 0, value = pet }] };
        var battle = new SeededBattle(seed);
        battle.TakeTeams(own, other, new() { key = pets[pick.Range(0, pets.Count)].mId, value = other[0].hid });
        battle.SetUpTeams(FightType_PVP, new([.. own.Select(hero => hero.hid)], new Dictionary<int, PBBaseHeroInfo> { [own[0].hid] = keeper })
        {
            PetId = pet,
        }, new(), record);
        battle.startFight();
        return battle;

        PBFightHeroInfo[] Side() => [.. heroes.OrderBy(_ => pick.Unit()).Take(pick.Range(1, 5)).Select(role =>
        {
            var hero = Fighter(role.mID, attack: 1000);
            (hero.attrs[(int)RoleATTR.ATTR_LIFE], hero.step) = (pick.Range(5_000, 80_000), pick.Range(0, 9));
            return hero;
        })];
    }

    [Fact]
    public void The_same_seed_gives_the_same_bytes_and_recording_changes_nothing()
    {
        for (var teams = 0; teams < 20; teams++)
        {
            var (fight, unrecorded) = (RandomFight(teams, seed: 1), RandomFight(teams, seed: 1, record: false));
            var bytes = fight.fightRecordData.ToStream();
            Assert.Equal(bytes, RandomFight(teams, seed: 1).fightRecordData.ToStream());
            Assert.NotEqual(bytes, RandomFight(teams, seed: 2).fightRecordData.ToStream());
            Assert.Equal((fight.Result, fight.UsedSteps, fight.AllDps), (unrecorded.Result, unrecorded.UsedSteps, unrecorded.AllDps));
        }
    }

    [Fact]
    public void In_random_fights_the_rows_add_up_to_each_life_and_every_bullet_is_removed_once()
    {
        var results = new HashSet<int>();
        for (var seed = 0; seed < 300; seed++)
        {
            var fight = RandomFight(seed, seed);
            var record = FightRecordData.FromStream(fight.fightRecordData.ToStream())!;
            results.Add(fight.Result);
            foreach (var start in record.actorInfo)
            {
                var life = record.FrameDatas.SelectMany(frame => frame.hpInfos.Rows.ToArray())
                    .Where(row => row.tmpId == start.tmpId && row.atkType != RecordPlayerHp.Miss)
                    .Aggregate(start.startHp, (left, row) => Math.Clamp(left - row.changHp, 0, start.maxHp));
                var unit = fight.RoleList.Concat(fight.EnemyList).Single(unit => unit.TmpID == start.tmpId);
                Assert.Equal((seed, Math.Min(unit.NowHP, start.maxHp)), (seed, life));
            }
            var flying = new HashSet<short>();
            foreach (var row in record.FrameDatas.SelectMany(frame => frame.effectInfos.Rows.ToArray()))
                Assert.True(row.flyInfoId != 0 ? flying.Add(row.tmpId) : flying.Remove(row.tmpId));
            Assert.Empty(flying);
        }
        Assert.Equal(2, results.Count);
    }
}
