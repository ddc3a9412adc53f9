using System.Numerics;

namespace Veloria.Engine.Figures;

// Hats that cover the hair, and the crown. Where they sit, the head with its hair has the radius r.
partial class Figure
{
    void WizardHat(float r)
    {
        mesh.Place = OnTop(0.52f, 5);
        Brim(r * 0.95f, r * 1.5f, 0, cloth, 5);
        mesh.Paint = palette.Run(cloth, Color.Lerp(cloth, Color.White, 0.12f));
        mesh.Tube(12, new Ring(0, 0, 0, r * 0.98f), new Ring(0, r * 0.5f, 0, r * 0.72f), new Ring(-2, r * 1.05f, -4, r * 0.42f),
            new Ring(-5, r * 1.45f, -13, r * 0.22f), new Ring(-8, r * 1.6f, -26, 0));
        mesh.Paint = palette.Flat(trim);
        mesh.Tube(12, new Ring(0, 4, 0, r * 0.97f), new Ring(0, 4.5f, 0, r * 1.01f), new Ring(0, 11, 0, r * 0.93f),
            new Ring(0, 11.5f, 0, r * 0.88f));
    }

    void StrawHat(float r)
    {
        mesh.Place = OnTop(0.5f, 6);
        Brim(r * 0.95f, r * 1.72f, -3, straw, 3);
        mesh.Paint = palette.Flat(straw);
        mesh.Tube(12, new Ring(0, 0, 0, r * 0.98f), new Ring(0, r * 0.42f, 0, r * 0.86f), new Ring(0, r * 0.62f, 0, r * 0.5f),
            new Ring(0, r * 0.64f, 0, 0));
        mesh.Paint = palette.Flat(trim);
        mesh.Tube(12, new Ring(0, 2, 0, r * 0.98f), new Ring(0, 2.5f, 0, r * 1.02f), new Ring(0, 9, 0, r * 0.98f),
            new Ring(0, 9.5f, 0, r * 0.92f));
    }

    void TopHat(float r)
    {
        mesh.Place = OnTop(0.64f, 5, 5);
        var felt = Shade(Color.Lerp(cloth, dark, 0.55f), 0.95f);
        Brim(r * 0.7f, r * 1.12f, 1, felt, 3);
        mesh.Paint = palette.Flat(felt);
        mesh.Tube(12, new Ring(0, 0, 0, r * 0.74f), new Ring(0, r * 0.9f, 0, r * 0.8f), new Ring(0, r * 0.93f, 0, r * 0.74f),
            new Ring(0, r * 0.93f, 0, 0));
        mesh.Paint = palette.Flat(trim);
        mesh.Tube(12, new Ring(0, 3, 0, r * 0.72f), new Ring(0, 3.5f, 0, r * 0.78f), new Ring(0, 11, 0, r * 0.79f),
            new Ring(0, 11.5f, 0, r * 0.73f));
    }

    void Tricorne(float r)
    {
        mesh.Place = OnTop(0.54f, 5);
        mesh.Paint = palette.Flat(cloth);
        mesh.Tube(12, new Ring(0, -2, 0, r), new Ring(0, r * 0.35f, 0, r * 0.9f), new Ring(0, r * 0.55f, 0, r * 0.5f),
            new Ring(0, r * 0.57f, 0, 0));
        foreach (var (grow, colour) in new[] { (0f, cloth), (1f, trim) })
        {
            // Turned up on three sides, with a corner over the brow.
            mesh.Paint = palette.Flat(colour);
            mesh.Surface(18, 3, (u, v) =>
            {
                var turn = (u - 0.5f) * MathF.Tau;
                var corner = MathF.Cos(turn * 3);
                var out1 = r * (0.97f + (v is > 0.3f and < 0.7f ? 0.34f + 0.2f * corner : v > 0.7f ? 0.3f + 0.2f * corner : 0))
                    + (grow > 0 ? 1.2f : 0);
                var rise = v == 0 ? 0 : (9 - corner * 7) * (v > 0.7f ? 0.9f : 1);
                if (grow > 0) rise = (9 - corner * 7) + (v < 0.4f ? -2 : v > 0.7f ? -1 : 2);
                return new(MathF.Sin(turn) * out1, rise, MathF.Cos(turn) * out1);
            });
        }
    }

    void PeakedCap(float r)
    {
        mesh.Place = OnTop(0.42f, 1);
        mesh.Paint = palette.Flat(cloth);
        mesh.Tube(14, new Ring(0, -3, 0, r * 0.98f), new Ring(0, 0, 0, r * 1.03f), new Ring(0, r * 0.34f, -2, r * 0.98f),
            new Ring(0, r * 0.62f, -3, r * 0.62f), new Ring(0, r * 0.7f, -3, 0));
        mesh.Paint = palette.Flat(trim);
        mesh.Tube(14, new Ring(0, -3, 0, r * 1), new Ring(0, -2.5f, 0, r * 1.05f), new Ring(0, 4, 0, r * 1.05f),
            new Ring(0, 4.5f, 0, r * 1));
        mesh.Surface(8, 2, (u, v) =>
        {
            var turn = (u - 0.5f) * 2;
            return new(MathF.Sin(turn) * r * (v == 0.5f ? 1.28f : 0.98f), v == 0.5f ? -3 : v == 0 ? 1 : -3,
                MathF.Cos(turn) * r * (v == 0.5f ? 1.36f : 0.98f));
        });
        mesh.Ball(0, r * 0.7f, -3, 4, 6, 4);
    }

    void Helmet()
    {
        var steel = look.Body == Body.Armour ? cloth : iron;
        mesh.Paint = palette.Run(Color.Lerp(steel, Color.White, 0.3f), Shade(steel, 0.9f));
        mesh.Surface(15, 6, (u, v) =>
        {
            var around = (u - 0.5f) * 360;
            // Open before the face, down to the neck behind.
            var edge = MathF.Abs(around) switch { < 60 => 26, < 105 => -14, _ => -40 };
            return v > 0.95f ? head.On(around, edge + 2, 1) : head.On(around, 90 - v * 1.2f * (90 - edge), 1.19f);
        });
        mesh.Paint = palette.Flat(gold);
        mesh.Tube(3, HeadShape.Out(0, 30), [new(head.On(0, 62, 1.16f), 0, 0), new(head.On(0, 50, 1.2f), 4, 3),
            new(head.On(0, 28, 1.2f), 4.5f, 3), new(head.On(0, 8, 1.14f), 0, 0)], Ridge);
        if (look.Headdress == Headdress.HornedHelmet)
            foreach (var side in Sides) Horn(side, 84, 26, 26, 1.16f, cream, 10.5f);
        else
        {
            mesh.Paint = palette.Flat(trim);
            mesh.Tube(4, Vector3.UnitX, [new(head.On(0, 66, 1.14f), 0, 0), new(head.On(0, 84, 1.42f), 3, 5),
                new(head.On(180, 66, 1.5f), 3, 6), new(head.On(180, 30, 1.38f), 2.4f, 5), new(head.On(180, 10, 1.2f), 0, 0)]);
        }
    }

    void Crown(float r)
    {
        mesh.Place = OnTop(0.78f, -8, 4);
        mesh.Paint = palette.Flat(gold, 0.8f);
        mesh.Surface(16, 3, (u, v) =>
        {
            var (sin, cos) = MathF.SinCos((u - 0.5f) * MathF.Tau);
            var point = (int)MathF.Round(u * 16) % 4 == 0 ? 12 : 1.5f;
            var (out1, rise) = v switch
            {
                0 => (0.6f, 1f),
                < 0.5f => (0.66f, 0f),
                < 0.8f => (0.76f, 9 + point),
                _ => (0.66f, 8 + point * 0.9f),
            };
            return new(sin * r * out1, rise, cos * r * out1);
        });
        mesh.Paint = palette.Flat(look.Eyes, 0.4f);
        mesh.Ball(0, 8, r * 0.72f, 4.4f, 6, 4);
    }

    void Brim(float inner, float outer, float rise, Color colour, float wave)
    {
        mesh.Paint = palette.Flat(colour);
        mesh.Surface(18, 3, (u, v) =>
        {
            var turn = (u - 0.5f) * MathF.Tau;
            var (out1, up) = v switch
            {
                0 => (inner * 0.94f, 2f),
                < 0.5f => ((inner + outer) / 2, 2.5f),
                < 0.9f => (outer, rise),
                _ => (inner * 0.94f, -2f),
            };
            if (out1 > inner) up += MathF.Cos(turn * 2) * wave * (out1 / outer);
            return new(MathF.Sin(turn) * out1, up, MathF.Cos(turn) * out1);
        });
    }

    void HoodAround(float grow)
    {
        mesh.Surface(18, 6, (u, v) =>
        {
            var around = (u - 0.5f) * 360;
            var away = MathF.Abs(around);
            var edge = away < 48 ? 44 - 20 * Smooth(away / 48) : away < 74 ? 24 - 84 * Smooth((away - 48) / 26) : -60;
            if (v > 0.95f) return head.On(around, edge + 3, 1.05f);
            var up = 90 - v * 1.2f * (90 - edge);
            var at = head.On(around, up, grow);
            // It ends in a point that hangs backwards.
            var point = MathF.Max(0, 1 - (90 - up) / 45);
            return at + new Vector3(0, 9, -16) * point * point;
        });
        mesh.Paint = palette.Flat(trim);
        mesh.Surface(14, 3, (u, v) =>
        {
            var t = (u - 0.5f) * 2;
            var around = t * 70;
            var up = 46 - MathF.Pow(MathF.Abs(t), 2.2f) * 104;
            return head.On(around * (1 + (v is > 0.1f and < 0.9f ? 0.04f : 0)), up + v * 5,
                v is > 0.1f and < 0.9f ? grow + 0.03f : grow - 0.06f);
        });
    }
}
