namespace Veloria.Client;

public enum LevelRoleUI_ShowType { STAR, STEP }

/// <summary>Celebrates a hero's new star, or a step with the skill or fate that it opens. It is filled after it has opened.</summary>
public sealed class LevelRoleUI1 : HeroCelebration<LevelRoleUI1>
{
    LevelRoleUI_ShowType showType;
    [FromLayout] StarInfoSet1 starInfoSet = null!;
    [FromLayout] StepInfoSet1 stepInfoSet = null!;

    static readonly PressTable<LevelRoleUI1> releases = new PressTable<LevelRoleUI1>().On("CloseUI", static ui => ui.Leave());

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public void SetStarInfo(int RoleId, int lastStar, int curStar)
    {
        if (Choose(RoleId, LevelRoleUI_ShowType.STAR) is { } role) starInfoSet.Show(role, lastStar, curStar);
    }

    public void SetStepInfo(int RoleId, int lastStep, int curStep, int lastFightpoint, int curFightpoint, bool isNewSkill, int newSkillId, bool isNewYuan)
    {
        if (Choose(RoleId, LevelRoleUI_ShowType.STEP) is not { } role) return;
        stepInfoSet.Show(role, lastStep, curStep, lastFightpoint, curFightpoint);
        if (isNewSkill) stepInfoSet.ShowSkill(newSkillId);
        else if (isNewYuan) stepInfoSet.ShowFate(role, curStep);
    }

    RoleData? Choose(int hero, LevelRoleUI_ShowType set)
    {
        MID = hero;
        showType = set;
        starInfoSet.Owner.Active = set == LevelRoleUI_ShowType.STAR;
        stepInfoSet.Owner.Active = set == LevelRoleUI_ShowType.STEP;
        return RoleTable.Instance.getRoleData(hero);
    }

    public override void _LevelRoleUIPlayAnim()
    {
        base._LevelRoleUIPlayAnim();
        var set = showType == LevelRoleUI_ShowType.STEP ? stepInfoSet.Owner : starInfoSet.Owner;
        foreach (var tween in set.Components.OfType<Tween>()) tween.Replay();
    }
}

public sealed class StarInfoSet1 : Component
{
    [FromLayout] UISprite heroIconlast = null!, heroIconcur = null!;
    [FromLayout] SetStar starLast = null!, starCur = null!;

    public void Show(RoleData role, int lastStar, int curStar)
    {
        heroIconlast.SetHead(role.mHeadID);
        heroIconcur.SetHead(role.mHeadID);
        starLast.SetHeroStar(lastStar);
        starCur.SetHeroStar(curStar);
    }
}

public sealed class StepInfoSet1 : Component
{
    const int NewSkill = 91, NewFate = 452, FateLine = 391, FateBonuses = 392, SecondFateStep = 8, ThirdFateStep = 12;

    [FromLayout] UISprite heroIconlast = null!, heroIconcur = null!, heroIconFrame1 = null!, heroIconFrame2 = null!, skillIcon = null!, yuanIcon = null!;
    [FromLayout] UILabel heroNamelast = null!, heroNamecur = null!, heroSteplast = null!, heroStepcur = null!, powerLast = null!, powerCur = null!;
    [FromLayout] UILabel titleLabel = null!, skillDes = null!;

    /// <summary>The description with its own backdrop.</summary>
    [FromLayout] SceneObject skillRoot = null!;
    [FromLayout] SceneObject skillIconParent = null!, yuanIconParent = null!;

    public void Show(RoleData role, int lastStep, int curStep, int lastPower, int curPower)
    {
        heroIconlast.SetHead(role.mHeadID);
        heroIconcur.SetHead(role.mHeadID);
        heroNamelast.text = heroNamecur.text = role.mName;
        heroSteplast.text = "+" + Digits(lastStep);
        heroStepcur.text = "+" + Digits(curStep);
        powerLast.text = Digits(lastPower);
        powerCur.text = Digits(curPower);
        UIManager.Instance.SetHeroBG(lastStep, heroIconFrame1);
        UIManager.Instance.SetHeroBG(curStep, heroIconFrame2);
        skillRoot.Active = false;
    }

    public void ShowSkill(int id)
    {
        if (SkillDetailInfoTable.Instance.getSkillDetailData(id) is not { } skill) return;
        skillIcon.SetPicture(skill.mAtlas, Digits(id));
        Describe(skillIcon, Dialogs.Text(NewSkill) + skill.mSkillName, skill.mSkillDescript.Replace("_T", Digits(skill.mSkillCD)));
    }

    public void ShowFate(RoleData role, int step)
    {
        var slot = step switch { SecondFateStep => 1, ThirdFateStep => 2, _ => 0 };
        if (YuanTable.Instance.getYuanData(role.mID)?.mYRoleDic[slot] is not { } fate) return;
        if (RoleTable.Instance.getRoleData(fate.mYRoleID) is not { } partner) return;
        yuanIcon.SetHead(partner.mHeadID);
        var line = Dialogs.Text(FateLine, ("NpcName", partner.mName), ("RoleName", role.mName), ("Property", Dialogs.Text(FateBonuses + slot)));
        Describe(yuanIcon, Dialogs.Text(NewFate) + partner.mName, $"{fate.mYRoleInfo}\n{line}");
    }

    void Describe(UISprite icon, string title, string words)
    {
        skillRoot.Active = true;
        (skillIconParent.Active, yuanIconParent.Active) = (icon == skillIcon, icon == yuanIcon);
        titleLabel.text = title;
        skillDes.text = words;
    }
}
