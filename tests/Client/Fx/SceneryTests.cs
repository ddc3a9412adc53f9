using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client.Fx;

/// <summary>The game's own maps and cut-ins, with the scripts that they carry.</summary>
public sealed class SceneryTests : IDisposable
{
    readonly HeadlessGame game = new();

    public void Dispose() => game.Dispose();

    public static TheoryData<string> Maps =>
        [.. Directory.GetFiles(Path.Combine(AssetStore.BuiltFolder, "maps"), "map_*.map").Select(file => Path.GetFileNameWithoutExtension(file)!)];

    [Theory, MemberData(nameof(Maps))]
    public void Something_keeps_moving_in_every_map(string name)
    {
        var map = game.Assets.Load<SceneObject>("Map/" + name)!.Copy();
        Assert.Equal(name, map.Name);
        List<object?> Pose() => [.. map.AllBelow<Visual>().Select(object? (piece) =>
            (piece.Owner.Matrix, piece.CommonMaterial?.TexTrans, piece.Passes.IsEmpty ? default : piece.Passes[0].Quads.Corners[0].Position))];
        game.Step(600);
        var before = Pose();
        game.Step(3);
        Assert.NotEqual(before, Pose());
    }

    [Fact]
    public void A_cut_in_shows_the_portrait_and_name_of_its_own_hero_and_leaves_in_frozen_time()
    {
        game.World.Time.Scale = 0;
        var faces = new[] { 101, 103 }.Select(id => game.Assets.Load<SceneObject>($"Prefabs/FightFace/face_{id}")!.Copy().Get<FightFace>()!).ToList();
        Assert.Equal(["Wren", "Clover"], faces.Select(face => face.heroName.text));
        Assert.Equal(["hero_101", "hero_103"], faces.Select(face => face.portraits[^1].CommonMaterial!.MainTexture!.Name));
        game.Step(10);
        Assert.InRange(faces[0].portraits[^1].Owner.WorldPosition.X, -300, 0);
        game.Step(14);
        Assert.True(faces[0].portraits[^1].Owner.WorldPosition.X > 2000);
    }

    [Fact]
    public void A_great_lantern_burns_once_its_fight_is_won()
    {
        FightRender.Instance.Win = false;
        var lantern = game.Assets.Load<SceneObject>("Map/map_0001")!.Copy().GetBelow<WonLight>()!.Owner;
        game.Step(10);
        Assert.False(lantern.Child("Light")!.Active);
        FightRender.Instance.Win = true;
        game.Step(1);
        Assert.True(lantern.Child("Light")!.Active);
    }

    [Fact]
    public void The_golem_carries_its_heavy_steps_in_fights_only()
    {
        Assert.NotNull(game.Assets.Load<SceneObject>("Role/boss_3004")!.GetBelow<BossMove>());
        Assert.Null(game.Assets.Load<SceneObject>("RoleUI/boss_3004")!.GetBelow<BossMove>());
    }

    [Theory]
    [InlineData("Materials/FxRipples tint=red")]
    [InlineData("Materials/FxRipples glows")]
    [InlineData("Meshes/quad 10")]
    [InlineData("Meshes/cube 10 10")]
    public void Asset_path_with_an_unknown_word_is_logged_and_gives_null(string path)
    {
        LogWatch.Expect(path);
        Assert.Null(game.Assets.Load<object>(path));
    }

    [Fact]
    public void A_material_repeats_its_picture_unless_it_says_clamp()
    {
        var water = game.Assets.Load<Material>("Materials/FxRipples glow tiling=6,1 offset=0.5,0")!;
        Assert.Equal(("Additive", new(6, 1, 0.5f, 0), Wrap.Repeat), (water.Shader, water.TexTrans, water.MainTexture!.Wrap));
        Assert.Equal(Wrap.Clamp, game.Assets.Load<Material>("Materials/FxRipples clamp")!.MainTexture!.Wrap);
    }
}
