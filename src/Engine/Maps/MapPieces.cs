using System.Numerics;

namespace Veloria.Engine.Maps;

/// <summary>What a scene is put together from. Each piece is painted once for every place where its line wants it.</summary>
sealed partial class MapPieces
{
    delegate void Painter(Piece piece);

    /// <summary>One place of one line: where, how large, and the line's own words.</summary>
    readonly record struct Piece(MapLine Line, MapCanvas On, Chance Chance, float X, float Y, float Size)
    {
        public Color Colour(string name) => Line.Colour(name);
        public Vector2 At(float x, float y) => new(X + x * Size, Y + y * Size);
        public void Oval(float x, float y, float wide, float high, Color above, Color? below = null, int corners = 0) =>
            On.Oval(X + x * Size, Y + y * Size, wide * Size, high * Size, above, below, corners);

        public void Glow(float x, float y, float wide, float high, Color colour) =>
            On.Glow(X + x * Size, Y + y * Size, wide * Size, high * Size, colour);

        /// <summary>Whether the sky is so dark that lights are lit.</summary>
        public bool IsDark => Colour("sky") is var sky && sky.R * 0.3f + sky.G * 0.5f + sky.B * 0.2f < 0.46f;

        public void Shape(Color above, Color? below, params ReadOnlySpan<Vector2> corners)
        {
            Span<Vector2> outline = stackalloc Vector2[corners.Length];
            for (var i = 0; i < corners.Length; i++) outline[i] = At(corners[i].X, corners[i].Y);
            On.Fill(outline, above, below);
        }

        public void Box(float left, float low, float right, float high, Color above, Color? below = null) =>
            Shape(above, below, new(left, low), new(right, low), new(right, high), new(left, high));

        /// <summary>Paints around a pivot; where the line says with=NAME, into a mesh of its own, which that effect moves.</summary>
        public void Movable(float x, float y, Painter paint)
        {
            var pivot = At(x, y);
            if (!Line.Has("with"))
            {
                paint(this with { X = pivot.X, Y = pivot.Y });
                return;
            }
            var own = On.Separate();
            paint(this with { On = own, X = 0, Y = 0 });
            On.Place(new(Line.Text("with"), new(pivot, 0), 1, own));
        }

        public void Stroke(float thick, Color colour, Vector2 from, Vector2 to) =>
            On.Line(thick * Size, colour, At(from.X, from.Y), At(to.X, to.Y));
    }

    static readonly Dictionary<string, Painter> single = new()
    {
        ["sun"] = Sun, ["moon"] = Moon, ["star"] = Star, ["cloud"] = Cloud, ["tree"] = RoundTree, ["pine"] = Pine, ["palm"] = Palm,
        ["bare-tree"] = BareTree,
        ["bush"] = Bush, ["house"] = House, ["tower"] = Tower, ["castle"] = Castle, ["windmill"] = Windmill, ["lantern"] = LanternPost,
        ["fence"] = Fence,
        ["flower"] = Flower, ["tuft"] = Tuft, ["rock"] = Rock, ["mushroom"] = Mushroom, ["crystal"] = Crystal, ["stone"] = Gravestone,
        ["column"] = Column,
        ["ship"] = Ship, ["sheaf"] = Sheaf, ["island"] = Island, ["spike"] = Spike, ["crack"] = Crack, ["beam"] = MineBeam,
        ["barrel"] = Barrel, ["cog"] = Cog,
        ["reed"] = Reed, ["ray"] = Ray, ["flag"] = Flag, ["patch"] = Patch, ["track"] = Track,
        ["effect"] = Effect,
    };

    static readonly Dictionary<string, Action<MapLine, MapCanvas, Chance>> wide = new()
    {
        ["sky"] = Sky, ["hills"] = Hills, ["mountains"] = Mountains, ["ground"] = Ground, ["path"] = Path, ["water"] = Water,
        ["wall"] = Wall, ["ceiling"] = Ceiling, ["aurora"] = Aurora, ["way"] = Way,
    };

    public static IEnumerable<string> Names => single.Keys.Concat(wide.Keys);

    public static void Paint(MapLine line, MapCanvas canvas, Chance chance)
    {
        if (wide.TryGetValue(line.Name, out var whole))
        {
            canvas.NextBand();
            whole(line, canvas, chance);
            canvas.NextBand();
            return;
        }
        Scatter(line, canvas, chance);
        // What is painted later lies over the effects of this line too.
        if (line.Name == "effect" || line.Has("with")) canvas.NextBand();
    }

    static void Scatter(MapLine line, MapCanvas canvas, Chance chance)
    {
        var paint = single[line.Name];
        var size = line.Number("size", 1);
        var vary = line.Number("vary", 0.25f);
        if (line.Has("x"))
        {
            Put(line.Number("x"), line.Number("y"), size);
            return;
        }
        var every = MathF.Max(10, line.Number("every", 400));
        var (from, to) = line.Span;
        for (var x = from; x <= to; x += every)
        {
            var at = x + chance.Range(-0.42f, 0.42f) * every;
            // Lower on the picture means nearer, and nearer means larger.
            var down = chance.Unit();
            Put(at, line.Number("y") - down * line.Number("deep"), size * (1 + (down - 0.5f) * 2 * vary));
        }

        void Put(float at, float y, float large)
        {
            canvas.Piece = at;
            var piece = new Piece(line, canvas, chance, at, y, large);
            // Of a windmill only the sails move.
            if (line.Name == "windmill") paint(piece);
            else piece.Movable(0, 0, paint);
            canvas.Piece = null;
        }
    }

    static void Effect(Piece p) => p.On.Place(new(p.Line.Text("name"), new(p.X, p.Y, p.Line.Number("near")), p.Size));

    static Color Dark(Color colour, float by = 0.82f) =>
        new(colour.R * by, colour.G * (by - 0.03f), colour.B * MathF.Min(1, by + 0.08f), colour.A);
    static Color Light(Color colour, float by = 0.18f) => Color.Lerp(colour, new(1, 0.98f, 0.85f, colour.A), by);

    static void Sky(MapLine line, MapCanvas on, Chance chance)
    {
        var (from, to) = line.Span;
        on.Under([new(from, Rim), new(to, Rim)], line.Number("y", -70), line.Colour("sky"), line.Colour("haze"));
        on.Under([new(from, Beyond), new(to, Beyond)], Rim, line.Colour("sky"));
    }

    /// <summary>Colours run as far as the rim. A narrow window sees farther up and down, where they go on unchanged.</summary>
    const float Rim = 720, Beyond = 1500;

    static void GoOnBelow(MapLine line, MapCanvas on, float low, Color colour)
    {
        var (from, to) = line.Span;
        if (low <= -Rim) on.Under([new(from, low), new(to, low)], -Beyond, colour);
    }

    static void Hills(MapLine line, MapCanvas on, Chance chance)
    {
        var (from, to) = line.Span;
        var y = line.Number("y");
        var high = line.Number("high", 120);
        var step = line.Number("step", 700);
        var (a, b) = (chance.Range(0f, 6f), chance.Range(0f, 6f));
        // Where a hill has to carry something, its top can be chosen.
        if (line.Has("top"))
            (a, b) = (MathF.PI / 2 - line.Number("top") / step * MathF.Tau, MathF.PI / 2 - line.Number("top") / step * 2.3f * MathF.Tau);
        var points = new List<Vector2>();
        for (var x = from; x < to + step / 14; x += step / 14)
            points.Add(new(x,
                y + high * (0.5f + 0.34f * MathF.Sin(x / step * MathF.Tau + a) + 0.16f * MathF.Sin(x / step * 2.3f * MathF.Tau + b))));
        var colour = line.Colour("colour");
        on.Under(points.ToArray(), line.Number("low", -122), Light(colour, 0.16f), Dark(colour, 0.92f));
        LitEdge(on, points, colour, 9);
    }

    /// <summary>The light that lies along the upper edge of the land.</summary>
    static void LitEdge(MapCanvas on, List<Vector2> points, Color colour, float thick) =>
        on.Between(points.ToArray(), points.Select(point => point - new Vector2(0, thick)).ToArray(), Light(colour, 0.42f),
            Light(colour, 0.16f));

    static void Mountains(MapLine line, MapCanvas on, Chance chance)
    {
        var (from, to) = line.Span;
        var y = line.Number("y");
        var high = line.Number("high", 260);
        var step = line.Number("step", 420);
        var colour = line.Colour("colour");
        for (var x = from; x <= to; x += step)
        {
            var tall = high * chance.Range(0.65f, 1.1f);
            var wide = step * chance.Range(0.8f, 1.15f);
            var at = x + chance.Range(-0.2f, 0.2f) * step;
            Vector2 top = new(at, y + tall);
            on.Fill([new(at - wide, y), new(at + wide, y), top], Light(colour, 0.1f), colour);
            on.Fill([top, new(at + wide * 0.1f, y + tall * 0.5f), new(at - wide * 0.06f, y + tall * 0.3f), new(at + wide * 0.2f, y),
                new(at + wide, y)], Dark(colour, 0.88f), Dark(colour, 0.94f));
            if (!line.Has("snow")) continue;
            var snow = line.Colour("snow");
            on.Fill([top, new(at - wide * 0.3f, y + tall * 0.7f), new(at - wide * 0.14f, y + tall * 0.74f),
                new(at - wide * 0.04f, y + tall * 0.62f), new(at + wide * 0.1f, y + tall * 0.75f), new(at + wide * 0.3f, y + tall * 0.7f)],
                snow, Dark(snow, 0.94f));
        }
    }

    static void Ground(MapLine line, MapCanvas on, Chance chance)
    {
        var (from, to) = line.Span;
        var y = line.Number("y", -40);
        var colour = line.Colour("colour");
        var points = new List<Vector2>();
        for (var x = from; x < to + 160; x += 160) points.Add(new(x, y + 7 * MathF.Sin(x / 330) + 4 * MathF.Sin(x / 127)));
        on.Under(points.ToArray(), line.Number("low", -Rim), Light(colour, 0.12f), Dark(colour, 0.8f));
        GoOnBelow(line, on, line.Number("low", -Rim), Dark(colour, 0.8f));
        LitEdge(on, points, colour, 6);
    }

    static void Path(MapLine line, MapCanvas on, Chance chance)
    {
        var (from, to) = line.Span;
        var y = line.Number("y", -120);
        var high = line.Number("high", 150);
        var colour = line.Colour("colour");
        var top = new List<Vector2>();
        var edge = new List<Vector2>();
        foreach (var (grow, shade) in new[] { (9f, Dark(colour, 0.86f)), (0f, colour) })
        {
            top.Clear();
            edge.Clear();
            for (var x = from; x < to + 80; x += 80)
            {
                top.Add(new(x, y + 9 * MathF.Sin(x / 260) + 5 * MathF.Sin(x / 97) + grow * 0.5f));
                edge.Add(new(x, y - high + 12 * MathF.Sin(x / 310 + 1) + 6 * MathF.Sin(x / 113) - grow));
            }
            on.Between(top.ToArray(), edge.ToArray(), Light(shade, 0.1f), shade);
        }
        // Ruts and pebbles.
        for (var x = from + 60; x < to - 60; x += 105)
        {
            var at = x + chance.Range(-45f, 45f);
            var down = chance.Range(0.12f, 0.88f);
            var rut = chance.Unit() < 0.6f;
            on.Oval(at, y - high * down, rut ? chance.Range(26f, 64f) : chance.Range(4f, 8f), rut ? 2.4f : 3.4f,
                rut ? Dark(colour, 0.93f) : Dark(colour, 0.82f), null, 8);
        }
    }

    /// <summary>A path that comes towards the viewer.</summary>
    static void Way(MapLine line, MapCanvas on, Chance chance)
    {
        var colour = line.Colour("path");
        foreach (var (grow, shade) in new[] { (8f, Dark(colour, 0.86f)), (0f, colour) })
            on.Fill([new(-150 - grow * 2, -420), new(150 + grow * 2, -420), new(104 + grow * 1.5f, -260), new(62 + grow, -180),
                new(30 + grow * 0.5f, -128), new(-14 - grow * 0.5f, -128), new(-48 - grow, -180), new(-96 - grow * 1.5f, -260)],
                Light(shade, 0.16f), shade);
    }

    static void Water(MapLine line, MapCanvas on, Chance chance)
    {
        var (from, to) = line.Span;
        var y = line.Number("y");
        var low = line.Number("low", -160);
        var colour = line.Colour("colour");
        on.Under([new(from, y), new(to, y)], low, Light(colour, 0.2f), colour);
        GoOnBelow(line, on, low, colour);
        for (var x = from; x < to; x += 130)
        {
            var at = x + chance.Range(-50f, 50f);
            var up = y - chance.Range(8f, y - low - 8);
            var length = chance.Range(30f, 80f);
            on.Oval(at, up, length, 2.4f, Color.White.With(0.4f), null, 8);
        }
    }

    static void Wall(MapLine line, MapCanvas on, Chance chance)
    {
        var (from, to) = line.Span;
        var y = line.Number("y", -40);
        var high = line.Number("high", 200);
        var colour = line.Colour("colour");
        on.Under([new(from, y + high), new(to, y + high)], y - 10, Light(colour, 0.08f), Dark(colour, 0.85f));
        for (var x = from; x < to; x += 110)
        {
            on.Box(x, y + high, x + 62, y + high + 34, Light(colour, 0.14f), colour);
            for (var row = 0; row < 3; row++)
                if (chance.Unit() < 0.5f)
                    on.Box(x + row * 24, y + 20 + row * high / 3.4f, x + row * 24 + 44, y + 40 + row * high / 3.4f, Dark(colour, 0.92f));
        }
    }

    static void Ceiling(MapLine line, MapCanvas on, Chance chance)
    {
        var (from, to) = line.Span;
        var y = line.Number("y", 420);
        var colour = line.Colour("colour");
        on.Box(from, y, to, 760, Dark(colour, 0.6f), colour);
        for (var x = from; x < to; x += 120)
        {
            var at = x + chance.Range(-30f, 30f);
            var wide = chance.Range(40f, 90f);
            var length = chance.Range(60f, 240f);
            on.Fill([new(at - wide, y + 4), new(at + wide * 0.1f, y - length), new(at + wide, y + 4)], colour, Light(colour, 0.16f));
        }
    }

    static void Aurora(MapLine line, MapCanvas on, Chance chance)
    {
        var (from, to) = line.Span;
        var colour = line.Colour("colour");
        foreach (var (aside, strong) in new[] { (0f, 0.5f), (170f, 0.34f) })
        {
            var top = new List<Vector2>();
            var foot = new List<Vector2>();
            for (var x = from; x < to + 45; x += 45)
            {
                var y = line.Number("y", 260) + aside * 0.3f + 60 * MathF.Sin((x + aside) / 240);
                foot.Add(new(x, y));
                top.Add(new(x, y + 170 + 50 * MathF.Sin((x - aside) / 77) + 26 * MathF.Sin(x / 31)));
            }
            on.Between(top.ToArray(), foot.ToArray(), colour.With(0), colour.With(strong));
        }
    }
}
