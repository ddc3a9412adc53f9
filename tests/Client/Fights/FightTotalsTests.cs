using Veloria.Client;
using Veloria.Tables;

namespace Veloria.Tests.Client.Fights;

public sealed class FightTotalsTests : DirectorTest
{
    [Theory]
    [InlineData(39, "3 hits")]
    [InlineData(40, "1 hit")]
    public void A_chain_of_hits_breaks_after_40_steps_without_one(int pause, string shown)
    {
        Step(hits: 2);
        for (var i = 0; i < pause; i++) Step(hits: 0);
        Step(hits: 1);
        Assert.Equal(shown, $"{RoleControl.Instance.m_HitLable.text} {RoleControl.Instance.hitWord.text}");

        static void Step(int hits)
        {
            for (var i = 0; i < hits; i++) Director.addHit();
            Director.setHit();
        }
    }

    [Theory]
    [InlineData(true, 1, 30, 0)]
    [InlineData(true, 2, 0, -30)]
    [InlineData(false, 1, 0, 30)]
    [InlineData(false, 2, -30, 0)]
    [InlineData(true, 0, 0, 0)]
    public void A_team_passive_strengthens_its_own_side_or_weakens_the_other(bool mine, int kind, long own, long other)
    {
        const int Skill = 987654, Slot = 2;
        HeadlessGame.AddRows(SkillLevelInfoTable.Instance, $"mID={Skill} mSkill=10;30");
        Director.AddPassiveSkillInfo(mine, new(RowReader.Blank) { mID = Skill, mSkillAutoType = kind, mSkillPer = Slot }, level: 2);
        Assert.Equal((own, other), (Director.MyPassiveSkill.m_ATTR[Slot], Director.EnemyPassiveSkill.m_ATTR[Slot]));
    }
}
