using System.Numerics;
using Veloria.Engine;

namespace Veloria.Play;

static class Showers
{
    public static List<Shower> All(Game game) => [new Layouts(game), new Figures(game), new Clips(game), new Effects(game), new Maps(game), new Atlases(game), new Fonts(game)];

    /// <summary>Windows and cells as their files describe them, before any code fills them.</summary>
    sealed class Layouts(Game game) : Shower(game)
    {
        public override string Kind => "layouts";
        public override IEnumerable<string> Names => Game.Layouts.Files.Select(static file => Path.ChangeExtension(file, null));

        public override bool Put(string name)
        {
            Eye(Game.World.Service<WindowSpace>().Height / 2, "5a6b7d");
            return Copy("UI/" + name[(name.LastIndexOf('/') + 1)..]) != null;
        }
    }

    sealed class Figures(Game game) : Shower(game)
    {
        public override string Kind => "figures";
        public override IEnumerable<string> Names => Game.Figures.Looks.Looks.Keys;
        public override (int, int) Size => (400, 500);
        public override float SheetScale => 0.5f;

        // Large ones stand farther away.
        public override bool Put(string name) => Stand(name, Game.Figures.Looks.Looks.GetValueOrDefault(name) is { Height: > 1 and var height } ? 150 * height : 150) != null;

        /// <summary>A figure as the windows show it: the camera looks at its +x side.</summary>
        public SceneObject? Stand(string name, float half)
        {
            // Giants are seen from farther off.
            var far = Math.Max(1, Game.Figures.Looks.Looks[name].Height / 1.1f);
            Eye(half * far);
            var holder = new SceneObject("holder") { Rotation = new(0, 90, 0), Position = new(0, -110 * far, 0) };
            var figure = Copy("Role/" + name);
            figure?.SetParent(holder, keepWorld: false);
            return figure;
        }
    }

    /// <summary>Movements of figures: clips/hero_101/att00.</summary>
    sealed class Clips(Game game) : Shower(game)
    {
        const int Pictures = 8;
        readonly Figures figures = new(game);

        public override string Kind => "clips";
        public override (int, int) Size => (360, 400);
        public override float SheetScale => 0.4f;

        public override IEnumerable<string> Names =>
            from model in figures.Names.Take(12)
            from clip in Game.Assets.Load<SceneObject>("Role/" + model)?.Get<Animation>()?.clips ?? []
            select $"{model}/{clip.Name}";

        public override float[] Moments(string name)
        {
            var length = Split(name) is var (model, clip) ? Game.Assets.Load<SceneObject>("Role/" + model)?.Get<Animation>()?.Length(clip) ?? 0 : 0;
            return [.. Enumerable.Range(0, Pictures).Select(i => length * i / (Pictures - 1))];
        }

        public override bool Put(string name) =>
            Split(name) is var (model, clip) && figures.Stand(model, 180)?.Get<Animation>() is { } player && player.Play(clip);

        (string Model, string Clip)? Split(string name)
        {
            if (name.Split('/') is not [var model, var clip]) return null;
            return (figures.Names.FirstOrDefault(full => full == model || full.EndsWith("_" + model, StringComparison.Ordinal)) ?? model, clip);
        }
    }

    sealed class Effects(Game game) : Shower(game)
    {
        public override string Kind => "effects";
        public override IEnumerable<string> Names => Game.Effects.Names;
        public override (int, int) Size => (420, 420);
        public override float SheetScale => 0.4f;
        public override float[] Moments(string name) => [0.05f, 0.15f, 0.3f, 0.5f, 0.8f, 1.2f];

        public override bool Put(string name)
        {
            // The fight camera's place: it looks along -x, with z to the right.
            var eye = Eye(250, "4a5a78");
            (eye.Owner.Position, eye.Owner.Rotation) = (new(8000, 60, 0), new(0, -90, 0));
            return Copy("Effect/" + name) != null;
        }
    }

    /// <summary>Fight maps as the fight's camera sees them at its start, and home scenes.</summary>
    sealed class Maps(Game game) : Shower(game)
    {
        const string Home = "home_";

        public override string Kind => "maps";
        public override IEnumerable<string> Names =>
            Directory.EnumerateFiles(Path.Combine(Game.Assets.Folder, "maps"), "*.map").Select(static file => Path.GetFileNameWithoutExtension(file)).Order();

        public override bool Put(string name)
        {
            if (name.StartsWith(Home, StringComparison.Ordinal))
            {
                Eye(320);
                return Copy("Main/" + name[Home.Length..]) != null;
            }
            var eye = Eye(540);
            (eye.Owner.Position, eye.Owner.Rotation) = (new(8000, 0, 0), new(0, -90, 0));
            return Copy("Map/" + name) != null;
        }
    }

    /// <summary>The whole texture of an atlas.</summary>
    sealed class Atlases(Game game) : Shower(game)
    {
        public override string Kind => "atlases";
        public override (int, int) Size => (1024, 1024);
        public override IEnumerable<string> Names =>
            Directory.EnumerateFiles(Path.Combine(Game.Assets.Folder, "UIAtlasPrefabs"), "*.atlas").Select(static file => Path.GetFileNameWithoutExtension(file)).Order();

        public override bool Put(string name)
        {
            if (Game.Assets.Load<UIAtlas>("UIAtlasPrefabs/" + name)?.texture is not { } texture) return false;
            Eye(512, "8a8f99");
            var scale = 1024f / Math.Max(texture.Width, texture.Height);
            new SceneObject("picture") { Scale = new(texture.Width * scale, texture.Height * scale, 1) }.Add<UITexture>().mainTexture = texture;
            return true;
        }
    }

    sealed class Fonts(Game game) : Shower(game)
    {
        const string Sample = "Sphinx of black quartz, judge my vow! 0123456789 +-%/";

        /// <summary>Comes from the fonts of the machine; what those lack is a box.</summary>
        const string Others = "Здравствуй, Ελλάδα ♥ ☀ שלום 你好 こんにちは";

        public override string Kind => "fonts";
        public override IEnumerable<string> Names => ["Main", "Text"];

        public override bool Put(string name)
        {
            if (Game.Assets.Load<UIFontSet>("Fonts/" + name) is not { } font) return false;
            Eye(320, "5a6b7d");
            var y = 300f;
            foreach (var size in (float[])[12, 14, 16, 18, 22, 26, 34, 48])
            {
                y -= size * 0.7f;
                Line($"{size}: {Sample}", size, y, UILabel.Effect.None, Color.White);
                Line($"{size}: {Sample}", size, y - size, UILabel.Effect.Outline, new(1, 0.96f, 0.86f));
                y -= size * 1.8f;
            }
            Line(Others, 34, y, UILabel.Effect.Outline, Color.White);
            return true;

            void Line(string text, float size, float at, UILabel.Effect effect, Color colour)
            {
                var label = new SceneObject("line") { Position = new(-560, at, 0), Scale = new(size, size, 1) }.Add<UILabel>();
                (label.font, label.text, label.pivot, label.color, label.effectStyle) = (font, text, Pivot.Left, colour, effect);
            }
        }
    }
}
