using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client.UI;

public sealed class ButtonColourTests : WindowTest
{
    static readonly string[] colours = ["gold", "blue", "green", "red", "violet", "grey"];

    /// <summary>The table of the kit's README: what buttons say, and in which colour.</summary>
    static Dictionary<string, string> Verbs() => (
        from line in File.ReadLines(Path.Combine(AssetStore.BuiltFolder, "layouts/Kit/README.md"))
        let cells = line.Split('|', StringSplitOptions.TrimEntries)
        where cells.Length == 5 && colours.Contains(cells[1])
        from verb in cells[3].Split(", ")
        select (verb, cells[1])).ToDictionary();

    [Fact]
    public void Each_verb_has_one_colour_in_all_layouts()
    {
        var verbs = Verbs();
        Assert.NotEmpty(verbs);
        var store = new AssetStore(Path.GetDirectoryName(Layouts.Folder)!);
        SoundAssets.Provide(store);
        ClientWidgets.Provide(store);
        var faults = (
            from file in Layouts.Files
            let window = store.Load<SceneObject>("UI/" + Path.GetFileNameWithoutExtension(file))
            where window != null
            from button in window.AllBelow<MobUIClickButton>(inactive: true)
            let colour = ColourOf(button.Owner)
            where colour != null
            from label in button.Owner.Children.Select(static child => child.Get<UILabel>()).OfType<UILabel>()
            let caption = CaptionOf(label)
            let verb = verbs.Keys.Where(verb => BeginsWith(caption, verb)).MaxBy(static verb => verb.Length)
            where verb != null && verbs[verb] != colour
            select $"{file}: '{caption}' ({button.Owner.Name}) is {colour}, '{verb}' is {verbs[verb]}").ToArray();
        Assert.True(faults.Length == 0, string.Join('\n', faults));
    }

    static string? ColourOf(SceneObject button) =>
        button.Children.Select(static child => child.Get<UISlicedSprite>()?.spriteName.Split('-')).FirstOrDefault(static name => name is ["btn" or "small", _])?[1];

    /// <summary>Labels named after a text get it when their window is first opened.</summary>
    static string CaptionOf(UILabel label) =>
        label.Owner.Name.Split('_') is ["FontLab", var id] && int.TryParse(id, out var text) ? Dialogs.Text(text) : label.text;

    static bool BeginsWith(string text, string verb) =>
        text.StartsWith(verb, StringComparison.Ordinal) && (text.Length == verb.Length || !char.IsLetter(text[verb.Length]));
}
