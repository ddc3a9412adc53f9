using protobuf;
using Veloria.Rules;
using Veloria.Tables;
using static Veloria.Rules.eFightType;

namespace Veloria.Tests.Rules.Fights;

public sealed class InstantSetUpTests : InstantTest
{
    [Fact]
    public void Both_sides_stand_at_their_slots_and_start_rows_describe_them()
    {
        var costumed = Fighter("mKeepDis=300");
        costumed.suits = costumed.hid * 100 + 5;
        Meet([costumed, Fighter("mKeepDis=101"), Fighter("mKeepDis=200")], [Fighter("mKeepDis=100"), Fighter("mKeepDis=100")],
            opponent: new(Name: "Bea"));
        Assert.Equal([(1, 1, 550), (2, 1, 750), (3, 1, 650), (4, 0, 1298), (5, 0, 1398)],
            Record.actorInfo.Select(row => ((int)row.tmpId, (int)row.isMine, (int)row.startPosition)));
        var first = Record.actorInfo[0];
        Assert.Equal((costumed.hid, 5, 1000L, 1000L), (first.bid, (int)first.fashionId, first.startHp, first.maxHp));
        Assert.Equal(["Ann", "Bea"], Record.FightName);
    }

    [Theory]
    [InlineData(FightType_PVP, 2, 8, 1533)]
    [InlineData(FightType_COS, 1, 8, 2062)]
    [InlineData(FightType_Jewel, 2, 80, 1000)] // never lowered
    [InlineData(FightType_PVP, 3, 8, 1000)]
    [InlineData(FightType_Pet, 1, 8, 1000)]
    public void Among_players_two_vocations_have_more_life_at_low_levels(eFightType type, int vocation, int level, long life)
    {
        Meet([Fighter($"mHeroType={vocation}", level)], [Fighter($"mHeroType={vocation}", level)], type);
        Assert.Equal((life, life, life), (Own.NowHP, Own.MaxHP, Other.NowHP));
    }

    [Theory]
    [InlineData(FightType_PVP, 1500, 500, 495, 100)]
    [InlineData(FightType_Jewel, 400, 600, 100, 200)]
    [InlineData(FightType_COS, 700, 700, 100, 100)]
    [InlineData(FightType_PVP, 2_000_000_000, 1_000_000_000, 315, 100)] // the sum needs 33 bits
    [InlineData(FightType_Pet, 1500, 500, 100, 100)]
    public void The_side_with_more_power_grows_stronger(eFightType type, int own, int other, long ownAttack, long otherAttack)
    {
        Meet([Fighter()], [Fighter()], type, new(Power: other), power: own);
        Assert.Equal((ownAttack, otherAttack), (Own.Atk, Other.Atk));
        Assert.Equal((ownAttack, otherAttack), (Own.NowHP / 10, Other.NowHP / 10));
    }

    [Theory]
    [InlineData(FightType_PVP, "bot_7", 50)]
    [InlineData(FightType_PVP, "1234", 100)]
    [InlineData(FightType_Jewel, "bot_7", 100)]
    public void Levels_change_the_damage_only_against_the_arenas_bots(eFightType type, string opponent, long damage)
    {
        Load(LevelDamAmendTable.Instance, "-79|0.5|0.5");
        Meet([Dummy()], [Dummy(level: 80)], type, new(opponent));
        Strike(Own, Other);
        Assert.Equal(damage, Quick.AllDps);
    }

    [Fact]
    public void A_boss_comes_from_its_record_with_plain_cool_downs_and_the_dungeons_states()
    {
        var role = Role($"mRoleType=2 mSkillAtkInfo={Attack(Skill, "mCDTime=200", Hit())} mPassiveID={Passive(901, 8, 0, -50)}");
        var rage = StateRow(StateType.State_ChangeAtk, "mChangePer=50");
        var hero = Fighter();
        Quick.TakeTeam([hero], new() { hid = role, attrs = [4_000_000_000, 100], skills = [3], step = 1, maxLife = 9_000_000_000 });
        Quick.SetUpBoss(FightType_Dragon, Team(hero), new() { mEnemyStateList = [rage.mID] });
        Assert.Equal((200, 3, 150, 1323f), (Other.SkillCDList[0].mCDMaxTime, Other.SkillCDList[0].mLevel, Other.Atk, Other.Position.Z));
        Assert.Equal((4_000_000_000, 9_000_000_000), (Record.actorInfo[1].startHp, Record.actorInfo[1].maxHp));
        Assert.Equal(100, Own.Atk);
    }

    [Theory]
    [InlineData(false, 500)]
    [InlineData(true, 1250)]
    public void A_world_boss_takes_more_by_the_heros_step_never_dies_and_is_not_recorded(bool doubled, long damage)
    {
        Row(SkillStateInfoTable.Instance, FightRules.WorldBossBeResistID, "mStateType=9 mAddPer=100 mSurplusTime=9999");
        PBFightHeroInfo[] own = [Dummy(), Dummy()];
        Heroes[own[0].hid] = new() { bases = [0, 2] };
        var boss = Role($"mRoleType=4 mSkillAtkInfo={Attack(Skill, "", Hit())}");
        Quick.TakeTeam(own);
        Quick.SetUpWorldBoss(Team(own) with { Lead = 1 }, new() { mEnemyList = [[new(Role("mRoleType=0"), 900), new(4711, 0), new(boss, 1500)]] },
            doubled);
        Assert.Equal((1500f, 1), (Assert.Single(Quick.EnemyList).Position.Z, Other.SkillCDList[0].mLevel));
        Assert.Equal([false, doubled], Quick.RoleList.Select(unit => unit.isBeResist()));

        Other.SetHp(Other.m_ATTR[0] = 2000);
        Strike(Own, Other);
        Assert.Equal(damage, Quick.AllDps);
        for (var blow = 0; blow < 5; blow++) Strike(Own, Other);
        Quick.startFight();
        Assert.Equal((FightOutcome.Lost, false), (Quick.Result, Other.isDie()));
        Assert.Empty(Record.FrameDatas);
    }

    [Fact]
    public void Units_and_pets_without_record_or_row_are_left_out()
    {
        var (hero, enemy) = (Fighter(), Fighter());
        Heroes[hero.hid] = new() { pets = [new() { key = 0, value = OwnPet = 4711 }] };
        Quick.TakeTeams([hero, new() { hid = 4711 }], [new() { hid = 4712 }, enemy], new() { key = 4711, value = enemy.hid });
        Quick.SetUpTeams(FightType_PVP, Team(new() { hid = 4711 }, Fighter(), hero), new(), record: true);
        Quick.startFight();
        Assert.Equal([hero.hid, enemy.hid], Record.actorInfo.Select(row => row.bid));
        Assert.Empty(Record.petInfo);
    }

    [Fact]
    public void Pets_join_their_keepers_and_their_numbers_run_on_from_fight_to_fight()
    {
        OwnPet = Row(PetTable.Instance, 6001, "");
        PBFightHeroInfo[] own = [Fighter(), Fighter()], other = [Fighter(), Fighter()];
        Heroes[own[0].hid] = new() { pets = [new() { key = 1, value = OwnPet }] };
        Heroes[own[1].hid] = new() { pets = [new() { key = 0, value = OwnPet }] };
        for (var fight = 0; fight < 2; fight++) Meet(own, other, otherPet: new() { key = OwnPet, value = other[1].hid });
        Assert.Equal([(own[1].hid, 1, 4, 625), (other[1].hid, 0, 6, 1423)],
            Record.petInfo.Select(row => (row.masterId, (int)row.isMine, (int)row.tmpId, (int)row.startPosition)));
    }
}
