using System.Numerics;

namespace Veloria.Engine;

public enum ClipWrap { Once, Loop, PingPong }

/// <summary>
/// One value of one object over time: its place ("position", "rotation", "scale"), the same relative to its rest
/// ("move", "turn"), "color", "alpha", "active", "visible", a field of a component ("ChangeSprColor.color") or a value
/// of its material ("material._Color"). A channel without a curve is left alone.
/// </summary>
public sealed record ClipTrack(string Path, string Field, AnimationCurve?[] Channels)
{
    public Vector4 At(float time, Vector4 otherwise)
    {
        for (var i = 0; i < Channels.Length; i++)
            if (Channels[i] is { } curve) otherwise[i] = curve.Evaluate(time);
        return otherwise;
    }
}

/// <summary>Calls an operation by name when the clip comes to a time.</summary>
public sealed record ClipEvent(float Time, string Operation, object? Argument);

/// <summary>A recorded movement. It never changes, so all players share it.</summary>
public sealed record AnimationClip(string Name, float Length, ClipWrap Wrap, ClipTrack[] Tracks, ClipEvent[] Events);
