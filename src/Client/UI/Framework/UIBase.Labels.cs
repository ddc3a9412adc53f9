namespace Veloria.Client;

partial class UIBase
{
    /// <summary>Sizes of all letters for editions whose language needs it, and texts for labels named after one.</summary>
    public void CheckLabel()
    {
        var zoom = GameClient.Instance.Platform switch
        {
            PlatformType.LomenAndroid or PlatformType.LomenIOS or PlatformType.LomenAndroidCard => 1.3f,
            PlatformType.NevaAndroid or PlatformType.NevaIOS or PlatformType.NevaCard => 0.75f,
            _ => 1,
        };
        foreach (var label in Owner.AllBelow<UILabel>())
        {
            label.Owner.Scale *= zoom;
            if (Layouts.TextIdOf(label.Owner.Name) is { } id) label.text = Dialogs.Text(id);
        }
    }
}
