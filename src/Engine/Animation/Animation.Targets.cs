using System.Numerics;
using System.Runtime.InteropServices;

namespace Veloria.Engine;

// What clips move and whom they call.
partial class Animation
{
    // Where objects stood before any clip moved them. Copies of a moving figure need it too.
    [Keep] SceneObject[] restOf = [];
    [Keep] Vector3[] restPlace = [], restTurn = [];

    [ThreadStatic] static List<Track>? found;

    internal (Vector3 Place, Vector3 Turn) RestOf(SceneObject thing)
    {
        var at = Array.IndexOf(restOf, thing);
        if (at < 0)
        {
            at = restOf.Length;
            restOf = [.. restOf, thing];
            restPlace = [.. restPlace, thing.Position];
            restTurn = [.. restTurn, thing.Rotation];
        }
        return (restPlace[at], restTurn[at]);
    }

    /// <summary>
    /// Finds what a clip moves. Tracks that still lead to the same object stay as they are, with the pose they fade from: in a
    /// fight the scene changes all the time, and a figure must not make its tracks anew with every blow.
    /// </summary>
    void FindTracks(Entry entry)
    {
        entry.SeenOrder = World.OrderVersion;
        var known = entry.Tracks;
        var next = 0;
        var tracks = found ??= [];
        tracks.Clear();
        foreach (var track in entry.Clip.Tracks)
        {
            var old = next < known.Length && ReferenceEquals(known[next].Source, track) ? known[next++] : null;
            if (ObjectOf(track.Path) is not { } thing) continue;
            if (old is { Target.Alive: true } && old.Thing == thing) tracks.Add(old);
            else if (ClipTarget.Of(thing, track.Field, this) is { } target) tracks.Add(new(track, thing, target) { Before = target.Value });
        }
        if (!CollectionsMarshal.AsSpan(tracks).SequenceEqual(known)) entry.Tracks = [.. tracks];
        tracks.Clear();
    }

    /// <summary>A path below the player, or a name that stands anywhere below it.</summary>
    SceneObject? ObjectOf(string path)
    {
        if (path.Length == 0) return Owner;
        if (Owner.Find(path) is { } direct) return direct;
        if (path.Contains('/')) return null;
        for (var i = 0; i < Owner.Children.Count; i++)
            if (Owner.Children[i].FindDeep(path) is { } deeper) return deeper;
        return null;
    }

    /// <summary>Whether what a track moves exists.</summary>
    internal bool Finds(ClipTrack track) => ObjectOf(track.Path) is { } thing && ClipTarget.Of(thing, track.Field, this) != null;

    void Call(AnimationClip clip, float from, float to)
    {
        var first = fresh;
        fresh = false;
        if (clip.Events.Length == 0) return;
        var entry = current;
        foreach (var call in clip.Events)
        {
            if (!Passed(clip, call.Time, from, to, first)) continue;
            Deliver(call);
            if (current != entry || !Alive) return;
        }
    }

    static bool Passed(AnimationClip clip, float at, float from, float to, bool first)
    {
        if (clip.Wrap == ClipWrap.Once || clip.Length <= 0) return at <= to && (at > from || first && at == from);
        // The next time at which a loop comes by.
        var next = at + MathF.Ceiling((from - at) / clip.Length) * clip.Length;
        if (next == from && !first) next += clip.Length;
        return next <= to;
    }

    void Deliver(ClipEvent call)
    {
        var heard = false;
        for (var i = 0; i < Owner.Components.Count; i++)
            if (Owner.Components[i] is { Alive: true } component && component != this)
                heard |= Messages.Deliver(component, call.Operation, call.Argument);
        if (!heard && eventReceiver is { Alive: true } receiver) receiver.Send(call.Operation, call.Argument);
    }
}
