using protobuf;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Rules.Heroes;

public sealed class HeroAttributesTests : TableTest
{
    const int Hero = 7, Helper = 8, Front = 1, Life = (int)RoleATTR.ATTR_LIFE, Critical = (int)RoleATTR.ATTR_CRITICAL;

    /// <summary>A hero of the front row with a base life of 1200, and a helper with twice that.</summary>
    public HeroAttributesTests()
    {
        foreach (var (key, value) in ((int, int)[])[(0, 1000), (1, 800), (2, 100)]) LoadRow(GlobalValueTable.Instance, ("mID", key), ("mGlobalValue", value));
        LoadRow(RoleTable.Instance, ("mID", Hero), ("mHeroType", Front), ("mAttrID", 3), ("mGrow", 12), ("mAwakeID", 7), ("mPassiveID", 5), ("mMoveSpeed", 400));
        LoadRow(RoleTable.Instance, ("mID", Helper), ("mAttrID", 3), ("mGrow", 24));
        Load(RoleAttrTable.Instance, string.Join('|', [3, 1000, .. new int[2], 300, .. new int[20], 10000, 0, 0]));
    }

    static PBBaseHeroInfo Record(int hid, int step = 0, PBPropsInfo? piece = null) => new() { hid = hid, bases = { 0, step }, props = { piece ?? new() } };

    static Roster RosterOf(int[] team, int[] aid, params PBBaseHeroInfo[] heroes) => new(heroes.ToDictionary(hero => hero.hid), team, aid);

    static List<int> Alone(PBBaseHeroInfo hero) => HeroAttributes.Of(hero, RosterOf([], [], hero));

    /// <summary>Each source adds another amount, so that none can be missing or stand in for another.</summary>
    [Fact]
    public void Every_kind_of_hero_growth_adds_to_the_attributes()
    {
        LoadRow(NewStepLevelupTable.Instance, ("mID", 2), ("mStepValue", 3500));
        LoadRow(RoleAwakenTable.Instance, ("mID", 710), ("mAttr", 1000), ("mAppendAttrs1.a", 103), ("mAppendAttrs1.b", 100));
        LoadRow(RoleAwakeInnateSkillTable.Instance, ("mID", 10), ("mInnateSkillAttr1.a", 103), ("mInnateSkillAttr1.b", 400));
        LoadRow(PassiveSkillTable.Instance, ("mID", 5), ("mPassiveSkill1", 901), ("mPassiveSkill2", 902), ("mPassiveSkill3", 901));
        LoadRow(SkillDetailInfoTable.Instance, ("mID", 901), ("mSkillPer", 3));
        LoadRow(SkillDetailInfoTable.Instance, ("mID", 902), ("mSkillPer", 3), ("mSkillAutoType", 3));
        foreach (var skill in (int[])[901, 902]) LoadRow(SkillLevelInfoTable.Instance, ("mID", skill), ("mSkill", 7));
        LoadRow(RolePracticeTable.Instance, ("mID", 1), ("mPracticeInfoList1.a", 103), ("mPracticeInfoList1.b", 200));
        LoadRow(EquipBaseTable.Instance, ("mID", 71), ("stepId", 1));
        LoadRow(EquipStepTable.Instance, ("mID", 11), ("mQuailtyValue", 11500));
        LoadRow(EquipIntensifyTable.Instance, ("mID", 10), ("mIntensifyList1", 1000));
        LoadRow(EquipRefineTable.Instance, ("mID", 4), ("mRefineInfoList1.a", 3), ("mRefineInfoList1.b", 50));
        Assert.Empty(Problems);
        var attributes = Alone(new()
        {
            hid = Hero, bases = { 10, 2, 2, 0, 0 }, levels = { new PBLevelInfo { level = 10 }, new PBLevelInfo { level = 1 } },
            props = { new PBPropsInfo { strLevel = 10, step = 1, refineLevel = 4 } },
        });
        // Base 1200; level 960, step 420, foster 24, three lines of one piece 414, awakening 120;
        // all of it + 2% for training, 1% for the star and 4% for its innate skill.
        Assert.Equal(3357, attributes[Life]);
        // 300 of its own, 50 from refining, 7 from the one open passive skill that raises attributes.
        Assert.Equal(357, attributes[Critical]);
        Assert.Equal(400, attributes[(int)RoleATTR.ATTR_MOVE_SPEED]);
    }

    [Theory]
    [InlineData(4, 5, 300)]
    [InlineData(5, 3, 300)]
    [InlineData(5, 4, 311)]
    [InlineData(5, 5, 811)]
    public void Relic_powers_need_step_five_and_their_refinement(int step, int refinement, int critical)
    {
        LoadRow(EquipArtifactsTable.Instance, ("mID", 1), ("mList1.level", 4), ("mList1.attribute", 3), ("mList1.value", 11),
            ("mList2.level", 5), ("mList2.attribute", 3), ("mList2.value", 500));
        Assert.Equal(critical, Alone(Record(Hero, piece: new() { step = step, refineLevel = refinement }))[Critical]);
    }

    [Theory]
    [InlineData(0, 50, 36)] // half of the first star's 600
    [InlineData(1, 0, 108)]
    [InlineData(1, 25, 118)] // 117.6 is rounded, not cut
    [InlineData(5, 99, 900)] // nothing accrues beyond the last star
    public void Gear_stars_add_to_each_line_of_their_piece(int stars, int experience, int perLine)
    {
        LoadRow(EquipBaseTable.Instance, ("mID", 71));
        Load(EquipUpstarAttributeTable.Instance, "1|600|300|900|800|400|2100|1000|500|3600|1200|600|5400|1400|700|7500");
        LoadRow(EquipUpstarProbabilityTable.Instance, ("mID", 1), ("mTotalExp", 100));
        LoadRow(EquipUpstarProbabilityTable.Instance, ("mID", 2), ("mTotalExp", 250));
        Assert.Equal(1200 + 3 * perLine, Alone(Record(Hero, piece: new() { star = stars, starExp = experience }))[Life]);
    }

    [Fact]
    public void Each_line_of_gear_is_cut_after_every_factor()
    {
        LoadRow(EquipBaseTable.Instance, ("mID", 71), ("stepId", 1));
        LoadRow(EquipStepTable.Instance, ("mID", 10), ("mQuailtyValue", 19000));
        LoadRow(EquipIntensifyTable.Instance, ("mID", 1), ("mIntensifyList1", 16));
        // 1.92 becomes 1, and 1.9 again 1; cut once at the end, the three lines would give 10.
        Assert.Equal(1203, Alone(Record(Hero, piece: new() { strLevel = 1 }))[Life]);
    }

    [Fact]
    public void Level_gains_are_cut_once_from_the_uncut_base()
    {
        LoadRow(GlobalValueTable.Instance, ("mID", 0), ("mGlobalValue", 1));
        // The base is 1.2: cut first, 100 levels would give 8.
        Assert.Equal(1 + 9, Alone(new() { hid = Hero, levels = { new PBLevelInfo { level = 100 } } })[Life]);
    }

    [Theory]
    [InlineData(71, "8;9", new[] { 8 }, 1200)]
    [InlineData(71, "8;9", new[] { 8, 9 }, 1380)]
    [InlineData(71, "8;0", new[] { 8 }, 1380)] // 0 is no partner
    [InlineData(71, "8;-1;9", new[] { 8 }, 1380)] // the list ends at the negative number
    [InlineData(72, "8", new[] { 8 }, 1200)] // behind a missing row
    public void A_fate_counts_once_all_its_partners_are_owned(int id, string partners, int[] others, int life)
    {
        LoadRow(FateInfoTable.Instance, ("mID", id), ("mRoleList", partners), ("mFateAddInfoList1.a", 103), ("mFateAddInfoList1.b", 1500));
        var roster = RosterOf([Hero], [], [Record(Hero), .. others.Select(hid => Record(hid))]);
        Assert.Equal(life, HeroAttributes.Of(Record(Hero), roster)[Life]);
    }

    [Theory]
    [InlineData(Front, 103, true, 1272)] // 500 + 5 steps × 20
    [InlineData(AidBonuses.AllRows, 103, true, 1272)]
    [InlineData(2, 103, true, 1200)]
    [InlineData(Front, 103, false, 1200)]
    [InlineData(Front, 100, true, 1200 + 600 * 24)] // points are worth what they are to the helper
    public void Aid_reaches_the_team_heroes_of_its_row(int row, int type, bool inTeam, int life)
    {
        LoadRow(AidHeroTable.Instance, ("mId", Helper), ("mHeroType", row), ("mAttrType", type), ("mAttrNum", 500), ("mStepAppend", 20));
        var roster = RosterOf(inTeam ? [Hero] : [], [new AidEntry(Helper, 0).Code], Record(Hero), Record(Helper, step: 5));
        Assert.Equal(life, HeroAttributes.Of(Record(Hero), roster)[Life]);
    }

    [Fact]
    public void Aid_totals_keep_the_order_of_the_slots_and_skip_strangers()
    {
        foreach (var (hid, type, value) in ((int, int, int)[])[(1, 104, 10), (2, 103, 20), (3, 104, 40), (4, 103, 80)])
            LoadRow(AidHeroTable.Instance, ("mId", hid), ("mHeroType", Front), ("mAttrType", type), ("mAttrNum", value));
        var owned = RosterOf([], [], Record(1), Record(2), Record(3), Record(5)).Heroes;
        Assert.Equal([new(104, 50), new(103, 20)], AidBonuses.ForRow(Front, [1, 0, 2, 3, 4, 5], owned).ToList());
    }

    [Fact]
    public void Power_counts_the_team_and_what_refining_adds_to_its_chances()
    {
        LoadRow(EquipRefineTable.Instance, ("mID", 4), ("mRefineInfoList1.a", 3), ("mRefineInfoList1.b", 4000));
        Assert.Equal(60, HeroAttributes.Power(RosterOf([Hero], [], Record(Hero), Record(Helper))));
        Assert.Equal(66, HeroAttributes.Power(RosterOf([Hero], [], Record(Hero, piece: new() { refineLevel = 4 }))));
    }
}
