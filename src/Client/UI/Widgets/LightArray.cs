namespace Veloria.Client;

/// <summary>A hero's place on the home screen.</summary>
public sealed class LightArray : Component
{
    public UILabel? ShowLabel;

    /// <summary>Makes the button pulse that adds a hero.</summary>
    public Tween? AddBtnTS;
    public SceneObject? LabelParent, AddBtn;
}
