using System.Numerics;

namespace Veloria.Engine.Figures;

/// <summary>Paints faces. All measures are degrees on the head, x to the figure's right as the viewer sees it mirrored.</summary>
static class Faces
{
    /// <summary>Where eyes sit and how large they are.</summary>
    public readonly record struct Eyes(float Apart, float Up, float Wide, float High);

    public static Eyes Of(FigureLook look) => look.Mood switch
    {
        Mood.Startled => new(25, -13, 11.5f, 16.5f),
        Mood.Shy => new(25, -15, 11, 15.5f),
        Mood.Sleepy => new(25, -14, 11, 13),
        Mood.Stern or Mood.Fierce => new(25, -12, 11, 14),
        Mood.Sly => new(25, -13, 11.5f, 14),
        _ => new(25, -13, 11, 15.5f),
    };

    static readonly Color ink = new(0.2f, 0.12f, 0.17f);

    public static void Paint(Palette palette, FigureLook look, Color skin, Color? belly = null)
    {
        var face = palette.Face;
        var eyes = Of(look);
        face.Fill(skin);
        if (belly is { } below) face.Oval(new(0, -82), new(62, 50), below);
        var flush = Color.Lerp(skin, new(1, 0.42f, 0.42f), 0.42f);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            face.Oval(new(side * 40, eyes.Up - eyes.High - 1), new(9, 5), flush, soft: 3);
            if (Freckled(look)) Freckles(face, skin, new(side * 39, eyes.Up - eyes.High));
            Eye(face, look, eyes, side);
            Brow(face, look, eyes, side);
        }
        face.Oval(new(0, eyes.Up - 13), new(1.6f, 1), Color.Lerp(skin, new(0.75f, 0.35f, 0.3f), 0.45f), soft: 0.6f);
        Mouth(face, look, eyes.Up - eyes.High - 9);

        face.Calm(0.25f, 52, 72);

        for (var which = 0; which < 3; which++) Other(palette.Eyes(which, new(0, eyes.Up)), which, skin, flush, eyes, look);
    }

    static void Eye(Brush face, FigureLook look, Eyes eyes, float side)
    {
        var at = new Vector2(side * eyes.Apart, eyes.Up);
        var (wide, high) = (eyes.Wide, eyes.High);
        var dark = Color.Lerp(look.Eyes, new(0.08f, 0.04f, 0.16f), 0.6f);
        var light = Vivid(look.Eyes);
        face.Oval(at, new(wide, high), new Color(0.99f, 0.98f, 1));
        face.Oval(at + new Vector2(-side * 0.8f, -0.5f), new(wide * 0.84f, high * 0.93f), dark);
        // The iris is dark above and bright below, as if the light came through it.
        face.Oval(at + new Vector2(-side * 0.8f, -1), new(wide * 0.7f, high * 0.8f),
            spot => Color.Lerp(light, dark, Math.Clamp((spot.Y - at.Y + high * 0.75f) / (high * 1.35f), 0, 1)));
        face.Oval(at + new Vector2(-side * 0.8f, -0.5f), new(wide * 0.34f, high * 0.42f), dark);
        face.Oval(at + new Vector2(-wide * 0.3f, high * 0.42f), new(wide * 0.33f, high * 0.27f), Color.White, 20);
        face.Oval(at + new Vector2(wide * 0.32f, -high * 0.45f), new(wide * 0.17f, high * 0.13f), Color.White.With(0.9f));

        // Lids that cover part of the eye.
        var lid = look.Mood switch { Mood.Sleepy => 0.1f, Mood.Sly => 0.45f, Mood.Stern => 0.62f, Mood.Fierce => 0.62f, _ => 1f };
        var tilt = look.Mood switch { Mood.Fierce => 0.42f, Mood.Stern => 0.24f, Mood.Sly => 0.16f, Mood.Shy or Mood.Sleepy => -0.12f, _ => 0f };
        var inner = at + new Vector2(-side * wide * 1.05f, high * (lid - tilt));
        var outer = at + new Vector2(side * wide * 1.12f, high * (lid + tilt * 0.6f) * 0.72f);
        if (lid < 1)
        {
            var up = new Vector2(0, high * 1.6f);
            face.Polygon(look.Skin, inner, (inner + outer) / 2 + new Vector2(0, high * 0.12f), outer, outer + new Vector2(side * 2, 0) + up,
                inner - new Vector2(side * 2, 0) + up);
            face.Line(ink, new(inner, 0.9f), new((inner + outer) / 2 + new Vector2(0, high * 0.12f), 2.1f), new(outer, 1.7f),
                new(outer + new Vector2(side * 3.4f, 1.2f), 0.4f));
        }
        else
        {
            face.Line(ink, new(at + new Vector2(-side * wide * 0.98f, high * 0.38f), 0.7f),
                new(at + new Vector2(-side * wide * 0.55f, high * 0.9f), 1.7f),
                new(at + new Vector2(side * wide * 0.25f, high * 1.04f), 2.2f), new(at + new Vector2(side * wide * 0.95f, high * 0.52f), 2),
                new(at + new Vector2(side * wide * 1.4f, high * 0.3f), 0.4f));
        }
    }

    /// <summary>Red hair brings freckles.</summary>
    static bool Freckled(FigureLook look) =>
        look.Rig == RigKind.Upright && look.HairColour is { R: > 0.55f, B: < 0.35f } hair && hair.R > hair.G * 1.55f
            && hair.G > hair.B * 1.2f && look.Skin is { R: > 0.9f, G: > 0.7f };

    static void Freckles(Brush face, Color skin, Vector2 at)
    {
        var brown = Color.Lerp(skin, new(0.7f, 0.38f, 0.24f), 0.45f);
        foreach (var spot in (ReadOnlySpan<Vector2>)[new(-5, 1), new(0, 3.4f), new(5, 0.6f), new(-1.5f, -2)])
            face.Oval(at + spot, new(1.1f, 1), brown, soft: 0.6f);
    }

    static Color Vivid(Color colour)
    {
        var grey = (colour.R + colour.G + colour.B) / 3;
        return Color.Lerp(new(grey + (colour.R - grey) * 1.35f, grey + (colour.G - grey) * 1.35f, grey + (colour.B - grey) * 1.35f),
            Color.White, 0.22f);
    }

    static void Brow(Brush face, FigureLook look, Eyes eyes, float side)
    {
        var (inner, outer, bend) = look.Mood switch
        {
            Mood.Fierce => (-5f, 4f, 0.5f),
            Mood.Stern => (-3.5f, 1.5f, 0.5f),
            Mood.Sly => (-2f, 3f, 1.5f),
            Mood.Shy => (3.5f, -1.5f, 1f),
            Mood.Sleepy => (1.5f, -1f, 1.5f),
            Mood.Startled => (4f, 3f, 3f),
            Mood.Happy => (2f, 0f, 3f),
            _ => (0f, 0f, 2f),
        };
        var colour = Color.Lerp(look.HairColour, ink, 0.45f);
        var up = eyes.Up + eyes.High + 7;
        var heavy = look.Build is Build.Broad or Build.Stout || look.Has(Extra.Beard) ? 1.9f : 1.25f;
        face.Line(colour, new(side * (eyes.Apart - 8), up + inner, 1.1f * heavy),
            new(side * (eyes.Apart + 1), up + (inner + outer) / 2 + bend, 1.5f * heavy),
            new(side * (eyes.Apart + 10), up + outer, 0.5f * heavy));
    }

    static void Mouth(Brush face, FigureLook look, float up)
    {
        var red = new Color(0.78f, 0.27f, 0.3f);
        switch (look.Mood)
        {
            case Mood.Happy:
                face.Polygon(ink, new(-9.5f, up + 3.2f), new(9.5f, up + 3.2f), new(6.8f, up - 4.1f), new(0, up - 7.3f), new(-6.8f, up - 4.1f));
                face.Oval(new(0, up - 4.1f), new(4.3f, 2.6f), red);
                face.Line(ink, new(-10.3f, up + 3.9f, 0.7f), new(0, up + 2.7f, 0.8f), new(10.3f, up + 3.9f, 0.7f));
                break;
            case Mood.Startled:
                face.Oval(new(0, up), new(4.1f, 5.1f), ink);
                face.Oval(new(0, up - 1.6f), new(2.4f, 2.4f), red);
                break;
            case Mood.Fierce:
                face.Polygon(ink, new(-8.1f, up - 2), new(0, up + 2), new(8.1f, up - 2), new(5.4f, up - 5.4f), new(-5.4f, up - 5.4f));
                face.Polygon(Color.White, new(-6.2f, up - 1.8f), new(0, up + 0.8f), new(6.2f, up - 1.8f), new(0, up - 2.6f));
                break;
            case Mood.Stern: face.Line(ink, new(-6.8f, up - 1.6f, 0.9f), new(0, up, 1.5f), new(6.8f, up - 1.6f, 0.9f)); break;
            case Mood.Sly: face.Line(ink, new(-6.8f, up - 0.7f, 0.9f), new(1.4f, up - 1.9f, 1.5f), new(8.8f, up + 3, 0.9f)); break;
            case Mood.Sleepy: face.Line(ink, new(-4.1f, up, 0.9f), new(0, up - 1.1f, 1.5f), new(4.1f, up, 0.9f)); break;
            case Mood.Shy:
                face.Line(ink, new(-5.4f, up - 0.8f, 0.9f), new(-2, up + 1.1f, 1.3f), new(2, up - 0.8f, 1.3f), new(5.4f, up + 0.8f, 0.9f));
                break;
            default: face.Line(ink, new(-6.8f, up + 1.1f, 0.9f), new(0, up - 1.6f, 1.5f), new(6.8f, up + 1.1f, 0.9f)); break;
        }
    }

    /// <summary>Eyes that show for a moment: closed, laughing, hurt.</summary>
    static void Other(Brush brush, int which, Color skin, Color flush, Eyes eyes, FigureLook look)
    {
        brush.Fill(skin);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            brush.Oval(new(side * 40, eyes.Up - eyes.High - 1), new(9, 5), flush, soft: 3);
            Brow(brush, look, eyes, side);
            var (x, y) = (side * eyes.Apart, eyes.Up - 1);
            switch (which)
            {
                case 0:
                    brush.Line(ink, new(x - side * 9, y - 1, 0.9f), new(x, y - 5.5f, 1.9f), new(x + side * 10, y, 1.4f),
                        new(x + side * 13, y + 1.5f, 0.4f));
                    break;
                case 1: brush.Line(ink, new(x - 10, y - 3, 1), new(x, y + 5, 2.1f), new(x + 10, y - 3, 1)); break;
                default:
                    brush.Line(ink, new(x + side * 8, y + 8, 1.1f), new(x - side * 1, y + 3.5f, 1.7f), new(x - side * 8, y, 1.7f));
                    brush.Line(ink, new(x + side * 8, y - 8, 1.1f), new(x - side * 1, y - 3.5f, 1.7f), new(x - side * 8, y, 1.7f));
                    break;
            }
        }
        brush.Calm(0.25f, 52, 72);
    }
}
