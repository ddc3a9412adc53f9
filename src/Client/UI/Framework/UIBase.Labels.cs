using System.Globalization;

namespace Veloria.Client;

partial class UIBase
{
    const string TextName = "FontLab_", TextNameToo = "Fontlab_";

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
            if (TextIdOf(label.Owner.Name) is { } id) label.text = FontInfoTable.Instance.getFont(id);
        }
    }

    /// <summary>The text that a label's name asks for.</summary>
    internal static int? TextIdOf(string name) =>
        (name.StartsWith(TextName, StringComparison.Ordinal) || name.StartsWith(TextNameToo, StringComparison.Ordinal))
        && int.TryParse(name.AsSpan(TextName.Length), NumberStyles.None, CultureInfo.InvariantCulture, out var id) ? id : null;
}
