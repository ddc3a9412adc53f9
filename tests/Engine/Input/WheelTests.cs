using Veloria.Engine;

namespace Veloria.Tests.Engine.Input;

public sealed class WheelTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    static SceneObject Box(string name, SceneObject? parent = null, float z = 0)
    {
        var thing = new SceneObject(name, parent) { Position = new(0, 0, z) };
        thing.Add<BoxCollider>().size = new(500, 500, 1);
        return thing;
    }

    void Turn(float notches, int frames = 1)
    {
        world.Service<PointerEvents>().Add(new(0, default, Down: false, notches));
        for (var i = 0; i < frames; i++) world.Frame(0.02f);
    }

    [Fact]
    public void A_map_moves_from_over_its_buttons_but_not_from_over_a_popup()
    {
        var map = new SceneObject("map");
        Box("stage", map, z: -1);
        Box("handle").Add<DragObject>().target = map;
        Turn(1);
        Assert.Equal(-IWheelTarget.Notch, map.Position.X);
        Box("popup", z: -100);
        Turn(1);
        Assert.Equal(-IWheelTarget.Notch, map.Position.X);
    }

    [Fact]
    public void A_burst_of_small_turns_is_one_page()
    {
        var pager = Box("pager").Add<MobUITauch>();
        (pager.mPageSize, pager.mPageCount, pager.mDirection) = (100, 5, MobUITauch.enDirection.ed_vertical);
        for (var i = 0; i < 10; i++) Turn(0.4f, frames: i < 9 ? 1 : 20);
        Assert.Equal(1, pager.CurPage);
        Turn(-1);
        Assert.Equal(0, pager.CurPage);
    }
}
