using System.Numerics;

namespace Veloria.Engine;

/// <summary>
/// Brings fingers to touch boxes. A box that is pressed owns its finger: it gets "OnPress" (true), "OnDrag" with every
/// move, wherever the finger goes, and always a closing "OnPress" (false).
/// </summary>
public sealed class PointerEvents
{
    static readonly object Yes = true, No = false;

    /// <summary>How far a finger may slip that means what it has pressed.</summary>
    const float Slip = 30;

    /// <summary>Fixed steps: a button is pressed in less, and nobody reads anything in them.</summary>
    const int LongestClick = 8;

    /// <summary>
    /// Seconds after which a press no longer belongs to a series of quick ones, and how far a hand drifts in one. Half a second less a
    /// frame, since presses are only seen once a frame: those half a second apart always count.
    /// </summary>
    const double Rest = 0.475;
    const float Drift = 60;

    readonly List<PointerSample> samples = [];
    readonly List<Touch> touches = [];
    readonly PressGuard guard;
    Touch? pressing;
    Camera? eye;
    Vector2 pressedAt;
    double pressedWhen = -Rest;
    int pressesBeforeSeries;
    ITouchGate? windowOfSeries;

    public PointerEvents()
    {
        guard = new(this);
        World.Current.BeforeSteps += Run;
    }

    public IPointerSource? Source { get; set; }

    /// <summary>The fingers that are down, in the order in which they came.</summary>
    public IReadOnlyList<Touch> Touches => touches;

    /// <summary>Where the latest pointer is or was, in window units.</summary>
    public Vector2 Position { get; private set; }

    internal HashSet<BoxCollider> Boxes { get; } = [];

    /// <summary>A finger or a key comes down, or the wheel is turned; nothing has heard of it yet.</summary>
    public event Action? Starting;

    /// <summary>The finger that is just being lifted, if it was down for a moment only and has stayed in its place.</summary>
    public Touch? Click { get; private set; }

    /// <summary>A finger has come down in this frame, on whatever; it may be up again already.</summary>
    public bool WentDown { get; private set; }

    /// <summary>How many there have been, also where they didn't count.</summary>
    internal int Presses { get; private set; }

    /// <summary>
    /// The finger that is being lifted no longer means what it pressed: it has left it or pulled a list by it, or the button has come
    /// to stand for something else.
    /// </summary>
    public bool IsCancelled { get; private set; }

    /// <summary>What answers a press may have begun a tip or a repetition, and so hears of the release in any case.</summary>
    public void AwaitRelease() => pressing?.IsAwaited = true;

    /// <summary>The finger that is just coming down pulls a list.</summary>
    internal void Pull(UIDraggablePanel list)
    {
        if (pressing is not { List: null }) return;
        pressing.List = list;
        list.OnPress(true);
    }

    /// <summary>A key is about to look for its button.</summary>
    internal void AnnounceKey() => Starting?.Invoke();

    /// <summary>Adds a sample of one's own: keys that stand for fingers, tests.</summary>
    public void Add(PointerSample sample) => samples.Add(sample);

    /// <summary>Handles a key's finger at once; the mouse stays where it is.</summary>
    internal void TakeNow(PointerSample sample)
    {
        var mouse = Position;
        Take(sample, isKey: true);
        Position = mouse;
    }

    /// <summary>Whether a press at this place would count, also where it costs something.</summary>
    public bool Allows(Vector2 at) => guard.Allows(at) && !(GoesOn(at) && Find(at) is { } found && IsStray(found));

    /// <summary>
    /// Whether a button came under a series of quick presses that still goes on, or lay below the window in which that began: it was meant
    /// for what lay there before.
    /// </summary>
    public bool IsStray(SceneObject pressed) =>
        pressed.Get<BoxCollider>()?.PressesBefore > pressesBeforeSeries
        || windowOfSeries != null && pressed.GetAbove<ITouchGate>() != windowOfSeries;

    /// <summary>The answered press costs something each time, or works only once: the next one on its button counts after a moment.</summary>
    public void HoldOffRepeats() => guard.ForgetPressed();

    /// <summary>The place of the window space over a world point.</summary>
    public Vector2 PlaceOf(Vector3 point)
    {
        if (Eye is not { } camera) return new(point.X, point.Y);
        var space = World.Current.Service<WindowSpace>();
        var seen = Vector3.Transform(point, camera.View * camera.Projection(space.Aspect));
        return new Vector2(seen.X, seen.Y) * space.Size / 2;
    }

    void Run()
    {
        WentDown = false;
        guard.Look();
        Source?.Read(samples);
        for (var i = 0; i < samples.Count; i++)
            try { Take(samples[i]); }
            catch (Exception fault) { Log.Fault("touch", fault); }
        samples.Clear();
    }

    void Take(PointerSample sample, bool isKey = false)
    {
        var touch = Held(sample.Finger);
        Position = sample.At;
        if (sample.Wheel != 0 && touches.Count == 0) Scroll(sample);
        if (touch == null)
        {
            if (sample.Down) Press(sample, isKey);
            return;
        }
        if (sample.At != touch.At)
        {
            var by = sample.At - touch.At;
            touch.At = sample.At;
            touch.HasMoved |= Vector2.Distance(touch.At, touch.Start) >= Slip;
            touch.Target?.Send("OnDrag", by);
            if (touch.List is { Running: true } list) list.OnDrag(by);
        }
        if (!sample.Down) Release(touch);
    }

    void Scroll(PointerSample sample)
    {
        Starting?.Invoke();
        if (Find(sample.At) is not { } pointed) return;
        for (var at = pointed; at != null; at = at.Parent)
            if (TakesWheel(at, sample.Wheel)) return;
        // The handle of a map often lies beside what it moves.
        foreach (var box in Boxes)
        {
            if (box.Get<DragObject>() is not { target: { } map } handle) continue;
            for (var at = pointed; at != null; at = at.Parent)
                if (at == map && handle.Wheel(sample.Wheel)) return;
        }
    }

    static bool TakesWheel(SceneObject thing, float notches)
    {
        foreach (var component in thing.Components)
            if (component is IWheelTarget target && component.Enabled && target.Wheel(notches)) return true;
        return false;
    }

    Touch? Held(int finger)
    {
        foreach (var touch in touches)
            if (touch.Finger == finger) return touch;
        return null;
    }

    void Press(PointerSample sample, bool isKey)
    {
        var second = touches.Exists(static touch => !touch.Ignored) && Eye is { SeveralTouches: false };
        var touch = new Touch(sample.Finger, sample.At) { Ignored = second };
        touches.Add(touch);
        if (second) return;
        WentDown = true;
        var counts = isKey || guard.Allows(sample.At);
        // Before a tip hides that lies over something else.
        var target = Find(sample.At);
        if (counts && !GoesOn(sample.At)) (pressesBeforeSeries, windowOfSeries) = (Presses, target?.GetAbove<ITouchGate>());
        Presses++;
        (pressedAt, pressedWhen) = (sample.At, World.Current.Time.Real);
        Starting?.Invoke();
        if (!counts) return;
        touch.Target = target;
        touch.PressedAs = touch.Target?.Path ?? "";
        if (!isKey) guard.NotePress(touch.Target);
        World.Current.ExistingService<TextFocus>()?.PressedOn(touch.Target);
        pressing = touch;
        touch.Target?.Send("OnPress", Yes);
        pressing = null;
    }

    /// <summary>Whether a press at this place belongs to the same series as the last one.</summary>
    bool GoesOn(Vector2 at) => World.Current.Time.Real - pressedWhen < Rest && Vector2.Distance(at, pressedAt) < Drift;

    void Release(Touch touch)
    {
        touches.Remove(touch);
        var pulled = touch is { HasMoved: true, List: { Alive: true, CanMove: true } };
        if (touch.List is { Alive: true } list) list.OnPress(false);
        if (touch.Target is not { Alive: true } target) return;
        Click = touch.HasMoved || World.Current.Time.RealSteps - touch.Since > LongestClick ? null : touch;
        IsCancelled = !touch.IsAwaited && (pulled || target.Path != touch.PressedAs || touch.HasMoved && Find(touch.At) != target);
        var clicked = !IsCancelled && target.ActiveInScene;
        target.Send("OnPress", No);
        if (clicked && target.Alive) target.Get<ClickListener>()?.clicked?.Invoke(target);
        Click = null;
    }

    /// <summary>The object that a finger at this place would press.</summary>
    public SceneObject? Find(Vector2 at)
    {
        var found = Nearest(at, behindWaiting: false);
        return IsWaitingCover(found) && Nearest(at, behindWaiting: true) is { } behind && behind.Get<PressedWhileWaiting>() != null ? behind : found;
    }

    static bool IsWaitingCover(SceneObject? thing) => thing?.GetAbove<IWaitingCover>() != null;

    SceneObject? Nearest(Vector2 at, bool behindWaiting)
    {
        var (from, along) = Ray(at);
        BoxCollider? best = null;
        var bestDistance = 0;
        foreach (var box in Boxes)
        {
            if (box.Culled || Eye is { } camera && (camera.Layers >> box.Owner.Layer & 1) == 0) continue;
            var distance = Distance(box, from, along);
            if (best != null && (distance > bestDistance || distance == bestDistance && !Before(box.Owner, best.Owner))) continue;
            if (!box.Meets(from, along, out var point) || !Takes(box.Owner, point) || behindWaiting && IsWaitingCover(box.Owner)) continue;
            best = box;
            bestDistance = distance;
        }
        return best?.Owner;
    }

    // In sixteenths of a unit: places that scaled parents reach by different ways still count as equal.
    static int Distance(BoxCollider box, Vector3 from, Vector3 along) =>
        (int)MathF.Round(Vector3.Dot(box.Owner.ToWorld(box.centre) - from, along) * 16);

    static bool Takes(SceneObject pressed, Vector3 point)
    {
        if (pressed.GetAbove<UIPanel>()?.Area?.Holds(point) == false) return false;
        for (var at = pressed; at != null; at = at.Parent)
            if (at.Get<ITouchGate>() is { TakesTouches: false }) return false;
        return true;
    }

    /// <summary>At equal distance the deeper object wins, then the later one.</summary>
    static bool Before(SceneObject a, SceneObject b)
    {
        int deepA = Depth(a), deepB = Depth(b);
        if (deepA != deepB) return deepA > deepB;
        while (a.Parent != b.Parent) (a, b) = (a.Parent!, b.Parent!);
        return a.SiblingIndex > b.SiblingIndex;
    }

    static int Depth(SceneObject? at)
    {
        var depth = 0;
        for (; at != null; at = at.Parent) depth++;
        return depth;
    }

    /// <summary>The camera of the windows; it alone takes touches.</summary>
    Camera? Eye
    {
        get
        {
            if (eye is { Alive: true }) return eye;
            eye = null;
            foreach (var root in World.Current.Roots)
                if ((eye = root.FindDeep("UICamera")?.Get<Camera>()) != null) break;
            return eye;
        }
    }

    /// <summary>The world point under a place of the window space, in the plane of the windows' camera.</summary>
    public Vector3 WorldAt(Vector2 at) => Ray(at).From;

    (Vector3 From, Vector3 Along) Ray(Vector2 at)
    {
        if (Eye is not { } camera) return (new(at, 0), Vector3.UnitZ);
        var space = World.Current.Service<WindowSpace>();
        return (camera.FromScreen(at * 2 / space.Size, space.Aspect), camera.Owner.Forward);
    }
}
