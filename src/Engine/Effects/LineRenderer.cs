using System.Numerics;

namespace Veloria.Engine;

/// <summary>A band between points of the world, which stay where they are until somebody moves them: beams, ropes, lightning.</summary>
public sealed class LineRenderer : EffectVisual
{
    public Vector3[] points = new Vector3[2];
    public float startWidth = 20, endWidth = 20;

    /// <summary>Evenly spaced from the start to the end.</summary>
    public Color[] colors = [];

    readonly Func<float, uint> shade;

    public LineRenderer() => shade = part => (Between(colors, part) * tint).Packed;

    public void SetPosition(int index, Vector3 world) => points[index] = world;
    public void Connect(Vector3 start, Vector3 end) => (points[0], points[1]) = (start, end);
    public void SetWidth(float start, float end) => (startWidth, endWidth) = (start, end);

    // A line stands where its points stand, wherever its object may be.
    public override Vector3 SortPoint => points.Length == 0 ? base.SortPoint : points[0];

    private protected override void Show(float seconds)
    {
        if (points.Length < 2) return;
        var viewer = ViewBasis.Of(Owner).Nearer;
        Ribbon.Fill(Quads, points, Pictures[0], startWidth, endWidth, viewer, shade);
        foreach (ref var corner in Quads.Corners) corner.Position += viewer * nearer;
    }
}
