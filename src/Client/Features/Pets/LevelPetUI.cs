namespace Veloria.Client;

/// <summary>Celebrates a pet's new step. The opener sets <see cref="MID"/> first, and the contents after it has opened.</summary>
public sealed class LevelPetUI : Celebration<LevelPetUI>
{
    const int TrainingLevel = 1555;

    public ShowPetModel model = null!;
    public SceneObject stepUpPage = null!, practiceUpPage = null!;
    public AttributeRows attributes = null!;
    public UILabel skillOpenLabel = null!, practiceLvLabel = null!;
    public RolePracticeLevel practiceLabel = null!;

    [Fresh] public int MID;

    static readonly PressTable<LevelPetUI> releases = new PressTable<LevelPetUI>().On("CloseUIBtn", static ui => ui.Leave());

    protected override WindowModel Figure => model;

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        stepUpPage.Active = practiceUpPage.Active = false;
    }

    protected override void ShowFigure() => model.AddShowModel(MID, true);

    public void SetStepUpInfo(PetInfo pet)
    {
        var client = GameClient.Instance;
        if (client.PetData.GetValueOrDefault(pet.mId) is not { } own) return;
        stepUpPage.Active = true;
        var before = PetAttributes.Of(pet, own.Step() - 1, own.Level(), client.PetFates);
        var after = PetAttributes.Of(pet, own.Step(), own.Level(), client.PetFates);
        attributes.SetValues([.. PetTexts.Main.Select(attribute => before.GetValueOrDefault(attribute))]);
        attributes.SetExtras(attribute => Digits(after.GetValueOrDefault(attribute)));
        var unlocked = PetAttributes.Skills(pet.mId).FirstOrDefault(skill => skill.Step == own.Step()).Skill;
        skillOpenLabel.text = SkillDetailInfoTable.Instance.getSkillDetailData(unlocked) is { } row ? $"{row.mSkillName}\n{row.mSkillDescript}" : "";
    }

    /// <summary>Pets have no training yet, so nothing leads to this page.</summary>
    public void SetPracticeUpInfo(int curLv)
    {
        practiceUpPage.Active = true;
        practiceLvLabel.text = Dialogs.Text(TrainingLevel, ("$", curLv));
        practiceLabel.SetPracticeGrid(curLv);
    }
}
