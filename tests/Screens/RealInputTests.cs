using System.Numerics;
using Veloria.Engine;
using Veloria.Engine.Raylib;

namespace Veloria.Tests.Screens;

/// <summary>Events of the X server that all arrive between two polls, as a touchpad's tap or a quick typist's do.</summary>
[Collection("window")]
public class RealInputTests(WindowThread windows)
{
    sealed class Pad : Component, IWheelTarget
    {
        public string Presses = "";
        public float Notches;
        public readonly List<Vector2> Places = [];

        public void OnPress(bool down)
        {
            Presses += down ? "v" : "^";
            Places.Add(World.Current.Service<PointerEvents>().Position);
        }

        public bool Wheel(float notches)
        {
            Notches += notches;
            return true;
        }
    }

    /// <summary>The action gets a call that sends what it has queued and lets the window take it in.</summary>
    void Run(Action<XInput, Action, Pad> action)
    {
        if (!OperatingSystem.IsLinux()) return;
        windows.Run(640, 480, (world, window) =>
        {
            var thing = new SceneObject("pad") { Position = new(0, 0, 10) };
            thing.Add<BoxCollider>().size = new(4000, 4000, 1);
            using var input = new XInput();
            void Settle()
            {
                input.Send();
                for (var i = 0; i < 3; i++) window.Frame(GameWindow.UsualStep);
            }
            Settle();
            input.MoveTo(100, 100);
            Settle();
            action(input, Settle, thing.Add<Pad>());
            return 0;
        });
    }

    [Fact]
    public void No_instant_click_is_lost() => Run((input, settle, pad) =>
    {
        for (var i = 0; i < 50; i++)
        {
            input.Click(XInput.Left);
            settle();
        }
        Assert.Equal(string.Concat(Enumerable.Repeat("v^", 50)), pad.Presses);
    });

    [Fact]
    public void A_held_button_is_one_press_and_an_instant_release_and_press_is_another() => Run((input, settle, pad) =>
    {
        input.Button(XInput.Left, true);
        settle();
        settle();
        Assert.Equal("v", pad.Presses);
        input.Button(XInput.Left, false).Button(XInput.Left, true);
        settle();
        input.Button(XInput.Left, false);
        settle();
        Assert.Equal("v^v^", pad.Presses);
    });

    [Fact]
    public void A_press_that_began_outside_the_window_is_no_click() => Run((input, settle, pad) =>
    {
        input.MoveTo(700, 100).Button(XInput.Left, true);
        settle();
        input.MoveTo(100, 100);
        settle();
        input.Button(XInput.Left, false);
        settle();
        Assert.Equal("", pad.Presses);
        input.Click(XInput.Left);
        settle();
        Assert.Equal("v^", pad.Presses);
    });

    [Fact]
    public void A_button_is_let_go_where_it_was_held_also_when_the_mouse_has_moved_on_and_presses_again() => Run((input, settle, pad) =>
    {
        input.Button(XInput.Left, true);
        settle();
        input.Button(XInput.Left, false).MoveTo(600, 400).Button(XInput.Left, true);
        settle();
        input.Button(XInput.Left, false).MoveTo(300, 200);
        settle();
        Assert.Equal("v^v^", pad.Presses);
        Assert.Equal([pad.Places[0], pad.Places[0], pad.Places[2], pad.Places[2]], pad.Places);
        Assert.NotEqual(pad.Places[0], pad.Places[2]);
    });

    [Fact]
    public void The_wheel_reaches_what_lies_under_the_pointer() => Run((input, settle, pad) =>
    {
        input.Click(XInput.WheelDown);
        settle();
        Assert.Equal((1, ""), (pad.Notches, pad.Presses));
    });

    [Fact]
    public void Quick_typing_keeps_its_order_and_its_modifiers() => Run((input, settle, _) =>
    {
        var (name, password) = (Field(100), Field(0));
        name.text = "old";
        name.selected = true;
        input.Chord("Control_L", "a").Chord("Shift_L", "x").Chord("y").Chord("Tab").Chord("p").Chord("w");
        settle();
        Assert.Equal(("Xy", "pw"), (name.text, password.text));
    });

    static UIInput Field(float y)
    {
        var field = new SceneObject("field") { Position = new(0, y, 0) };
        field.Add<BoxCollider>().size = new(200, 50, 1);
        return field.Add<UIInput>();
    }
}
