namespace Veloria.Client;

/// <summary>The page on which a pet is fed: its values now and a level later, and what that level costs.</summary>
public sealed class PetLevelInfoUI : Component
{
    /// <summary>The levels that the second button asks for.</summary>
    public const int Several = 5;
    const int ThisLevel = 1109, NextLevel = 1110, LevelsTake = 24002;

    [FromLayout] UILabel curLvLab = null!, nextLvLab = null!, curAttrLab = null!, nextAttrLab = null!;
    [FromLayout] UILabel expendGoldLab = null!, expendPropLab = null!;
    [FromLayout] UILabel severalCaption = null!, severalGoldLab = null!, severalPropLab = null!;
    [FromLayout] UIGrid prices = null!;
    [FromLayout] MobUIClickButton upBtn = null!, up5Btn = null!;
    [FromLayout] SceneObject expend = null!, several = null!, levelUpMessage = null!;

    public void SetLevelInfo(PetInfo pet, PBPetInfo own)
    {
        var level = own.Level();
        var grows = own.Level() < PetGrowth.MaxLevel;
        curLvLab.text = Dialogs.Text(ThisLevel) + level;
        curAttrLab.text = PetTexts.MainAttributes(pet, own.Step(), level);
        nextLvLab.text = grows ? Dialogs.Text(NextLevel) + (level + 1) : "";
        nextAttrLab.text = grows ? PetTexts.MainAttributes(pet, own.Step(), level + 1) : "";
        expend.Active = grows;
        levelUpMessage.Active = !grows;
        if (PetGrowth.PriceOfLevel(pet, level) is not var (gold, food)) return;
        ShowPrice(expendGoldLab, expendPropLab, gold, food);
        var obstacle = PetUI.ReasonOf(PetGrowth.LevelObstacle(pet, level, GameClient.Instance.PlayerInfo.level, GameClient.Instance.Holds));
        foreach (var button in (ReadOnlySpan<MobUIClickButton>)[upBtn, up5Btn]) button.ShowObstacle(obstacle);
        (var levels, gold, food) = PetGrowth.Feed(pet, level, GameClient.Instance.PlayerInfo.level, Several, GameClient.Instance.Holds);
        several.Active = levels > 1;
        prices.maxPerLine = several.Active ? 2 : 1;
        prices.Reposition();
        severalCaption.text = Dialogs.Text(LevelsTake, ("$", levels));
        ShowPrice(severalGoldLab, severalPropLab, gold, food);
    }

    static void ShowPrice(UILabel goldLabel, UILabel foodLabel, int gold, int food)
    {
        goldLabel.text = PetTexts.GoldPrice(gold);
        GameClient.Instance.SetItemNumColor(foodLabel, food, Global.PetLevelUpId);
    }
}
