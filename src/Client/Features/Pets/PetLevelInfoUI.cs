namespace Veloria.Client;

/// <summary>The page on which a pet is fed: its values now and a level later, and what that level costs.</summary>
public sealed class PetLevelInfoUI : Component
{
    const int ThisLevel = 1109, NextLevel = 1110;

    [FromLayout] UILabel curLvLab = null!, nextLvLab = null!, curAttrLab = null!, nextAttrLab = null!;
    [FromLayout] UILabel expendGoldLab = null!, expendPropLab = null!;
    [FromLayout] SceneObject expend = null!, levelUpMessage = null!;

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
        expendGoldLab.text = PetTexts.GoldPrice(gold);
        GameClient.Instance.SetItemNumColor(expendPropLab, food, Global.PetLevelUpId);
    }
}
