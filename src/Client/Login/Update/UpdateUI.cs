using System.Collections;
using System.Globalization;

namespace Veloria.Client;

/// <summary>
/// Shows how newer files are fetched before the game starts. Its words come from a list of their own, since the game's
/// texts may be among those files.
/// </summary>
public sealed class UpdateUI : Component
{
    const string TextName = "FontLab_";
    const int Checking = 1, Fetching = 2, Done = 3;

    public SceneObject failObj = null!;
    public UILabel updateLab = null!;
    public UIFilledSprite updateFill = null!;

    readonly Dictionary<int, string> mFontDir = [];

    /// <summary>The screen, if there was anything to look for.</summary>
    public static UpdateUI? Instance => World.Current.ExistingService<UpdateUI>();

    static readonly PressTable<UpdateUI> presses = new PressTable<UpdateUI>().On("OKBtn", screen => screen.StartUpdate());

    public void OnGetPressMessageOver(SceneObject pressed) => presses.Run(this, pressed);

    protected override void Created()
    {
        World.SetService(this);
        ReadTexts(AssetStore.Find<string>("Update/updateFont") ?? "");
        foreach (var label in Owner.AllBelow<UILabel>(inactive: true))
            if (label.Owner.Name.StartsWith(TextName, StringComparison.Ordinal) && Number(label.Owner.Name[TextName.Length..]) is { } id) label.text = Text(id);
        failObj.Active = false;
    }

    protected override void FirstFrame() => StartUpdate();

    void ReadTexts(string list)
    {
        foreach (var line in list.Replace("\r", "").Replace("\"", "").Split('\n').Skip(1))
            if (line.Split('\t') is [var id, var text, ..] && Number(id) is { } number) mFontDir[number] = text;
    }

    static int? Number(string text) => int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : null;

    string Text(int id) => mFontDir.GetValueOrDefault(id, "");

    public void StartUpdate()
    {
        Owner.Active = true;
        failObj.Active = false;
        StartRoutine(Check());
    }

    IEnumerator Check()
    {
        updateLab.text = Text(Checking);
        updateFill.fillAmount = 0;
        var update = new ResourceUpdate();
        yield return update.Run((file, part) =>
        {
            updateLab.text = Text(Fetching) + file;
            updateFill.fillAmount = part;
        });
        if (update.Failed)
        {
            openFail();
            yield break;
        }
        updateLab.text = Text(Done);
        InitGame.Instance?.GameStart();
        Owner.Active = false;
    }

    public void openFail() => failObj.Active = true;
}
