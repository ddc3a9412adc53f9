using System.Numerics;

namespace Veloria.Engine.Figures;

/// <summary>The one or two bones that a point follows.</summary>
readonly record struct Joint(byte First, byte Second, float Share)
{
    public Joint(int bone) : this((byte)bone, (byte)bone, 1) { }

    /// <summary>On the way from one bone to the next: 0 is all the first, 1 all the second.</summary>
    public static Joint Between(Joint first, Joint second, float way) => new(first.First, second.First, 1 - Math.Clamp(way, 0, 1));
}

/// <summary>A place along a tube with its half width and half depth there; a width of 0 closes the tube.</summary>
readonly record struct Ring(Vector3 At, float Wide, float Deep, Joint? Joint = null)
{
    public Ring(float x, float y, float z, float radius) : this(new(x, y, z), radius, radius) { }
    public Ring(float x, float y, float z, float wide, float deep, Joint? joint = null) : this(new(x, y, z), wide, deep, joint) { }
}

/// <summary>
/// Makes one mesh out of many simple shapes. Each shape takes the present <see cref="Place"/>, <see cref="Bone"/> and
/// <see cref="Paint"/>. Normals are smooth within a shape, so that its outline has no gaps.
/// </summary>
sealed class MeshBuilder
{
    readonly List<Vector3> points = [], normals = [];
    readonly List<Vector2> uvs = [];
    readonly List<(byte, byte, float)> bones = [];
    readonly List<ushort> triangles = [];
    readonly Dictionary<(int, int, int), Vector3> welded = [];

    public Matrix4x4 Place = Matrix4x4.Identity;
    public Joint Bone;
    public Paint Paint;

    /// <summary>Which bones a point follows by its place, for skirts that lie over legs; goes before all others.</summary>
    public Func<Vector3, Joint>? Follow;

    /// <summary>Where a point lies in the palette picture by its place and its share of the way round.</summary>
    public Func<Vector3, float, Vector2>? Wrap;

    /// <summary>A surface over a grid; u runs round or across, v along. Rows or columns may shrink to a point.</summary>
    public void Surface(int columns, int rows, Func<float, float, Vector3> at, Func<float, Joint>? joint = null)
    {
        var first = points.Count;
        for (var row = 0; row <= rows; row++)
        {
            var v = row / (float)rows;
            var bone = joint?.Invoke(v) ?? Bone;
            for (var column = 0; column <= columns; column++)
            {
                var u = column / (float)columns;
                var point = at(u, v);
                Point(Vector3.Transform(point, Place), Wrap?.Invoke(point, u) ?? Paint.At(u, v), Follow?.Invoke(point) ?? bone);
            }
        }
        var start = triangles.Count;
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
            {
                var a = first + row * (columns + 1) + column;
                var b = a + columns + 1;
                Triangle(a, b, a + 1);
                Triangle(a + 1, b, b + 1);
            }
        Finish(first, start);
    }

    public void Ball(Vector3 centre, Vector3 radii, int columns = 8, int rows = 6) =>
        Surface(columns, rows, (u, v) =>
        {
            var (round, down) = ((u - 0.5f) * MathF.Tau, v * MathF.PI);
            return centre + radii * new Vector3(MathF.Sin(round) * MathF.Sin(down), MathF.Cos(down), MathF.Cos(round) * MathF.Sin(down));
        });

    public void Ball(float x, float y, float z, float radius, int columns = 8, int rows = 6) => Ball(new(x, y, z), new(radius), columns, rows);

    /// <summary>A skin over rings. The depth of a ring lies towards <paramref name="front"/>, u 0.5 is its front.</summary>
    /// <param name="section">Its cut at radius 1, x across and y to the front; round if left out.</param>
    public void Tube(int sides, Vector3 front, ReadOnlySpan<Ring> rings, Func<float, Vector2>? section = null)
    {
        var all = rings.ToArray();
        var frames = new (Vector3 Wide, Vector3 Deep)[all.Length];
        for (var i = 0; i < all.Length; i++)
        {
            // Rings may share a place, as at the flat end of a tube.
            var (before, after) = (Math.Max(i - 1, 0), Math.Min(i + 1, all.Length - 1));
            while (before > 0 && Vector3.DistanceSquared(all[before].At, all[i].At) < 1e-3f) before--;
            while (after < all.Length - 1 && Vector3.DistanceSquared(all[after].At, all[i].At) < 1e-3f) after++;
            // Where a rim turns back, the way up to it counts.
            if (Vector3.DistanceSquared(all[before].At, all[after].At) < 1e-3f) after = i;
            var along = Vector3.Normalize(all[after].At - all[before].At);
            var deep = front - along * Vector3.Dot(front, along);
            deep = deep.LengthSquared() > 1e-4f ? Vector3.Normalize(deep) : i > 0 ? frames[i - 1].Deep : Vector3.UnitX;
            frames[i] = (Vector3.Normalize(Vector3.Cross(along, deep)), deep);
        }
        var rows = all.Length - 1;
        Surface(sides, rows, (u, v) =>
        {
            var i = (int)MathF.Round(v * rows);
            var turn = (u - 0.5f) * MathF.Tau;
            var cut = section?.Invoke(u) ?? new(MathF.Sin(turn), MathF.Cos(turn));
            return all[i].At + frames[i].Wide * (cut.X * all[i].Wide) + frames[i].Deep * (cut.Y * all[i].Deep);
        }, v => all[(int)MathF.Round(v * rows)].Joint ?? Bone);
    }

    public void Tube(int sides, params ReadOnlySpan<Ring> rings) => Tube(sides, Vector3.UnitZ, rings);

    /// <summary>A closed ring around an axis.</summary>
    public void Hoop(Vector3 centre, Vector3 axis, float radius, float thick, int round = 16, int sides = 4)
    {
        var side = Vector3.Normalize(Vector3.Cross(axis, MathF.Abs(axis.Y) > 0.9f ? Vector3.UnitZ : Vector3.UnitY));
        var other = Vector3.Cross(axis, side);
        Surface(sides, round, (u, v) =>
        {
            var out1 = side * MathF.Cos(v * MathF.Tau) + other * MathF.Sin(v * MathF.Tau);
            return centre + out1 * (radius + thick * MathF.Cos(u * MathF.Tau)) + axis * (thick * MathF.Sin(u * MathF.Tau));
        });
    }

    /// <summary>A flat shape in the x-y plane, thick in the middle and sharp at its edge. All of it must see the middle.</summary>
    public void Plate(ReadOnlySpan<Vector2> outline, float thick, Vector2? middle = null)
    {
        var first = points.Count;
        var start = triangles.Count;
        var centre = Vector2.Zero;
        foreach (var point in outline) centre += point / outline.Length;
        centre = middle ?? centre;
        foreach (var point in outline) Point(Vector3.Transform(new Vector3(point, 0), Place), Paint.At(0.5f, 0.5f), Bone);
        var front = Point(Vector3.Transform(new Vector3(centre, thick), Place), Paint.At(0.5f, 0.5f), Bone);
        var back = Point(Vector3.Transform(new Vector3(centre, -thick), Place), Paint.At(0.5f, 0.5f), Bone);
        for (var i = 0; i < outline.Length; i++)
        {
            var (a, b) = (first + i, first + (i + 1) % outline.Length);
            Triangle(a, b, front);
            Triangle(b, a, back);
        }
        Finish(first, start);
    }

    /// <summary>A block with softly lit edges.</summary>
    public void Block(Vector3 centre, Vector3 half) => Tube(4, Vector3.UnitZ,
        [
            new(centre - new Vector3(0, half.Y, 0), 0, 0), new(centre - new Vector3(0, half.Y, 0), half.X, half.Z),
            new(centre + new Vector3(0, half.Y, 0), half.X, half.Z), new(centre + new Vector3(0, half.Y, 0), 0, 0),
        ],
        u => ((int)MathF.Round(u * 4) % 4) switch { 0 => new(-1, -1), 1 => new(-1, 1), 2 => new(1, 1), _ => new(1, -1) });

    int Point(Vector3 at, Vector2 uv, Joint joint)
    {
        points.Add(at);
        normals.Add(default);
        uvs.Add(uv);
        bones.Add((joint.First, joint.Second, joint.Share));
        return points.Count - 1;
    }

    void Triangle(int a, int b, int c)
    {
        const float same = 1e-3f;
        if (Vector3.DistanceSquared(points[a], points[b]) < same || Vector3.DistanceSquared(points[b], points[c]) < same
            || Vector3.DistanceSquared(points[c], points[a]) < same) return;
        triangles.Add((ushort)a);
        triangles.Add((ushort)b);
        triangles.Add((ushort)c);
    }

    /// <summary>Turns the triangles of a shape outwards and gives its points smooth normals, across seams too.</summary>
    void Finish(int first, int start)
    {
        var centre = Vector3.Zero;
        for (var i = first; i < points.Count; i++) centre += points[i];
        centre /= points.Count - first;
        var outwards = 0f;
        for (var i = start; i < triangles.Count; i += 3)
        {
            var a = points[triangles[i]];
            var b = points[triangles[i + 1]];
            var c = points[triangles[i + 2]];
            // The volume inside, which also tells for thin shells that are bent around something.
            outwards += Vector3.Dot(a - centre, Vector3.Cross(b - centre, c - centre));
        }
        welded.Clear();
        for (var i = start; i < triangles.Count; i += 3)
        {
            if (outwards < 0) (triangles[i + 1], triangles[i + 2]) = (triangles[i + 2], triangles[i + 1]);
            var a = points[triangles[i]];
            var b = points[triangles[i + 1]];
            var c = points[triangles[i + 2]];
            var face = Vector3.Cross(b - a, c - a);
            for (var k = 0; k < 3; k++)
            {
                var key = Key(points[triangles[i + k]]);
                welded[key] = welded.GetValueOrDefault(key) + face;
            }
        }
        for (var i = first; i < points.Count; i++)
        {
            var normal = welded.GetValueOrDefault(Key(points[i]));
            normals[i] = normal.LengthSquared() > 1e-12f ? Vector3.Normalize(normal) : Vector3.UnitY;
        }
    }

    static (int, int, int) Key(Vector3 at) => ((int)MathF.Round(at.X * 20), (int)MathF.Round(at.Y * 20), (int)MathF.Round(at.Z * 20));

    public Mesh Build(string name, Matrix4x4[] rest)
    {
        // Points at closed ends belong to no triangle.
        var kept = new int[points.Count];
        foreach (var corner in triangles) kept[corner] = 1;
        var count = 0;
        for (var i = 0; i < kept.Length; i++) kept[i] = kept[i] == 0 ? -1 : count++;
        var mesh = new Mesh(name)
        {
            Points = new Vector3[count], Normals = new Vector3[count], Uvs = new Vector2[count],
            Bones = new (byte, byte, float)[count], Rest = rest, Triangles = [.. triangles.Select(corner => (ushort)kept[corner])],
        };
        for (var i = 0; i < kept.Length; i++)
            if (kept[i] >= 0)
            {
                mesh.Points[kept[i]] = points[i];
                mesh.Normals[kept[i]] = normals[i];
                mesh.Uvs[kept[i]] = uvs[i];
                mesh.Bones[kept[i]] = bones[i];
            }
        return mesh;
    }
}
