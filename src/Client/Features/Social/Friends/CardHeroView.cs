namespace Veloria.Client;

/// <summary>A hero of another player's team.</summary>
public sealed class CardHeroView : Component
{
    const int TopStep = 1535, StarsAndLevel = 3201;

    [FromLayout] UILabel roleLevel = null!, roleLife = null!, roleAttack = null!, roleDefend = null!, roleStepLevel = null!;
    [FromLayout] UILabel roleName = null!, roleIntroduce = null!, roleGrowUp = null!, roleStarInfo = null!;
    [FromLayout] UISprite roleQuilty = null!, roleStandPos = null!;
    [FromLayout] ShowModel roleModel = null!;
    [FromLayout] UIGrid roleEquips = null!;
    [FromLayout] SceneObject roleEquipBase = null!, starInfoObj = null!;
    [FromLayout] JewelBase roleLeftJewel = null!, roleRightJewel = null!;
    [FromLayout] SetStar roleStarSprites = null!;

    public void SetRoleInfo(PBHeroProfile hero)
    {
        if (RoleTable.Instance.getRoleData(hero.hid) is not { } role) return;
        Owner.Active = true;
        roleLevel.text = Digits(hero.level);
        roleLife.text = Digits(hero.life);
        roleAttack.text = Digits(hero.attack);
        roleDefend.text = Digits(hero.defend);
        if (hero.step >= 0)
        {
            var top = hero.step == HeroGrowth.MaxStep(hero.hid) ? Dialogs.Text(TopStep) : "";
            roleStepLevel.text = LeftDetialInfo.StepText(hero.step) + top;
            roleName.text = WithPlus(role.mName, hero.step) + top;
        }
        roleIntroduce.text = role.mInfo;
        roleStandPos.SetRow(role.mHeroType);
        roleQuilty.SetQuality(role);
        roleGrowUp.text = Digits(role.mGrow);
        roleModel.AddShowModel(hero.hid, "RoleUI/", hero.suits);
        roleEquips.Fill(roleEquipBase, hero.props.Index(), (cell, slot) =>
        {
            if (GearMath.Piece(hero.hid, slot.Index) is { } row)
                cell.GetBelow<EquipBaseUI>(inactive: true)!.Init(slot.Item.strth, row, slot.Item.step, 0);
        }, static slot => $"equipBase_{slot.Index}");
        ShowJewel(roleLeftJewel, hero.jewels.ElementAtOrDefault(0));
        ShowJewel(roleRightJewel, hero.jewels.ElementAtOrDefault(1));
        SetStarShow(hero.star);
    }

    void SetStarShow(int star)
    {
        starInfoObj.Active = star >= 1;
        var (stars, level) = Math.DivRem(star, Awakening.StatesOfStar);
        roleStarSprites.SetHeroStar(stars, roleStarSprites.StarGroup.Length);
        roleStarInfo.text = Dialogs.Text(StarsAndLevel, ("_star", stars), ("_level", level));
    }

    static void ShowJewel(JewelBase cell, PBJewelProfile? jewel)
    {
        if (jewel is { baseId: not 0 } && JewelTable.Instance.GetJewelInfo(jewel.baseId) is { } row) cell.Init(jewel, row, needTips: false);
        else cell.SetEmpty(canFill: false);
    }
}
