using System.Globalization;
using System.Numerics;

namespace Veloria.Client;

/// <summary>The page that says what a hero is: level, step, attributes, traits, story and skills.</summary>
public sealed class LeftDetialInfo : Component
{
    const int TopStep = 1535, LevelWord = 1358;

    [FromLayout] UILabel levelLabel = null!, stepLabel = null!, introduceLabel = null!, tipsLab = null!;
    [FromLayout] UIFilledSprite expSprite = null!;
    public AttributeRows attributes = null!;
    [FromLayout] UIGrid introduceGrid = null!;
    [FromLayout] SceneObject intruduceObj = null!, tipsParent = null!, stepUpBtn = null!;
    [FromLayout] LeftSkillInfo skills = null!;
    [FromLayout] UITable table = null!;
    [FromLayout] UIDraggablePanel dragPanel = null!;

    /// <summary>0 when the page has been left since.</summary>
    int shownHero;

    public void SetRoleDetailInfo(int heroId)
    {
        if (RoleTable.Instance.getRoleData(heroId) is not { } role) return;
        var hero = GameClient.Instance.HeroData[heroId];
        UpdateLevel(hero.levels[0]);
        UpdateStep(hero);
        var traits = role.mIntroduceIds.Split(';', StringSplitOptions.RemoveEmptyEntries)
            .Select(static id => CharacteristicInfoTable.Instance.GetCharacteristicData(int.Parse(id, CultureInfo.InvariantCulture)));
        introduceGrid.Fill(intruduceObj, traits.OfType<CharacteristicData>(),
            static (cell, trait) => cell.SetSprite("icon", trait.mIcon), static trait => $"IntroduceItem_{trait.mID}");
        introduceLabel.text = role.mInfo;
        skills.SetSkillData(heroId);
        table.Reposition();
        if (heroId != shownHero) dragPanel.ResetPosition();
        shownHero = heroId;
    }

    protected override void SwitchedOff() => shownHero = 0;

    public void UpdateLevel(PBLevelInfo levelInfo)
    {
        levelLabel.text = Digits(levelInfo.level);
        expSprite.fillAmount = levelInfo.Share();
    }

    public void UpdateStep(PBBaseHeroInfo hero)
    {
        stepUpBtn.Active = hero.Step() < HeroGrowth.MaxStep(hero.hid);
        var step = StepText(hero.Step());
        stepLabel.text = stepUpBtn.Active ? step : step + Dialogs.Text(TopStep);
    }

    public static string StepText(int step)
    {
        var prefixed = GameClient.Instance.Platform is >= PlatformType.LomenAndroid and <= PlatformType.LomenAndroidCard
            or >= PlatformType.NevaAndroid and <= PlatformType.RukoCard;
        return prefixed ? "Lv" + Digits(step) : Digits(step) + Dialogs.Text(LevelWord);
    }

    public void HeroFullResponse(PBFullHeroInfo hero) => attributes.SetValues(hero.attrs);

    public void ShowTips(bool isShow, Vector2 postion, string msg)
    {
        tipsParent.Active = isShow;
        tipsParent.WorldPosition = new(postion, tipsParent.WorldPosition.Z);
        tipsLab.text = msg;
    }
}
