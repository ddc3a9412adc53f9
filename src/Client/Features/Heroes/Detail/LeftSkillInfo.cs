namespace Veloria.Client;

/// <summary>A hero's active skills, and the passive ones that its steps open.</summary>
public sealed class LeftSkillInfo : Component
{
    [FromLayout] UIGrid initiativeSkillGrid = null!;
    [FromLayout] UITable passivitySkillTable = null!, skillLists = null!;
    [FromLayout] SceneObject skillItemObj = null!, passivitySkillObj = null!;

    public void SetSkillData(int heroId)
    {
        if (RoleTable.Instance.getRoleData(heroId) is not { } role) return;
        var hero = GameClient.Instance.HeroData[heroId];
        initiativeSkillGrid.Fill(skillItemObj, role.mSkillAtkInfo.Zip(hero.skills).Index(),
            (cell, skill) => cell.Get<RoleInfoSkillItem>()!.SetSkillInfo(skill.Item.First, 1, skill.Index, heroId, skill.Item.Second),
            static skill => $"SkillItem{skill.Index}");
        passivitySkillTable.Fill(passivitySkillObj, HeroGrowth.PassiveSkills(heroId).Take(HeroGrowth.MaxStep(heroId)).Index(),
            (row, skill) => row.Get<RoleInfoPassiveSkillItem>()!.SetSkillInfo(skill.Item, skill.Index + 1, skill.Index < hero.Step()));
        skillLists.Reposition();
    }
}
