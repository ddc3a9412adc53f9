using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client.Core;

public sealed class OpeningTests : IDisposable
{
    readonly HeadlessGame game = new();
    readonly GameOpen opening;

    public OpeningTests()
    {
        var scene = new SceneObject("Opening");
        var camera = scene.Add<Animation>();
        foreach (var name in (string[])["camera_s_0", "camera_s_1"]) camera.AddClip(AssetStore.Find<AnimationClip>("Animation/Boss")!, name);
        opening = (GameOpen)scene.Add(new GameOpen { CamAni = camera, AniObj = [new("Dawn", scene), new("Road", scene)], AniTime = [3, 2] });
    }

    public void Dispose() => game.Dispose();

    string Shown => string.Join(' ', opening.AniObj.Where(static shot => shot.Active).Select(static shot => shot.Name));

    [Fact]
    public void Opening_scene_plays_its_shots_in_order_and_then_opens_the_login()
    {
        game.Step(3);
        Assert.Equal("Dawn", Shown);
        game.Step();
        Assert.Equal(("Road", "camera_s_1"), (Shown, opening.CamAni.Playing));
        game.Step(2);
        Assert.False(game.Exists("LoginUI"));
        game.Step();
        Assert.Equal(("", true), (Shown, game.Exists("LoginUI")));
    }

    [Fact]
    public void Click_of_a_single_frame_skips_the_opening_scene()
    {
        var mouse = game.World.Service<PointerEvents>();
        mouse.Add(new(0, default, true));
        mouse.Add(new(0, default, false));
        game.Step();
        Assert.True(game.Exists("LoginUI"));
    }
}
