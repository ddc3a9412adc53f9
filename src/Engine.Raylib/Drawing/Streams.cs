using Raylib_cs;

namespace Veloria.Engine.Raylib;

/// <summary>One frame's vertex buffer on the GPU. Indices have 16 bits, so they count from a movable base vertex.</summary>
abstract unsafe class Stream<T> : IDisposable where T : unmanaged
{
    readonly uint array = Rlgl.LoadVertexArray();
    uint corners;
    int room, at;

    protected void Open() => Rlgl.EnableVertexArray(array);

    public void Load(ReadOnlySpan<T> from)
    {
        if (from.Length > room)
        {
            if (corners != 0) Rlgl.UnloadVertexBuffer(corners);
            room = Math.Max(from.Length * 3 / 2, 4096);
            corners = Rlgl.LoadVertexBuffer(null, room * sizeof(T), true);
            at = -1;
        }
        if (from.Length > 0)
            fixed (T* data = from) Rlgl.UpdateVertexBuffer(corners, data, from.Length * sizeof(T), 0);
    }

    /// <summary>Binds the buffer, with indices counting from the given vertex.</summary>
    public void Use(int from)
    {
        Open();
        if (at == from) return;
        at = from;
        Rlgl.EnableVertexBuffer(corners);
        Describe(from * sizeof(T));
    }

    protected abstract void Describe(int from);

    protected static void Field(int slot, int parts, int kind, int offset)
    {
        Rlgl.SetVertexAttribute((uint)slot, parts, kind, kind == Gl.UnsignedByte, sizeof(T), offset);
        Rlgl.EnableVertexAttribute((uint)slot);
    }

    public virtual void Dispose()
    {
        if (corners != 0) Rlgl.UnloadVertexBuffer(corners);
        Rlgl.UnloadVertexArray(array);
    }
}

sealed unsafe class FlatStream : Stream<Corner>
{
    public const int MostPieces = ushort.MaxValue / 4;
    readonly uint triangles;

    public FlatStream()
    {
        var indices = new ushort[MostPieces * 6];
        for (var i = 0; i < MostPieces; i++)
            for (var j = 0; j < 6; j++) indices[i * 6 + j] = (ushort)(i * 4 + (j < 3 ? j : (j - 1) % 4));
        Open();
        fixed (ushort* data = indices) triangles = Rlgl.LoadVertexBufferElement(data, indices.Length * sizeof(ushort), false);
    }

    protected override void Describe(int from)
    {
        Field(0, 3, Gl.Float, from);
        Field(1, 2, Gl.Float, from + 12);
        Field(2, 4, Gl.UnsignedByte, from + 20);
    }

    public void Draw(int first, int count)
    {
        while (count > 0)
        {
            // Draws share one base vertex as long as they fit, since rebinding is expensive.
            var start = first / (MostPieces * 4) * (MostPieces * 4);
            var now = Math.Min(count, start + MostPieces * 4 - first);
            Use(start);
            Rlgl.DrawVertexArrayElements((first - start) / 4 * 6, now / 4 * 6, null);
            first += now;
            count -= now;
        }
    }

    public override void Dispose()
    {
        Rlgl.UnloadVertexBuffer(triangles);
        base.Dispose();
    }
}

sealed unsafe class SolidStream : Stream<SolidCorner>
{
    uint triangles;
    int indexRoom;

    public void Load(ReadOnlySpan<SolidCorner> from, ReadOnlySpan<ushort> indices)
    {
        Load(from);
        if (indices.Length > indexRoom)
        {
            if (triangles != 0) Rlgl.UnloadVertexBuffer(triangles);
            indexRoom = indices.Length * 3 / 2;
            Open();
            triangles = Rlgl.LoadVertexBufferElement(null, indexRoom * sizeof(ushort), true);
        }
        if (indices.Length == 0) return;
        Open();
        fixed (ushort* data = indices) Rlgl.UpdateVertexBufferElements(triangles, data, indices.Length * sizeof(ushort), 0);
    }

    protected override void Describe(int from)
    {
        Field(0, 3, Gl.Float, from);
        Field(3, 3, Gl.Float, from + 12);
        Field(1, 2, Gl.Float, from + 24);
        // Effect meshes share their program with quads, which have a vertex colour.
        var white = System.Numerics.Vector4.One;
        Rlgl.SetVertexAttributeDefault(2, &white, 3, 4);
    }

    public void Draw(int from, int first, int count)
    {
        if (count == 0) return;
        Use(from);
        Rlgl.DrawVertexArrayElements(first, count, null);
    }

    public override void Dispose()
    {
        if (triangles != 0) Rlgl.UnloadVertexBuffer(triangles);
        base.Dispose();
    }
}
