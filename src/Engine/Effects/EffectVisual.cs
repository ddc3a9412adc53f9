namespace Veloria.Engine;

/// <summary>How a picture mixes with what lies behind it.</summary>
public enum EffectBlend { Cover, Glow }

/// <summary>
/// A piece of an effect: flat pictures of the effect atlas that face the viewer. They are renewed once a frame, when
/// everything has moved.
/// </summary>
public abstract class EffectVisual : Visual
{
    /// <summary>Pictures of the effect atlas; of several each particle takes one. None: the whole picture of the material.</summary>
    public string[] sprite = [];

    public EffectBlend blend;

    /// <summary>Multiplies all colours.</summary>
    public Color tint = Color.White;

    /// <summary>How far before its object it is drawn, so that a body doesn't hide it; below 0 behind.</summary>
    public float nearer;

    /// <summary>Follows real time: shows what happens while the game's time stands still.</summary>
    public bool realTime;

    [Keep] Material? material;
    Pass pass;
    AtlasSprite[] pictures = [];
    string[]? found;
    bool fresh;

    protected Quads Quads { get; } = new(borrows: true);

    /// <summary>The material as it stands; unless one is set, that of the effect atlas, which others show too.</summary>
    public override Material? CommonMaterial { get => material ?? World.Service<EffectArt>().Material(blend); set => material = value; }

    public override Material? OwnMaterial
    {
        get
        {
            if (material is not { IsCopy: true }) material = CommonMaterial?.Copy();
            return material;
        }
    }

    public override ReadOnlySpan<Pass> Passes => Quads.Count == 0 ? default : new(ref pass);

    private protected EffectVisual() { }

    /// <summary>What the piece shows, one for each name in <see cref="sprite"/>.</summary>
    private protected ReadOnlySpan<AtlasSprite> Pictures
    {
        get
        {
            if (found == sprite) return pictures;
            found = sprite;
            return pictures = sprite.Length == 0 ? [EffectArt.Whole] : Array.ConvertAll(sprite, World.Service<EffectArt>().Find);
        }
    }

    // A copy of the object must not colour its original.
    protected internal override void Copied(Component source)
    {
        if (material is { IsCopy: true }) material = material.Copy();
    }

    protected internal override void SwitchedOn()
    {
        fresh = true;
        World.Service<EffectList>().Add(this);
    }

    protected internal override void SwitchedOff()
    {
        World.Service<EffectList>().Remove(this);
        Quads.Release();
    }

    internal void Refresh()
    {
        Quads.Clear();
        Show(Pace.Of(Time, realTime, starting: fresh));
        fresh = false;
        if (Quads.Count > 0) pass = new(CommonMaterial!, Quads);
    }

    /// <summary>Lets so many seconds pass and fills <see cref="Quads"/> anew.</summary>
    private protected abstract void Show(float seconds);

    /// <summary>The colour at a part (0..1) of evenly spaced ones.</summary>
    private protected static Color Between(Color[] colors, float part)
    {
        if (colors.Length < 2) return colors.Length == 0 ? Color.White : colors[0];
        var at = Math.Clamp(part, 0, 1) * (colors.Length - 1);
        var from = Math.Min((int)at, colors.Length - 2);
        return Color.Lerp(colors[from], colors[from + 1], at - from);
    }
}

/// <summary>All pieces of effects that are switched on; brings them up to date when a frame settles.</summary>
sealed class EffectList
{
    readonly List<EffectVisual> pieces = [];

    public EffectList() => World.Current.Settle += Settle;

    public void Add(EffectVisual piece) => pieces.Add(piece);

    public void Remove(EffectVisual piece)
    {
        var at = pieces.IndexOf(piece);
        if (at < 0) return;
        pieces[at] = pieces[^1];
        pieces.RemoveAt(pieces.Count - 1);
    }

    void Settle()
    {
        for (var i = 0; i < pieces.Count; i++) World.Guard(pieces[i], "Show", static piece => ((EffectVisual)piece).Refresh());
    }
}
