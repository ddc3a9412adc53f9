using Veloria.Rules;
using Veloria.Tables;
using static Veloria.Rules.eFightType;
using static Veloria.Tables.RoleATTR;

namespace Veloria.Tests.Rules.Fights;

public sealed class SetUpTests : FightTest
{
    TestUnit FromRecord(int role, bool left = true, int step = 0, params int[] skills) => FromRecord(role, left, step, skills, steered: false);

    TestUnit FromRecord(int role, bool left, int step, int[] skills, bool steered)
    {
        var record = Fight.Records[role] = new() { hid = role, attrs = { 10000, 100 }, step = step };
        record.skills.AddRange(skills);
        var unit = new TestUnit(Fight);
        Assert.True(unit.setPBActor(role, left, steered, 0));
        unit.ResetHP();
        return unit;
    }

    TestUnit Monster(string role)
    {
        var unit = new TestUnit(Fight);
        Assert.True(unit.setActor(Role($"mRoleType=0 {role}"), false, false, 0, 0));
        return unit;
    }

    /// <summary>Each source adds another amount, so that none can be missing or stand in for another.</summary>
    [Theory]
    [InlineData(true, 3581, 416, 0)]
    [InlineData(false, 3549, 416, 6)]
    public void Monster_is_as_strong_as_a_hero_of_the_dungeons_kind(bool realTime, long life, long critical, long stun)
    {
        Fight.Variant = realTime ? FightVariant.RealTime : FightVariant.Instant;
        foreach (var (key, value) in ((int, int)[])[(0, 1000), (1, 800), (2, 100)]) Row(GlobalValueTable.Instance, key, $"mGlobalValue={value}");
        Load(RoleAttrTable.Instance, string.Join('|', [3, 1000, 0, 0, 300, .. new int[15], 6, 0, 2, 0, 0, 10000, 0, 0]));
        Row(NewStepLevelupTable.Instance, 2, "mStepValue=3500");
        Row(RoleAwakenTable.Instance, 710, "mAttr=1000 mAppendAttrs1.a=103 mAppendAttrs1.b=100");
        Row(RoleAwakeInnateSkillTable.Instance, 10, "mInnateSkillAttr1.a=103 mInnateSkillAttr1.b=400");
        Row(RolePracticeTable.Instance, 1, "mPracticeInfoList1.a=103 mPracticeInfoList1.b=200 mPracticeInfoList2.a=3 mPracticeInfoList2.b=11");
        Row(EquipRefineTable.Instance, 4, "mRefineInfoList1.a=3 mRefineInfoList1.b=50");
        Row(EquipBaseTable.Instance, 1001, "stepId=1");
        Row(EquipStepTable.Instance, 11, "mQuailtyValue=11500");
        Row(EquipIntensifyTable.Instance, 20, "mIntensifyList1=1000");
        Row(JewelTable.Instance, 5, "jewelStrongAttrs1.a=0 jewelStrongAttrs1.b=20 jewelStrongAttrs2.a=3 jewelStrongAttrs2.b=5 "
            + "jewelRefineAttrs1.a=103 jewelRefineAttrs1.b=250 jewelRefineAttrs2.a=3 jewelRefineAttrs2.b=20");
        Fight.NowDungeonInfo = new()
        {
            mEnemyLevel = 10, mEnemyGrow = 12, mEnemyStar = 10, mEnemyStep = 2, mEnemyPractice = 1, mEnemyRefine = 4, mEnemyEquipStep = 1,
            mEnemyJewel1 = 5, mEnemyJewelStr = 3, mEnemyJewelRefine = 2,
        };
        var monster = Monster("mAttrID=3 mAwakeID=7 mMoveSpeed=400.9");
        // Base 1200; level 960, step 420, per level 24, three lines of one piece 414, jewel 60, awakening 120: 3198.
        // In real time + 2% training, 5% jewel, 1% star and 4% innate skill; else training and star twice, and no innate skill.
        Assert.Equal((life, critical, stun, 400f), (monster.NowHP, monster.Cri, monster.Stun, monster.BaseSpeed));
    }

    [Fact]
    public void Missing_rows_are_reported_and_count_as_empty()
    {
        Fight.NowDungeonInfo = new() { mEnemyStep = 9, mEnemyPractice = 77 };
        var boss = Monster($"mRoleType=4 mPassiveID={Passive(901, 3, 1, 2000)} mSkillAtkInfo=4711;{Attack(Skill, "", Hit())}");
        Assert.Equal([(Skill, 1)], boss.SkillCDList.Select(slot => (slot.mId, slot.mLevel)));
        Assert.Contains("training level 77", Fight.Missing);
        Assert.Empty(Monster($"mSkillAtkInfo={Skill}").SkillCDList);
        Assert.False(new TestUnit(Fight).setActor(4711, true, false, 0, 0));
        Assert.False(new TestUnit(Fight).setPBActor(4711, true, false, 0));
    }

    [Fact]
    public void Unlearnt_skill_takes_no_slot_and_no_attack()
    {
        var role = Role($"mSkillAtkInfo={Attack(1501, "", Hit())};{Attack(1502, "", Hit())};{Attack(1503, "", Hit())}");
        Assert.Equal([(1501, 3), (1502, 2)], FromRecord(role, skills: [0, 3, 2]).SkillCDList.Select(slot => (slot.mId, slot.mLevel)));
    }

    [Theory]
    [InlineData(FightType_PVE, true, false, 126)]
    [InlineData(FightType_PVE, true, true, 108)]
    [InlineData(FightType_PVE, false, true, 180)] // an opponent who has the same hero
    [InlineData(FightType_ORV, true, false, 88)]
    [InlineData(FightType_Grimhold, true, true, 180)]
    [InlineData(FightType_PVP, true, true, 180)]
    public void Steered_hero_cools_down_faster(eFightType type, bool left, bool card, int steps)
    {
        (Fight.FightType, Fight.HasMonthCard) = (type, card);
        var role = Role($"mSkillAtkInfo={Attack(Skill, "mCDTime=200", Hit())} mPassiveID={Passive(901, 8, 0, -10)}");
        Assert.Equal(steps, FromRecord(role, left, step: 1, [1], steered: left).SkillCDList[0].mCDMaxTime);
    }

    [Theory]
    [InlineData(FightType_PVP, 1, 20000)]
    [InlineData(FightType_Grimhold, 2, 15000)]
    [InlineData(FightType_PVP, 3, 10000)]
    [InlineData(FightType_PVE, 1, 10000)]
    public void Front_rows_have_more_life_among_players(eFightType type, int vocation, long life)
    {
        Fight.FightType = type;
        Assert.Equal(life, FromRecord(Role($"mHeroType={vocation}")).NowHP);
    }

    [Theory]
    [InlineData(true, 16250)]
    [InlineData(false, 15500)]
    public void Life_ratio_raises_an_enemys_base_and_in_real_time_its_passive(bool realTime, long life)
    {
        Fight.Variant = realTime ? FightVariant.RealTime : FightVariant.Instant;
        Fight.NowDungeonInfo = new() { mHPRatio = new Dictionary<RoleFightType, int> { [RoleFightType.RoleFight_Elite] = 150 } };
        var elite = FromRecord(Role($"mRoleType=1 mPassiveID={Passive(901, 0, 0, 500)}"), left: false, step: 1);
        Assert.Equal((life, life), (elite.MaxHP, elite.NowHP));
    }

    [Fact]
    public void Lost_life_passive_follows_every_change()
    {
        var hero = FromRecord(Role($"mPassiveID={Passive(901, 3, (int)ATTR_ATTACK, 2000)}"), step: 1);
        hero.changeHP(6667, 0, hero, false);
        Assert.Equal(1433, hero.Atk);
        hero.changeHP(-9999, 0, hero, false);
        Assert.Equal(100, hero.Atk);
    }

    [Fact]
    public void Island_fight_goes_on_with_saved_life_and_cool_downs()
    {
        (Fight.FightType, Fight.Save) = (FightType_ORV, new(321, new Dictionary<int, int> { [Skill] = 55 }));
        var fury = Passive(901, 3, (int)ATTR_ATTACK, 1000);
        var hero = FromRecord(Role($"mSkillAtkInfo={Attack(Skill, "mCDTime=200", Hit())} mPassiveID={fury}"), step: 1, skills: 1);
        Assert.Equal((321, 55, 140), (hero.NowHP, hero.SkillCDList[0].mCDTime, hero.SkillCDList[0].mCDMaxTime));
        Assert.Equal(100 + 967, hero.Atk);
    }

    [Fact]
    public void Dungeon_states_go_to_the_other_side_but_not_to_its_boss()
    {
        Fight.NowDungeonInfo = new() { mEnemyStateList = [StateRow(StateType.State_ChangeAtk, "mChangePer=20").mID] };
        Assert.Equal((100, 120, 100), (Hero().Atk, Enemy().Atk, Enemy(role: "mRoleType=2").Atk));
    }
}
