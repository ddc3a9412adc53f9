using System.Numerics;

namespace Veloria.Engine.Maps;

/// <summary>An effect in a layer, with the painted piece that it moves, if any. Its place is x, y and how far before the layer.</summary>
sealed record MapEffect(string Name, Vector3 At, float Size, MapCanvas? Piece = null);

/// <summary>
/// Paints a layer of a scene out of flat shapes with soft edges. They become a few meshes side by side, so that those out
/// of sight cost nothing; each is painted in the order in which its shapes came.
/// </summary>
sealed class MapCanvas(MapPalette palette)
{
    /// <summary>How far an edge fades out, in units.</summary>
    const float Soft = 1.6f;
    const float ChunkWidth = 900;

    /// <summary>Edges of shapes smaller than this aren't worth their triangles.</summary>
    const float Small = 24;

    sealed class Chunk
    {
        public readonly List<Vector3> Points = [];
        public readonly List<Vector2> Uvs = [];
        public readonly List<ushort> Triangles = [];
    }

    readonly SortedDictionary<(int Band, int Place), Chunk> chunks = [];
    readonly List<(int Band, MapEffect Effect)> effects = [];
    int band;

    /// <summary>The place of the thing being painted: all its shapes stay together, or a neighbour could cover some of them.</summary>
    public float? Piece { get; set; }

    /// <summary>What follows lies over everything before it, also where it reaches into the neighbour.</summary>
    public void NextBand() => band++;

    /// <summary>Fills a closed outline; the colour runs from its top to its bottom.</summary>
    public void Fill(ReadOnlySpan<Vector2> outline, Color above, Color? below = null)
    {
        if (outline.Length < 3) return;
        var (low, high) = (outline[0], outline[0]);
        var area = 0f;
        for (var i = 0; i < outline.Length; i++)
        {
            (low, high) = (Vector2.Min(low, outline[i]), Vector2.Max(high, outline[i]));
            var next = outline[(i + 1) % outline.Length];
            area += outline[i].X * next.Y - next.X * outline[i].Y;
        }
        var points = outline.ToArray();
        if (area < 0) Array.Reverse(points);
        var chunk = ChunkAt((low.X + high.X) / 2);
        var field = palette.Of(above, below ?? above);
        var first = chunk.Points.Count;
        Vector2 Colour(Vector2 at, bool faded) => field.At(faded, high.Y - low.Y < 1e-3f ? 0 : (high.Y - at.Y) / (high.Y - low.Y));

        for (var i = 0; i < points.Length; i++)
        {
            chunk.Points.Add(new(points[i], 0));
            chunk.Uvs.Add(Colour(points[i], false));
        }
        Cut(points, chunk, first);
        if (high.X - low.X < Small && high.Y - low.Y < Small) return;

        var edge = chunk.Points.Count;
        for (var i = 0; i < points.Length; i++)
        {
            var (before, after) = (points[(i + points.Length - 1) % points.Length], points[(i + 1) % points.Length]);
            var (a, b) = (Out(points[i] - before), Out(after - points[i]));
            var away = a + b;
            away = away.LengthSquared() > 0.02f ? away / MathF.Max(0.5f, away.LengthSquared() / 2) : a;
            chunk.Points.Add(new(points[i] + away * Soft, 0));
            chunk.Uvs.Add(Colour(points[i], true));
        }
        for (var i = 0; i < points.Length; i++)
        {
            var next = (i + 1) % points.Length;
            Triangle(chunk, first + i, edge + i, first + next);
            Triangle(chunk, first + next, edge + i, edge + next);
        }
    }

    static Vector2 Out(Vector2 way) => way.LengthSquared() < 1e-6f ? default : Vector2.Normalize(new(way.Y, -way.X));

    /// <summary>Everything below a line that runs to the right, down to a depth.</summary>
    public void Under(ReadOnlySpan<Vector2> line, float depth, Color above, Color? below = null)
    {
        var field = palette.Of(above, below ?? above);
        var high = float.MinValue;
        foreach (var point in line) high = MathF.Max(high, point.Y);
        for (var i = 0; i + 1 < line.Length; i++)
        {
            var (a, b) = (line[i], line[i + 1]);
            var chunk = ChunkAt((a.X + b.X) / 2);
            var first = chunk.Points.Count;
            foreach (var at in (ReadOnlySpan<Vector2>)[a, b, a with { Y = depth }, b with { Y = depth }])
            {
                chunk.Points.Add(new(at, 0));
                chunk.Uvs.Add(field.At(false, (high - at.Y) / MathF.Max(1, high - depth)));
            }
            foreach (var at in (ReadOnlySpan<Vector2>)[a, b])
            {
                chunk.Points.Add(new(at.X, at.Y + Soft, 0));
                chunk.Uvs.Add(field.At(true, (high - at.Y) / MathF.Max(1, high - depth)));
            }
            Triangle(chunk, first, first + 1, first + 2);
            Triangle(chunk, first + 1, first + 3, first + 2);
            Triangle(chunk, first, first + 4, first + 1);
            Triangle(chunk, first + 4, first + 5, first + 1);
        }
    }

    /// <summary>A strip that runs to the right between two lines of as many points.</summary>
    public void Between(ReadOnlySpan<Vector2> upper, ReadOnlySpan<Vector2> lower, Color above, Color below)
    {
        var field = palette.Of(above, below);
        for (var i = 0; i + 1 < upper.Length; i++)
        {
            var chunk = ChunkAt((upper[i].X + upper[i + 1].X) / 2);
            var first = chunk.Points.Count;
            foreach (var (at, down, faded) in (ReadOnlySpan<(Vector2, float, bool)>)
                [
                    (upper[i], 0, false), (upper[i + 1], 0, false), (lower[i], 1, false), (lower[i + 1], 1, false),
                    (upper[i] + new Vector2(0, Soft), 0, true), (upper[i + 1] + new Vector2(0, Soft), 0, true),
                    (lower[i] - new Vector2(0, Soft), 1, true), (lower[i + 1] - new Vector2(0, Soft), 1, true),
                ])
            {
                chunk.Points.Add(new(at, 0));
                chunk.Uvs.Add(field.At(faded, down));
            }
            foreach (var (a, b, c, d) in (ReadOnlySpan<(int, int, int, int)>)[(0, 1, 2, 3), (4, 5, 0, 1), (2, 3, 6, 7)])
            {
                Triangle(chunk, first + a, first + b, first + c);
                Triangle(chunk, first + b, first + d, first + c);
            }
        }
    }

    public void Oval(float x, float y, float wide, float high, Color above, Color? below = null, int corners = 0)
    {
        if (corners == 0) corners = Math.Clamp((int)(MathF.Sqrt(wide + high) * 1.9f), 7, 28);
        Span<Vector2> outline = stackalloc Vector2[corners];
        for (var i = 0; i < corners; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / corners);
            outline[i] = new(x + cos * wide, y + sin * high);
        }
        Fill(outline, above, below);
    }

    /// <summary>Light that is strongest in its middle and ends nowhere.</summary>
    public void Glow(float x, float y, float wide, float high, Color colour)
    {
        const int corners = 22;
        var chunk = ChunkAt(x);
        var field = palette.Of(colour, colour);
        var first = chunk.Points.Count;
        chunk.Points.Add(new(x, y, 0));
        chunk.Uvs.Add(field.At(false, 0.5f));
        for (var i = 0; i < corners; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / corners);
            chunk.Points.Add(new(x + cos * wide, y + sin * high, 0));
            chunk.Uvs.Add(field.At(true, 0.5f));
            Triangle(chunk, first, first + 1 + i, first + 1 + (i + 1) % corners);
        }
    }

    public void Box(float left, float low, float right, float high, Color above, Color? below = null) =>
        Fill([new(left, low), new(right, low), new(right, high), new(left, high)], above, below);

    /// <summary>A strip of even width through points.</summary>
    public void Line(float thick, Color colour, params ReadOnlySpan<Vector2> through)
    {
        for (var i = 0; i + 1 < through.Length; i++)
        {
            var side = Out(through[i + 1] - through[i]) * (thick / 2);
            Fill([through[i] + side, through[i + 1] + side, through[i + 1] - side, through[i] - side], colour);
        }
    }

    Chunk ChunkAt(float x)
    {
        var key = (band, (int)MathF.Floor((Piece ?? x) / ChunkWidth));
        if (!chunks.TryGetValue(key, out var chunk)) chunks[key] = chunk = new();
        return chunk;
    }

    static void Triangle(Chunk chunk, int a, int b, int c)
    {
        chunk.Triangles.Add((ushort)a);
        chunk.Triangles.Add((ushort)b);
        chunk.Triangles.Add((ushort)c);
    }

    /// <summary>Cuts an outline that runs to the left around its inside into triangles, ear by ear.</summary>
    static void Cut(Vector2[] points, Chunk chunk, int first)
    {
        var left = Enumerable.Range(0, points.Length).ToList();
        while (left.Count > 3)
        {
            var found = false;
            for (var i = 0; i < left.Count && !found; i++)
            {
                var a = left[(i + left.Count - 1) % left.Count];
                var b = left[i];
                var c = left[(i + 1) % left.Count];
                if (Turn(points[a], points[b], points[c]) <= 0) continue;
                var free = true;
                foreach (var other in left)
                    if (other != a && other != b && other != c && Turn(points[a], points[b], points[other]) > 0 && Turn(points[b],
                        points[c], points[other]) > 0 && Turn(points[c], points[a], points[other]) > 0) { free = false; break; }
                if (!free) continue;
                Triangle(chunk, first + a, first + b, first + c);
                left.RemoveAt(i);
                found = true;
            }
            // An outline that crosses itself has no ears left; the rest is too small to miss.
            if (!found) return;
        }
        Triangle(chunk, first + left[0], first + left[1], first + left[2]);
    }

    static float Turn(Vector2 a, Vector2 b, Vector2 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);

    /// <summary>Sets an effect over all that has been painted in the present band.</summary>
    public void Place(MapEffect effect) => effects.Add((band, effect));

    /// <summary>A canvas with the same palette, for a piece that moves by itself; its origin is the piece's pivot.</summary>
    public MapCanvas Separate() => new(palette) { Piece = 0 };

    /// <summary>From back to front: the meshes of each band, then its effects.</summary>
    public IEnumerable<(IEnumerable<Mesh> Meshes, IEnumerable<MapEffect> Effects)> Bands(string name) =>
        Enumerable.Range(0, band + 1).Select(each => (
            chunks.Where(chunk => chunk.Key.Band == each).Select(chunk => new Mesh($"{name} {each} {chunk.Key.Place}")
            {
                Points = [.. chunk.Value.Points], Uvs = [.. chunk.Value.Uvs], Triangles = [.. chunk.Value.Triangles],
            }),
            effects.Where(placed => placed.Band == each).Select(placed => placed.Effect)));
}
