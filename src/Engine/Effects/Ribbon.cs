using System.Numerics;

namespace Veloria.Engine;

/// <summary>A band through points of the world whose flat side faces the viewer.</summary>
static class Ribbon
{
    /// <param name="into">Takes the band's pieces.</param>
    /// <param name="points">From the start of the band to its end.</param>
    /// <param name="picture">Stretched along the band, its left edge at the start.</param>
    /// <param name="startWidth">Width at the first point.</param>
    /// <param name="endWidth">Width at the last point.</param>
    /// <param name="nearer">Straight towards the viewer.</param>
    /// <param name="colorAt">The colour at a part (0..1) of the way.</param>
    public static void Fill(Quads into, ReadOnlySpan<Vector3> points, AtlasSprite picture, float startWidth, float endWidth, Vector3 nearer,
        Func<float, uint> colorAt)
    {
        var length = 0f;
        for (var i = 1; i < points.Length; i++) length += Vector3.Distance(points[i - 1], points[i]);
        if (length <= 0) return;

        var corners = into.Grow((points.Length - 1) * 4);
        var gone = 0f;
        for (var i = 0; i < points.Length; i++)
        {
            if (i > 0) gone += Vector3.Distance(points[i - 1], points[i]);
            var part = gone / length;
            var side = Across(points, i, nearer) * ((startWidth + (endWidth - startWidth) * part) / 2);
            var u = picture.From.X + (picture.To.X - picture.From.X) * part;
            var shade = colorAt(part);
            var over = new Corner(points[i] + side, new(u, picture.From.Y), shade);
            var under = new Corner(points[i] - side, new(u, picture.To.Y), shade);
            if (i > 0) (corners[i * 4 - 3], corners[i * 4 - 2]) = (over, under);
            if (i < points.Length - 1) (corners[i * 4], corners[i * 4 + 3]) = (over, under);
        }
    }

    /// <summary>Square to the way from the point before to the point after.</summary>
    static Vector3 Across(ReadOnlySpan<Vector3> points, int at, Vector3 nearer)
    {
        var way = points[Math.Min(at + 1, points.Length - 1)] - points[Math.Max(at - 1, 0)];
        var side = Vector3.Cross(nearer, way);
        var length = side.Length();
        return length > 1e-6f ? side / length : Vector3.Zero;
    }
}
