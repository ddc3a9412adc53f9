namespace Veloria.Client;

/// <summary>Celebrates a pet's new step.</summary>
public sealed class LevelPetUI : Celebration<LevelPetUI>
{
    [FromLayout] ShowPetModel model = null!;
    [FromLayout] GrowthPages pages = null!;

    int MID;

    static readonly PressTable<LevelPetUI> releases = new PressTable<LevelPetUI>().On("CloseUIBtn", static ui => ui.Leave());

    protected override WindowModel Figure => model;

    public static void Open(PetInfo pet)
    {
        Instance.MID = pet.mId;
        UIManager.Instance.OpenUI(UIName.LEVEL_PET_UI);
        Instance.SetStepUpInfo(pet);
    }

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        pages.Hide();
    }

    protected override void ShowFigure() => model.AddShowModel(MID, true);

    void SetStepUpInfo(PetInfo pet)
    {
        if (Client.PetData.GetValueOrDefault(pet.mId) is not { } own) return;
        var before = PetAttributes.Of(pet, own.Step() - 1, own.Level(), Client.PetFates);
        var after = PetAttributes.Of(pet, own.Step(), own.Level(), Client.PetFates);
        var unlocked = PetAttributes.Skills(pet.mId).FirstOrDefault(skill => skill.Step == own.Step()).Skill;
        pages.ShowStep(
            [.. PetTexts.Main.Select(attribute => before.GetValueOrDefault(attribute))], attribute => after.GetValueOrDefault(attribute),
            HeroTexts.Skill(unlocked));
    }

    /// <summary>Pets have no training yet, so nothing leads to this page.</summary>
    public void SetPracticeUpInfo(int curLv) => pages.ShowTraining(curLv);
}
