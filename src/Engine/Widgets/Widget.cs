using System.Numerics;

namespace Veloria.Engine;

/// <summary>Which point of a widget stands on its object's place.</summary>
public enum Pivot { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }

/// <summary>
/// A flat piece of a window. Its size is the local scale of its object, so widgets are leaves and groups are plain
/// objects of scale 1. Its pieces are built in units of that size, right and down from the pivot.
/// </summary>
public abstract class Widget : Visual
{
    /// <summary>The pieces of one fill pass, as built and as placed in the world.</summary>
    private protected sealed class Layer
    {
        public readonly Quads Built = new();

        /// <summary>Borrowed while the widget is on: closed windows stay, and hold most of all widgets.</summary>
        public readonly Quads Placed = new(borrows: true);
    }

    [Keep] Color tint = Color.White;
    [Keep] Pivot anchor = Pivot.Center;
    readonly List<Layer> layers = [];
    Pass[] passes = new Pass[1];
    UIPanel? panelAbove;
    ClipArea? ownClip;
    bool culled, untested = true;
    int shown, testedPlace, testedSurroundings, placedAt = -1, seenOrder = -1;

    internal int ListIndex = -1;

    public Color color
    {
        get => tint;
        // Not by MarkAsChanged: a label that fades would wrap its text anew in every frame.
        set
        {
            if (!tint.Equals(value))
            {
                tint = value;
                Changed = true;
                untested = true;
            }
        }
    }

    /// <summary>Opacity; at 0 and below nothing is drawn.</summary>
    public float alpha { get => tint.A; set => color = tint.With(value); }

    public Pivot pivot { get => anchor; set => Set(ref anchor, value); }

    /// <summary>The nearest panel above, which clips this widget; most widgets have none.</summary>
    public UIPanel? panel
    {
        get
        {
            if (seenOrder == World.OrderVersion) return panelAbove;
            seenOrder = World.OrderVersion;
            var found = Owner.GetAbove<UIPanel>();
            var clip = found?.Area;
            if (found == panelAbove && (ownClip == null ? Clip : ownClip.Outer) == clip) return found;
            SetClip(clip);
            untested = true;
            return panelAbove = found;
        }
    }

    /// <summary>A clip rectangle of this widget alone, inside that of its panel.</summary>
    internal ClipArea? OwnClip
    {
        get => ownClip;
        set
        {
            if (ownClip == value) return;
            ownClip = value;
            SetClip(panelAbove?.Area);
        }
    }

    void SetClip(ClipArea? outer)
    {
        if (ownClip != null) ownClip.Outer = outer;
        Clip = ownClip ?? outer;
    }

    /// <summary>What the present fill pass is drawn with; without one nothing is drawn.</summary>
    protected abstract Material? FillMaterial { get; }

    internal override Material? MainMaterial => FillMaterial;

    /// <summary>The drawn size in units of the object's local scale.</summary>
    public virtual Vector2 relativeSize => Vector2.One;

    /// <summary>Where the top left corner lies, in units of <see cref="relativeSize"/>.</summary>
    public Vector2 pivotOffset => new(
        anchor is Pivot.TopLeft or Pivot.Left or Pivot.BottomLeft ? 0 : anchor is Pivot.Top or Pivot.Center or Pivot.Bottom ? -0.5f : -1,
        anchor <= Pivot.TopRight ? 0 : anchor <= Pivot.Right ? 0.5f : 1);

    public override ReadOnlySpan<Pass> Passes => passes.AsSpan(0, shown);

    /// <summary>Whether the pieces must be built anew; stays set until all passes are filled.</summary>
    protected bool Changed { get; set; } = true;

    /// <summary>Taken out of the picture by <see cref="UIPanel.HideWidgets"/>, whatever its own switches say.</summary>
    internal bool Culled
    {
        get => culled;
        set
        {
            culled = value;
            untested = true;
        }
    }

    public virtual void MarkAsChanged()
    {
        Changed = true;
        untested = true;
    }

    /// <summary>Takes over a setting; answers whether it is another one.</summary>
    private protected bool Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return false;
        field = value;
        MarkAsChanged();
        return true;
    }

    /// <summary>Puts the object on whole units and gives it a whole size.</summary>
    public virtual void MakePixelPerfect()
    {
        var at = Owner.Position;
        Owner.Position = new(MathF.Round(at.X), MathF.Round(at.Y), MathF.Round(at.Z));
        Owner.Scale = new(MathF.Round(Owner.Scale.X), MathF.Round(Owner.Scale.Y), 1);
    }

    protected internal override void SwitchedOn() => World.Service<WidgetList>().Add(this);

    protected internal override void SwitchedOff()
    {
        World.Service<WidgetList>().Remove(this);
        if (!Owner.ActiveInScene) culled = false;
        foreach (var layer in layers) layer.Placed.Release();
        placedAt = -1;
        untested = true;
        shown = 0;
    }

    /// <summary>Frees the pieces of a widget that doesn't show; they are built anew when it does.</summary>
    public void FreeHiddenPieces()
    {
        if (Running || layers.Count == 0) return;
        layers.Clear();
        layers.TrimExcess();
        Array.Clear(passes);
        Changed = true;
    }

    /// <summary>Asked when the widget was moved or scaled: whether that calls for new pieces.</summary>
    protected virtual bool OnUpdate() => false;

    /// <summary>Adds the pieces of the present pass, in units of the widget's size, right and down from (0, 0).</summary>
    public abstract void OnFill(Quads quads);

    /// <summary>Goes back to the first pass.</summary>
    public virtual void BeginFill() { }

    /// <summary>Goes on to the next pass, if there is one.</summary>
    public virtual bool HasMoreToFill() => false;

    public virtual void EndFill() { }

    /// <summary>The number of the present pass.</summary>
    protected virtual int FillPass => 0;

    /// <summary>Builds and places the pieces of the present pass; answers whether they were built anew.</summary>
    public virtual bool UpdateGeometry(in Matrix4x4 toWorld, bool moved)
    {
        var layer = LayerOf(FillPass);
        if (Changed)
        {
            layer.Built.Clear();
            if (FillMaterial != null) OnFill(layer.Built);
            Shift(layer.Built);
        }
        else if (!moved) return false;
        layer.Placed.Clear();
        layer.Placed.Add(layer.Built, toWorld);
        return Changed;
    }

    private protected Layer LayerOf(int pass)
    {
        while (layers.Count <= pass) layers.Add(new());
        return layers[pass];
    }

    private protected void Shift(Quads quads)
    {
        var by = pivotOffset * relativeSize;
        foreach (ref var corner in quads.Corners) corner.Position += new Vector3(by, 0);
    }

    /// <summary>Whether nothing happened since the last frame that could change the picture.</summary>
    internal bool Stands(int surroundings)
    {
        _ = panel; // looks for a new one when the scene's order changed
        return !untested && testedPlace == Owner.PlaceVersion && testedSurroundings == surroundings;
    }

    internal void Settle(int surroundings)
    {
        untested = false;
        testedPlace = Owner.PlaceVersion;
        testedSurroundings = surroundings;
        shown = 0;
        if (culled || tint.A <= 0 || panelAbove?.IsVisible(this) == false) return;

        if (OnUpdate()) Changed = true;
        var moved = placedAt != Owner.PlaceVersion;
        placedAt = Owner.PlaceVersion;
        BeginFill();
        do
        {
            UpdateGeometry(Owner.Matrix, moved);
            if (FillMaterial is { } with && LayerOf(FillPass).Placed is { Count: > 0 } quads) Show(new(with, quads));
        }
        while (HasMoreToFill());
        EndFill();
        Changed = false;
    }

    void Show(Pass pass)
    {
        if (shown == passes.Length) Array.Resize(ref passes, shown + 2);
        passes[shown++] = pass;
    }
}
