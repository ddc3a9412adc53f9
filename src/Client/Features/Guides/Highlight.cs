using System.Numerics;

namespace Veloria.Client;

/// <summary>
/// What a guide hangs on a control: a copy of it in front of everything else, a blocker behind the copy and a pointer beside it.
/// It steps aside for windows that come unasked, and hides with the control.
/// </summary>
public sealed class Highlight : Component, IWheelTarget
{
    public const string HolderName = "GuidObj";

    const float DimmedZ = -1900, RaisedZ = -2000;

    /// <summary>Seconds after a press in which it has to lead somewhere.</summary>
    const float Patience = 2;

    static readonly string[] interruptions =
    [
        UIName.MESSAGE_BOX_UI, UIName.MESSAGE_WORLD_BOSS_UI, UIName.UPGRADE_UI, UIName.QUICK_BUY_UI, UIName.STORY_UI,
        UIName.GET_ROLE_UI, UIName.PVP_REWARD_UI, UIName.LOGIN_AD_UI, UIName.GRAB_EFFECT_UI,
    ];

    /// <summary>The control was pressed and the step is still here: the press was refused, or its answer is lost.</summary>
    [Fresh] public Action? Refused;

    readonly List<SceneObject> parts = [];
    (UILabel Own, UILabel Copy)[] labels = [];
    SceneObject? copy, window;
    float? sincePress;
    bool lingers, lifted, blocks;

    public SceneObject Target => Owner.Parent!;

    /// <summary>Where to press: the middle of the control, or of the last button in a row.</summary>
    public Vector2 Spot => Pressable.ToWorld(Pressable.Get<BoxCollider>()?.centre ?? default).AsVector2();

    internal bool IsLifted => lifted;

    internal SceneObject Pressable { get; private set; } = null!;

    /// <summary>Darkens the windows behind the control.</summary>
    public SceneObject? Dimming { get; private set; }

    /// <summary>The player can see it and follow it.</summary>
    public bool IsShown => Running && !lingers && !IsInterrupted;

    /// <param name="copied">Without a copy the control itself takes the press, where it stands.</param>
    public static Highlight On(SceneObject target, bool copied = true)
    {
        BringIntoSight(target);
        var holder = new SceneObject(HolderName);
        holder.Add<UIPanel>();
        var highlight = holder.Add<Highlight>();
        highlight.window = target.GetAbove<UIBase>()?.Owner;
        highlight.Pressable = (target.Get<MobUIClickButton>() ?? target.AllBelow<MobUIClickButton>().LastOrDefault())?.Owner ?? target;
        if (copied) highlight.Copy(target);
        holder.SetParent(target, keepWorld: false);
        Global.changeLayerIncludeChildren(holder, WindowSpace.Layer);
        return highlight;
    }

    /// <summary>The control at a path below the windows. A virtual grid is asked for a cell that is out of sight.</summary>
    public static SceneObject? FindControl(string path)
    {
        var found = UIManager.UIManagerObj;
        foreach (var name in path.Split('/'))
        {
            if (found.Get<VirtualGrid>() is { } grid && grid.CellOf(name) == null) grid.Reveal(name);
            found = found.Children.Where(child => child.Name == name).OrderByDescending(static child => child.Active).FirstOrDefault();
            if (found == null) return null;
        }
        return found;
    }

    /// <summary>A control that has been scrolled off the screen would leave nothing but the blocker.</summary>
    static void BringIntoSight(SceneObject target)
    {
        if (target.GetAbove<UIDraggablePanel>() is not { } list || list.panel.Area is not { } area || area.Holds(target.WorldPosition)) return;
        var off = area.Space.ToWorld(new(area.Centre, 0)) - target.WorldPosition;
        list.MoveByWorld(new(list.horizontal ? off.X : 0, list.vertical ? off.Y : 0, 0));
    }

    void Copy(SceneObject target)
    {
        parts.Add(copy = target.Copy(Owner));
        copy.Position = default;
        copy.Rotation = default;
        copy.Scale = Vector3.One;
        // Another guide may be holding the same control.
        while (copy.FindDeep(HolderName) is { } other) other.DestroyNow();
        RaisedPresses.PassOn(Owner, copy, target);
        labels = [.. PartsOf<UILabel>(target).Zip(copy.AllBelow<UILabel>(inactive: true))];
        foreach (var cell in copy.AllBelow<UIDragPanelContents>(inactive: true))
        {
            cell.Enabled = false;
            cell.Get<BoxCollider>()?.Enabled = true;
        }
    }

    /// <summary>Without those that guides have hung on the control, so in the order of a copy's.</summary>
    internal static IEnumerable<T> PartsOf<T>(SceneObject control) where T : Component =>
        control.AllBelow<T>(inactive: true).Where(static part => part.Owner.GetAbove<Highlight>() == null);

    /// <summary>Keeps the copy from pulsing.</summary>
    public void HoldStill() => copy?.GetBelow<TweenScale>()?.Enabled = false;

    public void Lift()
    {
        lifted = true;
        KeepInFront();
    }

    // Anew in every frame, since the control may still be growing into its place.
    void KeepInFront()
    {
        if (lifted && Owner.WorldScale is { X: not 0, Y: not 0, Z: not 0 }) Owner.WorldPosition = Target.WorldPosition with { Z = RaisedZ };
    }

    public void Block() => blocks = Put("Guid/Block", Owner) != null;

    /// <summary>Behind the blocker a list would carry the raised control away, and a window would turn to another hero or piece.</summary>
    public bool Wheel(float notches) => blocks;

    internal void Beckon() => Owner.GetBelow<GuidePointer>()?.Jump();

    public void Dim()
    {
        if ((Dimming = Put("Guid/AlphaBlock", UIManager.UIManagerObj)) == null) return;
        Dimming.GetOrAdd<UIPanel>();
        Dimming.WorldPosition = new(0, 0, DimmedZ);
    }

    /// <param name="text">For the pointer's first label; without one the label stays as it is.</param>
    public SceneObject? Point(string asset, string text = "")
    {
        var pointer = Put(asset, Owner);
        if (text != "") pointer?.GetBelow<UILabel>(inactive: true)?.text = text;
        pointer?.Get<GuidePointer>()?.Beside = asset.EndsWith("Beside", StringComparison.Ordinal);
        return pointer;
    }

    SceneObject? Put(string asset, SceneObject below)
    {
        if (asset.EndsWith('/') || AssetStore.Find<SceneObject>(asset) is not { } found) return null;
        var put = found.Copy(below);
        put.Position = default;
        Global.changeLayerIncludeChildren(put, WindowSpace.Layer);
        parts.Add(put);
        return put;
    }

    /// <summary>A press on the copy that is still under way reaches its window all the same.</summary>
    public void Remove()
    {
        Dimming?.Destroy();
        Owner.Destroy();
    }

    /// <summary>Hides at once, but removes the copy only when the finger or key that holds it is released.</summary>
    public void RemoveOnRelease()
    {
        lingers = true;
        foreach (var part in parts.Where(part => part != copy)) part.Destroy();
        foreach (var widget in Owner.AllBelow<Widget>()) widget.Enabled = false;
    }

    internal void Released() => sincePress = 0;

    internal bool WindowShowsRewards
    {
        get
        {
            for (var i = 0; i < window?.Children.Count; i++)
                if (window.Children[i].Get<ShowRewardMoveUI>() != null) return true;
            return TextAnimationManager.Existing is { IsPlaying: true } || World.Service<GainEffects>().IsPlaying;
        }
    }

    bool IsInterrupted
    {
        get
        {
            foreach (var name in interruptions)
                if (UIManager.Instance.GetUIBase(name) is { isOpen: true } other && other.Owner != window) return true;
            if (DungeonMapUI.Opened is { IsCelebrating: true }) return true;
            return !lifted && (GameClient.Instance.bSweep || GuidManager.Instance.PointerInSight is { } shown && shown != Owner || IsCovered);
        }
    }

    /// <summary>A panel of the same window lies over the control. Other windows also lie over what hangs on it.</summary>
    bool IsCovered => World.Service<PointerEvents>().Find(Spot) is { } met && met.GetAbove<UIBase>()?.Owner == window
        && !met.IsWithin(Target) && !Target.IsWithin(met);

    protected override void AfterFrame()
    {
        if (lingers)
        {
            if (World.Service<PointerEvents>().Touches.Count == 0) Remove();
            return;
        }
        KeepInFront();
        // A count or a countdown on the control may change while its step lasts.
        foreach (var (own, copied) in labels)
            if (own.Alive && copied.Alive && copied.text != own.text) copied.text = own.text;
        var shown = !IsInterrupted;
        foreach (var part in parts) part.Active = shown;
        if (WindowShowsRewards) Dimming?.Active = false;
        if (shown && blocks && World.Service<Keyboard>().Strokes is { Count: > 0 } strokes && !strokes[0].Repeated) Beckon();
        if (sincePress == null || IsAnswerUnderWay || (sincePress += Time.RealDelta) < Patience) return;
        sincePress = null;
        Refused?.Invoke();
    }

    // The animation of a combined jewel lasts longer than Patience, so an open GrabEffectUI also counts as an answer under way.
    static bool IsAnswerUnderWay =>
        UIManager.Instance.isOpenWindow(UIName.WAITING_UI) || UIManager.Instance.isOpenWindow(UIName.GRAB_EFFECT_UI);

    protected override void SwitchedOff()
    {
        sincePress = null;
        if (Dimming is { Alive: true }) Dimming.Active = false;
    }
}
