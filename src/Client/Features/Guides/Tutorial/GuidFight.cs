using static Veloria.Tables.GuidFinType;

namespace Veloria.Client;

/// <summary>
/// Plays the script of a new account's first fight on top of the director: it moves units and camera, stops time for a lesson,
/// raises one control at a time and waits for its press.
/// </summary>
public sealed partial class GuidFight
{
    const int NotRunning = -1, LastStep = 29;
    const string Controls = "ControlUI/Anchor2/Panel/", Dialog = "PanelBossAppear", Curtain = "ControlUI/Anchor5/Panel";

    /// <summary>Real seconds in which a line can't be tapped away.</summary>
    const float ReadingTime = 0.4f;

    /// <summary>A press that ends a step.</summary>
    sealed record CheckGuidOver(string Target, int Text, GuidFinType mGuidFinType = GuidFin_BtnPress, float mOverTime = 0)
    {
        public string mGuidFinName { get; } = Target[(Target.LastIndexOf('/') + 1)..];
    }

    static readonly Dictionary<int, CheckGuidOver> mGuidCheckOver = new()
    {
        [1] = new("ControlUI/Anchor1/Panel/move", 900),
        [5] = Line(901),
        [6] = new(Controls + "NorAtk", 902, GuidFin_BtnPressOver),
        [8] = new(Controls + "Skill2", 903),
        [11] = new(Controls + "Skill1", 904),
        [15] = Line(905), [16] = Line(906), [17] = Line(907), [19] = Line(908), [21] = Line(909), [22] = Line(910),
        [24] = Line(911), [25] = Line(912), [26] = Line(913),
    };

    Highlight? highlight;
    AudioSource? bgSound, korenSound;
    float bgSoundValume;
    double mStartTime;

    /// <summary>Fixed steps since the script's step began.</summary>
    int addCount;

    public static GuidFight Instance => Registry.Current.Get<GuidFight>();

    public int GuidStep { get; private set; } = NotRunning;

    bool IsRunning => GuidStep is > NotRunning and < LastStep;

    static FightRender Fight => FightRender.Instance;
    static RoleControl Bar => RoleControl.Instance;
    static Time Time => World.Current.Time;

    static CheckGuidOver Line(int text) => new(Controls + Dialog, text, mOverTime: ReadingTime);

    static string PointerOf(int step) => $"Guid/0/{step}";

    /// <summary>The dialog shows its words itself; its pointer only invites the next press.</summary>
    internal static bool IsDialogPointer(string asset) =>
        mGuidCheckOver.Any(step => step.Value.mGuidFinName == Dialog && PointerOf(step.Key) == asset);

    public void GuidStart()
    {
        GuidStep = 0;
        bgSoundValume = 1;
        bgSound ??= Sound("Prefabs/guidBgSound");
        korenSound ??= Sound("Prefabs/korenSound");

        static AudioSource? Sound(string asset) => AssetStore.Find<SceneObject>(asset)?.Copy(null).Get<AudioSource>();
    }

    /// <summary>Hears of every press and release on the control bar, before the bar answers it.</summary>
    public void CheckOver(GuidFinType checkType, string checkName)
    {
        if (!mGuidCheckOver.TryGetValue(GuidStep, out var awaited) || Time.Real - mStartTime < awaited.mOverTime) return;
        if (awaited.mGuidFinType != checkType || awaited.mGuidFinName != checkName) return;
        // The finger that ended the lesson on walking is meant to walk on.
        highlight?.RemoveOnRelease();
        highlight = null;
        Next();
    }

    /// <summary>Skips what is left.</summary>
    public void GuidFightOver()
    {
        if (!IsRunning) return;
        Stop();
        Leave();
    }

    /// <summary>Ends the script and leaves the field as it is.</summary>
    public void Stop()
    {
        GuidStep = NotRunning;
        TidyUp();
    }

    void TidyUp()
    {
        RemoveHighlight();
        bgSound?.Owner.Destroy();
        korenSound?.Owner.Destroy();
        bgSound = korenSound = null;
        Highlight.FindControl(Curtain)?.Active = false;
    }

    static void Leave()
    {
        Fight.DungeonOver();
        GameClient.Instance.OverGuidFight();
    }

    void Next()
    {
        RemoveHighlight();
        addCount = 0;
        mStartTime = Time.Real;
        BeginStep(++GuidStep);
    }

    void RemoveHighlight()
    {
        highlight?.Remove();
        highlight = null;
    }

    void addTarget(bool addBlock)
    {
        var step = mGuidCheckOver[GuidStep];
        if (Highlight.FindControl(step.Target) is not { } target) return;
        RemoveHighlight();
        highlight = Highlight.On(target);
        highlight.HoldStill();
        highlight.Lift();
        if (addBlock) highlight.Block();
        highlight.Point(PointerOf(GuidStep), Dialogs.Text(step.Text));
    }
}
