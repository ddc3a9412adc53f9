using protobuf;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Rules;

public sealed class HeroAttributesTests : TableTest
{
    /// <summary>Each source adds another amount, so that none can be missing or stand in for another.</summary>
    [Fact]
    public void Everything_done_for_a_hero_adds_its_share()
    {
        foreach (var (key, value) in ((int, int)[])[(0, 1000), (1, 800), (2, 100)]) LoadRow(GlobalValueTable.Instance, ("mID", key), ("mGlobalValue", value));
        LoadRow(RoleTable.Instance, ("mID", 7), ("mAttrID", 3), ("mGrow", 12), ("mAwakeID", 7), ("mPassiveID", 5), ("mMoveSpeed", 400));
        Load(RoleAttrTable.Instance, string.Join('|', [3, 1000, .. new int[2], 300, .. new int[20], 10000, 0, 0]));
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
        LoadRow(EquipArtifactsTable.Instance, ("mID", 1), ("mList1.level", 4), ("mList1.attribute", 3), ("mList1.value", 11),
            ("mList2.level", 5), ("mList2.attribute", 3), ("mList2.value", 500));
        Assert.Empty(Problems);
        var attributes = HeroAttributes.Of(new()
        {
            hid = 7, bases = { 10, 2, 2, 0, 0 }, levels = { new PBLevelInfo { level = 10 }, new PBLevelInfo { level = 1 } },
            props = { new PBPropsInfo { strLevel = 10, step = 1, refineLevel = 4 } },
        });
        // Base 1200; level 960, step 420, finesse 24, three lines of one piece 414, awakening 120;
        // all of it + 2% for training, 1% for the star and 4% for its innate skill.
        Assert.Equal(3357, attributes[(int)RoleATTR.ATTR_LIFE]);
        // 300 of its own, 50 from refining, 11 from the relic power that it woke, 7 from the one open passive skill that raises attributes.
        Assert.Equal(368, attributes[(int)RoleATTR.ATTR_CRITICAL]);
        Assert.Equal(400, attributes[(int)RoleATTR.ATTR_MOVE_SPEED]);
    }
}
