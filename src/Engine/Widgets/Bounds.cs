using System.Numerics;

namespace Veloria.Engine;

/// <summary>An axis-aligned box.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    public Vector3 Size => Max - Min;
    public Vector3 Centre => (Min + Max) / 2;

    public Bounds With(Vector3 point) => new(Vector3.Min(Min, point), Vector3.Max(Max, point));
    public Bounds With(Bounds other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    /// <summary>
    /// Around all active widgets on an object and below it, in the object's own space; empty at its origin when there are none.
    /// </summary>
    public static Bounds OfWidgets(SceneObject below) => OfWidgets(below, below);

    /// <summary>The same in another object's space, or in the world's without one.</summary>
    public static Bounds OfWidgets(SceneObject below, SceneObject? space)
    {
        var any = false;
        var bounds = default(Bounds);
        Gather(below, WayUp(below, space), ref bounds, ref any);
        if (any) return bounds;
        var origin = WayUp(below, space).Translation;
        return new(origin, origin);
    }

    static void Gather(SceneObject at, in Matrix4x4 matrix, ref Bounds bounds, ref bool any)
    {
        if (!at.Active) return;
        for (var i = 0; i < at.Components.Count; i++)
            if (at.Components[i] is Widget { Enabled: true } widget)
            {
                var from = widget.pivotOffset * widget.relativeSize;
                var to = from + widget.relativeSize * new Vector2(1, -1);
                for (var corner = 0; corner < 4; corner++)
                {
                    var point = Vector3.Transform(new Vector3((corner & 1) == 0 ? from.X : to.X, (corner & 2) == 0 ? from.Y : to.Y, 0), matrix);
                    bounds = any ? bounds.With(point) : new(point, point);
                    any = true;
                }
            }
        for (var i = 0; i < at.Children.Count; i++) Gather(at.Children[i], at.Children[i].LocalMatrix * matrix, ref bounds, ref any);
    }

    // Multiplied upwards where possible: a window that is opening may have scale 0, which can't be inverted.
    static Matrix4x4 WayUp(SceneObject from, SceneObject? space)
    {
        var matrix = Matrix4x4.Identity;
        for (var at = from; at != null; at = at.Parent)
        {
            if (at == space) return matrix;
            matrix *= at.LocalMatrix;
        }
        if (space == null) return matrix;
        return Matrix4x4.Invert(space.Matrix, out var back) ? matrix * back : Matrix4x4.Identity;
    }
}
