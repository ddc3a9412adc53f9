namespace Veloria.Client;

partial class UIBase
{
    /// <summary>Sizes of all letters for editions whose language needs it, and texts for labels named after one.</summary>
    public void CheckLabel()
    {
        var zoom = Client.Platform switch
        {
            { IsLomen: true } => 1.3f,
            { IsNeva: true } => 0.75f,
            _ => 1,
        };
        foreach (var label in Owner.AllBelow<UILabel>())
        {
            label.Owner.Scale *= zoom;
            if (Layouts.TextIdOf(label.Owner.Name) is { } id) label.text = Dialogs.Text(id);
        }
    }
}
