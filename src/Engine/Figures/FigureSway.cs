using System.Numerics;

namespace Veloria.Engine.Figures;

/// <summary>
/// Lets hair, capes and tails trail behind whatever the clips do with the body. It owns its bones: no clip moves them,
/// but clips may lift them all through <see cref="lift"/>.
/// </summary>
public sealed class FigureSway : Component
{
    const float MostDegrees = 65;

    public SceneObject[] bones = [];

    /// <summary>From each bone to its tip at rest, and how stiff it is.</summary>
    public Vector3[] tips = [];
    public float[] stiff = [];
    public bool[] hangs = [];

    /// <summary>Degrees by which everything streams backwards, as in a run.</summary>
    public float lift;

    Vector3[] places = [], speeds = [];
    float clock;

    protected internal override void SwitchedOn() => places = [];

    protected internal override void AfterFrame()
    {
        var seconds = MathF.Min(Time.Delta, 0.05f);
        if (seconds <= 0 || bones.Length == 0) return;
        var fresh = places.Length != bones.Length;
        if (fresh)
        {
            places = new Vector3[bones.Length];
            speeds = new Vector3[bones.Length];
            clock = World.Looks.Range(0f, 10f);
        }
        clock += seconds;
        for (var i = 0; i < bones.Length; i++)
        {
            var bone = bones[i];
            if (bone.Parent is not { } parent) continue;
            var breeze = MathF.Sin(clock * 1.7f + i) * 2.5f + MathF.Sin(clock * 0.73f + i * 2) * 2;
            var rest = Vector3.Transform(tips[i], Quaternion.CreateFromAxisAngle(Vector3.UnitX, (lift + breeze) * (MathF.PI / 180)));
            var goal = hangs[i]
                ? parent.ToWorld(bone.Position) - new Vector3(0, tips[i].Length() * MathF.Abs(parent.WorldScale.Y), 0)
                : parent.ToWorld(bone.Position + rest);
            // A figure that was moved elsewhere does not drag its hair along.
            if (fresh || Vector3.DistanceSquared(goal, places[i]) > 9 * tips[i].LengthSquared() * parent.WorldScale.Y * parent.WorldScale.Y)
            {
                places[i] = goal;
                speeds[i] = default;
            }
            var pull = 90 * stiff[i];
            speeds[i] += (goal - places[i]) * (pull * seconds);
            speeds[i] *= MathF.Exp(-9 * seconds);
            places[i] += speeds[i] * seconds;

            var now = parent.ToLocal(places[i]) - bone.Position;
            if (now.LengthSquared() < 1e-6f) continue;
            bone.Rotation = SceneObject.Angles(Between(tips[i], now, hangs[i] ? 180 : MostDegrees));
        }
    }

    /// <summary>The shortest turn from one direction to another, but never more than so many degrees.</summary>
    static Quaternion Between(Vector3 from, Vector3 to, float most)
    {
        (from, to) = (Vector3.Normalize(from), Vector3.Normalize(to));
        var axis = Vector3.Cross(from, to);
        if (axis.LengthSquared() < 1e-8f) return Quaternion.Identity;
        var angle = MathF.Min(MathF.Acos(Math.Clamp(Vector3.Dot(from, to), -1, 1)), most * MathF.PI / 180);
        return Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), angle);
    }
}
