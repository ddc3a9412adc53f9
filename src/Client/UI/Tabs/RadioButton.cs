namespace Veloria.Client;

/// <summary>One tab of a <see cref="RadioButtonGroup"/>.</summary>
public sealed class RadioButton : Component
{
    public SceneObject? selectedGo, defultGo;

    /// <summary>Plays when the tab is newly selected.</summary>
    [FromLayout] Animation? selectAnimation;

    /// <summary>Tells tabs apart that were registered at run time.</summary>
    public int index;

    public void Selected(bool selectState, bool playAnimation)
    {
        defultGo?.Active = !selectState;
        selectedGo?.Active = selectState;
        if (selectState && playAnimation) selectAnimation?.Play();
    }
}
