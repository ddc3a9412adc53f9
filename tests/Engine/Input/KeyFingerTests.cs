using Veloria.Engine;

namespace Veloria.Tests.Engine.Input;

public sealed class KeyFingerTests : IDisposable
{
    readonly World world = new();
    readonly HeldKeys keys = new();
    readonly List<string> heard = [];

    public KeyFingerTests()
    {
        new SceneObject("UICamera") { Position = new(0, 0, -3000) }.Add<Camera>();
        world.Service<Keyboard>().Source = keys;
    }

    public void Dispose() => world.Dispose();

    sealed class Listener : Component
    {
        public Action<bool> pressed = null!;

        public void OnPress(bool down) => pressed(down);
    }

    SceneObject Button(string name, float x, params Key[] answers)
    {
        var button = new SceneObject(name) { Position = new(x, 50, 0) };
        button.Add<BoxCollider>().size = new(100, 100, 0);
        button.Add<KeyFinger>().keys = [.. answers];
        button.Add<Listener>().pressed = down => heard.Add($"{name} {(down ? "down" : "up")}");
        return button;
    }

    void Frame() => world.Frame(0.02f);

    void Stroke(Key key)
    {
        keys.Down(key);
        Frame();
        keys.Up(key);
        Frame();
    }

    [Fact]
    public void Keys_hold_several_buttons_at_once()
    {
        Button("walk", -200, Key.D);
        Button("strike", 200, Key.Space);
        keys.Down(Key.D);
        keys.Down(Key.Space);
        Frame();
        Frame();
        keys.Up(Key.D);
        Frame();
        Assert.Equal(["walk down", "strike down", "walk up"], heard);
    }

    [Fact]
    public void Two_keys_of_one_button_share_a_finger_and_the_later_one_places_it()
    {
        Button("pad", -200, Key.Left, Key.Right).Get<KeyFinger>()!.offsets = [-25, 25];
        float Finger() => MathF.Round(Assert.Single(world.Service<PointerEvents>().Touches).At.X);
        keys.Down(Key.Left);
        Frame();
        Assert.Equal(-225, Finger());
        keys.Down(Key.Right);
        Frame();
        Assert.Equal(-175, Finger());
        keys.Up(Key.Right);
        Frame();
        Assert.Equal(-225, Finger());
        Assert.Equal(["pad down"], heard);
    }

    [Fact]
    public void A_tap_between_two_frames_holds_for_one()
    {
        Button("strike", 0, Key.Space);
        keys.Down(Key.Space);
        keys.Up(Key.Space);
        Frame();
        Assert.Equal(["strike down"], heard);
        Frame();
        Assert.Equal(["strike down", "strike up"], heard);
    }

    [Fact]
    public void A_key_that_swaps_two_buttons_presses_only_the_first_and_is_lifted()
    {
        var (pause, resume) = (Button("pause", -200, Key.Escape), Button("resume", 200, Key.Escape));
        resume.Active = false;
        pause.Get<Listener>()!.pressed = _ => (pause.Active, resume.Active) = (false, true);
        keys.Down(Key.Escape);
        Frame();
        Frame();
        Assert.True(resume.Active);
        Assert.Empty(heard);
        Assert.Empty(world.Service<PointerEvents>().Touches);
    }

    [Fact]
    public void Key_presses_another_button_while_the_one_named_in_unless_is_shown()
    {
        var cancel = Button("cancel", -200, Key.Escape);
        Button("ok", 200, Key.Escape).Get<KeyFinger>()!.unless = cancel;
        foreach (var shown in (bool[])[true, false])
        {
            cancel.Active = shown;
            keys.Down(Key.Escape);
            Frame();
            keys.Up(Key.Escape);
            Frame();
        }
        Assert.Equal(["cancel down", "cancel up", "ok down", "ok up"], heard);
    }

    [Theory]
    [InlineData(0, false, Key.Escape, Key.Enter)]
    [InlineData(20, true, Key.Escape, Key.Enter)]
    [InlineData(0, true, Key.Escape)] // a chain of windows closes as fast as one can press
    public void A_notice_that_has_just_come_up_stays_for_a_moment(int frames, bool closes, params Key[] answers)
    {
        Button("ok", 0, answers);
        for (var i = 0; i < frames; i++) Frame();
        Stroke(Key.Escape);
        Assert.Equal(closes ? ["ok down", "ok up"] : [], heard);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // the copy that a lesson hangs on a button
    public void What_comes_up_over_a_button_takes_its_key_at_once_only_if_it_belongs_to_it(bool belongs)
    {
        var button = Button("button", 0, Key.Enter);
        for (var i = 0; i < 20; i++) Frame();
        var above = Button("above", 0, Key.Enter);
        above.Position = new(0, 50, -10);
        if (belongs) above.SetParent(button, keepWorld: true);
        Stroke(Key.Enter);
        Assert.Equal(belongs ? ["above down", "above up"] : [], heard);
    }

    [Fact]
    public void A_covered_button_takes_no_key()
    {
        Button("strike", 0, Key.Space);
        Button("cover", 0).Position = new(0, 50, -10);
        keys.Down(Key.Space);
        Frame();
        Assert.Empty(heard);
    }

    [Fact]
    public void Enter_leaves_a_field_for_the_window_that_has_opened_over_it()
    {
        var field = new SceneObject("field") { Position = new(0, 50, 0) };
        field.Add<BoxCollider>().size = new(100, 30, 0);
        var (input, sent) = (field.Add<UIInput>(), 0);
        input.submitted = _ => sent++;
        input.selected = true;
        Stroke(Key.Enter);
        Button("ok", 0, Key.Enter).Position = new(0, 50, -10);
        for (var i = 0; i < 20; i++) Frame();
        Stroke(Key.Enter);
        Assert.Equal((1, false), (sent, input.selected));
        Assert.Equal(["ok down", "ok up"], heard);
    }
}
