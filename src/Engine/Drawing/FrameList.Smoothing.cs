using System.Numerics;
using System.Runtime.Intrinsics;

namespace Veloria.Engine;

// Where nothing multisamples, the figures are smoothed once they stand with their lines: before anything that lies over them, so
// that letters stay sharp.
partial class FrameList
{
    static readonly Material Smoothing = new("Smoothing");

    /// <summary>Where figures stand with their lines and are not smoothed yet.</summary>
    readonly List<Vector128<float>> rough = [];
    float farthest;

    /// <summary>The place in <see cref="Draws"/> behind their last line.</summary>
    int afterFigures;

    /// <summary>Whether the list asks for the smoothing of figures: a piece for each place where some stand.</summary>
    public bool SmoothsFigures { get; set; }

    void NoteForSmoothing(in Batch batch)
    {
        if (batch.Part == SolidPart.Line)
        {
            farthest = rough.Count == 0 ? batch.Farthest : MathF.Max(farthest, batch.Farthest);
            afterFigures = draws.Count;
            AddRough(batch.Bounds);
        }
        // A window over them all, maybe with figures of its own.
        else if (batch.Solid < 0 && rough.Count > 0 && CoversAll(batch.Bounds)) SmoothFigures();
    }

    void AddRough(Vector128<float> bounds)
    {
        bounds = Vector128.Min(Vector128.Max(bounds, Vector128.Create(-1f)), Vector128.Create(1f));
        for (var i = rough.Count - 1; i >= 0; i--)
        {
            var both = Vector128.Min(rough[i], bounds);
            if (AreaOf(both) > AreaOf(rough[i]) + AreaOf(bounds)) continue;
            bounds = both;
            rough.RemoveAt(i);
            i = rough.Count;
        }
        rough.Add(bounds);
    }

    static float AreaOf(Vector128<float> bounds) => (bounds[2] + bounds[0]) * (bounds[3] + bounds[1]);

    bool CoversAll(Vector128<float> bounds)
    {
        foreach (var area in rough)
            if (!Vector128.LessThanOrEqualAll(bounds, area)) return false;
        return true;
    }

    void SmoothFigures()
    {
        if (rough.Count == 0) return;
        var first = cornerCount;
        // Behind the farthest figure: what stands farther belongs to windows that are covered by now.
        var behind = farthest + scale.Z;
        foreach (var area in rough)
        {
            var to = Grow(ref corners, ref cornerCount, 4);
            to[0].Position = new(area[0], -area[3], behind);
            to[1].Position = new(-area[2], -area[3], behind);
            to[2].Position = new(-area[2], area[1], behind);
            to[3].Position = new(area[0], area[1], behind);
        }
        draws.Insert(afterFigures, new(Smoothing, DrawCall.Everything, first, cornerCount - first, Part: SolidPart.Smoothing));
        rough.Clear();
    }
}
