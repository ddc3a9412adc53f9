/*
 * Sets up a scene to look at for each kind of thing: Put adds the cameras and the thing itself,
 * while Size, Moments and SheetScale tell the caller how large and when to take it. Put expects a
 * scene cleared beforehand and a window space already resized, because the layouts' camera reads
 * its height. When Put answers false, objects may already stand in the scene, so the next thing
 * needs a clearing too. Clips leans on a Figures object of its own for names, heights and the
 * turning of figures towards the camera.
 */
using System.Numerics;
using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Play;

static class PreviewSources
{
    /// <summary>
    /// The order counts: a request without names goes through the kinds in this order.
    /// </summary>
    public static List<PreviewSource> All(Game game) =>
        [new Layouts(game), new Figures(game), new Clips(game), new Effects(game), new Maps(game), new Films(game), new Atlases(game), new Fonts(game)];

    /// <summary>Windows and cells as their files describe them, before any code fills them.</summary>
    sealed class Layouts(Game game) : PreviewSource(game)
    {
        public override string Kind => "layouts";
        public override IEnumerable<string> Names => Game.Layouts.Files.Select(static file => Path.ChangeExtension(file, null));

        public override bool Put(string name)
        {
            AddCamera(Game.World.Service<WindowSpace>().Height / 2, "5a6b7d");
            // Some prefabs are filled in by their path: Prefabs/FightFace/face_101.
            new SceneObject("loader").Add<DownloadManager>(); // for the figures that stand in windows
            // Outside Prefabs/ only the last part of the name is used: a/b/c loads UI/c. A name
            // without a slash stays whole, since LastIndexOf gives -1.
            var path = name.StartsWith("Prefabs/", StringComparison.Ordinal) ? name : "UI/" + name[(name.LastIndexOf('/') + 1)..];
            if (Copy(path) is not { } copy) return false;
            // The window's class has not been set up and would miss what the game gives it.
            copy.Get<UIBase>()?.Enabled = false;
            ShowFirstPanel(copy);
            return true;
        }

        /// <summary>Panels beside each other share a place: the window's class shows one at a time.</summary>
        static void ShowFirstPanel(SceneObject parent)
        {
            // Panels that are already off don't count. With A on, B on and C off, A stays and only
            // B is switched off; children that aren't panels keep their state.
            foreach (var other in parent.Children.Where(static child => child.Active && IsPanel(child)).Skip(1)) other.Active = false;
            foreach (var child in parent.Children) ShowFirstPanel(child);
        }

        static bool IsPanel(SceneObject node) => node.Name.EndsWith("panel", StringComparison.OrdinalIgnoreCase);
    }

    sealed class Figures(Game game) : PreviewSource(game)
    {
        public override string Kind => "figures";
        public override IEnumerable<string> Names => Game.Figures.Looks.Looks.Keys;
        public override (int, int) Size(string name) => (400, 500);

        public override bool Put(string name)
        {
            // Giants are seen from farther off.
            var far = Math.Max(1, Height(name));
            // Camera and figure move by the same factor, so a giant fills the same share of the
            // picture: height 2 gives a half height of 330 and feet at -240. Heights below 1 count
            // as 1.
            AddCamera(165 * far);
            // The game would show a stand-in for a name that isn't there.
            return Names.Contains(name) && Stand(name, new(0, -120 * far, 0)) != null;
        }

        public float Height(string name) => Game.Figures.Looks.Looks.GetValueOrDefault(name)?.Height ?? 1;

        /// <summary>A figure as the windows show it: the camera looks at its +x side.</summary>
        public SceneObject? Stand(string name, Vector3 at, float scale = 1)
        {
            // The holder carries the turn, place and scale, and the figure takes them over because
            // it is attached without keeping its world position. The asset's own transform stays
            // as it is below that.
            var holder = new SceneObject("holder") { Rotation = new(0, 90, 0), Position = at, Scale = new(scale) };
            var figure = Copy("Role/" + name);
            figure?.SetParent(holder, keepWorld: false);
            return figure;
        }
    }

    /// <summary>All movements of a figure on one sheet (clips/hero_101), or a single one (clips/hero_101/att00).</summary>
    sealed class Clips(Game game) : PreviewSource(game)
    {
        const int Columns = 3, Steps = 4, SingleSteps = 8;
        const float Width = 260, Height = 290, Gap = 40, Text = 30, Near = -1000;
        readonly Figures figures = new(game);

        public override string Kind => "clips";
        public override bool FillsSheet => true;
        public override IEnumerable<string> Names => figures.Names;
        public override (int, int) Size(string name) => name.Contains('/') ? (360, 400) : (1710, 1200);

        /// <summary>
        /// A whole sheet needs one picture, at the end of the longest movement, which is the moment
        /// that PutAll aims at. An unknown clip or model gives length 0 here and is left for Put to
        /// refuse.
        /// </summary>
        public override float[] Moments(string name)
        {
            var (model, clip) = Split(name);
            var length = Lengths(model).Where(known => clip == null || known.Name == clip).Select(static known => known.Length).DefaultIfEmpty().Max();
            // Dividing by one less than the count takes in both ends: a clip of 1.4 seconds is
            // shown at 0, 0.2, 0.4 and so on up to 1.4.
            return clip == null ? [length] : [.. Enumerable.Range(0, SingleSteps).Select(i => length * i / (SingleSteps - 1))];
        }

        public override bool Put(string name)
        {
            var (model, clip) = Split(name);
            if (!figures.Names.Contains(model)) return false;
            if (clip == null) return PutAll(model);
            // Figures up to height 1.1 share the nearest view; one of 2.2 gives far = 2 and is
            // seen from twice as far.
            var far = Math.Max(1, figures.Height(model) / 1.1f);
            AddCamera(180 * far);
            // Comparing with true turns a missing figure, a missing Animation and a clip that
            // won't play alike into false.
            return figures.Stand(model, new(0, -110 * far, 0))?.Get<Animation>()?.Play(clip) == true;
        }

        /// <summary>Each movement several times, started so that all reach the moment that they show at the same time.</summary>
        bool PutAll(string model)
        {
            var clips = Lengths(model);
            if (clips.Length == 0) return false;
            var end = clips.Max(static clip => clip.Length);
            // Rounds up, so 7 clips in 3 columns take (7 + 2) / 3 = 3 rows.
            var rows = (clips.Length + Columns - 1) / Columns;
            var camera = AddCamera(rows * Height / 2);
            for (var i = 0; i < clips.Length; i++)
            {
                var (name, length) = clips[i];
                // The lower left corner of the clip's block, with the grid centred on the origin
                // and rows filled from the top. For 3 rows, clip 0 begins at (-1600, 145) and clip
                // 4, in the middle column, at (-520, -145).
                var corner = new Vector3((i % Columns - Columns / 2f) * (Steps * Width + Gap) + Gap / 2, (rows / 2f - i / Columns - 1) * Height, 0);
                Line(name, Text, corner + new Vector3(0, Text * 0.7f, Near));
                for (var step = 1; step <= Steps; step++)
                {
                    // Half a step centres each figure in its 260 units, and dividing by the height
                    // brings small and large models to one size.
                    var figure = figures.Stand(model, corner + new Vector3((step - 0.5f) * Width, Text * 1.6f, 0), 1 / figures.Height(model))!;
                    // The line around a figure is a share of the picture's height.
                    if (figure.GetBelow<SkinnedMeshRenderer>()?.OwnMaterial is { } skin) skin.SetFloat("_Outline", skin.GetFloat("_Outline") / rows);
                    figure.Active = false;
                    // Each copy starts so late that it has played step quarters of its clip at
                    // end. With end = 3 and a clip of 2 seconds, the copies start at 2.5, 2, 1.5
                    // and 1, and show 0.5, 1, 1.5 and 2 seconds.
                    camera.Schedule(() =>
                    {
                        figure.Active = true;
                        figure.Get<Animation>()!.Play(name);
                    }, end - length * step / Steps);
                }
            }
            return true;
        }

        (string Name, float Length)[] Lengths(string model) =>
            Game.Assets.Load<SceneObject>("Role/" + model)?.Get<Animation>() is { } player ? [.. player.clips.Select(static clip => (clip.Name, clip.Length))] : [];

        (string Model, string? Clip) Split(string name)
        {
            var parts = name.Split('/', 2);
            // A name with a clip is in no list, so the viewer hands it on as typed and the short
            // form is completed here: 101/att00 becomes hero_101 and att00. An unknown model stays
            // as typed, for Put to refuse.
            return (figures.Names.FirstOrDefault(full => full == parts[0] || full.EndsWith("_" + parts[0], StringComparison.Ordinal)) ?? parts[0], parts.ElementAtOrDefault(1));
        }
    }

    sealed class Effects(Game game) : PreviewSource(game)
    {
        public override string Kind => "effects";
        public override IEnumerable<string> Names => Game.Effects.Names;
        public override (int, int) Size(string name) => (420, 420);
        public override float SheetScale => 0.4f;
        /// <summary>
        /// Six moments of 420 pixels make a picture 2520 wide, which SheetScale brings down to 1008
        /// on a sheet.
        /// </summary>
        public override float[] Moments(string name) => [0.05f, 0.15f, 0.3f, 0.5f, 0.8f, 1.2f];

        public override bool Put(string name)
        {
            // The fight camera's place: it looks along -x, with z to the right.
            var camera = AddCamera(250, "4a5a78");
            (camera.Owner.Position, camera.Owner.Rotation) = (new(8000, 60, 0), new(0, -90, 0));
            // A stand-in comes for a name that isn't there; the log says which is nearest.
            return Copy("Effect/" + name) != null && Names.Contains(name);
        }
    }

    /// <summary>Fight maps as the fight's camera sees them in the first wave (map_0001@3: the third), and home scenes.</summary>
    sealed class Maps(Game game) : PreviewSource(game)
    {
        const string Home = "home_";

        public override string Kind => "maps";
        public override IEnumerable<string> Names =>
            Directory.EnumerateFiles(Path.Combine(Game.Assets.Folder, "maps"), "*.map").Select(static file => Path.GetFileNameWithoutExtension(file)).Order();

        public override bool Put(string name)
        {
            // Home scenes are loaded from Main/ by the rest of their name, and the loaded copy
            // alone decides whether they exist, not Names.
            if (name.StartsWith(Home, StringComparison.Ordinal))
            {
                AddCamera(320);
                return Copy("Main/" + name[Home.Length..]) != null;
            }
            // Without a number after the @ the whole text counts as the map's name, in wave 1, so
            // map_0001@x is looked up with its ending and not cut short.
            var (map, wave) = name.Split('@') is [var first, var second] && int.TryParse(second, out var number) ? (first, number) : (name, 1);
            // The middle of the wave's fighting stretch. Wave 1 lies half a fight scene in, and
            // each later wave adds one running and one fighting stretch.
            var z = Global.FightSceneWidth / 2 + (wave - 1) * (Global.RunSceneWidth + Global.FightSceneWidth);
            var camera = AddCamera(540);
            (camera.Owner.Position, camera.Owner.Rotation) = (new(8000, 0, z), new(0, -90, 0));
            Game.World.SetService(camera);
            FightRender.Instance.SceneMoveObj.Position = new(0, 0, z);
            // Layers follow the camera by their share of its way, which gives the depth: at z =
            // 400 a speed of 0.5 puts a layer at 200. The product is taken before the ??, so a
            // layer without a speed goes to 0.
            foreach (var layer in Copy("Map/" + map)?.Children ?? [])
                layer.Position = layer.Position with { Z = z * SceneManager.SpeedOf(layer.Name) ?? 0 };
            return Names.Contains(map);
        }
    }

    /// <summary>A whole film; its pictures are five seconds apart.</summary>
    sealed class Films(Game game) : PreviewSource(game)
    {
        const float Apart = 5;

        public override string Kind => "films";
        public override IEnumerable<string> Names =>
            Directory.EnumerateFiles(Path.Combine(Game.Assets.Folder, "films"), "*.film").Select(static file => Path.GetFileNameWithoutExtension(file)).Order();
        /// <summary>
        /// Rounded down: a film of 17 seconds is taken at 5, 10 and 15. One shorter than five
        /// seconds, or missing, has no moments at all.
        /// </summary>
        public override float[] Moments(string name) =>
            [.. Enumerable.Range(1, (int)(Game.Assets.Load<Film>("Film/" + name)?.Shots.Sum(static shot => shot.Seconds) / Apart ?? 0)).Select(static i => i * Apart)];

        public override bool Put(string name)
        {
            StartScene.MakeCameras();
            FilmUI.Play(name, behind: null);
            return Names.Contains(name);
        }
    }

    /// <summary>The whole texture of an atlas.</summary>
    sealed class Atlases(Game game) : PreviewSource(game)
    {
        public override string Kind => "atlases";
        public override (int, int) Size(string name) => (1024, 1024);
        public override IEnumerable<string> Names =>
            Directory.EnumerateFiles(Path.Combine(Game.Assets.Folder, "UIAtlasPrefabs"), "*.atlas").Select(static file => Path.GetFileNameWithoutExtension(file)).Order();

        public override bool Put(string name)
        {
            if (Game.Assets.Load<UIAtlas>("UIAtlasPrefabs/" + name)?.texture is not { } texture) return false;
            // Half of the picture's 1024, so that one unit is one pixel at the usual size.
            AddCamera(512, "8a8f99");
            // The longer side fills the picture and the proportions stay: 2048 by 512 is shown as
            // 1024 by 256.
            var scale = 1024f / Math.Max(texture.Width, texture.Height);
            new SceneObject("picture") { Scale = new(texture.Width * scale, texture.Height * scale, 1) }.Add<UITexture>().mainTexture = texture;
            return true;
        }
    }

    sealed class Fonts(Game game) : PreviewSource(game)
    {
        const string Sample = "Sphinx of black quartz, judge my vow! 0123456789 +-%/";

        /// <summary>Comes from the fonts of the machine; what those lack is a box.</summary>
        const string Others = "Здравствуй, Ελλάδα ♥ ☀ שלום 你好 こんにちは";

        public override string Kind => "fonts";
        public override IEnumerable<string> Names => ["Main", "Text"];

        public override bool Put(string name)
        {
            if (Game.Assets.Load<UIFontSet>("Fonts/" + name) == null) return false;
            AddCamera(320, "5a6b7d");
            // The camera shows 320 units up and down. Each size uses up 2.5 times itself, for a
            // plain and an outlined line; the eight sizes add up to 190, so y ends at 300 - 475 =
            // -175, where the last line still has room.
            var y = 300f;
            foreach (var size in (float[])[12, 14, 16, 18, 22, 26, 34, 48])
            {
                y -= size * 0.7f;
                Line($"{size}: {Sample}", size, new(-560, y, 0), name);
                var label = Line($"{size}: {Sample}", size, new(-560, y - size, 0), name);
                (label.color, label.effectStyle) = (new(1, 0.96f, 0.86f), UILabel.Effect.Outline);
                y -= size * 1.8f;
            }
            Line(Others, 34, new(-560, y, 0), name).effectStyle = UILabel.Effect.Outline;
            return true;
        }
    }
}
