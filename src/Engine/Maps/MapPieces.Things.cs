using System.Numerics;

namespace Veloria.Engine.Maps;

// Single things, some 100 units high at size 1, standing on y 0.
partial class MapPieces
{
    static void Sun(Piece p)
    {
        var colour = p.Colour("colour");
        p.Glow(0, 0, 210, 210, colour.With(0.4f));
        p.Glow(0, 0, 96, 96, Light(colour, 0.6f).With(0.7f));
        p.Oval(0, 0, 46, 46, Light(colour, 0.5f), colour, 30);
    }

    static void Moon(Piece p)
    {
        var colour = p.Colour("colour");
        p.Glow(0, 0, 190, 190, colour.With(0.28f));
        p.Glow(0, 0, 90, 90, colour.With(0.4f));
        p.Oval(0, 0, 50, 50, Light(colour, 0.4f), colour, 30);
        p.Oval(-14, 12, 10, 9, Dark(colour, 0.92f));
        p.Oval(16, -8, 13, 12, Dark(colour, 0.92f));
        p.Oval(-6, -22, 7, 6, Dark(colour, 0.92f));
    }

    static void Star(Piece p) => p.Shape(p.Colour("colour"), null, new(0, 5), new(1.2f, 1.2f), new(5, 0), new(1.2f, -1.2f), new(0, -5),
        new(-1.2f, -1.2f), new(-5, 0), new(-1.2f, 1.2f));

    static void Cloud(Piece p)
    {
        var colour = p.Colour("colour");
        var shade = Color.Lerp(colour, p.Colour("sky"), 0.3f);
        foreach (var (x, y, wide, high) in (ReadOnlySpan<(float, float, float, float)>)[(-78, 0, 52, 26), (70, -2, 60, 26),
            (0, -6, 92, 26)]) p.Oval(x, y - 6, wide, high, shade);
        foreach (var (x, y, wide, high) in (ReadOnlySpan<(float, float, float, float)>)[(-74, 4, 46, 25), (66, 4, 52, 26),
            (-26, 18, 52, 40), (28, 14, 48, 34), (0, 0, 84, 24)]) p.Oval(x, y, wide, high, colour, Color.Lerp(colour, shade, 0.3f));
    }

    /// <summary>Things this small stand far away and are painted with fewer shapes.</summary>
    const float Far = 0.68f;

    static void Shadow(Piece p, float wide, float high = 9)
    {
        if (p.Size > Far) p.Oval(4, -1, wide, high, new Color(0.16f, 0.14f, 0.3f, 0.2f));
    }

    static void RoundTree(Piece p)
    {
        var leaf = p.Colour("leaf");
        var trunk = p.Colour("trunk");
        if (p.Size < Far)
        {
            p.Box(-7, 0, 7, 90, trunk);
            p.Oval(0, 122, 66, 52, Dark(leaf, 0.78f));
            p.Oval(-8, 134, 54, 40, Light(leaf, 0.1f), leaf);
            return;
        }
        Shadow(p, 62);
        p.Shape(trunk, Dark(trunk), new(-11, 0), new(13, 0), new(7, 50), new(9, 96), new(-7, 96), new(-5, 50));
        var shade = Dark(leaf, 0.76f);
        p.Oval(-44, 106, 42, 36, shade);
        p.Oval(46, 110, 42, 38, shade);
        p.Oval(0, 128, 62, 52, shade);
        p.Oval(-40, 116, 36, 31, leaf);
        p.Oval(36, 124, 34, 32, leaf);
        p.Oval(-4, 142, 52, 42, Light(leaf, 0.1f), leaf);
        p.Oval(-18, 156, 24, 16, Light(leaf, 0.26f));
        if (!p.Line.Has("fruit")) return;
        var fruit = p.Colour("fruit");
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-46, 108), (-14, 120), (22, 136), (44, 112), (6, 158), (-30, 140)])
            p.Oval(x, y, 5.4f, 5.4f, Light(fruit, 0.2f), fruit);
    }

    static void Pine(Piece p)
    {
        var leaf = p.Colour("leaf");
        var trunk = p.Colour("trunk");
        Shadow(p, 50);
        p.Box(-8, 0, 8, 40, trunk, Dark(trunk));
        for (var i = 0; i < 3; i++)
        {
            var y = 26f + i * 46;
            var wide = 62f - i * 15;
            p.Shape(Dark(leaf, 0.84f), Dark(leaf, 0.74f), new(-wide, y), new(0, y - 8), new(wide, y), new(0, y + 78));
            p.Shape(Light(leaf, 0.12f), leaf, new(-wide, y), new(-wide * 0.3f, y - 6), new(6, y + 4), new(0, y + 78));
            if (p.Line.Has("snow")) p.Shape(p.Colour("snow"), null, new(-wide * 0.46f, y + 40), new(-wide * 0.2f, y + 36), new(0, y + 44),
                new(wide * 0.24f, y + 36), new(wide * 0.46f, y + 40), new(0, y + 79));
        }
    }

    static void Palm(Piece p)
    {
        var leaf = p.Colour("leaf");
        var trunk = p.Colour("trunk");
        Shadow(p, 46);
        p.Shape(Light(trunk), trunk, new(-9, 0), new(9, 0), new(12, 60), new(24, 118), new(40, 166), new(30, 168), new(10, 120), new(-2, 60));
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(0.1f + i * 0.6f);
            var tip = new Vector2(35 + cos * 82, 168 + sin * 46 - 26);
            p.Shape(i % 2 == 0 ? leaf : Dark(leaf, 0.86f), null, new(31, 164), new(35 + cos * 40, 160 + sin * 46), tip,
                new(35 + cos * 44, 178 + sin * 46), new(38, 172));
        }
        p.Oval(30, 160, 7, 7, Dark(trunk, 0.7f));
        p.Oval(41, 158, 7, 7, Dark(trunk, 0.7f));
    }

    static void BareTree(Piece p)
    {
        var trunk = p.Colour("trunk");
        Shadow(p, 40);
        p.Shape(trunk, Dark(trunk), new(-13, 0), new(13, 0), new(6, 44), new(10, 92), new(3, 150), new(-4, 94), new(-7, 44));
        foreach (var (from, to) in (ReadOnlySpan<(Vector2, Vector2)>)[(new(4, 66), new(52, 112)), (new(34, 96), new(44, 138)),
            (new(-3, 80), new(-46, 128)), (new(-26, 106), new(-58, 108)), (new(2, 110), new(28, 150))])
        {
            var side = Vector2.Normalize(new(to.Y - from.Y, from.X - to.X)) * 5;
            p.Shape(trunk, null, from - side, from + side, to);
        }
    }

    static void Bush(Piece p)
    {
        var leaf = p.Colour("leaf");
        Shadow(p, 52);
        p.Oval(-28, 14, 28, 20, Dark(leaf));
        p.Oval(26, 14, 30, 20, Dark(leaf));
        p.Oval(0, 22, 34, 26, Light(leaf, 0.12f), leaf);
        p.Oval(-30, 18, 20, 14, leaf);
        p.Oval(-8, 34, 13, 7, Light(leaf, 0.26f));
    }

    static void House(Piece p)
    {
        var wall = p.Colour("wall");
        var roof = p.Colour("roof");
        var beam = Dark(p.Colour("trunk"), 0.8f);
        Shadow(p, 104, 12);
        p.Box(-74, 0, 74, 84, Light(wall), Dark(wall, 0.93f));
        p.Box(28, 0, 74, 84, Dark(wall, 0.88f), Dark(wall, 0.82f));
        foreach (var x in (ReadOnlySpan<float>)[-74, 24, 68]) p.Box(x, 0, x + 6, 84, beam);
        p.Box(-74, 78, 74, 86, beam);
        p.Shape(Light(roof, 0.14f), roof, new(-92, 80), new(40, 80), new(14, 152), new(-62, 152));
        p.Shape(Dark(roof, 0.84f), Dark(roof, 0.76f), new(40, 80), new(92, 80), new(14, 152));
        for (var i = 1; i < 4; i++) p.Stroke(2.4f, Dark(roof, 0.86f), new(-92 + i * 7, 80 + i * 18), new(40 - i * 6, 80 + i * 18));
        p.Box(-48, 136, -28, 176, Dark(wall, 0.8f), Dark(wall, 0.7f));
        var glow = p.Line.Has("window") ? p.Colour("window") : new Color(0.55f, 0.78f, 0.9f);
        foreach (var x in (ReadOnlySpan<float>)[-54, 40])
        {
            if (p.IsDark && p.Line.Has("window")) p.Glow(x + 10, 49, 50, 44, glow.With(0.36f));
            p.Box(x - 3, 33, x + 23, 65, beam);
            p.Box(x, 36, x + 20, 62, Light(glow), glow);
            p.Box(x + 8.6f, 36, x + 11.4f, 62, beam);
        }
        p.Shape(beam, null, new(-15, 0), new(15, 0), new(15, 42), new(8, 54), new(-8, 54), new(-15, 42));
        p.Shape(Dark(roof, 0.9f), Dark(roof, 0.8f), new(-11, 0), new(11, 0), new(11, 40), new(6, 50), new(-6, 50), new(-11, 40));
        p.Oval(6, 24, 2.4f, 2.4f, new(1, 0.85f, 0.4f));
    }

    static void Tower(Piece p)
    {
        var wall = p.Colour("wall");
        var roof = p.Colour("roof");
        Shadow(p, 60);
        p.Box(-36, 0, 36, 190, Light(wall, 0.1f), Dark(wall, 0.9f));
        p.Box(12, 0, 36, 190, Dark(wall, 0.86f), Dark(wall, 0.78f));
        p.Box(-44, 184, 44, 204, wall, Dark(wall, 0.86f));
        p.Shape(Light(roof, 0.12f), roof, new(-52, 202), new(14, 202), new(0, 296));
        p.Shape(Dark(roof, 0.84f), Dark(roof, 0.76f), new(14, 202), new(52, 202), new(0, 296));
        p.Oval(-6, 150, 19, 19, Dark(wall, 0.6f));
        p.Oval(-6, 150, 15, 15, new(1, 0.96f, 0.82f));
        p.Stroke(2.4f, new(0.3f, 0.2f, 0.2f), new(-6, 150), new(-6, 161));
        p.Stroke(2.4f, new(0.3f, 0.2f, 0.2f), new(-6, 150), new(2, 146));
        foreach (var y in (ReadOnlySpan<float>)[96, 50]) p.Shape(p.Line.Has("window") ? p.Colour("window") : new(0.35f, 0.4f, 0.55f), null,
            new(-14, y), new(0, y), new(0, y + 18), new(-7, y + 26), new(-14, y + 18));
    }

    static void Castle(Piece p)
    {
        var wall = p.Colour("wall");
        var roof = p.Colour("roof");
        var lit = p.IsDark && p.Line.Has("window");
        var glass = lit ? p.Colour("window") : Dark(wall, 0.5f);
        void Window(float x, float y, float size = 1)
        {
            if (lit) p.Glow(x, y + 9 * size, 20 * size, 22 * size, glass.With(0.4f));
            p.Shape(Dark(wall, 0.76f), null, new(x - 7 * size, y - 2), new(x + 7 * size, y - 2), new(x + 7 * size, y + 15 * size),
                new(x, y + 24 * size), new(x - 7 * size, y + 15 * size));
            p.Shape(lit ? Light(glass, 0.4f) : glass, glass, new(x - 4.6f * size, y), new(x + 4.6f * size, y),
                new(x + 4.6f * size, y + 14 * size), new(x, y + 20 * size), new(x - 4.6f * size, y + 14 * size));
        }
        void Keep(float x, float wide, float high, float spire)
        {
            p.Box(x - wide, 0, x + wide, high, Light(wall, 0.16f), wall);
            p.Box(x + wide * 0.3f, 0, x + wide, high, Dark(wall, 0.9f), Dark(wall, 0.86f));
            // A gallery carries the roof.
            p.Box(x - wide * 1.14f, high - 12, x + wide * 1.14f, high, Light(wall, 0.1f), Dark(wall, 0.9f));
            for (var i = -2; i < 3; i++)
                p.Box(x + i * wide * 0.46f - 2.4f, high - 18, x + i * wide * 0.46f + 2.4f, high - 12, Dark(wall, 0.84f));
            p.Shape(Light(roof, 0.16f), roof, new(x - wide * 1.34f, high), new(x + wide * 0.3f, high), new(x, high + spire));
            p.Shape(Dark(roof, 0.86f), Dark(roof, 0.8f), new(x + wide * 0.3f, high), new(x + wide * 1.34f, high), new(x, high + spire));
            p.Stroke(2.6f, Dark(roof, 0.84f), new(x - wide * 0.9f, high + spire * 0.32f), new(x + wide * 0.2f, high + spire * 0.32f));
            p.Stroke(2.2f, Dark(roof, 0.84f), new(x - wide * 0.5f, high + spire * 0.62f), new(x + wide * 0.1f, high + spire * 0.62f));
            Window(x - wide * 0.2f, high - 48);
        }
        void Pennant(float x, float y, float size, Color colour)
        {
            p.Stroke(2, Dark(wall, 0.5f), new(x, y), new(x, y + 28 * size));
            p.Shape(colour, null, new(x, y + 28 * size), new(x + 28 * size, y + 24 * size), new(x + 17 * size, y + 19 * size),
                new(x + 27 * size, y + 13 * size), new(x, y + 11 * size));
        }
        Keep(-104, 20, 92, 52);
        Keep(104, 20, 92, 52);
        p.Box(-110, 0, 110, 66, Light(wall, 0.06f), Dark(wall, 0.9f));
        for (var x = -106; x < 104; x += 26) p.Box(x, 65, x + 14, 77, Light(wall, 0.12f), wall);
        Keep(-44, 22, 134, 66);
        Keep(46, 19, 116, 58);
        Keep(0, 31, 178, 88);
        Window(-8, 84, 1.1f);
        Window(-78, 24, 0.9f);
        Window(76, 24, 0.9f);
        // The gate, framed in lighter stone.
        p.Shape(Light(wall, 0.3f), wall, new(-23, 0), new(23, 0), new(23, 32), new(13, 48), new(0, 54), new(-13, 48), new(-23, 32));
        p.Shape(lit ? Light(glass, 0.2f) : Dark(p.Colour("trunk"), 0.8f), lit ? glass : Dark(p.Colour("trunk"), 0.55f), new(-16, 0),
            new(16, 0), new(16, 30), new(9, 42), new(0, 46), new(-9, 42), new(-16, 30));
        if (!lit) p.Stroke(2, Dark(p.Colour("trunk"), 0.45f), new(0, 0), new(0, 45));
        Pennant(0, 264, 1, roof);
        Pennant(-104, 142, 0.7f, p.Colour("bloom"));
        Pennant(104, 142, 0.7f, p.Colour("bloom"));
    }

    static void Windmill(Piece p)
    {
        var wall = p.Colour("wall");
        var roof = p.Colour("roof");
        Shadow(p, 60);
        p.Shape(Light(wall), Dark(wall, 0.92f), new(-40, 0), new(40, 0), new(26, 140), new(-26, 140));
        p.Shape(Dark(wall, 0.86f), Dark(wall, 0.8f), new(14, 0), new(40, 0), new(26, 140), new(10, 140));
        p.Shape(roof, Dark(roof), new(-34, 136), new(34, 136), new(0, 186));
        p.Shape(Dark(wall, 0.5f), null, new(-12, 0), new(12, 0), new(12, 30), new(0, 42), new(-12, 30));
        p.Movable(0, 146, Sails);
    }

    static void Sails(Piece p)
    {
        var wall = p.Colour("wall");
        for (var i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos(0.5f + i * MathF.PI / 2);
            Vector2 To(float along, float aside) => new(cos * along - sin * aside, sin * along + cos * aside);
            p.Shape(Dark(wall, 0.6f), null, To(0, -2), To(96, -2), To(96, 2), To(0, 2));
            p.Shape(new(1, 0.97f, 0.88f), Dark(new(1, 0.97f, 0.88f), 0.9f), To(22, 3), To(94, 3), To(94, 24), To(22, 20));
        }
        p.Oval(0, 0, 7, 7, Dark(wall, 0.5f));
    }

    static void LanternPost(Piece p)
    {
        var post = Dark(p.Colour("trunk"), 0.7f);
        Shadow(p, 26, 6);
        // Its light on the ground.
        if (p.IsDark && Light(p) is { A: > 0.5f } light) p.Glow(0, -6, 130, 26, light.With(0.4f));
        p.Box(-4, 0, 4, 128, Light(post), post);
        p.Box(-12, 0, 12, 8, post);
        Lamp(p);
    }

    static Color Light(Piece p) => p.Line.Has("light") ? p.Colour("light") : new Color(1, 0.86f, 0.45f);

    /// <summary>The lamp alone, 130 units above the foot of its post.</summary>
    static void Lamp(Piece p)
    {
        var post = Dark(p.Colour("trunk"), 0.7f);
        var light = Light(p);
        if (light.A > 0.5f)
        {
            var strong = p.IsDark ? 1 : 0.55f;
            p.Glow(0, 148, 150, 150, light.With(0.42f * strong));
            p.Glow(0, 148, 62, 62, light.With(0.6f * strong));
        }
        p.Shape(light with { A = 1 }, Light(light with { A = 1 }, 0.4f), new(-11, 130), new(11, 130), new(15, 164), new(-15, 164));
        p.Box(-14, 126, 14, 132, post);
        p.Shape(post, null, new(-20, 163), new(20, 163), new(0, 184));
        p.Box(-1.6f, 130, 1.6f, 164, post);
    }

    static void Fence(Piece p)
    {
        var colour = p.Colour("trunk");
        for (var i = 0; i < 5; i++)
        {
            var x = -80 + i * 40f;
            p.Shape(Light(colour), colour, new(x - 6, 0), new(x + 6, 0), new(x + 6, 44), new(x, 52), new(x - 6, 44));
        }
        p.Box(-92, 14, 92, 21, colour, Dark(colour));
        p.Box(-92, 31, 92, 38, colour, Dark(colour));
    }

    static void Flower(Piece p)
    {
        var bloom = p.Colour("bloom");
        var leaf = p.Colour("leaf");
        Span<Vector2> petals = stackalloc Vector2[10];
        for (var i = -1; i < 2; i++)
        {
            var (x, y) = (i * 13f, 18f - MathF.Abs(i) * 7);
            p.Shape(Dark(leaf), null, new(x * 0.4f - 1, 0), new(x * 0.4f + 1, 0), new(x, y));
            for (var k = 0; k < 10; k++)
            {
                var (sin, cos) = MathF.SinCos(k * MathF.Tau / 10);
                petals[k] = new Vector2(x + cos * (k % 2 == 0 ? 7.6f : 4.6f), y + sin * (k % 2 == 0 ? 7.6f : 4.6f));
            }
            p.Shape(bloom, null, petals);
            p.Oval(x, y, 2.8f, 2.8f, new(1, 0.85f, 0.4f));
        }
    }

    static void Tuft(Piece p)
    {
        var colour = p.Colour("leaf");
        for (var i = -2; i < 3; i++)
            p.Shape(i % 2 == 0 ? colour : Dark(colour, 0.9f), null, new(i * 6 - 4, 0), new(i * 6 + 4, 0), new(i * 11, 24 - MathF.Abs(i) * 4));
    }

    static void Rock(Piece p)
    {
        var colour = p.Colour("rock");
        Shadow(p, 44, 7);
        p.Shape(Light(colour, 0.1f), colour, new(-42, 0), new(40, 0), new(44, 18), new(24, 40), new(-8, 46), new(-36, 26));
        p.Shape(Dark(colour, 0.84f), Dark(colour, 0.78f), new(8, 0), new(40, 0), new(44, 18), new(24, 40), new(14, 22));
        p.Shape(Light(colour, 0.3f), null, new(-30, 24), new(-6, 40), new(-10, 30));
    }

    static void Mushroom(Piece p)
    {
        var cap = p.Colour("bloom");
        var stem = new Color(1, 0.95f, 0.86f);
        Shadow(p, 34, 6);
        p.Shape(stem, Dark(stem, 0.88f), new(-12, 0), new(12, 0), new(8, 48), new(-8, 48));
        p.Shape(Light(cap, 0.12f), cap, new(-44, 42), new(-20, 36), new(20, 36), new(44, 42), new(36, 66), new(14, 82), new(-14, 82),
            new(-36, 66));
        foreach (var (x, y, r) in (ReadOnlySpan<(float, float, float)>)[(-20, 62, 7), (6, 70, 8), (26, 54, 6), (-4, 48, 5)])
            p.Oval(x, y, r, r * 0.8f, stem);
    }

    static void Crystal(Piece p)
    {
        var colour = p.Colour("bloom");
        p.Glow(0, 46, 130, 110, colour.With(0.4f));
        foreach (var (x, lean, high, wide) in (ReadOnlySpan<(float, float, float, float)>)[(-20, -22, 62, 13), (20, 24, 54, 12),
            (0, 2, 104, 17)])
        {
            p.Shape(Light(colour, 0.4f), colour, new(x - wide, 0), new(x + wide * 0.2f, 0), new(x + lean, high),
                new(x + lean - wide * 0.7f, high * 0.76f));
            p.Shape(Dark(colour, 0.9f), Dark(colour, 0.74f), new(x + wide * 0.2f, 0), new(x + wide, 0),
                new(x + lean + wide * 0.8f, high * 0.74f), new(x + lean, high));
        }
    }

    static void Gravestone(Piece p)
    {
        var colour = p.Colour("rock");
        Shadow(p, 30, 6);
        p.Shape(Light(colour, 0.14f), colour, new(-22, 0), new(22, 0), new(22, 44), new(12, 58), new(-12, 58), new(-22, 44));
        p.Shape(Dark(colour, 0.84f), null, new(13, 0), new(22, 0), new(22, 44), new(13, 56));
        for (var i = 0; i < 3; i++) p.Box(-12, 20 + i * 9, 6 - i * 4, 23 + i * 9, Dark(colour, 0.8f));
    }

    static void Column(Piece p)
    {
        var colour = p.Colour("wall");
        Shadow(p, 36, 7);
        p.Box(-30, 0, 30, 14, colour, Dark(colour));
        p.Box(-20, 14, 20, 150, Light(colour), colour);
        for (var i = 0; i < 3; i++) p.Box(-11 + i * 12, 14, -7 + i * 12, 150, Dark(colour, 0.88f));
        p.Box(-30, 150, 30, 166, Light(colour), Dark(colour, 0.92f));
    }

    static void Ship(Piece p)
    {
        var hull = p.Colour("trunk");
        var sail = new Color(1, 0.97f, 0.88f);
        p.Shape(Light(hull), Dark(hull, 0.8f), new(-96, 40), new(-78, 0), new(70, 0), new(104, 46), new(70, 36), new(-70, 34));
        p.Box(-4, 36, 4, 178, Dark(hull, 0.8f));
        p.Shape(sail, Dark(sail, 0.9f), new(-54, 62), new(50, 62), new(60, 104), new(44, 150), new(-46, 150), new(-38, 104));
        p.Shape(p.Colour("roof"), null, new(4, 178), new(36, 169), new(4, 160));
    }

    static void Sheaf(Piece p)
    {
        var colour = p.Colour("bloom");
        Shadow(p, 30, 6);
        p.Shape(Light(colour), Dark(colour, 0.86f), new(-20, 0), new(20, 0), new(8, 30), new(30, 66), new(12, 78), new(0, 70), new(-12, 78),
            new(-30, 66), new(-8, 30));
        p.Box(-10, 27, 10, 34, Dark(colour, 0.66f));
    }

    static void Island(Piece p)
    {
        var grass = p.Colour("leaf");
        var rock = p.Colour("rock");
        p.Shape(rock, Dark(rock, 0.7f), new(-110, 0), new(-60, -44), new(-20, -110), new(10, -76), new(40, -96), new(66, -40), new(112, 0));
        p.Shape(Dark(rock, 0.84f), Dark(rock, 0.66f), new(20, 0), new(10, -76), new(40, -96), new(66, -40), new(112, 0));
        p.Shape(Light(grass, 0.14f), grass, new(-118, -4), new(-60, -16), new(20, -12), new(70, -18), new(120, -4), new(84, 16), new(0, 24),
            new(-80, 15));
        if (p.Chance.Unit() < 0.7f) RoundTree(p with { X = p.X - 20 * p.Size, Y = p.Y + 16 * p.Size, Size = p.Size * 0.55f });
    }

    static void Spike(Piece p)
    {
        var colour = p.Colour("bloom");
        foreach (var (x, high, wide) in (ReadOnlySpan<(float, float, float)>)[(-34, 62, 16), (30, 76, 18), (0, 130, 24)])
        {
            p.Shape(Light(colour, 0.5f), colour, new(x - wide, 0), new(x, 0), new(x, high));
            p.Shape(Dark(colour, 0.94f), Dark(colour, 0.82f), new(x, 0), new(x + wide, 0), new(x, high));
        }
    }

    static void Crack(Piece p)
    {
        var colour = p.Colour("bloom");
        p.Shape(colour.With(0.25f), null, new(-108, 4), new(-40, -12), new(30, -10), new(108, 2), new(40, 14), new(-30, 12));
        p.Shape(Light(colour, 0.4f), colour, new(-92, 3), new(-50, -4), new(-20, 2), new(24, -5), new(90, 2), new(34, 6), new(-14, 9),
            new(-48, 4));
    }

    static void MineBeam(Piece p)
    {
        var colour = p.Colour("trunk");
        p.Box(-130, 0, -104, 330, Light(colour, 0.06f), Dark(colour));
        p.Box(104, 0, 130, 330, Light(colour, 0.06f), Dark(colour));
        p.Box(-156, 322, 156, 352, colour, Dark(colour, 0.76f));
        p.Shape(Dark(colour, 0.8f), null, new(-104, 268), new(-104, 288), new(-62, 324), new(-42, 324));
        p.Shape(Dark(colour, 0.8f), null, new(104, 268), new(104, 288), new(62, 324), new(42, 324));
        p.Stroke(3, Dark(colour, 0.5f), new(0, 322), new(0, 272));
        Lamp(p with { Y = p.Y + 104 * p.Size });
    }

    static void Barrel(Piece p)
    {
        var colour = p.Colour("trunk");
        Shadow(p, 30, 6);
        p.Shape(Light(colour), Dark(colour), new(-19, 0), new(19, 0), new(25, 27), new(19, 54), new(-19, 54), new(-25, 27));
        p.Box(-23, 12, 23, 17, Dark(colour, 0.55f));
        p.Box(-23, 38, 23, 43, Dark(colour, 0.55f));
    }

    static void Cog(Piece p)
    {
        var colour = p.Colour("rock");
        var outline = new Vector2[40];
        for (var i = 0; i < 40; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 40);
            outline[i] = new Vector2(cos, sin) * (i % 4 < 2 ? 62 : 50);
        }
        p.Shape(Light(colour), Dark(colour), outline);
        p.Oval(0, 0, 36, 36, Dark(colour, 0.74f), Dark(colour, 0.86f));
        p.Oval(0, 0, 14, 14, colour);
        for (var i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 3);
            p.Stroke(7, colour, new(-cos * 40, -sin * 40), new(cos * 40, sin * 40));
        }
    }

    static void Reed(Piece p)
    {
        var leaf = p.Colour("leaf");
        var head = Dark(p.Colour("trunk"));
        for (var i = -1; i < 2; i++)
        {
            var high = 92 - MathF.Abs(i) * 22;
            p.Shape(leaf, Dark(leaf), new(i * 12 - 2.4f, 0), new(i * 12 + 2.4f, 0), new(i * 16 + 1, high), new(i * 16 - 1, high));
            p.Oval(i * 16, high, 4.6f, 14, head);
        }
        p.Shape(Dark(leaf, 0.9f), leaf, new(-20, 0), new(-12, 0), new(-34, 66));
        p.Shape(Dark(leaf, 0.9f), leaf, new(12, 0), new(20, 0), new(36, 58));
    }

    static void Ray(Piece p)
    {
        var colour = p.Colour("colour");
        p.Shape(colour.With(0.22f), colour.With(0), new(0, 700), new(130, 700), new(-190, -120), new(-420, -120));
    }

    static void Flag(Piece p)
    {
        const float hang = 150;
        var colour = p.Chance.Unit() < 0.5f ? p.Colour("roof") : p.Colour("bloom");
        var wood = Dark(p.Colour("trunk"));
        foreach (var side in (float[])[-160, 160])
        {
            p.Stroke(6, wood, new(side, 0), new(side, hang + 32));
            p.Oval(side, hang + 36, 6, 6, Light(colour, 0.4f));
            p.Stroke(3, wood, new(side, hang + 26), new(0, hang));
        }
        for (var i = -4; i < 5; i++)
        {
            var (x, y) = (i * 34f, hang + MathF.Abs(i) * 5.6f);
            p.Shape(i % 2 == 0 ? colour : Light(colour, 0.6f), null, new(x - 12, y), new(x + 12, y), new(x, y - 28));
        }
    }

    /// <summary>A lighter or darker place on the ground.</summary>
    static void Patch(Piece p) => p.Oval(0, 0, 120, 13, p.Colour("colour").With(0.35f));

    /// <summary>A path that winds up a hill, away from the viewer.</summary>
    static void Track(Piece p)
    {
        var colour = p.Colour("path");
        foreach (var (grow, shade) in new[] { (1.16f, Dark(colour, 0.86f)), (1f, colour) })
        {
            var outline = new Vector2[26];
            for (var i = 0; i < 13; i++)
            {
                var t = i / 12f;
                // Nearer bends are wider, in every sense.
                var bend = MathF.Sin(t * 7.2f) * 46 * (1 - t) * MathF.Min(1, t * 3);
                var half = (30 - 21 * MathF.Sqrt(t)) * grow;
                (outline[i], outline[25 - i]) = (new(bend + half, t * 100), new(bend - half, t * 100));
            }
            p.Shape(Light(shade, 0.06f), shade, outline);
        }
    }
}
