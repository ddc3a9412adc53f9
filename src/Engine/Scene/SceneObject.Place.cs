using System.Numerics;

namespace Veloria.Engine;

// The world is left-handed: x right, y up, z away from the viewer of the windows. Angles are Euler degrees, applied
// z first, then x, then y, and read back exactly as they were set.
partial class SceneObject
{
    Vector3 position, rotation, scale = Vector3.One;
    Matrix4x4 matrix = Matrix4x4.Identity;
    bool stale = true;

    /// <summary>Grows whenever the object's place in the world may have changed.</summary>
    public int PlaceVersion { get; private set; } = 1;

    public Vector3 Position { get => position; set { if (position != value) { position = value; MoveChanged(); } } }
    public Vector3 Rotation { get => rotation; set { if (rotation != value) { rotation = value; MoveChanged(); } } }

    /// <summary>For a widget this is its size. Negative values mirror.</summary>
    public Vector3 Scale { get => scale; set { if (scale != value) { scale = value; MoveChanged(); } } }

    /// <summary>From this object's space to the world's, for row vectors.</summary>
    public ref readonly Matrix4x4 Matrix
    {
        get
        {
            if (stale)
            {
                matrix = Local();
                if (Parent != null) matrix *= Parent.Matrix;
                stale = false;
            }
            return ref matrix;
        }
    }

    /// <summary>From this object's space to its parent's.</summary>
    public Matrix4x4 LocalMatrix => Local();

    public Vector3 WorldPosition
    {
        get => Matrix.Translation;
        set => Position = Parent == null ? value : Parent.ToLocal(value);
    }

    /// <summary>The product of all turns from the top down; mirrored parents don't count.</summary>
    public Quaternion WorldRotation
    {
        get => Parent == null ? Turn(rotation) : Parent.WorldRotation * Turn(rotation);
        set => Rotation = Angles(Parent == null ? value : Quaternion.Inverse(Parent.WorldRotation) * value);
    }

    public Vector3 WorldScale
    {
        get => Parent == null ? scale : Parent.WorldScale * scale;
        set => Scale = Parent == null ? value : Over(value, Parent.WorldScale);
    }

    /// <summary>Where an object this far along its own +z looks.</summary>
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, WorldRotation);

    public void MoveOwn(Vector3 by) => Position += Vector3.Transform(by, Turn(rotation));
    public void MoveWorld(Vector3 by) => WorldPosition += by;
    public void TurnOwn(Vector3 degrees) => Rotation = Angles(Turn(rotation) * Turn(degrees));
    public void TurnWorld(Vector3 degrees) => WorldRotation = Turn(degrees) * WorldRotation;

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, Matrix);

    /// <summary>A world point in this object's space; along an axis of scale 0 the answer is 0.</summary>
    public Vector3 ToLocal(Vector3 point)
    {
        if (Matrix4x4.Invert(Matrix, out var back)) return Vector3.Transform(point, back);
        var turned = Vector3.Transform(point - Matrix.Translation, Quaternion.Inverse(WorldRotation));
        return Over(turned, WorldScale);
    }

    void Place(Vector3 at, Quaternion turn, Vector3 size)
    {
        WorldPosition = at;
        WorldRotation = turn;
        WorldScale = size;
    }

    Matrix4x4 Local()
    {
        var local = rotation == default ? Matrix4x4.Identity : Matrix4x4.CreateFromQuaternion(Turn(rotation));
        local.M11 *= scale.X; local.M12 *= scale.X; local.M13 *= scale.X;
        local.M21 *= scale.Y; local.M22 *= scale.Y; local.M23 *= scale.Y;
        local.M31 *= scale.Z; local.M32 *= scale.Z; local.M33 *= scale.Z;
        local.Translation = position;
        return local;
    }

    void MoveChanged()
    {
        PlaceVersion++;
        // Everything below a stale object is stale already, but readers compare versions, so all of it is told.
        stale = true;
        for (var i = 0; i < children.Count; i++) children[i].MoveChanged();
    }

    public static Quaternion Turn(Vector3 degrees)
    {
        if (degrees == default) return Quaternion.Identity;
        var half = degrees * (MathF.PI / 360);
        return Quaternion.Normalize(
            new Quaternion(0, MathF.Sin(half.Y), 0, MathF.Cos(half.Y))
            * new Quaternion(MathF.Sin(half.X), 0, 0, MathF.Cos(half.X))
            * new Quaternion(0, 0, MathF.Sin(half.Z), MathF.Cos(half.Z)));
    }

    /// <summary>Euler degrees in 0..360 that give this turn.</summary>
    public static Vector3 Angles(Quaternion q)
    {
        var m = Matrix4x4.CreateFromQuaternion(Quaternion.Normalize(q));
        var x = MathF.Asin(Math.Clamp(-m.M32, -1, 1));
        float y, z;
        if (MathF.Abs(m.M32) < 0.99999f)
        {
            y = MathF.Atan2(m.M31, m.M33);
            z = MathF.Atan2(m.M12, m.M22);
        }
        else
        {
            y = MathF.Atan2(-m.M13, m.M11);
            z = 0;
        }
        return new(Circle(x), Circle(y), Circle(z));

        static float Circle(float radians)
        {
            var degrees = radians * (180 / MathF.PI);
            if (MathF.Abs(degrees) < 1e-4f) return 0;
            return degrees < 0 ? degrees + 360 : degrees;
        }
    }

    static Vector3 Over(Vector3 a, Vector3 b) => new(b.X == 0 ? 0 : a.X / b.X, b.Y == 0 ? 0 : a.Y / b.Y, b.Z == 0 ? 0 : a.Z / b.Z);
}
