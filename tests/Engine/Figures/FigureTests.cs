using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Veloria.Engine;
using Veloria.Engine.Figures;
using Player = Veloria.Engine.Animation;

namespace Veloria.Tests.Engine.Figures;

public sealed class FigureTests : IDisposable
{
    const int MostTriangles = 2500;
    static readonly string[] clips =
    [
        "stand00", "run00", "att00", "cheer00", "att01", "att02", "att03", "SkillAtt00", "SkillAtt01", "SkillAtt02", "bruise00", "bruise01", "bruise02", "BruiseUp00", "BruiseSky00", "BruiseDown00",
        "die00", "win00", "win01", "fail00", "fail01", "RunBack01", "RunStop03", "interact00",
    ];

    readonly World world = new();

    public void Dispose() => world.Dispose();

    static void Run(World world, float seconds)
    {
        for (var left = seconds; left > 0; left -= 1 / 60f) world.Frame(1 / 60f);
    }

    [Fact]
    public void A_figure_is_forgotten_when_many_have_followed_it_unless_it_is_in_use()
    {
        const int Kept = 24;
        var (store, figures) = Content.Open();
        var names = figures.Looks.Looks.Keys.Take(Kept + 2).ToList();
        var inUse = store.Load<Texture>("RolePNG/" + names[0]);
        var skins = names.ConvertAll(name => new WeakReference(store.Load<Texture>("RolePNG/" + name)));
        store.Unload("RolePNG/");
        GC.Collect();
        Assert.Equal([1], Enumerable.Range(0, names.Count).Where(index => !skins[index].IsAlive));
        Assert.Same(inUse, store.Load<Texture>("RolePNG/" + names[0]));
    }

    [Theory]
    [InlineData("RolePNG/hero_101")]
    [InlineData("Portrait/hero_101")]
    public void Pixels_of_a_figure_last_only_while_somebody_reads_them(string path)
    {
        var picture = Content.Open().Store.Load<Texture>(path)!;
        var (first, colours) = Read();
        GC.Collect();
        Assert.False(first.IsAlive);
        Assert.True(colours > 1);
        Assert.Equal(colours, Read().Colours);
        Assert.True(picture.IsMadeByCode);

        [MethodImpl(MethodImplOptions.NoInlining)]
        (WeakReference Pixels, int Colours) Read()
        {
            var pixels = picture.Pixels!;
            Assert.Equal(picture.Width * picture.Height * 4, pixels.Length);
            return (new(pixels), MemoryMarshal.Cast<byte, uint>(pixels).ToArray().Distinct().Count());
        }
    }

    [Fact]
    public void Figures_that_were_begun_on_other_threads_are_the_same_as_those_made_at_once()
    {
        var (store, figures) = Content.Open();
        var names = figures.Looks.Looks.Keys.Take(12).ToList();
        foreach (var name in names) store.Expect("RoleUI/" + name);
        var (plain, _) = Content.Open();
        foreach (var name in names)
        {
            var (begun, whole) = (SkinOf(store, name), SkinOf(plain, name));
            Assert.Equal(whole.mesh!.Points, begun.mesh!.Points);
            Assert.Equal(whole.CommonMaterial!.MainTexture!.Pixels!, begun.CommonMaterial!.MainTexture!.Pixels!);
        }
        // The picture and the window's figure share one model.
        Assert.Same(SkinOf(store, names[0]).CommonMaterial!.MainTexture, store.Load<Texture>("RolePNG/" + names[0]));

        static SkinnedMeshRenderer SkinOf(AssetStore store, string name) =>
            store.Load<SceneObject>("RoleUI/" + name)!.Child("rolemesh")!.Get<SkinnedMeshRenderer>()!;
    }

    [Fact]
    public void Every_figure_of_the_content_is_valid_and_within_its_triangle_budget()
    {
        var (_, figures) = Content.Open();
        Assert.Empty(figures.Looks.Problems);
        var faults = new ConcurrentBag<string>();
        var bones = new ConcurrentDictionary<string, bool>();
        Parallel.ForEach(figures.Looks.Looks.Values.Chunk(32), some =>
        {
            using var own = new World();
            var (store, _) = Content.Open();
            foreach (var look in some)
            {
                var figure = store.Load<SceneObject>((look.Model.StartsWith("pet", StringComparison.Ordinal) ? "Spirit/" : "Role/") + look.Model)!;
                var skin = figure.Child("rolemesh")!.Get<SkinnedMeshRenderer>()!;
                var (mesh, player) = (skin.mesh!, figure.Get<Player>()!);
                if (mesh.Triangles.Length / 3 > MostTriangles) faults.Add($"{look.Model} has {mesh.Triangles.Length / 3} triangles");
                if (mesh.Points.Any(point => !float.IsFinite(point.LengthSquared())) || mesh.Normals.Any(normal => MathF.Abs(normal.Length() - 1) > 0.01f)) faults.Add($"{look.Model} has a broken point");
                if (mesh.Bones.Any(bone => Math.Max(bone.First, bone.Second) >= skin.bones.Length)) faults.Add($"{look.Model} follows a bone that isn't there");
                foreach (var clip in clips)
                    if (player.Length(clip) is < 0.3f or > 4) faults.Add($"{look.Model} lacks {clip}");
                foreach (var path in player.clips.SelectMany(clip => clip.Tracks).Select(track => track.Path).Distinct())
                {
                    var found = path.Length == 0 || figure.FindDeep(path) != null;
                    bones.AddOrUpdate(path, found, (_, known) => known || found);
                }
            }
        });
        Assert.Empty(faults);
        // Many a figure lacks some bone that its clips move; a bone that all lack is misspelt.
        Assert.Empty(bones.Where(bone => !bone.Value).Select(bone => bone.Key));
    }

    [Theory]
    [InlineData("hero_101", "Bip001/Bip001 Pelvis/Bip001 Spine/Bip001 Neck/Bip001 Head")]
    [InlineData("hero_101", "Bip001/Bip001 Pelvis/Bip001 Spine")]
    [InlineData("hero_101", "Bip001/Bip001 Pelvis/Bip001 Spine/Bip001 Neck/Bip001 R Clavicle/Bip001 R UpperArm/Bip001 R Forearm/Bip001 R Hand")]
    [InlineData("hero_101", "Bip001/Bip001 Pelvis/Bip001 Spine/Bip001 L Thigh/Bip001 L Calf/Bip001 L Foot")]
    [InlineData("boss_3001", "Dummy_root/Dummy_chest/Dummy_Head")]
    public void Figures_have_the_body_points_that_fights_use(string model, string path) =>
        Assert.NotNull(Content.Open().Store.Load<SceneObject>("Role/" + model)!.Find(path));

    [Theory]
    [InlineData("hero_101")]
    [InlineData("hero_108")]
    [InlineData("hero_114")]
    [InlineData("boss_3001")]
    [InlineData("enemy_2011")]
    public void Standing_pose_is_the_same_after_any_clip(string model)
    {
        var asset = Content.Open().Store.Load<SceneObject>("Role/" + model)!;
        var clips = asset.Get<Player>()!.clips.Select(clip => clip.Name).ToArray();
        foreach (var clip in clips)
        {
            var (tired, fresh) = (asset.Copy(), asset.Copy());
            tired.Get<Player>()!.Play(clip);
            Run(world, 0.35f);
            foreach (var figure in (SceneObject[])[tired, fresh]) figure.Get<Player>()!.CrossFade("stand00", 0.1f);
            Run(world, 0.3f);
            Compare(tired, fresh, clip);
            tired.DestroyNow();
            fresh.DestroyNow();
        }

        static void Compare(SceneObject a, SceneObject b, string clip)
        {
            // What hangs loosely may still swing.
            if (a.Parent != null)
            {
                var sway = Root(a).Get<FigureSway>()!;
                if (sway.bones.Contains(a)) return;
                Assert.True(Vector3.Distance(a.Position, b.Position) < 0.1f && Vector3.Distance(a.Scale, b.Scale) < 0.01f
                    && MathF.Abs(Quaternion.Dot(SceneObject.Turn(a.Rotation), SceneObject.Turn(b.Rotation))) > 0.9995f, $"{a.Name} keeps the pose of {clip}: {a.Rotation} in place of {b.Rotation}");
            }
            for (var i = 0; i < a.Children.Count; i++) Compare(a.Children[i], b.Children[i], clip);
        }

        static SceneObject Root(SceneObject at) => at.Parent == null ? at : Root(at.Parent);
    }

    [Theory]
    [InlineData("hero_101")]
    [InlineData("hero_102")]
    [InlineData("hero_108")]
    [InlineData("hero_114")]
    public void Blows_end_in_the_stance_of_the_weapon(string model)
    {
        const string arm = "Bip001 R UpperArm";
        var figure = Content.Open().Store.Load<SceneObject>("Role/" + model)!.Copy();
        var player = figure.Get<Player>()!;
        player.Play("stand00");
        var stance = figure.FindDeep(arm)!.Rotation;
        foreach (var clip in (string[])["bruise00", "bruise01", "bruise02", "RunStop03", "att00", "SkillAtt01"])
        {
            player.Play(clip);
            Run(world, player.Length(clip) + 0.05f);
            Assert.False(player.IsPlaying());
            Assert.True(Vector3.Distance(stance, figure.FindDeep(arm)!.Rotation) < 0.5f, $"{clip} ends at {figure.FindDeep(arm)!.Rotation}, not {stance}");
        }
    }

    [Fact]
    public void Copies_of_a_figure_have_their_own_pose_and_colours()
    {
        var asset = Content.Open().Store.Load<SceneObject>("Role/hero_101")!;
        var (first, second) = (asset.Copy(), asset.Copy());
        var (skin, other) = (first.Child("rolemesh")!.Get<SkinnedMeshRenderer>()!, second.Child("rolemesh")!.Get<SkinnedMeshRenderer>()!);
        first.Get<Player>()!.Play("att00");
        Run(world, 0.25f);
        Assert.NotEqual(skin.Shape!.Value.Bones![6], other.Shape!.Value.Bones![6]);

        skin.OwnMaterial!.SetColor("_Color", Color.Black);
        Assert.Equal(Color.White, other.CommonMaterial!.GetColor("_Color"));
        var third = first.Copy().Child("rolemesh")!.Get<SkinnedMeshRenderer>()!;
        third.OwnMaterial!.SetColor("_Color", Color.Grey);
        Assert.Equal(Color.Black, skin.OwnMaterial!.GetColor("_Color"));
    }

    [Fact]
    public void Units_on_the_right_are_mirror_images_down_to_their_capes()
    {
        // Two worlds of the same seed, so that both have the same breeze.
        Matrix4x4[] Pose(bool mirrored)
        {
            using var own = new World(5);
            var unit = new SceneObject("unit") { Rotation = mirrored ? new(0, 180, 0) : default, Scale = mirrored ? new(-1, 1, 1) : Vector3.One };
            var figure = Content.Open().Store.Load<SceneObject>("Role/hero_114")!.Copy(unit);
            figure.Get<Player>()!.Play("run00");
            for (var i = 0; i < 30; i++)
            {
                unit.Position += new Vector3(0, 0, mirrored ? -6 : 6);
                own.Frame(1 / 60f);
            }
            return [.. figure.Child("rolemesh")!.Get<SkinnedMeshRenderer>()!.Shape!.Value.Bones!];
        }

        var (left, right) = (Pose(false), Pose(true));
        var probe = new Vector3(10, 20, 30);
        for (var i = 0; i < left.Length; i++)
        {
            var (a, b) = (Vector3.Transform(probe, left[i]), Vector3.Transform(probe, right[i]));
            Assert.True(Vector3.Distance(a, b with { Z = -b.Z }) < 0.5f, $"bone {i}: {a} and {b}");
        }
    }

    [Fact]
    public void Animated_figures_allocate_nothing()
    {
        var store = Content.Open().Store;
        var skins = ((string[])["hero_101", "hero_108", "hero_114", "boss_3001"]).Select(name =>
        {
            var figure = store.Load<SceneObject>("Role/" + name)!.Copy();
            figure.Get<Player>()!.Play("run00");
            return figure.Child("rolemesh")!.Get<SkinnedMeshRenderer>()!;
        }).ToArray();
        Run(world, 2);
        Assert.Equal(0, Heap.TakenBy(() =>
        {
            for (var i = 0; i < 200; i++)
            {
                world.Frame(1 / 60f);
                foreach (var skin in skins) _ = skin.Shape;
            }
        }));
    }
}
