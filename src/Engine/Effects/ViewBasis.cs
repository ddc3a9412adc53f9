using System.Numerics;

namespace Veloria.Engine;

/// <summary>
/// An object as its viewer sees it. Effects are flat pictures that always face the viewer, so of the object's turn only
/// what shows on the screen counts: its tilt, and whether it is mirrored.
/// </summary>
/// <param name="Origin">Where the object stands.</param>
/// <param name="Forward">The way the object faces, along the screen; to the right unless tilted or mirrored.</param>
/// <param name="Up">The object's own up, along the screen.</param>
/// <param name="Nearer">Straight towards the viewer.</param>
/// <param name="Scale">How large the object is, along and across the way it faces.</param>
readonly record struct ViewBasis(Vector3 Origin, Vector3 Forward, Vector3 Up, Vector3 Nearer, Vector2 Scale)
{
    public static ViewBasis Of(SceneObject thing)
    {
        ref readonly var matrix = ref thing.Matrix;
        // Windows are seen along +z, everything else as in a fight: along -x, with +z to the right.
        var window = thing.Layer == WindowSpace.Layer;
        var (right, nearer) = window ? (Vector3.UnitX, -Vector3.UnitZ) : (Vector3.UnitZ, Vector3.UnitX);
        Vector3 x = new(matrix.M11, matrix.M12, matrix.M13), up = new(matrix.M21, matrix.M22, matrix.M23),
        ahead = new(matrix.M31, matrix.M32, matrix.M33);

        // Models face +z and are turned sideways to stand in windows; all else in a window faces +x.
        if (window && MathF.Abs(Area(x, up, right)) > MathF.Abs(Area(ahead, up, right))) ahead = x;
        var scale = new Vector2(ahead.Length(), up.Length());
        var rise = new Vector2(Vector3.Dot(up, right), up.Y);
        rise = rise.LengthSquared() > 1e-12f ? Vector2.Normalize(rise) : Vector2.UnitY;
        var side = Area(ahead, up, right) < 0 ? -1 : 1;
        return new(matrix.Translation, (right * rise.Y - Vector3.UnitY * rise.X) * side, right * rise.X + Vector3.UnitY * rise.Y, nearer, scale);
    }

    static float Area(Vector3 ahead, Vector3 up, Vector3 right) => Vector3.Dot(ahead, right) * up.Y - ahead.Y * Vector3.Dot(up, right);

    /// <summary>A place given along the way the object faces, up, and towards the viewer.</summary>
    public Vector3 Place(Vector3 at) => Origin + Way(at);

    public Vector3 Way(Vector3 way) => Forward * way.X + Up * way.Y + Nearer * way.Z;
}
