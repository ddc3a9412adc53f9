using System.Numerics;

namespace Veloria.Engine.Figures;

// The parts that clothes are put together from.
partial class UprightFigure
{
    Func<Vector3, float, Vector2> ClothAt()
    {
        var brush = palette.Cloth;
        return (at, u) => Palette.Uv(brush, new((u - 0.5f) * 126, Math.Clamp(at.Y, 1, 127)));
    }

    void Trunk(float full)
    {
        var (belly, ahead) = look.Build == Build.Stout ? (1.25f, 4f) : (1, 1);
        var wide = shoulders * 0.98f;
        var deep = 12.5f * girth * full;
        var waistWide = 14 * girth * full * belly;
        middle = new(waistWide, 12.5f * girth * full * belly);
        mesh.Bone = chest;
        mesh.Wrap = ClothAt();
        mesh.Tube(10,
            new Ring(0, neck + 4, 0, 7, 7, chest), new Ring(0, shoulder + 1, 0, wide * 0.82f, deep * 0.8f, chest),
            new Ring(0, shoulder - 8, 0, wide, deep, chest),
            new Ring(0, waist + 7, ahead, (wide + waistWide) / 2, deep * belly, Joint.Between(chest, hips, 0.25f)),
            new Ring(0, waist - 3, ahead, middle.X, middle.Y, Joint.Between(chest, hips, 0.7f)),
            new Ring(0, hip, 0, 16 * girth * full, 13.5f * girth * full, hips), new Ring(0, hip - 9, 0, 11 * girth, 10 * girth, hips),
            new Ring(0, hip - 10, 0, 0, 0, hips));
        mesh.Wrap = null;
    }

    /// <summary>From the waist to a height; how wide against the waist, how deep its folds.</summary>
    void Skirt(float hem, float flare, float folds, bool ragged = false)
    {
        var top = waist;
        var wide = middle.X * 1.06f;
        var deep = middle.Y * 1.08f;
        var ahead = look.Build == Build.Stout ? 4 : 1;
        var (right, left) = (Bone("Thigh", 1), Bone("Thigh", -1));
        mesh.Follow = at =>
        {
            var down = Math.Clamp((top - at.Y) / (top - hem), 0, 1);
            return Joint.Between(hips, at.X > 0 ? right : left, down * 0.72f * Smooth(MathF.Abs(at.X) / 10));
        };
        // Closed below, and dark there, for those who are knocked over.
        var outside = ClothAt();
        var inside = palette.Flat(Shade(cloth, 0.5f)).At(0, 0);
        mesh.Wrap = (at, u) => at.Y < hem + 8 && new Vector2(at.X / wide, at.Z / deep).Length() < flare * 0.93f ? inside : outside(at, u);
        Func<float, Vector2> section = u =>
        {
            var turn = (u - 0.5f) * MathF.Tau;
            return new Vector2(MathF.Sin(turn), MathF.Cos(turn)) * (1 + folds * MathF.Cos(turn * 7));
        };
        mesh.Tube(14, Vector3.UnitZ,
            [
                new(0, top + 3, ahead, wide * 0.96f, deep * 0.96f),
                new(0, top - 6, ahead, wide * (1 + (flare - 1) * 0.3f), deep * (1 + (flare - 1) * 0.3f)),
                new(0, (top + hem) / 2, 0, wide * (1 + (flare - 1) * 0.72f), deep * (1 + (flare - 1) * 0.74f)),
                new(0, hem, 0, wide * flare, deep * flare), new(0, hem + 3, 0, wide * flare * 0.87f, deep * flare * 0.87f),
                new(0, hem + 7, 0, 0, 0),
            ], section);
        if (ragged)
            for (var i = 0; i < 8; i++)
            {
                var (x, z) = MathF.SinCos(i * MathF.Tau / 8);
                var at = new Vector3(x * wide * flare * 0.98f, hem + 1, z * deep * flare * 0.98f);
                mesh.Tube(3, new Vector3(x, 0, z),
                    [new(at + new Vector3(0, 3, 0), 7, 1.5f), new(at, 6.5f, 1.5f), new(at - new Vector3(0, 6 + i % 3 * 2.5f, 0), 0, 0)]);
            }
        mesh.Wrap = null;
        mesh.Follow = null;
    }

    void Arms(Sleeve sleeve, Color upper, Color lower)
    {
        var thick = MathF.Sqrt(girth) * (look.Build == Build.Broad ? 1.25f : 1);
        foreach (var side in Sides)
        {
            var arm = Bone("UpperArm", side);
            var elbow = Bone("Forearm", side);
            var hand = Bone("Hand", side);
            Ring At(float way, float radius, Joint joint) => new(Arm(side, way), radius * thick, radius * thick, joint);
            mesh.Paint = palette.Flat(upper);
            var end = sleeve is Sleeve.Short or Sleeve.Puff ? 0.42f : 0.96f;
            switch (sleeve)
            {
                case Sleeve.Puff:
                    mesh.Bone = arm;
                    mesh.Ball(Arm(side, 0.08f), new(11 * thick, 10.5f * thick, 11 * thick), 8, 6);
                    break;
                case Sleeve.Bell:
                    mesh.Tube(8, At(-0.12f, 0, arm), At(-0.1f, 6, arm), At(0.1f, 8, arm), At(0.5f, 8.5f, Joint.Between(arm, elbow, 0.5f)),
                        At(0.98f, 13, elbow), At(0.9f, 9, elbow));
                    mesh.Paint = palette.Flat(trim);
                    mesh.Bone = elbow;
                    mesh.Hoop(Arm(side, 0.96f), Vector3.Normalize(Arm(side, 1) - Arm(side, 0)), 12.6f * thick, 1.7f, 8, 3);
                    break;
                case Sleeve.Plate:
                    mesh.Bone = arm;
                    mesh.Paint = palette.Run(Color.Lerp(upper, Color.White, 0.25f), Shade(upper, 0.85f));
                    mesh.Ball(Arm(side, 0) + new Vector3(side * 1.5f, 2, 0), new(12.5f * thick, 10 * thick, 13 * thick), 7, 5);
                    mesh.Paint = palette.Flat(gold);
                    mesh.Hoop(Arm(side, 0.1f) + new Vector3(side * 2, 0, 0), Vector3.Normalize(new(side * 0.5f, -1, 0)), 10.5f * thick,
                        1.8f, 7, 3);
                    mesh.Paint = palette.Flat(upper);
                    mesh.Tube(7, At(0.55f, 6, elbow), At(0.58f, 8.6f, elbow), At(0.95f, 7.4f, elbow), At(1, 5, elbow));
                    break;
                default:
                    mesh.Tube(7, At(-0.16f, 0, arm), At(-0.12f, 5, arm), At(0.02f, 7.8f, arm),
                        At(0.46f, end < 0.9f ? 8.6f : 7, end < 0.9f ? arm : Joint.Between(arm, elbow, 0.5f)),
                        At(end, end < 0.9f ? 6 : 8, end < 0.9f ? arm : elbow), At(end - 0.03f, 4, end < 0.9f ? arm : elbow));
                    break;
            }
            if (sleeve == Sleeve.Long)
            {
                mesh.Paint = palette.Flat(trim);
                mesh.Bone = elbow;
                mesh.Hoop(Arm(side, 0.9f), Vector3.Normalize(Arm(side, 1) - Arm(side, 0)), 7.4f * thick, 2.2f, 7, 3);
            }
            else if (sleeve != Sleeve.Bell && sleeve != Sleeve.Bare)
            {
                mesh.Paint = palette.Flat(lower);
                mesh.Tube(6, At(0.2f, 5.4f, arm), At(0.5f, 5.8f, Joint.Between(arm, elbow, 0.5f)), At(0.98f, 5.2f, elbow), At(1, 0, elbow));
            }
            mesh.Paint = palette.Flat(sleeve == Sleeve.Plate ? Shade(cloth, 0.85f) : look.Skin);
            mesh.Bone = hand;
            mesh.Ball(Arm(side, 1.1f), new(7.8f * thick, 8.4f * thick, 8.2f * thick), 6, 4);
        }
    }

    /// <param name="cloth">Colour of the legs.</param>
    /// <param name="boot">Colour of the boots.</param>
    /// <param name="boots">How high the boots reach, as a share of the leg.</param>
    /// <param name="full">How wide the legs are.</param>
    void Legs(Color cloth, Color boot, float boots, float full)
    {
        var thick = MathF.Sqrt(girth) * full;
        foreach (var side in Sides)
        {
            var thigh = Bone("Thigh", side);
            var calf = Bone("Calf", side);
            var foot = Bone("Foot", side);
            Ring At(float way, float radius, Joint joint) => new(Leg(side, way), radius, radius, joint);
            mesh.Paint = palette.Flat(cloth);
            // Under a long skirt only the feet show.
            if (boots > 0.16f) mesh.Tube(6, At(-0.12f, 6 * thick, thigh), At(0, 8.6f * thick, thigh),
                At(0.46f, 8.2f * thick, Joint.Between(thigh, calf, 0.5f)), At(0.8f, 7 * thick, calf), At(0.84f, 4, calf));
            mesh.Paint = palette.Flat(boot);
            var top = 1 - boots;
            var wide = MathF.Max(1, thick);
            if (boots > 0.25f)
                mesh.Tube(7, At(top + 0.03f, 7, calf), At(top, 10 * wide, calf), At(top + 0.14f, 9.4f * wide, calf), At(0.92f, 8 * wide, calf));
            mesh.Bone = foot;
            var heel = Leg(side, 1) + new Vector3(side * 0.8f, 6.6f, 3.4f);
            mesh.Surface(7, 4, (u, v) =>
            {
                var (round, down) = ((u - 0.5f) * MathF.Tau, v * MathF.PI);
                var at = heel + new Vector3(MathF.Sin(round) * MathF.Sin(down) * 8.4f, MathF.Cos(down) * 7.4f,
                    MathF.Cos(round) * MathF.Sin(down) * 12.2f);
                return at with { Y = MathF.Max(at.Y, 0.3f) };
            });
        }
    }

    void Collar(Color colour, float high)
    {
        mesh.Bone = chest;
        mesh.Paint = palette.Flat(colour);
        mesh.Tube(10, new Ring(0, shoulder + 4, -1, 12, 10), new Ring(0, neck + 1 + 4 * high, -2, 14 + 2 * high, 12 + 2 * high),
            new Ring(0, neck + 2 * high, -2, 10, 9));
    }

    void Poncho()
    {
        var arms = (Right: Bone("UpperArm", 1), Left: Bone("UpperArm", -1));
        mesh.Follow = at => Joint.Between(chest, at.X > 0 ? arms.Right : arms.Left, 0.22f * Smooth((MathF.Abs(at.X) - 8) / 14));
        var wide = shoulders + 15;
        void Layer(float from, float to, Color colour)
        {
            mesh.Paint = palette.Flat(colour);
            Ring At(float t, float grow) =>
                new(0, neck - t * neck * 0.46f, 0, 9 + (wide - 9) * MathF.Sqrt(t) + grow, 8 + 14 * girth * MathF.Sqrt(t) + grow);
            mesh.Tube(12, At(from, 0), At((from + to) / 2, 0), At(to, 0), At(to - 0.03f, -4));
        }
        Layer(0, 0.72f, cloth);
        Layer(0.7f, 0.84f, trim);
        Layer(0.82f, 1, cloth);
        mesh.Follow = null;
        Collar(trim, 0.7f);
    }
}
