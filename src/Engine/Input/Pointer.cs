using System.Numerics;

namespace Veloria.Engine;

/// <summary>A finger at a place of the <see cref="WindowSpace"/>. The mouse's left button is finger 0.</summary>
/// <param name="Wheel">Notches that the wheel was turned there; positive towards the end of a list.</param>
public readonly record struct PointerSample(int Finger, Vector2 At, bool Down, float Wheel = 0);

/// <summary>Scrolls when the wheel is turned over its object or over anything below it.</summary>
public interface IWheelTarget
{
    /// <summary>How far a notch moves a list or a map, in window units.</summary>
    const float Notch = 80;

    /// <summary>Answers false where there is nothing to scroll, so that the next one above is asked.</summary>
    bool Wheel(float notches);
}

/// <summary>The platform's pointers.</summary>
public interface IPointerSource
{
    /// <summary>Adds what happened since the last call, oldest first: a quick tap comes as two samples.</summary>
    void Read(List<PointerSample> samples);
}

/// <summary>A finger that is down.</summary>
public sealed class Touch(int finger, Vector2 at)
{
    public int Finger { get; } = finger;

    /// <summary>In window units, from the middle of the picture, y up.</summary>
    public Vector2 At { get; internal set; } = at;

    /// <summary>The object that was pressed and gets all that this finger does until it is lifted.</summary>
    public SceneObject? Target { get; internal set; }

    /// <summary>Where it came down.</summary>
    public Vector2 Start { get; } = at;

    /// <summary>The fixed step in which it came down.</summary>
    internal long Since { get; } = World.Current.Time.RealSteps;

    /// <summary>The names on the way to what it pressed: in a list that is filled anew they come to stand for something else.</summary>
    internal string PressedAs { get; set; } = "";

    /// <summary>It has been away from there, farther than a hand slips by mistake.</summary>
    internal bool HasMoved { get; set; }

    /// <summary>The list that it pulls until it is lifted, whatever becomes of the cell.</summary>
    internal UIDraggablePanel? List { get; set; }

    /// <summary>Its press has begun something that its release ends.</summary>
    internal bool IsAwaited { get; set; }

    /// <summary>Came down while only one finger counted.</summary>
    internal bool Ignored { get; init; }
}
