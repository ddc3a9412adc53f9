using System.Numerics;
using System.Runtime.InteropServices;

namespace Veloria.Engine;

/// <summary>One vertex of a quad, laid out as the GPU reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Corner(Vector3 position, Vector2 uv, uint color)
{
    public Vector3 Position = position;
    public Vector2 Uv = uv;
    public uint Color = color;
}

/// <summary>
/// A growing list of quads: widgets, glyphs, lines, trails and particles are all made of them.
/// Texture coordinates run from 0 to 1, v downwards from the picture's top row.
/// </summary>
/// <param name="borrows">For short-lived owners: the buffer comes from a pool and is returned by <see cref="Release"/>.</param>
public sealed class Quads(bool borrows = false)
{
    /// <summary>Returned buffers, indexed by log2 of their size. A world runs on one thread.</summary>
    [ThreadStatic] static Stack<Corner[]>?[]? spare;

    Corner[] corners = [];

    /// <summary>Number of vertices, four a quad.</summary>
    public int Count { get; private set; }

    public Span<Corner> Corners => corners.AsSpan(0, Count);

    public void Clear() => Count = 0;

    /// <summary>Ensures capacity for this many vertices in all.</summary>
    public void Reserve(int count)
    {
        if (count <= corners.Length) return;
        var size = Math.Max(corners.Length * 2, count);
        var larger = borrows ? Borrow((int)BitOperations.RoundUpToPowerOf2((uint)size)) : new Corner[size];
        Corners.CopyTo(larger);
        MoveTo(larger);
    }

    /// <summary>Empties the list and returns its buffer to the pool.</summary>
    public void Release()
    {
        Clear();
        MoveTo([]);
    }

    void MoveTo(Corner[] room)
    {
        if (borrows && corners.Length > 0) SpareOf(corners.Length).Push(corners);
        corners = room;
    }

    static Corner[] Borrow(int size) => SpareOf(size).TryPop(out var room) ? room : new Corner[size];

    static Stack<Corner[]> SpareOf(int size) => (spare ??= new Stack<Corner[]>[32])[BitOperations.Log2((uint)size)] ??= new();

    /// <summary>Appends vertices for the caller to fill.</summary>
    public Span<Corner> Grow(int more)
    {
        Reserve(Count + more);
        var room = corners.AsSpan(Count, more);
        Count += more;
        return room;
    }

    /// <summary>Adds a quad, with its corners in winding order.</summary>
    public void Add(in Corner a, in Corner b, in Corner c, in Corner d)
    {
        var room = Grow(4);
        room[0] = a; room[1] = b; room[2] = c; room[3] = d;
    }

    /// <summary>Adds all quads of another list, transformed by a matrix.</summary>
    public void Add(Quads other, in Matrix4x4 matrix)
    {
        var from = other.Corners;
        var to = Grow(from.Length);
        for (var i = 0; i < from.Length; i++)
        {
            to[i] = from[i];
            to[i].Position = Vector3.Transform(from[i].Position, matrix);
        }
    }
}
