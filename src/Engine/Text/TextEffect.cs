using System.Numerics;

namespace Veloria.Engine;

static class TextEffect
{
    /// <summary>Lays moved copies of the letters from a corner on under them.</summary>
    public static void Apply(Quads quads, int start, UILabel.Effect style, Vector2 by, Color color)
    {
        if (quads.Count == start || style == UILabel.Effect.None) return;
        var count = quads.Count - start;
        start = Underlay(quads, start, count, new(by.X, -by.Y), color.Packed);
        if (style == UILabel.Effect.Shadow) return;
        start = Underlay(quads, start, count, new(-by.X, by.Y), color.Packed);
        start = Underlay(quads, start, count, by, color.Packed);
        Underlay(quads, start, count, -by, color.Packed);
    }

    // The letters move on to the end of the list, so that what stays behind is drawn first.
    static int Underlay(Quads quads, int start, int count, Vector2 by, uint color)
    {
        quads.Grow(count);
        var under = quads.Corners.Slice(start, count);
        under.CopyTo(quads.Corners[(start + count)..]);
        foreach (ref var corner in under)
        {
            corner.Position += new Vector3(by, 0);
            corner.Color = color;
        }
        return start + count;
    }
}
