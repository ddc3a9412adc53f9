using System.Numerics;
using Veloria.Engine;

namespace Veloria.Tests.Engine.Input;

/// <summary>Two quick clicks at one place, and a first one that changes what lies there.</summary>
public sealed class PressGuardTests : IDisposable
{
    /// <summary>Steps that something new has to lie there before it counts.</summary>
    const int Moment = 6;

    readonly World world = new();
    readonly HeldKeys keys = new();
    readonly PointerEvents pointer;
    readonly List<string> heard = [];
    readonly Window window;
    Action onFirst = () => { };

    public PressGuardTests()
    {
        new SceneObject("UICamera") { Position = new(0, 0, -3000) }.Add<Camera>();
        pointer = world.Service<PointerEvents>();
        world.Service<Keyboard>().Source = keys;
        world.Service<KeyFingers>();
        window = NewWindow("window", 0);
    }

    public void Dispose() => world.Dispose();

    sealed class Window : Component, ITouchGate
    {
        public Action<string> pressed = null!;
        public bool TakesTouches => true;

        public void OnGetPressMessageOver(SceneObject button) => pressed(button.Name);
    }

    sealed class Cover : Component, IWaitingCover;

    Window NewWindow(string name, float z)
    {
        var made = new SceneObject(name) { Position = new(0, 0, z) }.Add<Window>();
        made.pressed = button =>
        {
            heard.Add(button);
            if (heard.Count == 1) onFirst();
        };
        return made;
    }

    static SceneObject Box(string name, SceneObject parent, float x = 0, float size = 60)
    {
        var thing = new SceneObject(name, parent) { Position = new(x, 0, 0) };
        thing.Add<BoxCollider>().size = new(size, 60, 0);
        return thing;
    }

    static SceneObject Button(string name, Window window, float x = 0, SceneObject? parent = null)
    {
        var button = Box(name, parent ?? window.Owner, x);
        button.Add<MobUIClickButton>().mSendMessageObj = window.Owner;
        return button;
    }

    void Step(int count = 1)
    {
        for (var i = 0; i < count; i++) world.Frame(Time.Step);
    }

    void Click(float x = 0)
    {
        pointer.Add(new(0, new(x, 0), true));
        pointer.Add(new(0, new(x, 0), false));
        Step();
    }

    [Fact]
    public void What_has_come_under_the_pointer_counts_after_a_moment()
    {
        var first = Button("accept_1", window);
        onFirst = () =>
        {
            first.Destroy();
            Button("accept_2", window);
        };
        Step(Moment);
        for (var click = 0; click <= Moment; click++) Click(x: click % 3);
        Assert.Equal(["accept_1"], heard);
        Click();
        Click();
        Assert.Equal(["accept_1", "accept_2", "accept_2"], heard);
    }

    [Theory]
    [InlineData("nothing", true)]
    [InlineData("the list is filled again", true)]
    [InlineData("the window opens again", false)]
    [InlineData("a question covers the button", false)]
    [InlineData("an answer was waited for", true)]
    [InlineData("it was a purchase", false)]
    [InlineData("it was a purchase, and an answer was waited for", false)]
    public void A_second_click_counts_if_it_means_the_same(string change, bool counts)
    {
        var button = Button("buy", window);
        onFirst = () =>
        {
            if (change.StartsWith("it was a purchase", StringComparison.Ordinal)) pointer.HoldOffRepeats();
            switch (change)
            {
                case "the list is filled again":
                    button.Destroy();
                    Button("buy", window);
                    break;
                case "the window opens again":
                    window.Owner.Active = false;
                    window.Owner.Active = true;
                    break;
                case "a question covers the button":
                    Button("ok", NewWindow("question", -100));
                    break;
                case var _ when change.EndsWith("waited for", StringComparison.Ordinal):
                    var cover = Box("cover", new SceneObject("waiting") { Position = new(0, 0, -200) });
                    cover.Add<Cover>();
                    cover.Destroy(2 * Moment * Time.Step);
                    break;
            }
        };
        Step(Moment);
        Click();
        while (pointer.Find(default)?.Name == "cover") Step();
        Click();
        Assert.Equal(counts ? 2 : 1, heard.Count);
    }

    [Fact]
    public void Rows_beside_the_pressed_one_count_at_once_if_they_have_not_moved()
    {
        var rows = Enumerable.Range(0, 4).Select(row => Button($"row_{row}", window, row * 70)).ToList();
        onFirst = () => rows[0].Destroy();
        Step(Moment);
        Click();
        Click(70);
        onFirst = () =>
        {
            rows[1].Destroy();
            for (var row = 2; row < rows.Count; row++) rows[row].Position -= new Vector3(70, 0, 0);
        };
        heard.Clear();
        Step(Moment);
        Click(70);
        Click(140);
        Assert.Equal(["row_1"], heard);
    }

    [Fact]
    public void A_button_farther_off_and_a_key_count_at_once()
    {
        Button("open", window);
        onFirst = () =>
        {
            var question = NewWindow("question", -100);
            Button("near", question, 60);
            Button("far", question, 160);
            Button("no", question).Add<KeyFinger>().keys = [Key.Escape];
        };
        Step(Moment);
        Click();
        Click(60);
        Click(160);
        keys.Down(Key.Escape);
        keys.Up(Key.Escape);
        Step(2);
        Assert.Equal(["open", "far", "no"], heard);
    }

    [Fact]
    public void A_chain_of_windows_closes_without_a_pause_but_not_what_must_be_read()
    {
        foreach (var (name, z, keys) in (IEnumerable<(string, float, List<Key>)>)
            [("notice", 10, [Key.Escape, Key.Enter]), ("back", 0, [Key.Escape]), ("front", -10, [Key.Escape])])
        {
            var closing = NewWindow(name, z);
            closing.pressed = _ =>
            {
                heard.Add(name);
                closing.Owner.Active = false;
            };
            Button("close", closing).Add<KeyFinger>().keys = keys;
        }
        Step(Moment);
        for (var i = 0; i < 4; i++) Click();
        Assert.Equal(["front", "back"], heard);
    }

    [Fact]
    public void Rows_that_the_player_has_scrolled_to_count_at_once()
    {
        var list = new SceneObject("list", window.Owner);
        list.Add<UIPanel>().clipRange = new(0, 0, 400, 400);
        for (var row = 0; row < 4; row++) Button($"row_{row}", window, row * 70, list);
        Step(Moment);
        Click();
        list.Position = new(-70, 0, 0);
        Click();
        Assert.Equal(["row_0", "row_1"], heard);
        for (var way = 0; way < 7; way++)
        {
            // Over the gap between two rows, a frame at a time.
            list.Position -= new Vector3(10, 0, 0);
            Step();
        }
        Click();
        Assert.Equal("row_2", heard[^1]);
    }

    [Fact]
    public void A_row_that_moves_up_in_a_list_that_a_wobbling_hand_pulls_counts_after_a_moment()
    {
        var list = new SceneObject("list", window.Owner);
        list.Add<UIPanel>().clipRange = new(0, 0, 400, 400);
        var row = Button("accept_1", window, parent: list);
        onFirst = () =>
        {
            row.Name = "accept_2";
            list.Position = new(-2, 0, 0);
        };
        Step(Moment);
        Click();
        Click();
        Assert.Equal(["accept_1"], heard);
    }

    [Fact]
    public void A_quick_series_over_buttons_that_go_counts_in_full()
    {
        string[] bricks = ["brick_0", "brick_1", "brick_2", "brick_3", "brick_4", "brick_5"];
        var wall = bricks.Select((name, place) => Button(name, window, place * 90)).ToList();
        window.pressed = name =>
        {
            heard.Add(name);
            wall.Find(brick => brick.Name == name)!.Destroy();
        };
        Step(Moment);
        for (var place = 0; place < bricks.Length; place++) Click(place * 90);
        Assert.Equal(bricks, heard);
    }

    [Fact]
    public void A_series_that_closes_a_window_is_not_meant_for_what_lies_below()
    {
        var buy = Button("buy", window);
        window.pressed = _ => heard.Add(pointer.IsStray(buy) ? "stray" : "meant");
        var above = NewWindow("above", -10);
        above.pressed = _ => above.Owner.Active = false;
        Button("close", above);
        Step(Moment);
        foreach (var pause in (int[])[0, 8, 8, 9])
        {
            Step(pause);
            Click();
        }
        Assert.Equal(["stray", "stray", "meant"], heard);
    }

    [Fact]
    public void A_series_goes_on_however_its_presses_fall_between_the_fixed_steps()
    {
        const int Presses = 12;
        var buy = Button("buy", window);
        window.pressed = _ => heard.Add(pointer.IsStray(buy) ? "stray" : "meant");
        var above = NewWindow("above", -10);
        above.pressed = _ => above.Owner.Active = false;
        Button("close", above);
        Step(Moment);
        Click();
        for (var press = 0; press < Presses; press++)
        {
            for (var frame = 0; frame < 9; frame++) world.Frame(0.046f);
            Click();
        }
        Assert.Equal(Enumerable.Repeat("stray", Presses), heard);
    }

    [Fact]
    public void The_moment_passes_while_the_game_is_paused()
    {
        var pause = Button("pause", window);
        onFirst = () =>
        {
            world.Time.Scale = 0;
            pause.Active = false;
            Button("resume", window);
        };
        Step(Moment);
        Click();
        Click();
        Step(Moment);
        Click();
        Assert.Equal(["pause", "resume"], heard);
    }
}
