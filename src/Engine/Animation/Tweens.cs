using System.Numerics;

namespace Veloria.Engine;

public sealed class TweenPosition : Tween
{
    public Vector3 from, to;
    public bool worldSpace;

    protected override void Apply(float share)
    {
        var place = Vector3.Lerp(from, to, share);
        if (worldSpace) Owner.WorldPosition = place;
        else Owner.Position = place;
    }

    public override void MoveLike(Tween other)
    {
        base.MoveLike(other);
        if (other is TweenPosition position) worldSpace = position.worldSpace;
    }

    /// <summary>Moves an object from where it is, whatever it was doing.</summary>
    public static TweenPosition Begin(SceneObject thing, float seconds, Vector3 to)
    {
        var tween = Begin<TweenPosition>(thing, seconds);
        (tween.from, tween.to) = (thing.Position, to);
        tween.worldSpace = false;
        return tween;
    }
}

public sealed class TweenScale : Tween
{
    public Vector3 from = Vector3.One, to = Vector3.One;

    protected override void Apply(float share) => Owner.Scale = Vector3.Lerp(from, to, share);

    public static TweenScale Begin(SceneObject thing, float seconds, Vector3 to)
    {
        var tween = Begin<TweenScale>(thing, seconds);
        (tween.from, tween.to) = (thing.Scale, to);
        return tween;
    }
}

/// <summary>Turns by angles: from 0 to 360 is a whole round.</summary>
public sealed class TweenRotation : Tween
{
    public Vector3 from, to;

    protected override void Apply(float share) => Owner.Rotation = Vector3.Lerp(from, to, share);
}

/// <summary>Fades the widget on its object or, on a group, every widget below.</summary>
public sealed class TweenAlpha : Tween
{
    public float from = 1, to = 1;

    readonly List<Widget> widgets = [];
    float? alpha;

    protected override void Apply(float share)
    {
        alpha = from + (to - from) * share;
        Opacity.Set(Owner, alpha.Value, widgets);
    }

    /// <summary>For a part of the group that was hidden while it faded.</summary>
    public void CatchUp(SceneObject part)
    {
        if (alpha is { } now) Opacity.Set(part, now, widgets);
    }

    public static TweenAlpha Begin(SceneObject thing, float seconds, float to)
    {
        var tween = Begin<TweenAlpha>(thing, seconds);
        (tween.from, tween.to) = (Opacity.Of(thing), to);
        return tween;
    }
}

/// <summary>Colours the widget on its object.</summary>
public sealed class TweenColor : Tween
{
    public Color from = Color.White, to = Color.White;

    protected override void Apply(float share)
    {
        if (Get<Widget>() is { } widget) widget.color = Color.Lerp(from, to, share);
    }
}
