namespace Veloria.Client;

/// <summary>Celebrates a hero's new step or training level.</summary>
public sealed class LevelRoleUI : HeroCelebration<LevelRoleUI>
{
    const int TrainingLevel = 1555;

    public SceneObject stepUpPage = null!, practiceUpPage = null!;
    public AttributeRows attributes = null!;
    public UILabel skillOpenLabel = null!, practiceLvLabel = null!;
    public RolePracticeLevel practiceLabel = null!;

    static readonly PressTable<LevelRoleUI> releases = new PressTable<LevelRoleUI>().On("CloseUIBtn", static ui => ui.Leave());

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        stepUpPage.Active = practiceUpPage.Active = false;
    }

    public void SetStepUpInfo(List<int> preAttrs, List<int> curAttrs, string skillOpenStr)
    {
        stepUpPage.Active = true;
        attributes.SetValues(preAttrs);
        attributes.SetExtras(attribute => Digits(curAttrs[(int)attribute]));
        skillOpenLabel.text = skillOpenStr;
    }

    public void SetPracticeUpInfo(int curLv)
    {
        practiceUpPage.Active = true;
        practiceLvLabel.text = Dialogs.Text(TrainingLevel, ("$", curLv));
        practiceLabel.SetPracticeGrid(curLv);
    }
}
