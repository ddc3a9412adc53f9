namespace Veloria.Client;

/// <summary>Celebrates a hero's new step or training level.</summary>
public sealed class LevelRoleUI : HeroCelebration<LevelRoleUI>
{
    public GrowthPages pages = null!;

    static readonly PressTable<LevelRoleUI> releases = new PressTable<LevelRoleUI>().On("CloseUIBtn", static ui => ui.Leave());

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        pages.Hide();
    }

    public void SetStepUpInfo(List<int> preAttrs, List<int> curAttrs, string skillOpenStr) =>
        pages.ShowStep(preAttrs, attribute => curAttrs[(int)attribute], skillOpenStr);

    public void SetPracticeUpInfo(int curLv) => pages.ShowTraining(curLv);
}
