/*
 * Checks that a UIDraggablePanel and its UIScrollBar agree while the list is moved by code, bar,
 * finger or wheel, or filled anew. Fill builds the cells, pointer events are queued in
 * PointerEvents and take effect in the next frame, and Top and Bottom read where the list has got
 * to. The window stands at x = 50, so pointer positions use that x to meet the cells. Ten cells
 * are 200 high in a view of 100, which leaves 100 to scroll: Top runs from 50 at the start to 150
 * at the end.
 */
using System.Numerics;
using Veloria.Engine;

namespace Veloria.Tests.Engine.Widgets;

/// <summary>A view of 100 x 100 over a column of cells, each 20 high.</summary>
public sealed class ScrollTests : IDisposable
{
    readonly World world = new();
    readonly UIDraggablePanel view;
    readonly UIScrollBar bar;
    readonly List<SceneObject> cells = [];

    public ScrollTests()
    {
        var holder = new SceneObject("window") { Position = new(50, 0, 0) };
        bar = new SceneObject("bar", holder).Add<UIScrollBar>();
        bar.background = Pictures.Sprite<UISprite>("plain", bar.Owner, 10, 100);
        bar.foreground = Pictures.Sprite<UISprite>("plain", bar.Owner, 10, 100);
        var panel = SceneObject.Template("view");
        view = panel.Add<UIDraggablePanel>();
        view.verticalScrollBar = bar;
        panel.SetParent(holder, false);
        view.panel.clipRange = new(0, 0, 100, 100);
        Fill(10);
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Cells are placed relative to the view, so a list that is filled anew starts from wherever
    /// the view has been scrolled to.
    /// </summary>
    void Fill(int count)
    {
        foreach (var cell in cells) cell.DestroyNow();
        cells.Clear();
        for (var i = 0; i < count; i++)
        {
            cells.Add(new("cell", view.Owner) { Position = new(0, -20 * i, 0) });
            Pictures.Sprite<UISprite>("plain", cells[i]);
            cells[i].Add<UIDragPanelContents>();
            cells[i].Add<BoxCollider>().size = new(40, 20, 1);
        }
    }

    void Frames(int count)
    {
        for (var i = 0; i < count; i++) world.Frame(0.02f);
    }

    /// <summary>
    /// Both are taken from a cell's middle and half its usual height of 20, so they follow the
    /// movement of the list but not a change in a cell's scale.
    /// </summary>
    float Top => cells[0].WorldPosition.Y + 10;
    float Bottom => cells[^1].WorldPosition.Y - 10;
    /// <summary>
    /// Scrolling moves the view's object and shifts the clip range the other way. Their sum must
    /// stay zero, or the visible window would wander off with the list.
    /// </summary>
    Vector2 ClipInWindow => new(view.panel.clipRange.X + view.Owner.Position.X, view.panel.clipRange.Y + view.Owner.Position.Y);

    [Fact]
    public void The_ends_of_the_list_meet_those_of_the_view_and_the_bar_says_so()
    {
        view.ResetPosition();
        Assert.Equal((50f, 0f), (Top, bar.value));
        Assert.Equal(0.5f, bar.barSize);
        view.SetDragAmount(0, 1, true);
        Assert.Equal((-50f, 1f), (Bottom, bar.value));
        // The bar is 100 high and its handle half of that, so at the lower end the handle's middle
        // is at -50 + 25 = -25.
        Assert.Equal(-25, bar.foreground!.Owner.Position.Y);
        Assert.Equal(default, ClipInWindow);

        // Moving the view back by 50 of the 100 that can be scrolled puts the bar at 0.5. MoveBy
        // is followed by UpdateBars, which brings the bar up to date.
        view.MoveBy(new(0, -50, 0));
        view.UpdateBars();
        Assert.Equal(0.5f, bar.value, 3);
        var told = 0f;
        bar.onChange = changed => told = changed.value;
        bar.value = 0;
        Assert.Equal((50f, 0f), (Top, told));
    }

    /// <summary>
    /// The list is first scrolled by 100, to its end. Three cells fit the view, so it returns to
    /// the start and the bar is full. Twenty are 400 high: the 100 are kept, which is 100 / 300 of
    /// the way, and the view shows 100 / 400 of the list.
    /// </summary>
    [Theory] // cells, the top, the place and size on the bar
    [InlineData(3, 50, 0, 1)]
    [InlineData(20, 150, 1 / 3f, 0.25f)]
    public void A_list_that_is_filled_anew_keeps_its_place_as_far_as_it_can_and_the_bar_says_so(int count, float top, float place, float size)
    {
        view.SetDragAmount(0, 1, true);
        Fill(count);
        view.PullBack();
        Frames(1);
        Assert.Equal((top, place, size), (Top, bar.value, bar.barSize));
    }

    [Fact]
    public void A_finger_pulls_the_list_by_its_cells()
    {
        view.ResetPosition();
        var pointer = world.Service<PointerEvents>();
        // After the reset the first cell spans 30 to 50, so the press at 40 lands on it. The move
        // by 30 lifts Top from 50 to 80, 0.3 of the way.
        pointer.Add(new(0, new(50, 40), true));
        pointer.Add(new(0, new(50, 70), true));
        Frames(1);
        Assert.True(view.touched);
        Assert.Equal(80, Top);
        Assert.Equal(0.3f, bar.value, 3);
        pointer.Add(new(0, new(50, 70), false));
        Frames(100);
        Assert.False(view.touched);
        Assert.InRange(Top, 81, 150); // it glided on
        Assert.Equal(default, ClipInWindow);

        // This pulls the list past its start; after the release it springs back to 50.
        pointer.Add(new(0, new(50, 0), true));
        pointer.Add(new(0, new(50, -400), true));
        pointer.Add(new(0, new(50, -400), false));
        Frames(1);
        Assert.InRange(Top, -500, 49);
        Frames(100);
        Assert.Equal(50, Top, 1);
    }

    /// <summary>
    /// Counts the messages that the button sends when a press on it counts as a click.
    /// </summary>
    sealed class Window : Component
    {
        public int presses;
        public void OnGetPressMessageOver(SceneObject pressed) => presses++;
    }

    [Theory]
    [InlineData(10, 0)]
    [InlineData(3, 1)] // there is nothing to scroll
    public void A_list_is_pulled_by_its_buttons_which_then_do_nothing(int count, int presses)
    {
        Fill(count);
        view.ResetPosition();
        var window = new SceneObject("window").Add<Window>();
        // The button's box of 100 x 100 covers both the press and the release, so only the pull
        // can keep the click from counting. With three cells the list cannot move, and the same
        // gesture is a click.
        var button = new SceneObject("Buy", cells[1]) { Position = new(0, 0, -1) };
        button.Add<BoxCollider>().size = new(100, 100, 1);
        button.Add<MobUIClickButton>().mSendMessageObj = window.Owner;
        var pointer = world.Service<PointerEvents>();
        pointer.Add(new(0, new(50, 0), true));
        pointer.Add(new(0, new(50, 40), true));
        Frames(1);
        Assert.Equal(presses == 0, Top > 50);
        pointer.Add(new(0, new(50, 40), false));
        Frames(1);
        Assert.Equal(presses, window.presses);
    }

    /// <summary>
    /// At 1.2 the cell is 24 high and its top lies 2 units above the view, at 0.8 it falls 2 short.
    /// The panel must not take either for a list to be pulled back into place.
    /// </summary>
    [Theory]
    [InlineData(10, 1.2f)]
    [InlineData(10, 0.8f)]
    [InlineData(3, 1.2f)]
    [InlineData(3, 0.8f)]
    public void A_cell_that_changes_its_size_under_the_finger_leaves_the_list_where_it_is(int count, float size)
    {
        Fill(count);
        view.ResetPosition();
        var pointer = world.Service<PointerEvents>();
        pointer.Add(new(0, new(50, 40), true));
        Frames(1);
        cells[0].Scale = new(size, size, 1);
        pointer.Add(new(0, new(50, 40), false));
        Frames(1);
        cells[0].Scale = Vector3.One;
        Frames(100);
        Assert.Equal(50, Top);
    }

    [Fact]
    public void A_finger_goes_on_pulling_a_list_that_is_filled_anew()
    {
        var pointer = world.Service<PointerEvents>();
        view.ResetPosition();
        pointer.Add(new(0, new(50, 40), true));
        Frames(1);
        // This destroys the cell on which the press began. The pull belongs to the view, so the
        // next move still adds its 30.
        Fill(12);
        pointer.Add(new(0, new(50, 70), true));
        Frames(1);
        Assert.Equal((true, 80f), (view.touched, Top));
        pointer.Add(new(0, new(50, 70), false));
        Frames(1);
        Assert.False(view.touched);
    }

    [Theory]
    [InlineData(3, 0)]
    [InlineData(10, 1)]
    public void The_first_picture_shows_a_bar_only_where_there_is_something_to_scroll(int count, float opacity)
    {
        Fill(count);
        // One millisecond is too short for a fade, so the bar must have its final opacity from the
        // first frame.
        world.Frame(0.001f);
        Assert.Equal(opacity, bar.alpha);
    }

    [Fact]
    public void Bars_fade_as_their_condition_says()
    {
        // A press brings the bar up within 0.2 s. After the release it stays full for about 3 s:
        // at 2.98 s it is still 1, at 3.18 s it is part way down and at 3.58 s it is gone.
        view.ResetPosition();
        view.showScrollBars = UIDraggablePanel.ShowCondition.WhenDragging;
        view.CloseScrollBar();
        Frames(10);
        Assert.Equal(0, bar.alpha);
        view.OnPress(true);
        Frames(10);
        Assert.Equal(1, bar.alpha);
        view.OnPress(false);
        Frames(149); // 2.98 s
        Assert.Equal(1, bar.alpha);
        Frames(10);
        Assert.InRange(bar.alpha, 0.3f, 0.6f);
        Frames(20);
        Assert.Equal(0, bar.alpha);

        view.showScrollBars = UIDraggablePanel.ShowCondition.OnlyIfNeeded;
        Frames(10);
        Assert.Equal(1, bar.alpha);
        // Two cells fit the view, so the bar is no longer needed and fades without any further
        // call.
        Fill(2);
        Frames(20);
        Assert.Equal(0, bar.alpha);
    }

    /// <summary>
    /// One notch moves the list by 80 units, from 50 to 130. Five would move it by 400 and are cut
    /// at the end, and nine back are cut at the start. At x = 400 the pointer is off the cells and
    /// nothing moves.
    /// </summary>
    [Fact]
    public void The_wheel_scrolls_the_list_under_the_pointer_and_stops_at_its_ends()
    {
        view.ResetPosition();
        void Turn(float notches, float x = 50)
        {
            world.Service<PointerEvents>().Add(new(0, new(x, 5), Down: false, notches));
            Frames(1);
        }
        Turn(1, x: 400);
        Assert.Equal(50, Top);
        Turn(1);
        Assert.Equal(130, Top);
        Turn(5);
        Assert.Equal(-50, Bottom);
        Turn(-9);
        Assert.Equal(50, Top);
    }
}
