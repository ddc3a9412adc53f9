using System.Numerics;

namespace Veloria.Client;

/// <summary>Where a floating text begins.</summary>
public enum StartPosType { CenterOfUI = 1, SetSelfObj, SetSelfPos }

/// <summary>What of a floating text moves; the kinds of panels have moves of their own.</summary>
public enum AnimationType
{
    Prefabs_Suit = 1, Prefabs_Strong,
    Pos, Alpha, Scale, Pos_Alpha, Pos_Scale, Alpha_Scale, Pos_Alpha_Scale,
    Prefabs_UpStar, Prefabs_NewStar,
}

public delegate void AnimationPlayedCallBack();
public delegate void AnimationClearCallback();

/// <summary>
/// Short texts and result panels that float over the windows. Whoever wants one sets how the next one moves, then plays
/// it. While a result is shown the buttons that led to it can be held off.
/// </summary>
[WindowName(UIName.TEXT_ANIMATION_UI)]
public sealed partial class TextAnimationManager : UIBase<TextAnimationManager>
{
    /// <summary>Templates: panels with the labels "title" and "label", the star, and a single line.</summary>
    [FromLayout] SceneObject SuitPrefabs = null!, StrongPrefabs = null!, UpStarPrefabs = null!, NewStarPrefabs = null!, NormalPrefabs = null!;
    public UIGrid grid = null!;

    /// <summary>Where the summary stands.</summary>
    [FromLayout] SceneObject specialParentObj = null!;

    const float PanelGap = 8, SecondsToRead = 0.3f;

    // --- how the next text moves; stays until it is set anew ---

    StartPosType startPosType = StartPosType.CenterOfUI;
    AnimationType animationType = AnimationType.Pos;
    Vector3 startPos;

    /// <summary>What the next text begins on, with <see cref="StartPosType.SetSelfObj"/>.</summary>
    [Fresh] public SceneObject? startPosObj;
    float delayTimeToPlay = 5;
    float durationOfPos = 2, durationOfAlpha = 2, durationOfScale = 2;
    Vector3 posFrom, posTo;
    float alphaFrom = 1, alphaTo;
    Vector3 scaleFrom = Vector3.One, scaleTo = Vector3.UnitZ;

    /// <summary>All that was shown since the last clearing; what has ended stays listed.</summary>
    List<SceneObject> currentUIAnimationInfo = [], recordAnimaton = [];

    public List<SceneObject> CurrentUIAnimationInfo => currentUIAnimationInfo;
    public List<SceneObject> RecordAnimation => recordAnimaton;

    public bool IsPlaying => isOpen && currentUIAnimationInfo.Exists(static text => text.Alive);

    public override void OpenWindow()
    {
        base.OpenWindow();
        SuitPrefabs.Active = StrongPrefabs.Active = NormalPrefabs.Active = false;
        ResetStrongTextList();
    }

    public void SetAnimationAttr(StartPosType startPosType, AnimationType animationType, Vector3 startPos,
        float delay, float durationOfPos, float durationOfAlpha, float durationOfScale)
    {
        this.startPosType = startPosType;
        this.animationType = animationType;
        this.startPos = startPos;
        delayTimeToPlay = delay;
        this.durationOfPos = durationOfPos;
        this.durationOfAlpha = durationOfAlpha;
        this.durationOfScale = durationOfScale;
    }

    public void SetTweenPosAttr(Vector3 from, Vector3 to) => (posFrom, posTo) = (from, to);
    public void SetTweenScaleAttr(Vector3 from, Vector3 to) => (scaleFrom, scaleTo) = (from, to);
    public void SetTweenAlphaAttr(float from, float to) => (alphaFrom, alphaTo) = (from, to);

    /// <summary>The next result flies from a place on the screen to another, and shrinks on its way.</summary>
    /// <param name="told">How many blows or bonuses it sums up: each further one takes longer to read.</param>
    public void Aim(Vector3 from, Vector3 to, float seconds, bool shrinks = true, int told = 1)
    {
        seconds += SecondsToRead * Math.Max(0, told - 1);
        SetAnimationAttr(StartPosType.SetSelfPos, AnimationType.Prefabs_Strong, from, 0, seconds, 0, seconds);
        SetTweenPosAttr(from, to with { Z = 0 });
        SetTweenScaleAttr(Vector3.One, shrinks ? Vector3.UnitZ : Vector3.One);
    }

    /// <summary>Shows one line. Its colours are set by markup.</summary>
    /// <param name="needClearFrontAni">Takes away what is shown now.</param>
    public void PlayCommonTextAnimation(string text, float fontSize, bool needClearFrontAni)
    {
        if (needClearFrontAni) ClearCurrentUIAnimationInfo();
        var line = grid.AddChildFromTemplate(NormalPrefabs, "textAnimation", forcecreate: true);
        line.Get<UILabel>()!.text = text;
        line.Scale = new(fontSize, fontSize, 1);
        currentUIAnimationInfo.Add(line);
        SetTimer(line, durationOfPos);
        SetStartPosByType(line);
        SetAnimationByType(line);
    }

    /// <summary>Shows a panel that moves and grows, whatever type is set.</summary>
    void PlayPanel(SceneObject template, string name, AnimationType type, Action<SceneObject> fill)
    {
        var panel = grid.AddChildFromTemplate(template, name, forcecreate: true);
        fill(panel);
        panel.GetBelow<TextPlate>()?.Fit();
        grid.Reposition();
        animationType = type;
        SetStartPosByType(panel);
        KeepOnScreen(panel);
        KeepApart(panel);
        currentUIAnimationInfo.Add(panel);
        SetTimer(panel, durationOfPos);
        PlayPos(panel);
        PlayScale(panel);
    }

    /// <summary>Moves a new panel sideways until its whole plate is seen: a long text beside a window may need more than a narrow screen has.</summary>
    void KeepOnScreen(SceneObject panel)
    {
        if (panel.GetBelow<TextPlate>() is not { } plate) return;
        var furthest = MathF.Max((Global.UIscreenWidth - plate.Owner.Scale.X) / 2 - PanelGap, 0);
        var way = Math.Clamp(panel.Position.X, -furthest, furthest) - panel.Position.X;
        panel.Position += new Vector3(way, 0, 0);
        posFrom.X += way;
    }

    /// <summary>Moves a new panel up or down until it covers none of those that are shown, whatever the heights of their texts.</summary>
    void KeepApart(SceneObject panel)
    {
        if (panel.GetBelow<TextPlate>() is not { } plate) return;
        foreach (var shown in currentUIAnimationInfo)
        {
            if (!shown.Alive || shown.GetBelow<TextPlate>() is not { } other) continue;
            var way = panel.Position.Y >= shown.Position.Y ? MathF.Max(Top(shown, other) + PanelGap - Bottom(panel, plate), 0)
                : MathF.Min(Bottom(shown, other) - PanelGap - Top(panel, plate), 0);
            panel.Position += new Vector3(0, way, 0);
            posFrom.Y += way;
        }

        // A plate's position is that of its upper edge.
        static float Top(SceneObject panel, TextPlate plate) => panel.Position.Y + plate.Owner.Position.Y;
        static float Bottom(SceneObject panel, TextPlate plate) => Top(panel, plate) - plate.Owner.Scale.Y;
    }

    AnimationPlayedControl SetTimer(SceneObject shown, float duration)
    {
        var timer = shown.GetOrAdd<AnimationPlayedControl>();
        timer.duration = delayTimeToPlay + duration;
        timer.limitTime = controlObjTimeLimit;
        timer.startplay = true;
        return timer;
    }

    public void SetStartPosByType(SceneObject shown) => shown.Position = startPosType switch
    {
        StartPosType.SetSelfObj when startPosObj is { Alive: true } place => place.WorldPosition with { Z = 0 },
        StartPosType.SetSelfPos => startPos with { Z = 0 },
        _ => default,
    };

    public void SetAnimationByType(SceneObject shown)
    {
        if (animationType is AnimationType.Pos or AnimationType.Pos_Alpha or AnimationType.Pos_Scale or AnimationType.Pos_Alpha_Scale) PlayPos(shown);
        if (animationType is AnimationType.Alpha or AnimationType.Pos_Alpha or AnimationType.Alpha_Scale or AnimationType.Pos_Alpha_Scale) PlayAlpha(shown);
        if (animationType is AnimationType.Scale or AnimationType.Pos_Scale or AnimationType.Alpha_Scale or AnimationType.Pos_Alpha_Scale) PlayScale(shown);
    }

    void PlayPos(SceneObject shown)
    {
        var tween = shown.GetOrAdd<TweenPosition>();
        (tween.from, tween.to) = (posFrom, posTo);
        Play(tween, durationOfPos);
    }

    void PlayAlpha(SceneObject shown)
    {
        var tween = shown.GetOrAdd<TweenAlpha>();
        (tween.from, tween.to) = (alphaFrom, alphaTo);
        Play(tween, durationOfAlpha);
    }

    void PlayScale(SceneObject shown)
    {
        var tween = shown.GetOrAdd<TweenScale>();
        (tween.from, tween.to) = (scaleFrom, scaleTo);
        Play(tween, durationOfScale);
    }

    void Play(Tween tween, float duration)
    {
        tween.delay = delayTimeToPlay;
        tween.duration = duration;
        tween.PlayForward();
    }
}
