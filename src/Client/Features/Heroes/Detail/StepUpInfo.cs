namespace Veloria.Client;

/// <summary>What the next step costs and brings.</summary>
public sealed class StepUpInfo : Component
{
    const int Title = 1534;
    const string Lacking = "[ff0000]";

    [FromLayout] UILabel titleLabel = null!, currentStepLabel = null!, nextStepLabel = null!, skillOpenLabel = null!;
    [FromLayout] UILabel stepUpNeedLvLabel = null!, soulStoneNumLabel = null!, stepPropNumLabel = null!, needGoldNumLabel = null!;
    public AttributeRows attributes = null!;
    [FromLayout] ItemBase soulStone = null!;
    [FromLayout] MobUIClickButton stepUpOkBtn = null!;
    [FromLayout] SceneObject expendSoulGo = null!;
    [FromLayout] UIGrid costs = null!;

    static GameClient Client => GameClient.Instance;

    public void SetStepUpInfo(int heroId)
    {
        if (!Client.HeroData.TryGetValue(heroId, out var hero)) return;
        var price = HeroGrowth.PriceOfStep(heroId, hero.Step());
        var soul = HeroGrowth.SoulOf(heroId);
        titleLabel.text = Dialogs.Text(Title, ("$", RoleTable.Instance.getRoleData(heroId)?.mName ?? ""));
        currentStepLabel.text = Digits(hero.Step());
        nextStepLabel.text = Digits(hero.Step() + 1);
        stepPropNumLabel.text = new Cost(Global.roleStepItemId, null, price.Material).OwnOfNeed(Lacking);
        needGoldNumLabel.text = Coloured(price.Gold, Client.Holds(Currencies.Gold) >= price.Gold);
        expendSoulGo.Active = price.Souls > 0;
        costs.maxPerLine = expendSoulGo.Active ? 4 : 3;
        costs.Reposition();
        soulStoneNumLabel.text = new Cost(soul, null, price.Souls).OwnOfNeed(Lacking);
        soulStone.ItemBaseInit(ItemInfoTable.Instance.getItemData(soul), 0, false, false);
        stepUpNeedLvLabel.text = $"{Coloured(hero.Level(), hero.Level() >= price.Level)}/{Digits(price.Level)}";
        skillOpenLabel.text = SkillOfStep(heroId, hero.Step() + 1);
        stepUpOkBtn.ShowObstacle(RoleInfoUI.ReasonOf(HeroGrowth.ObstacleToStep(hero, Client.Holds)));
    }

    static string Coloured(int number, bool enough) => $"{(enough ? Cost.Enough : Lacking)}{Digits(number)}[-]";

    /// <summary>Name and description of the passive skill that a step opens; empty for none.</summary>
    public static string SkillOfStep(int heroId, int step) =>
        HeroTexts.Skill(HeroGrowth.PassiveSkills(heroId).ElementAtOrDefault(step - 1));

    public void HeroFullResponse(PBFullHeroInfo hero)
    {
        attributes.SetValues(hero.attrs);
        attributes.SetExtras(attr => "  + " + Digits(GetAttrsAppend(hero.hid, attr)));
    }

    public static long GetAttrsAppend(int hid, RoleATTR attr)
    {
        var step = Client.HeroData[hid].Step();
        if (NewStepLevelupTable.Instance.GetNewStepLevelup(step + 1) == null) return 0;
        return HeroMath.OfStep(hid, attr, step + 1) - HeroMath.OfStep(hid, attr, step);
    }
}
