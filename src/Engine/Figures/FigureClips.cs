using System.Text;

namespace Veloria.Engine.Figures;

/// <summary>
/// The movements of each kind of figure. A file of its own (a swordsman's, a flying beast's) adds to and replaces
/// tracks of the common one. Every clip then moves all that any clip of the set moves, so none leaves its pose behind.
/// </summary>
sealed class FigureClips(AssetStore store)
{
    readonly Dictionary<string, List<AnimationClip>> sets = [];
    readonly Dictionary<string, IReadOnlyList<AnimationClip>> read = [];

    /// <summary>The clip files of a figure; later ones go before earlier ones.</summary>
    public static string[] FilesFor(FigureLook look) => look.Rig == RigKind.Beast
        ? look.Body switch
        {
            Body.Fish => ["beast", "beast-fly", "beast-fish"],
            Body.Bird or Body.Bat or Body.Ghost => ["beast", "beast-fly"],
            Body.Slime or Body.Frog or Body.Mushroom or Body.Plant or Body.Bell => ["beast", "beast-hop"],
            Body.Golem => ["beast", "beast-golem"],
            Body.Turtle or Body.Crab or Body.Beetle or Body.Spider => ["beast", "beast-shell"],
            _ => ["beast"],
        }
        : (look.Right == Held.None ? look.Left : look.Right) switch
        {
            Held.Sword => ["upright", "upright-sword"],
            Held.Axe or Held.Ladle => ["upright", "upright-sword", "upright-axe"],
            Held.Greatsword or Held.Hammer or Held.Anchor => ["upright", "upright-heavy"],
            Held.Scythe => ["upright", "upright-heavy", "upright-scythe"],
            Held.Spear or Held.Trident => ["upright", "upright-spear"],
            Held.Staff or Held.Wand or Held.Orb or Held.Book or Held.Lantern or Held.Umbrella or Held.Flask => ["upright", "upright-staff"],
            Held.Bow => ["upright", "upright-bow"],
            Held.Lute => ["upright", "upright-lute"],
            Held.Crossbow => ["upright", "upright-crossbow"],
            Held.Fan => ["upright", "upright-fist", "upright-fan"],
            _ => ["upright", "upright-fist"],
        };

    public List<AnimationClip> For(FigureLook look)
    {
        var files = FilesFor(look);
        if (sets.TryGetValue(files[^1], out var set)) return set;
        set = [];
        foreach (var clips in files.Select(Read))
        {
            if (set.Find(IsStance) is { } before && clips.FirstOrDefault(IsStance) is { } own)
                set = [.. set.Select(clip =>
                    clip with { Tracks = [.. clip.Tracks.Select(track => AtHome(track, Twin(before, track), Twin(own, track)))] })];
            foreach (var clip in clips)
            {
                var at = set.FindIndex(known => known.Name == clip.Name);
                if (at < 0) set.Add(clip);
                else set[at] = clip with { Tracks = [.. clip.Tracks, .. set[at].Tracks.Where(track => Twin(clip, track) == null)] };
            }
        }
        return sets[files[^1]] = Complete(set);
    }

    static bool IsStance(AnimationClip clip) => clip.Name == "stand00";

    /// <summary>The track with which a clip moves the same as another track does.</summary>
    static ClipTrack? Twin(AnimationClip clip, ClipTrack other) =>
        clip.Tracks.FirstOrDefault(track => track.Path == other.Path && track.Field == other.Field);

    /// <summary>Clips that leave a figure in another pose than its stance; the next one goes on from there.</summary>
    static bool StaysThere(string clip) => clip is "die00" or "BruiseUp00" or "BruiseDown00" or "win00" or "fail00";

    static List<AnimationClip> Complete(List<AnimationClip> set)
    {
        if (set.Count == 0) return set;
        var stance = set.Find(IsStance) ?? set[0];
        var all = new Dictionary<(string, string), ClipTrack>();
        foreach (var track in set.SelectMany(clip => clip.Tracks)) all.TryAdd((track.Path, track.Field), track);
        return [.. set.Select(clip => clip with
        {
            Tracks = [.. all.Values.Select(any =>
            {
                var own = Twin(clip, any);
                var held = Twin(stance, any);
                return new ClipTrack(any.Path, any.Field, [.. any.Channels.Select((_, i) => any.Channels[i] == null ? null
                    : Whole(clip, own?.Channels[i], held?.Channels[i]?.Evaluate(0) ?? (any.Field == "scale" ? 1 : 0)))]);
            })],
        })];
    }

    /// <summary>Where a common clip comes back to the common stance, a swordsman comes back to a swordsman's.</summary>
    static ClipTrack AtHome(ClipTrack track, ClipTrack? common, ClipTrack? own)
    {
        if (common == null || own == null) return track;
        var (from, to) = (common.At(0, default), own.At(0, default));
        return from == to ? track : track with { Channels = [.. track.Channels.Select(Moved)] };

        AnimationCurve? Moved(AnimationCurve? curve, int channel) => curve == null ? null
            : new([.. curve.Keys.ToArray().Select(key => track.At(key.Time, default) == from ? key with { Value = to[channel] } : key)]);
    }

    /// <summary>A curve that begins and ends with the stance where its clip says nothing else.</summary>
    static AnimationCurve Whole(AnimationClip clip, AnimationCurve? curve, float stance)
    {
        if (curve == null || curve.Keys.Length == 0) return new(new CurveKey(0, stance));
        if (clip.Wrap != ClipWrap.Once) return curve;
        var keys = curve.Keys.ToArray().ToList();
        if (keys[0].Time > 0.001f) keys.Insert(0, new(0, stance));
        if (keys[^1].Time < clip.Length - 0.001f && !StaysThere(clip.Name)) keys.Add(new(clip.Length, stance));
        return new([.. keys]);
    }

    IReadOnlyList<AnimationClip> Read(string name)
    {
        if (read.TryGetValue(name, out var clips)) return clips;
        var file = $"clips/{name}.clip";
        if (store.Read(file) is { } bytes) return read[name] = Clips.Read(Encoding.UTF8.GetString(bytes), file);
        Log.WarnOnce($"{file} is missing.");
        return [];
    }
}
