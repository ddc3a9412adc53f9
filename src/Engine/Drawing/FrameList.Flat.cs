/*
 * Collects visuals in drawing order and turns them into draw calls. Clear empties the lists, then
 * each visual passes through Add, which drops what its clip hides and hands shapes to AddSolid;
 * Assemble comes last. Quads are held as pieces, chained by index into batches, and their corners
 * are copied only in Assemble, when each chain is complete and can lie in one unbroken run. Bounds
 * and clips are compared in picture space, so toPicture must stand before the first Add and stay
 * the same until Assemble is done.
 */
using System.Numerics;
using System.Runtime.Intrinsics;

namespace Veloria.Engine;

// Batching: a change of material costs far more than a quad, above all under software rendering. So a quad joins an earlier draw of
// its material whenever nothing that was drawn in between lies under it.
partial class FrameList
{
    /// <summary>How many draw calls back a quad may be merged.</summary>
    const int Reach = 24;

    struct Piece
    {
        public Quads Quads;

        /// <summary>(left, bottom, -right, -top), so that one comparison tells whether two rectangles meet.</summary>
        public Vector128<float> Bounds;
        /// <summary>
        /// Index of the piece drawn after this one in the same batch; -1 ends the chain.
        /// </summary>
        public int Next;
    }

    struct Batch
    {
        public Material Material;
        /// <summary>
        /// Left, bottom, right, top with plain signs, unlike the bounds; Pack converts it for a
        /// comparison.
        /// </summary>
        public Vector4 Clip;
        public Vector128<float> Bounds;
        /// <summary>
        /// Solid is an index into the solids, or -1 for quads. Zero is a valid shape, so a batch of
        /// quads must set -1 itself.
        /// </summary>
        public int FirstPiece, LastPiece, Solid;

        /// <summary>The depth of a solid shape's farthest point.</summary>
        public float Farthest;
        public SolidPart Part;
    }

    /// <summary>
    /// Rectangles worked out since the last Clear, already cut by their outer areas.
    /// </summary>
    readonly List<(ClipArea Area, Vector4 Rectangle)> clips = [];
    readonly List<DrawCall> draws = [];
    Piece[] pieces = new Piece[512];
    Batch[] batches = new Batch[64];
    int pieceCount, batchCount;

    // Initial capacity, enough for the particles and numbers of a crowded fight.
    Corner[] corners = new Corner[1 << 15];
    int cornerCount;
    Matrix4x4 toPicture, toView;

    /// <summary>What to draw, in this order.</summary>
    public IReadOnlyList<DrawCall> Draws => draws;

    /// <summary>The vertices of all quads, four each.</summary>
    public ReadOnlySpan<Corner> Corners => corners.AsSpan(0, cornerCount);

    void Clear()
    {
        clips.Clear();
        draws.Clear();
        // Needs the old counts, so it comes before they are set to zero.
        Array.Clear(pieces, 0, pieceCount);
        Array.Clear(batches, 0, batchCount);
        pieceCount = batchCount = cornerCount = 0;
        ClearSolids();
    }

    void Add(Visual visual)
    {
        var clip = visual.Clip is { } area ? RectangleOf(area) : DrawCall.Everything;
        if (clip.X >= clip.Z || clip.Y >= clip.W) return;
        if (visual.Shape is { } solid) AddSolid(solid, clip);
        foreach (ref readonly var pass in visual.Passes)
        {
            if (pass.Quads.Count == 0) continue;
            var bounds = BoundsOf(pass.Quads.Corners);
            if (Meets(bounds, Pack(clip))) Add(pass, clip, bounds);
        }
    }

    /// <summary>
    /// Joining draws the quad at the earlier batch's turn, beneath all batches after it. The search
    /// therefore goes backwards and stops at the first batch it overlaps and can't join.
    /// </summary>
    void Add(in Pass pass, Vector4 clip, Vector128<float> bounds)
    {
        if (pieceCount == pieces.Length) Array.Resize(ref pieces, pieceCount * 2);
        pieces[pieceCount] = new() { Quads = pass.Quads, Bounds = bounds, Next = -1 };
        for (var i = batchCount - 1; i >= 0 && i >= batchCount - Reach; i--)
        {
            ref var batch = ref batches[i];
            if (batch.Material == pass.Material && batch.Solid < 0 && batch.Clip == clip)
            {
                pieces[batch.LastPiece].Next = pieceCount;
                batch.LastPiece = pieceCount++;
                // The minimum also widens right and top, because they are stored negated: -0.5 and
                // -0.8 give -0.8, a right side of 0.8.
                batch.Bounds = Vector128.Min(batch.Bounds, bounds);
                return;
            }
            if (Covers(batch, bounds)) break;
        }
        Add(new Batch { Material = pass.Material, Clip = clip, Bounds = bounds, Solid = -1, FirstPiece = pieceCount, LastPiece = pieceCount });
        pieceCount++;
    }

    void Add(in Batch batch)
    {
        if (batchCount == batches.Length) Array.Resize(ref batches, batchCount * 2);
        batches[batchCount++] = batch;
    }

    /// <summary>
    /// The joint bounds only rule out quickly. Two pieces in opposite corners span the whole
    /// picture, so each is tested before a quad between them counts as covered; a solid counts with
    /// its full rectangle.
    /// </summary>
    bool Covers(in Batch batch, Vector128<float> bounds)
    {
        if (!Meets(batch.Bounds, bounds)) return false;
        if (batch.Solid >= 0) return true;
        for (var i = batch.FirstPiece; i >= 0; i = pieces[i].Next)
            if (Meets(pieces[i].Bounds, bounds)) return true;
        return false;
    }

    static Vector128<float> Pack(Vector4 rectangle) => Vector128.Create(rectangle.X, rectangle.Y, -rectangle.Z, -rectangle.W);

    // left < other's right and so on: with the signs as they are, each lane of a must lie below the negated, swapped b.
    static bool Meets(Vector128<float> a, Vector128<float> b) =>
        Vector128.LessThanAll(a, -Vector128.Shuffle(b, Vector128.Create(2, 3, 0, 1)));

    /// <summary>
    /// Moves the box's centre and sums its half sizes by the matrix's absolute values, which holds
    /// for turned views too. With centre 0.5 and reach 0.2 in x, the lanes are 0.3 and -0.7.
    /// </summary>
    Vector128<float> BoundsOf(ReadOnlySpan<Corner> from)
    {
        Vector3 least = new(float.MaxValue), most = new(float.MinValue);
        foreach (ref readonly var corner in from)
        {
            least = Vector3.Min(least, corner.Position);
            most = Vector3.Max(most, corner.Position);
        }
        var centre = Vector3.Transform((least + most) / 2, toPicture);
        var reach = (most - least) / 2;
        var x = reach.X * MathF.Abs(toPicture.M11) + reach.Y * MathF.Abs(toPicture.M21) + reach.Z * MathF.Abs(toPicture.M31);
        var y = reach.X * MathF.Abs(toPicture.M12) + reach.Y * MathF.Abs(toPicture.M22) + reach.Z * MathF.Abs(toPicture.M32);
        return Vector128.Create(centre.X - x, centre.Y - y, -centre.X - x, -centre.Y - y);
    }

    Vector4 RectangleOf(ClipArea area)
    {
        for (var i = clips.Count - 1; i >= 0; i--)
            if (clips[i].Area == area) return clips[i].Rectangle;
        Vector2 least = new(float.MaxValue), most = new(float.MinValue);
        var matrix = area.Space.Matrix * toPicture;
        for (var i = 0; i < 4; i++)
        {
            // The bits of i pick the corner: 0 gives (-0.5, -0.5), 1 gives (0.5, -0.5), 3 gives
            // (0.5, 0.5).
            var side = new Vector2((i & 1) - 0.5f, (i >> 1) - 0.5f);
            var at = Vector3.Transform(new Vector3(area.Centre + area.Size * side, 0), matrix);
            least = Vector2.Min(least, new(at.X, at.Y));
            most = Vector2.Max(most, new(at.X, at.Y));
        }
        var outer = area.Outer == null ? DrawCall.Everything : RectangleOf(area.Outer);
        // Areas that don't overlap give left beyond right or bottom beyond top, which Add takes as
        // nothing to draw.
        var rectangle = new Vector4(MathF.Max(least.X, outer.X), MathF.Max(least.Y, outer.Y), MathF.Min(most.X, outer.Z),
            MathF.Min(most.Y, outer.W));
        clips.Add((area, rectangle));
        return rectangle;
    }

    /// <summary>
    /// Opaque bodies may already stand in the draws, put there by AddSolid; the batches follow
    /// them.
    /// </summary>
    void Assemble()
    {
        for (var i = 0; i < batchCount; i++)
        {
            ref var batch = ref batches[i];
            if (batch.Solid >= 0) draws.Add(new(batch.Material, batch.Clip, 0, 0, batch.Solid, batch.Part));
            else
            {
                var first = cornerCount;
                for (var piece = batch.FirstPiece; piece >= 0; piece = pieces[piece].Next) Place(pieces[piece].Quads.Corners);
                draws.Add(new(batch.Material, batch.Clip, first, cornerCount - first));
            }
            // Comes after the batch's own draw is added, since the count of draws then marks the
            // place behind a line.
            if (SmoothsFigures) NoteForSmoothing(batch);
        }
        SmoothFigures();
    }

    void Place(ReadOnlySpan<Corner> from)
    {
        if (cornerCount + from.Length > corners.Length) Array.Resize(ref corners, Math.Max(corners.Length * 2, cornerCount + from.Length));
        // Taken after the resize, or it would point into the old array.
        var to = corners.AsSpan(cornerCount, from.Length);
        cornerCount += from.Length;
        for (var i = 0; i < from.Length; i++)
        {
            to[i] = from[i];
            to[i].Position = Vector3.Transform(from[i].Position, toPicture);
        }
    }
}
