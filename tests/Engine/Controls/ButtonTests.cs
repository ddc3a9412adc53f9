/*
 * Presses a button in a small window and checks what the window, the guide service and the drag
 * area around the button hear of it. Most tests send OnPress straight to the button through Press,
 * while one goes through the pointer service, where the place of the release matters. Link and
 * Window write into the same list, so the order of their entries is the order of the calls. The
 * remaining tests cover the button's colours, repeats while held, and the highlight and glow added
 * to it.
 */
using System.Numerics;
using Veloria.Engine;

namespace Veloria.Tests.Engine.Controls;

public sealed class ButtonTests : IDisposable
{
    readonly World world = new();
    readonly Link link = new();
    readonly Window window;
    readonly MobUIDrag area;
    readonly MobUIClickButton button;

    public ButtonTests()
    {
        // The service is set before any object is made, so the button finds it from its first
        // moment.
        world.SetService<GameLink>(link);
        window = new SceneObject("window").Add<Window>();
        window.link = link;
        area = new SceneObject("area", window.Owner).Add<MobUIDrag>();
        // Built while inactive, so the button wakes only when its icon, text, collider and
        // receiver are all in place. The frame at the end lets it start before a test uses it.
        var thing = new SceneObject("Buy", area.Owner) { Active = false };
        new SceneObject("icon", thing).Add<UISprite>().color = new(1, 0.5f, 0.5f);
        new SceneObject("text", thing).Add<UILabel>().color = Color.Black;
        thing.Add<BoxCollider>();
        button = thing.Add<MobUIClickButton>();
        button.mSendMessageObj = window.Owner;
        thing.Active = true;
        world.Frame(0.01f);
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Stands in for the game: it notes the guide's calls, and a test can change the screen width
    /// or supply label styles.
    /// </summary>
    sealed class Link : GameLink
    {
        public float width = 1920;
        public List<string> told = [];
        public FontColorManager? styles;
        public override float ScreenWidth => width;
        public override FontColorManager? LabelStyles => styles;
        public override void ButtonPressed(string name) => told.Add("guide press " + name);
        public override void ButtonReleased(string name) => told.Add("guide release " + name);
    }

    /// <summary>
    /// The button calls these methods by name: OnGetChildrenMessage on a press, OnGetPressMessage
    /// for each frame of a hold if mSendPressed is set, and OnGetPressMessageOver on release. The
    /// two delegates let a test act in the middle of a call.
    /// </summary>
    sealed class Window : Component
    {
        public Link link = null!;
        public Action<SceneObject>? released;
        public Action? answer;
        public int held;
        public void OnGetChildrenMessage(SceneObject pressed)
        {
            link.told.Add("press " + pressed.Name);
            answer?.Invoke();
        }

        public void OnGetPressMessage(SceneObject pressed) => held++;
        public void OnGetPressMessageOver(SceneObject pressed)
        {
            link.told.Add("release " + pressed.Name);
            released?.Invoke(pressed);
        }
    }

    /// <summary>
    /// Skips the pointer and the collider, so whatever stops a press sent this way is the button's
    /// own check.
    /// </summary>
    void Press(bool down) => button.Owner.Send("OnPress", down);

    [Fact]
    public void Guides_hear_of_a_press_before_the_window()
    {
        Press(true);
        Assert.True(area.mIsPress);
        Press(false);
        Assert.False(area.mIsPress);
        Assert.Equal(["guide press Buy", "press Buy", "guide release Buy", "release Buy"], link.told);
    }

    /// <summary>
    /// On a screen 1920 wide, 30 units of drag in either direction cancel the press and 29.9 don't.
    /// At 2001 even 59 is allowed, so the limit depends on the width. Without mCheckDrag no
    /// distance matters.
    /// </summary>
    [Theory]
    [InlineData(true, 1920, 29.9f, 0, true)]
    [InlineData(true, 1920, 30, 0, false)]
    [InlineData(true, 1920, 0, 30, false)]
    [InlineData(true, 2001, 59, 0, true)]
    [InlineData(false, 1920, 500, 0, true)]
    public void Drag_across_a_button_counts_as_no_press_if_the_button_checks_for_it(bool checks, float width, float x, float y, bool released)
    {
        link.width = width;
        // The two halves cancel each other out, so the case of 30 is refused only because the
        // lengths of the moves are added up, not their sum taken.
        button.mCheckDrag = checks;
        Press(true);
        // There and back both count.
        button.Owner.Send("OnDrag", new Vector2(x / 2, y / 2));
        button.Owner.Send("OnDrag", new Vector2(-x / 2, -y / 2));
        Press(false);
        Assert.Equal(released, link.told.Contains("release Buy"));
    }

    /// <summary>
    /// The box is 100 wide, so its edge is at 50, and the press is made at 40. A release at 60
    /// still counts and one at 80 doesn't. In the "next row" cases the finger stays where it is,
    /// but the parent has a new name by then, as when a list reuses a cell for another entry.
    /// </summary>
    [Theory]
    [InlineData(60, "area", false, true)] // a little beyond the edge
    [InlineData(-40, "area", false, true)] // far, but still on it
    [InlineData(80, "area", false, false)]
    [InlineData(80, "area", true, true)]
    [InlineData(40, "next row", false, false)]
    [InlineData(40, "next row", true, true)]
    public void A_release_counts_on_the_same_button_only_unless_its_press_was_answered(float to, string row, bool answered, bool counts)
    {
        var pointer = world.Service<PointerEvents>();
        button.Get<BoxCollider>()!.size = new(100, 100, 0);
        var clicks = 0;
        ClickListener.Of(button.Owner).clicked = _ => clicks++;
        // AwaitRelease is called inside the press message, while the press is being handled. It
        // makes the release count wherever it happens and whatever the row is called by then.
        if (answered) window.answer = pointer.AwaitRelease;
        pointer.Add(new(0, new(40, 0), Down: true));
        world.Frame(0.01f);
        // The name changes between the press and the release. The move and the release are then
        // handled in a single frame.
        area.Owner.Name = row;
        pointer.Add(new(0, new(to, 0), Down: true));
        pointer.Add(new(0, new(to, 0), Down: false));
        world.Frame(0.01f);
        // The click listener must agree with the release message, and the drag area must learn of
        // the end even when the release doesn't count.
        Assert.Equal(counts, link.told.Contains("release Buy"));
        Assert.Equal(counts, clicks == 1);
        Assert.False(area.mIsPress);
    }

    [Fact]
    public void Disabled_button_is_dimmed_and_ignores_presses_unless_unEnableClick_is_set()
    {
        var (icon, text) = (button.mSprite!, button.lab!);
        button.clickEnabled = false;
        Assert.Equal((Color.Black, Color.Grey, false), (icon.color, text.color, button.Get<BoxCollider>()!.Enabled));
        // The collider is already off, but these presses don't need it: the button has to refuse
        // them itself.
        Press(true);
        Press(false);
        Assert.Empty(link.told);
        Assert.False(area.mIsPress);
        button.clickEnabled = true;
        Assert.Equal((new Color(1, 0.5f, 0.5f), Color.Black, true), (icon.color, text.color, button.Get<BoxCollider>()!.Enabled));
        // With unEnableClick the icon still goes dark, but the collider stays on and the press
        // gets through.
        button.unEnableClick = true;
        button.clickEnabled = false;
        Assert.Equal((Color.Black, true), (icon.color, button.Get<BoxCollider>()!.Enabled));
        Press(true);
        Assert.Contains("press Buy", link.told);
    }

    [Fact]
    public void A_button_that_is_disabled_before_its_first_frame_looks_so_and_gets_the_colour_of_its_style_back()
    {
        var style = new SceneObject("style").Add<UILabel>();
        style.color = new(1, 0.9f, 0.8f);
        // The styles must be in place before the copy is made. BaseLab counts from 1, so 1 is the
        // only entry in Labs.
        link.styles = new SceneObject("styles").Add<FontColorManager>();
        link.styles.Labs = [new() { Label = style }];
        var template = SceneObject.Template("button");
        template.Add<MobUIClickButton>();
        template.Add<UILabel>().BaseLab = 1;

        var fresh = template.Copy().Get<MobUIClickButton>()!;
        // No frame has run since the copy was made. The colour to return to must be the style's,
        // not whatever the label had at that moment.
        fresh.clickEnabled = false;
        world.Frame(0.01f);
        Assert.Equal(Color.Grey, fresh.lab!.color);
        fresh.clickEnabled = true;
        Assert.Equal(style.color, fresh.lab.color);
    }

    /// <summary>
    /// Two frames of holding give two messages. After that the button is hidden without any
    /// release, or released, or disabled first and then released. Showing it again and running one
    /// more frame must not bring a third.
    /// </summary>
    [Theory]
    [InlineData("release")]
    [InlineData("hide")]
    [InlineData("release after disabling")]
    public void Held_button_stops_repeating_when_released_hidden_or_disabled(string how)
    {
        button.mSendPressed = true;
        Press(true);
        world.Frame(0.01f);
        world.Frame(0.01f);
        Assert.Equal(2, window.held);
        if (how == "hide") button.Owner.Active = false;
        else
        {
            button.clickEnabled = how == "release";
            Press(false);
        }
        button.Owner.Active = true;
        world.Frame(0.01f);
        Assert.Equal(2, window.held);
    }

    [Fact]
    public void A_disabled_button_begins_no_hold()
    {
        button.mSendPressed = true;
        button.clickEnabled = false;
        Press(true);
        world.Frame(0.01f);
        Assert.Equal(0, window.held);
    }

    [Fact]
    public void The_drag_area_hears_the_end_of_a_press_whose_handler_disables_the_button()
    {
        // The window disables the button in the middle of the release. The rest of the release
        // must still run, or the area would go on believing that a finger is down.
        window.released = _ => button.clickEnabled = false;
        Press(true);
        Press(false);
        Assert.False(area.mIsPress);
    }

    [Fact]
    public void A_button_that_was_hidden_under_the_finger_does_nothing_more()
    {
        Press(true);
        // The window hears nothing of a release that comes after hiding, but the area's press is
        // ended all the same.
        window.Owner.Active = false;
        Press(false);
        Assert.DoesNotContain("release Buy", link.told);
        Assert.False(area.mIsPress);
    }

    [Fact]
    public void A_highlight_shows_on_every_press()
    {
        var glow = new SceneObject("glow", button.Owner).Add<UISprite>();
        button.Owner.Add<ShowPress>().PressAni = glow.Owner;
        // One frame is needed for ShowPress to start and hide the glow.
        world.Frame(0.01f);
        Assert.False(glow.Owner.Active);
        // Twice, because the release leaves the glow at alpha 0: the second press must set it back
        // to 1 and not merely show the object.
        for (var i = 0; i < 2; i++)
        {
            Press(true);
            Assert.Equal((true, 1f), (glow.Owner.Active, glow.alpha));
            Press(false);
            Assert.Equal((false, 0f), (glow.Owner.Active, glow.alpha));
        }
    }

    [Fact]
    public void The_glow_stands_before_its_button_and_the_pulse_ends_at_full_size()
    {
        var effect = button.Owner.Add<ButtonEffect>();
        (effect.effectObj, effect.effectY, effect.scaleReferObj) = (SceneObject.Template("fx"), 7, button.mSprite!.Owner);
        button.mSprite.Owner.Scale = new(80, 40, 1);
        // Hiding before anything was shown already makes the glow, inactive. Later calls reuse it,
        // which is why one "fx" child is found at the end.
        effect.SetHideShow(false);
        Assert.Equal((false, Vector3.One), (effect.effectGo!.Active, button.Owner.Scale));
        effect.SetHideShow(true);
        // After 0.4 seconds the pulse stands at 1.1. The glow takes its size from the icon, its
        // height from effectY, and a z of -50 to stand before the button.
        for (var i = 0; i < 8; i++) world.Frame(0.05f);
        Assert.Equal(1.1f, button.Owner.Scale.X, 0.01f);
        Assert.Equal((new Vector3(0, 7, -50), new Vector3(80, 40, 1)), (effect.effectGo.Position, effect.effectGo.Scale));
        // Hiding in mid-pulse must put the scale back to 1, or the button would stay enlarged.
        effect.SetHideShow(false);
        world.Frame(0.05f);
        Assert.Equal(Vector3.One, button.Owner.Scale);
        Assert.Single(button.Owner.Children, child => child.Name == "fx");
    }
}
