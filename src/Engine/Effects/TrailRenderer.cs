using System.Numerics;

namespace Veloria.Engine;

/// <summary>
/// A band that its object draws behind itself. It begins where the object stands in the first picture, so a copy that is
/// placed after it was made draws no line from its template.
/// </summary>
public sealed class TrailRenderer : EffectVisual
{
    /// <summary>A point is kept whenever the object has come so far.</summary>
    const float Step = 8;

    /// <summary>Seconds until a point is forgotten.</summary>
    public float time = 0.3f;

    /// <summary>Width at the object and at the far end.</summary>
    public float startWidth = 20, endWidth;

    /// <summary>Evenly spaced from the object to the far end.</summary>
    public Color[] colors = [];

    readonly Func<float, uint> shade;
    Vector3[] points = new Vector3[16];
    float[] ages = new float[16];
    int count;

    public TrailRenderer() => shade = part => (Between(colors, part) * tint).Packed;

    public void Widen(float factor) => (startWidth, endWidth) = (startWidth * factor, endWidth * factor);

    /// <summary>Forgets the way so far.</summary>
    public void Clear() => count = 0;

    protected internal override void SwitchedOn()
    {
        base.SwitchedOn();
        Clear();
    }

    private protected override void Show(float seconds)
    {
        for (var i = 0; i < count; i++) ages[i] += seconds;
        while (count > 0 && ages[count - 1] > time) count--;

        // The newest point is the object's own place and moves with it until the next one is kept.
        var basis = ViewBasis.Of(Owner);
        var at = basis.Origin + basis.Nearer * nearer;
        if (count < 2 || Vector3.DistanceSquared(points[1], at) >= Step * Step) Insert();
        points[0] = at;
        ages[0] = 0;
        if (count > 1) Ribbon.Fill(Quads, points.AsSpan(0, count), Pictures[0], startWidth, endWidth, basis.Nearer, shade);
    }

    void Insert()
    {
        if (count == points.Length)
        {
            Array.Resize(ref points, count * 2);
            Array.Resize(ref ages, count * 2);
        }
        Array.Copy(points, 0, points, 1, count);
        Array.Copy(ages, 0, ages, 1, count);
        count++;
    }
}
