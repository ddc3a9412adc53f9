using System.Numerics;
using Veloria.Engine;

namespace Veloria.Tests.Engine.Input;

public sealed class PointerTests : IDisposable
{
    readonly World world = new();
    readonly Camera camera;
    readonly PointerEvents pointer;
    readonly List<string> heard = [];

    public PointerTests()
    {
        var root = new SceneObject("UI");
        camera = new SceneObject("UICamera", root) { Position = new(0, 0, -3000) }.Add<Camera>();
        pointer = world.Service<PointerEvents>();
    }

    public void Dispose() => world.Dispose();

    sealed class TouchRecorder : Component
    {
        public List<string> heard = null!;
        public Action? pressed;

        public void OnPress(bool down)
        {
            heard.Add($"{Owner.Name} {(down ? "down" : "up")}");
            if (down) pressed?.Invoke();
        }

        public void OnDrag(Vector2 by) => heard.Add($"{Owner.Name} {by.X}");
    }

    SceneObject Box(string name, float z = 0, float centreZ = 0, SceneObject? parent = null, float x = 0)
    {
        var thing = new SceneObject(name, parent) { Position = new(x, 0, z) };
        var box = thing.Add<BoxCollider>();
        (box.centre, box.size) = (new(0, 0, centreZ), new(100, 100, 0));
        thing.Add<TouchRecorder>().heard = heard;
        return thing;
    }

    void Touch(int finger, float x, bool down) => pointer.Add(new(finger, new(x, 0), down));

    void Frame() => world.Frame(0.02f);

    [Fact]
    public void The_nearest_box_wins_then_the_deeper_one_then_the_later_one()
    {
        var back = Box("back", 10);
        Assert.Same(back, pointer.Find(default));
        var area = Box("area");
        Assert.Same(area, pointer.Find(default));
        var cell = Box("cell", parent: area);
        Box("later but higher up");
        Assert.Same(cell, pointer.Find(default));
        var next = Box("next", parent: area);
        Assert.Same(next, pointer.Find(default));
        next.SiblingIndex = 0;
        Assert.Same(cell, pointer.Find(default));
        var raised = Box("raised", 20, centreZ: -30);
        Assert.Same(raised, pointer.Find(default));
        raised.Get<BoxCollider>()!.Enabled = false;
        cell.Active = false;
        Assert.Same(next, pointer.Find(default));
        Assert.Null(pointer.Find(new(51, 0)));
    }

    sealed class Gate : Component, ITouchGate
    {
        public bool TakesTouches { get; set; }
    }

    [Fact]
    public void Clipped_closed_and_unseen_boxes_take_no_touch()
    {
        var back = Box("back", 10);
        var window = new SceneObject("window");
        var panel = window.Add<UIPanel>();
        panel.clipRange = new(0, 0, 20, 200);
        var cell = Box("cell", parent: window);
        Assert.Same(cell, pointer.Find(new(9, 0)));
        Assert.Same(back, pointer.Find(new(11, 0)));
        var gate = window.Add<Gate>();
        Assert.Same(back, pointer.Find(default));
        gate.TakesTouches = true;
        Assert.Same(cell, pointer.Find(default));
        camera.Layers = 1 << 8;
        Assert.Null(pointer.Find(default));
        cell.Layer = 8;
        Assert.Same(cell, pointer.Find(default));
    }

    [Fact]
    public void A_finger_belongs_to_what_it_pressed_until_it_is_lifted()
    {
        var a = Box("a");
        Box("b", x: 200);
        var clicks = 0;
        ClickListener.Of(a).clicked = clicked => clicks += clicked == a ? 1 : 100;
        Touch(0, 0, true);
        Touch(0, 200, true);
        Touch(0, 210, false);
        Frame();
        Assert.Equal(["a down", "a 200", "a 10", "a up"], heard);
        Assert.Equal(0, clicks);
        Touch(0, 0, true);
        Touch(0, 0, false);
        Frame();
        Assert.Equal(1, clicks);
        Assert.Empty(pointer.Touches);
    }

    [Fact]
    public void A_click_that_fails_is_heard_once_and_takes_no_other_finger_with_it()
    {
        LogWatch.Expect("touch: InvalidOperationException");
        var a = Box("a");
        Box("b", x: 200);
        var clicks = 0;
        ClickListener.Of(a).clicked = _ => throw new InvalidOperationException($"click {++clicks}");
        Touch(0, 0, true);
        Touch(1, 200, true);
        Touch(0, 0, false);
        Touch(1, 200, false);
        Frame();
        Frame();
        Assert.Equal((1, "a down, b down, a up, b up"), (clicks, string.Join(", ", heard)));
    }

    [Theory]
    [InlineData("hide", "a up")]
    [InlineData("disable", "a up")]
    [InlineData("destroy", null)]
    public void A_release_follows_whatever_became_of_the_pressed_object(string fate, string? end)
    {
        var a = Box("a");
        a.Get<TouchRecorder>()!.pressed = fate switch
        {
            "hide" => () => a.Active = false,
            "disable" => () => a.Get<BoxCollider>()!.Enabled = false,
            _ => a.DestroyNow,
        };
        Touch(0, 0, true);
        Frame();
        Touch(0, 0, false);
        Frame();
        Assert.Equal(end == null ? ["a down"] : ["a down", end], heard);
        Assert.Empty(pointer.Touches);
    }

    [Fact]
    public void Further_fingers_work_only_if_the_camera_allows_several_touches()
    {
        Box("a");
        Box("b", x: 200);
        Touch(0, 0, true);
        Touch(1, 200, true);
        Frame();
        Assert.Equal(["a down", "b down"], heard);
        Assert.Equal([0, 1], pointer.Touches.Select(touch => touch.Finger));

        camera.SeveralTouches = false;
        Touch(1, 200, false);
        Touch(1, 200, true); // a second finger again
        Touch(0, 0, false);
        Touch(1, 200, false);
        Touch(7, 200, true);
        Frame();
        Assert.Equal(["a down", "b down", "b up", "a up", "b down"], heard);
    }

    [Fact]
    public void Places_on_the_screen_follow_the_camera()
    {
        var far = Box("far", x: 1000);
        camera.Owner.Position = new(1000, 0, -3000);
        Assert.Same(far, pointer.Find(new(49, 0)));
        camera.OrthoSize = 640; // sees twice as much
        Assert.Null(pointer.Find(new(26, 0)));
        Assert.Same(far, pointer.Find(new(24, 0)));
    }
}
