using System.Numerics;

namespace Veloria.Engine.Figures;

/// <summary>A part of a figure's palette picture; a shape spreads over it, or takes one colour where it is a point.</summary>
readonly record struct Paint(Vector2 From, Vector2 To)
{
    public Vector2 At(float u, float v) => new(From.X + (To.X - From.X) * u, From.Y + (To.Y - From.Y) * v);
}

/// <summary>Draws smooth shapes into a picture, in the units of an area of it, y upwards.</summary>
sealed class Brush
{
    readonly byte[] pixels;
    readonly int width;
    readonly int left, top, right, bottom;
    readonly Vector2 origin;
    readonly float scale;

    /// <summary>How much light and shadow count where it paints: 0 glows. Kept as the picture's opacity.</summary>
    public float Takes { get; init; } = 1;

    /// <param name="pixels">Four bytes a pixel, top row first.</param>
    /// <param name="width">Of the whole picture.</param>
    /// <param name="area">Left, top, width and height in pixels; nothing is drawn outside.</param>
    /// <param name="centre">The place that lies in the area's middle.</param>
    /// <param name="scale">Pixels a unit.</param>
    public Brush(byte[] pixels, int width, (int X, int Y, int Width, int Height) area, Vector2 centre, float scale)
    {
        this.pixels = pixels;
        this.width = width;
        this.scale = scale;
        (left, top) = (area.X, area.Y);
        (right, bottom) = (area.X + area.Width, area.Y + area.Height);
        origin = new(area.X + area.Width / 2f - centre.X * scale, area.Y + area.Height / 2f + centre.Y * scale);
    }

    /// <summary>Where a place lies in the whole picture, in pixels.</summary>
    public Vector2 Pixel(Vector2 at) => new(origin.X + at.X * scale, origin.Y - at.Y * scale);

    public void Fill(Color colour) => Rows(top, bottom, _ => colour);

    /// <summary>Everything between two heights gets colours from one to the other.</summary>
    public void Blend(float high, float low, Color above, Color below) =>
        Rows(top, bottom, row => Color.Lerp(above, below, Math.Clamp((high - (origin.Y - row - 0.5f) / scale) / (high - low), 0, 1)));

    /// <summary>A stripe across the whole area.</summary>
    public void Band(float low, float high, Color colour)
    {
        var (from, to) = (origin.Y - high * scale, origin.Y - low * scale);
        Rows((int)MathF.Floor(from), (int)MathF.Ceiling(to), row => colour.With(Math.Clamp(MathF.Min(row + 1 - from, to - row), 0, 1)));
    }

    void Rows(int from, int to, Func<int, Color> colour)
    {
        for (var y = Math.Max(from, top); y < Math.Min(to, bottom); y++)
        {
            var wanted = colour(y);
            var place = (y * width + left) * 4;
            for (var x = left; x < right; x++, place += 4) Mix(place, wanted, wanted.A);
        }
    }

    public void Oval(Vector2 centre, Vector2 radii, Color colour, float degrees = 0, float soft = 0) =>
        Oval(centre, radii, _ => colour, degrees, soft);

    public void Oval(Vector2 centre, Vector2 radii, Func<Vector2, Color> colour, float degrees = 0, float soft = 0)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        var reach = new Vector2(MathF.Max(radii.X, radii.Y) + soft + 1);
        Shape(centre - reach, centre + reach, at =>
        {
            at -= centre;
            at = new(at.X * cos + at.Y * sin, at.Y * cos - at.X * sin);
            // Near enough to the true distance for edges a pixel wide.
            var share = (at / radii).Length();
            return share < 1e-4f ? -MathF.Min(radii.X, radii.Y) : (share - 1) * at.Length() / share;
        }, colour, soft);
    }

    /// <summary>A line through points that grows and shrinks: the third number is its half width.</summary>
    public void Line(Color colour, params ReadOnlySpan<Vector3> through)
    {
        const int steps = 6;
        var points = new Vector3[(through.Length - 1) * steps + 1];
        for (var i = 0; i < points.Length; i++)
        {
            var at = Math.Min(i / steps, through.Length - 2);
            var (a, b) = (through[Math.Max(at - 1, 0)], through[at]);
            var c = through[at + 1];
            var d = through[Math.Min(at + 2, through.Length - 1)];
            var t = i / (float)steps - at;
            points[i] = 0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
        }
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var point in points)
        {
            low = Vector2.Min(low, new Vector2(point.X, point.Y) - new Vector2(point.Z + 1));
            high = Vector2.Max(high, new Vector2(point.X, point.Y) + new Vector2(point.Z + 1));
        }
        Shape(low, high, at =>
        {
            var near = float.MaxValue;
            for (var i = 1; i < points.Length; i++)
            {
                var (a, b) = (new Vector2(points[i - 1].X, points[i - 1].Y), new Vector2(points[i].X, points[i].Y));
                var way = b - a;
                var t = way == default ? 0 : Math.Clamp(Vector2.Dot(at - a, way) / way.LengthSquared(), 0, 1);
                near = MathF.Min(near, Vector2.Distance(at, a + way * t) - (points[i - 1].Z + (points[i].Z - points[i - 1].Z) * t));
            }
            return near;
        }, _ => colour);
    }

    /// <summary>A filled shape with straight sides.</summary>
    public void Polygon(Color colour, params ReadOnlySpan<Vector2> corners)
    {
        var all = corners.ToArray();
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var corner in all) (low, high) = (Vector2.Min(low, corner), Vector2.Max(high, corner));
        Shape(low - Vector2.One, high + Vector2.One, at =>
        {
            var near = float.MaxValue;
            var inside = false;
            for (int i = 0, j = all.Length - 1; i < all.Length; j = i++)
            {
                var (a, b) = (all[j], all[i]);
                var t = Math.Clamp(Vector2.Dot(at - a, b - a) / (b - a).LengthSquared(), 0, 1);
                near = MathF.Min(near, Vector2.DistanceSquared(at, a + (b - a) * t));
                if (a.Y > at.Y != b.Y > at.Y && at.X < (b.X - a.X) * (at.Y - a.Y) / (b.Y - a.Y) + a.X) inside = !inside;
            }
            return inside ? -MathF.Sqrt(near) : MathF.Sqrt(near);
        }, _ => colour);
    }

    /// <summary>Lets light and shadow count less in the middle of the area than at its sides.</summary>
    public void Calm(float middle, float from, float to)
    {
        for (var y = top; y < bottom; y++)
            for (var x = left; x < right; x++)
            {
                var away = MathF.Abs((x + 0.5f - origin.X) / scale);
                pixels[(y * width + x) * 4 + 3] = (byte)(255 * (middle + (1 - middle) * Math.Clamp((away - from) / (to - from), 0, 1)));
            }
    }

    /// <param name="distance">To the edge in units, negative inside.</param>
    void Shape(Vector2 low, Vector2 high, Func<Vector2, float> distance, Func<Vector2, Color> colour, float soft = 0)
    {
        var (a, b) = (Pixel(new(low.X, high.Y)), Pixel(new(high.X, low.Y)));
        var (fromX, toX) = (Math.Max(left, (int)MathF.Floor(a.X)), Math.Min(right, (int)MathF.Ceiling(b.X) + 1));
        var (fromY, toY) = (Math.Max(top, (int)MathF.Floor(a.Y)), Math.Min(bottom, (int)MathF.Ceiling(b.Y) + 1));
        for (var y = fromY; y < toY; y++)
            for (var x = fromX; x < toX; x++)
            {
                var at = new Vector2((x + 0.5f - origin.X) / scale, (origin.Y - y - 0.5f) / scale);
                var far = distance(at);
                var cover = soft > 0 ? Math.Clamp(0.5f - far / (2 * soft), 0, 1) : Math.Clamp(0.5f - far * scale, 0, 1);
                if (cover <= 0) continue;
                var wanted = colour(at);
                Mix((y * width + x) * 4, wanted, cover * wanted.A);
            }
    }

    void Mix(int place, Color wanted, float cover)
    {
        pixels[place] = Mix(pixels[place], wanted.R, cover);
        pixels[place + 1] = Mix(pixels[place + 1], wanted.G, cover);
        pixels[place + 2] = Mix(pixels[place + 2], wanted.B, cover);
        pixels[place + 3] = Mix(pixels[place + 3], Takes, cover);
    }

    static byte Mix(byte old, float wanted, float cover) => (byte)(old + (Math.Clamp(wanted, 0, 1) * 255 - old) * cover + 0.5f);
}
