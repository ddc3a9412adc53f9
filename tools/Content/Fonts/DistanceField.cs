using SkiaSharp;

namespace Veloria.Content;

/// <summary>
/// A letter as distances to its outline: 128 on the outline, 32 more for each pixel inwards, 32 less outwards. Drawn
/// with a sharp threshold it has clean edges at any size.
/// </summary>
static class DistanceField
{
    /// <summary>Pixels around the outline that the field needs.</summary>
    public const int Room = 5;

    const float Reach = 4;

    readonly record struct Line(float X0, float Y0, float X1, float Y1);

    /// <summary>The field of an outline whose left upper corner lies at (left, top).</summary>
    public static byte[] Make(SKPath outline, int left, int top, int width, int height)
    {
        var lines = Flatten(outline);
        var field = new byte[width * height];
        for (var row = 0; row < height; row++)
        {
            var y = top + row + 0.5f;
            var near = lines.Where(line => Math.Min(line.Y0, line.Y1) <= y + Reach && Math.Max(line.Y0, line.Y1) >= y - Reach).ToArray();
            for (var column = 0; column < width; column++)
            {
                var x = left + column + 0.5f;
                var nearest = Reach * Reach;
                var inside = false;
                foreach (var line in near)
                {
                    if (line.Y0 <= y != line.Y1 <= y)
                    {
                        var crossing = line.X0 + (y - line.Y0) / (line.Y1 - line.Y0) * (line.X1 - line.X0);
                        if (crossing > x) inside = !inside;
                    }
                    nearest = Math.Min(nearest, SquareDistance(line, x, y));
                }
                var distance = MathF.Sqrt(nearest);
                field[row * width + column] = (byte)Math.Clamp(MathF.Round(128 + 32 * (inside ? distance : -distance)), 0, 255);
            }
        }
        return field;
    }

    static float SquareDistance(Line line, float x, float y)
    {
        float dx = line.X1 - line.X0, dy = line.Y1 - line.Y0, px = x - line.X0, py = y - line.Y0;
        var length = dx * dx + dy * dy;
        var share = length > 0 ? Math.Clamp((px * dx + py * dy) / length, 0, 1) : 0;
        px -= share * dx;
        py -= share * dy;
        return px * px + py * py;
    }

    static Line[] Flatten(SKPath path)
    {
        // Overlapping parts of a letter would leave seams inside it; afterwards each crossing changes sides.
        using var merged = path.Simplify() ?? throw new InvalidDataException("A letter's outline cannot be merged.");
        var lines = new List<Line>();
        using var walk = merged.CreateIterator(forceClose: true);
        var points = new SKPoint[4];
        for (var verb = walk.Next(points); verb != SKPathVerb.Done; verb = walk.Next(points))
        {
            var (steps, at) = verb switch
            {
                SKPathVerb.Line => (1, t => t == 0 ? points[0] : points[1]),
                SKPathVerb.Quad => (8, t => Blend(Blend(points[0], points[1], t), Blend(points[1], points[2], t), t)),
                SKPathVerb.Cubic => (12, t => OnCubic(points, t)),
                SKPathVerb.Conic => throw new InvalidDataException("A letter's outline holds a conic curve."),
                _ => (0, (Func<float, SKPoint>)(t => SKPoint.Empty)),
            };
            for (var i = 0; i < steps; i++)
            {
                SKPoint from = at((float)i / steps), to = at((i + 1f) / steps);
                lines.Add(new(from.X, from.Y, to.X, to.Y));
            }
        }
        return [.. lines];
    }

    static SKPoint OnCubic(SKPoint[] points, float t)
    {
        var middle = Blend(points[1], points[2], t);
        return Blend(Blend(Blend(points[0], points[1], t), middle, t), Blend(middle, Blend(points[2], points[3], t), t), t);
    }

    static SKPoint Blend(SKPoint a, SKPoint b, float t) => new(a.X + (b.X - a.X) * t, a.Y + (b.Y - a.Y) * t);
}
