using System.Numerics;

namespace Veloria.Engine;

/// <summary>A finger at a place of the <see cref="WindowSpace"/>. The mouse's left button is finger 0.</summary>
public readonly record struct PointerSample(int Finger, Vector2 At, bool Down);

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

    /// <summary>Came down while only one finger counted.</summary>
    internal bool Ignored { get; init; }
}
