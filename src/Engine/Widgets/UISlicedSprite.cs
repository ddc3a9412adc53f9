using System.Numerics;

namespace Veloria.Engine;

/// <summary>A picture in nine pieces: the corners keep their size, the rest stretches.</summary>
public sealed class UISlicedSprite : UISprite
{
    Vector3 builtFor;

    protected override bool OnUpdate()
    {
        var changed = base.OnUpdate();
        if (builtFor == Owner.Scale) return changed;
        builtFor = Owner.Scale;
        return true;
    }

    public override void OnFill(Quads quads)
    {
        if (sprite is not { } shown) return;
        if (shown.Border == default)
        {
            base.OnFill(quads);
            return;
        }
        var tint = color.Packed;
        Span<float> x = stackalloc float[4], y = stackalloc float[4], u = stackalloc float[4], v = stackalloc float[4];
        Cut(x, u, shown.Border.X, shown.Border.Y, MathF.Abs(builtFor.X), shown.Size.X, shown.From.X, shown.To.X);
        Cut(y, v, shown.Border.Z, shown.Border.W, MathF.Abs(builtFor.Y), shown.Size.Y, shown.From.Y, shown.To.Y);
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
                if (x[column + 1] > x[column] && y[row + 1] > y[row])
                    quads.AddPiece(new(x[column], -y[row]), new(x[column + 1], -y[row + 1]), new(u[column], v[row]),
                        new(u[column + 1], v[row + 1]), tint);
    }

    // A widget smaller than its two borders shrinks both alike.
    static void Cut(Span<float> at, Span<float> uv, float first, float last, float size, float natural, float from, float to)
    {
        var unit = size > 0 ? 1 / MathF.Max(size, first + last) : 0;
        at[0] = 0; at[1] = first * unit; at[2] = 1 - last * unit; at[3] = 1;
        var texel = natural > 0 ? (to - from) / natural : 0;
        uv[0] = from; uv[1] = from + first * texel; uv[2] = to - last * texel; uv[3] = to;
    }
}
