namespace Veloria.Client;

/// <summary>The right side of a hero's or pet's celebration: a new step, or a new training level.</summary>
public sealed class GrowthPages : Component
{
    const int TrainingLevel = 1555;

    [FromLayout] SceneObject stepUpPage = null!, practiceUpPage = null!, newSkill = null!;
    public AttributeRows attributes = null!;
    [FromLayout] UILabel skillOpenLabel = null!, practiceLvLabel = null!;
    [FromLayout] RolePracticeLevel practiceLabel = null!;

    public void Hide() => stepUpPage.Active = practiceUpPage.Active = false;

    /// <param name="skill">Name and description of the skill that the step opens; empty for none.</param>
    public void ShowStep(IReadOnlyList<int> before, Func<RoleATTR, int> after, string skill)
    {
        stepUpPage.Active = true;
        attributes.SetValues(before);
        attributes.SetExtras(attribute => Digits(after(attribute)));
        newSkill.Active = skill != "";
        skillOpenLabel.text = skill;
    }

    public void ShowTraining(int level)
    {
        practiceUpPage.Active = true;
        practiceLvLabel.text = Dialogs.Text(TrainingLevel, ("$", level));
        practiceLabel.SetPracticeGrid(level);
    }
}
