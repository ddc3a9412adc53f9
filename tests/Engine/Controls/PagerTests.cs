using System.Numerics;
using Veloria.Engine;

namespace Veloria.Tests.Engine.Controls;

public sealed class PagerTests : IDisposable
{
    readonly World world = new();
    readonly SceneObject content = new("content");
    public void Dispose() => world.Dispose();

    void Run(int frames, float seconds = 0.02f)
    {
        for (var i = 0; i < frames; i++) world.Frame(seconds);
    }

    MobUIDrag Area(int pages)
    {
        var thing = new SceneObject("area") { Active = false };
        thing.Add<UIPanel>().clipRange = new(0, 0, 600, 300);
        var area = thing.Add<MobUIDrag>();
        (area.mPageNum, area.mMoveObject, area.mDots) = (pages, content, new("dots"));
        new SceneObject("dot", area.mDots).Add<UISprite>();
        new SceneObject("old", area.mDots).Add<UISprite>();
        thing.Active = true;
        area.UpdateCurSlot(pages);
        return area;
    }

    [Theory]
    [InlineData(-700, -600, 1)]
    [InlineData(80, 0, 0)]
    [InlineData(-5000, -1200, 2)]
    [InlineData(-900, -600, 1)] // half way
    public void The_area_glides_to_the_nearest_page(float from, float to, int page)
    {
        var area = Area(3);
        content.Position = new(from, 5, 0);
        Run(1);
        Assert.Equal(Math.Abs(from - to) <= 50 ? to : from + 50 * Math.Sign(to - from), content.Position.X);
        Run(100);
        Assert.Equal((new Vector3(to, 5, 0), page), (content.Position, area.mCurPageNumber));
        Assert.Equal(page + 1, area.mDotSprDict.Single(dot => dot.Value.spriteName == "分页点").Key);
    }

    [Fact]
    public void Buttons_change_pages_up_to_the_ends()
    {
        var area = Area(2);
        foreach (var (next, page) in (ReadOnlySpan<(bool, int)>)[(false, 0), (true, 1), (true, 1), (false, 0)])
        {
            area.OnClickChangePage(next);
            Run(30);
            Assert.Equal((page, -600f * page, -1), (area.mCurPageNumber, content.Position.X, area.mIsBtnMove));
        }
        Assert.Equal([-30f, 0f], area.mDotSprDict.Values.Select(dot => dot.Owner.Position.X));
    }

    [Fact]
    public void A_finger_moves_the_area_and_holds_it()
    {
        var area = Area(3);
        area.OnPress(true);
        area.OnDrag(new(-100, 40));
        Run(5);
        Assert.Equal(new Vector3(-150, 0, 0), content.Position);
    }

    MobUITauch Pager(bool vertical = false, int pages = 3)
    {
        var thing = new SceneObject("pager") { Active = false };
        thing.Add<UIPanel>().clipRange = new(0, 0, 600, 600);
        var pager = thing.Add<MobUITauch>();
        (pager.mTarget, pager.mPageCount) = (content, pages);
        pager.mDirection = vertical ? MobUITauch.enDirection.ed_vertical : MobUITauch.enDirection.ed_horizontal;
        pager.pageSlot = new SceneObject("marks").Add<UIGrid>();
        new SceneObject("slot", pager.pageSlot.Owner).Add<UISprite>();
        thing.Active = true;
        return pager;
    }

    /// <summary>A finger that moves so far in so many seconds.</summary>
    void Swipe(MobUITauch pager, float by, float seconds)
    {
        var pointer = world.Service<PointerEvents>();
        var from = pointer.Position;
        pager.Owner.Send("OnPress", true);
        if (seconds > 0) Run(10, seconds / 10);
        pointer.Add(new(0, from + new Vector2(by, 0), false));
        Run(1, 0);
        pager.Owner.Send("OnDrag", new Vector2(by, 0));
        pager.Owner.Send("OnPress", false);
    }

    [Theory]
    [InlineData(-200, 0.1f, -1)]
    [InlineData(-200, 1, 0)]
    [InlineData(-1500, 3, -1)] // one page at most
    [InlineData(-1200, 3, -1)] // also when it stops on a page by chance
    [InlineData(300, 0.1f, 0)]
    [InlineData(-350, 0, -1)] // all within one frame
    public void A_swipe_comes_to_rest_on_the_next_page_at_most(float by, float seconds, int page)
    {
        var pager = Pager();
        Swipe(pager, by, seconds);
        Assert.Equal(page, pager.CurPage);
        Run(100);
        Assert.Equal(page * 600f, content.Position.X);
        Assert.Equal("分页点", pager.pageSlot!.Owner.Child(-page + "slot")!.Get<UISprite>()!.spriteName);
    }

    [Fact]
    public void A_finger_stops_the_content_that_is_still_springing()
    {
        var pager = Pager();
        Swipe(pager, -200, 0.1f);
        Run(5);
        pager.Owner.Send("OnPress", true);
        var at = content.Position.X;
        Run(5);
        Assert.Equal(at, content.Position.X);
        pager.Owner.Send("OnPress", false);
        Run(100);
        Assert.Equal(0, content.Position.X % 600);
    }

    [Fact]
    public void Pager_arrows_and_page_marks_follow_the_current_page()
    {
        var pager = Pager(vertical: true);
        (pager.mPromptUp, pager.mPromptDown) = (new SceneObject("up").Add<UISprite>(), new SceneObject("down").Add<UISprite>());
        Assert.True(pager.SwitchToNextPage(5, domove: false));
        Assert.Equal((2, 1200f, true, false), (pager.CurPage, content.Position.Y, pager.mPromptUp.Owner.Active, pager.mPromptDown.Owner.Active));
        pager.SwitchToNextPage(-9, domove: false);
        Assert.Equal((0, 0f, false, true), (pager.CurPage, content.Position.Y, pager.mPromptUp.Owner.Active, pager.mPromptDown.Owner.Active));
        pager.PageCount = 1;
        Assert.Equal(["slot", "0slot"], pager.pageSlot!.Owner.Children.Select(child => child.Name));
    }

    [Fact]
    public void A_map_can_be_dragged_until_its_edges_reach_the_screen()
    {
        var map = new SceneObject("map").Add<MapMove>();
        map.DragObj = map.Owner.Add<DragObject>();
        map.DragObj.target = content;
        map.Owner.Send("OnDrag", new Vector2(500, 0));
        Run(1);
        Assert.Equal(500, content.Position.X); // no limits yet
        map.SetWidth();
        Run(1);
        Assert.Equal((-151, 93, 93f), (map.minX, map.maxX, content.Position.X));
        map.Owner.Send("OnDrag", new Vector2(-900, 0));
        Run(1);
        Assert.Equal(-151, content.Position.X);
    }
}
