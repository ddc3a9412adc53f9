/*
 * Checks how a grid places its cells, makes them from a template, takes them from a pool, and
 * removes or culls them. The template is inactive and stands at an odd place, so a test can see
 * whether a cell was shown and whether it was placed. Clearing with setPool parks cells in the
 * pool for later use, but only once Pool has added the pool object and run a frame. Culling
 * instead takes cells off the grid, which still knows them by name.
 */
using System.Numerics;
using Veloria.Engine;

namespace Veloria.Tests.Engine.Controls;

public sealed class GridTests : IDisposable
{
    readonly World world = new();
    readonly UIGrid grid = new SceneObject("grid").Add<UIGrid>();
    readonly SceneObject template = new("template") { Active = false, Position = new(3, 4, 5) };

    public GridTests() => new SceneObject("icon", template).Add<UISprite>();
    public void Dispose() => world.Dispose();

    /// <summary>
    /// The frame is needed: the pool works only after it has started.
    /// </summary>
    void Pool()
    {
        new SceneObject("start").Add<GameObjPool>();
        world.Frame(0.01f);
    }

    /// <summary>
    /// The last two numbers are cells, multiplied by 10 and 100 below. Horizontal with 3 across and
    /// 2 down fills a page with 6, so index 6 starts the next page at column 3. Vertical puts 7 in
    /// column 7 / 3 = 2, row 7 % 3 = 1. HorizontalCenter spreads 4 columns from -1.5 to 1.5, and
    /// HorizontalToLeft counts down from 3.
    /// </summary>
    [Theory]
    [InlineData(UIGrid.Arrangement.Horizontal, 3, 2, 6, 3, 0)]
    [InlineData(UIGrid.Arrangement.Horizontal, 3, 2, 5, 2, -1)]
    [InlineData(UIGrid.Arrangement.Vertical, 3, 2, 7, 2, -1)]
    [InlineData(UIGrid.Arrangement.HorizontalCenter, 4, 0, 0, -1.5f, 0)]
    [InlineData(UIGrid.Arrangement.HorizontalCenter, 4, 0, 7, 1.5f, -1)]
    [InlineData(UIGrid.Arrangement.HorizontalToLeft, 4, 0, 0, 3, 0)]
    [InlineData(UIGrid.Arrangement.HorizontalToLeft, 4, 0, 5, 2, -1)]
    [InlineData(UIGrid.Arrangement.VerticalCenter, 5, 0, 0, 0, 2)]
    public void Grid_places_cells_by_arrangement_and_direction(UIGrid.Arrangement arrangement, int line, int column, int index, float x, float y)
    {
        (grid.arrangement, grid.maxPerLine, grid.maxPerColumn, grid.cellWidth, grid.cellHeight) = (arrangement, line, column, 10, 100);
        // The template itself serves as the cell. Its z of 5 must become 0, so all three
        // coordinates are set.
        grid.PosChild(index, template);
        Assert.Equal(new Vector3(x * 10, y * 100, 0), template.Position);
        // Turning the direction round mirrors y only.
        grid.arrangementDir = UIGrid.ArrangementDir.BottomToTop;
        grid.PosChild(index, template);
        Assert.Equal(-y * 100, template.Position.Y, 1e-3f);
    }

    [Fact]
    public void Only_counted_children_take_a_place()
    {
        (grid.maxPerLine, grid.sorted) = (9, true);
        // "display" and the inactive "off" keep their -1. Names are sorted as text, so "10" comes
        // before "9" and gets the first place. The width of 400 is two cells of 200.
        foreach (var name in (string[])["9", "display", "10", "off"]) new SceneObject(name, grid.Owner) { Position = new(-1, 0, 0) };
        grid.Owner.Child("off")!.Active = false;
        world.Frame(0.01f);
        Assert.Equal([200f, -1f, 0f, -1f], grid.Owner.Children.Select(child => child.Position.X));
        Assert.Equal(400, grid.width);
        // 0 means a line without limit, so "9" stays in the second place.
        grid.maxPerLine = 0;
        grid.Reposition();
        Assert.Equal(200, grid.Owner.Child("9")!.Position.X);
        grid.arrangement = UIGrid.Arrangement.VerticalCenter;
        grid.Reposition();
        Assert.Equal(3, grid.maxPerLine); // decoration counts here
    }

    [Fact]
    public void Cells_that_come_out_of_sight_get_their_places_when_the_grid_is_shown()
    {
        (grid.maxPerLine, grid.cellWidth) = (9, 100);
        world.Frame(0.01f);
        // The cells are made and Reposition is called while the grid is hidden. The places must
        // not be lost: they are seen once the grid is shown and a frame has run.
        grid.Owner.Active = false;
        for (var i = 0; i < 2; i++) grid.AddChildFromTemplate(template, forcecreate: true);
        grid.Reposition();
        grid.Owner.Active = true;
        world.Frame(0.01f);
        Assert.Equal([0f, 100f], grid.Owner.Children.Select(static cell => cell.Position.X));
    }

    [Fact]
    public void A_name_is_made_once_and_a_new_cell_keeps_its_own_place()
    {
        // "a/b" is one name, not a path to a child. isAlpha starts the cell at alpha 0, and the
        // cell is active although its template isn't.
        var cell = grid.AddChildFromTemplate(template, "a/b", isAlpha: true);
        Assert.Equal((true, new Vector3(3, 4, 5), 0f), (cell.ActiveInScene, cell.Position, cell.GetBelow<UISprite>()!.alpha));
        // An existing cell is also found when hidden, and stays hidden. forcecreate makes a second
        // one of the same name.
        cell.Active = false;
        Assert.Same(cell, grid.AddChildFromTemplate(template, "a/b"));
        Assert.False(cell.Active);
        Assert.NotSame(cell, grid.AddChildFromTemplate(template, "a/b", forcecreate: true));
    }

    [Fact]
    public void Parked_cells_come_back_oldest_first_and_as_they_were()
    {
        Pool();
        var first = grid.AddChildFromTemplatePool(template, "1");
        var second = grid.AddChildFromTemplatePool(template, "2");
        var plain = grid.AddChildFromTemplate(template, "3");
        // Set to show that a parked cell isn't cleaned: whoever takes it from the pool has to fill
        // it in again.
        first.GetBelow<UISprite>()!.spriteName = "left over";
        grid.ClearActivedChild(true, setPool: true);
        Assert.Empty(grid.Owner.Children);
        world.Frame(0.01f);
        // Only cells that came from the pool are parked, alive but hidden. "3" was made without it
        // and is destroyed.
        Assert.Equal((true, true, false, false), (first.Alive, second.Alive, plain.Alive, first.ActiveInScene));
        // Destroyed while parked, so the pool has to skip it when it hands out the next cell.
        second.Destroy();
        world.Frame(0.01f);
        var again = grid.AddChildFromTemplatePool(template, "4");
        Assert.Same(first, again);
        Assert.Equal(("4", "left over", true), (again.Name, again.GetBelow<UISprite>()!.spriteName, again.ActiveInScene));
        Assert.NotSame(second, grid.AddChildFromTemplatePool(template, "5"));
    }

    [Fact]
    public void A_destroyed_template_leaves_the_pool_with_its_parked_cells()
    {
        Pool();
        var other = new SceneObject("other");
        SceneObject[] cells = [grid.AddChildFromTemplatePool(template, "1"), grid.AddChildFromTemplatePool(other, "2")];
        grid.ClearActivedChildImmediate(setPool: true);
        // The pool is keyed by template. Once the template is gone, ClearDead destroys the cells
        // parked under it and leaves those of "other" alone.
        template.DestroyNow();
        GameObjPool.Instance!.ClearDead();
        Assert.Equal([false, true], cells.Select(cell => cell.Alive));
        Assert.Equal([other], GameObjPool.Instance.GameObjDic.Keys);
    }

    [Fact]
    public void Before_the_pool_has_started_cells_are_made_and_destroyed()
    {
        var cell = grid.AddChildFromTemplatePool(template, "1");
        // With no pool to park in, setPool must still get rid of the cell.
        grid.ClearActivedChildImmediate(setPool: true);
        Assert.False(cell.Alive);
        Pool();
        Assert.True(grid.AddChildFromTemplatePool(template, "1").Alive);
    }

    public sealed class Waker : Component
    {
        /// <summary>
        /// Static, so it outlives a test. The test that uses it sets it to 0 first.
        /// </summary>
        public static int Woken { get; set; }
        protected override void Created() => Woken++;
    }

    [Fact]
    public void Clearing_the_grid_of_a_hidden_window_starts_no_components()
    {
        Waker.Woken = 0;
        var window = new SceneObject("window") { Active = false };
        // A component's Created waits until its object is shown. Under a hidden window the counter
        // must stay 0, so clearing may not show the old cell or the grid even for a moment.
        grid.Owner.SetParent(window, keepWorld: false);
        template.Add<Waker>();
        new SceneObject("old", grid.Owner).Add<Waker>();
        grid.ClearActivedChild();
        world.Frame(0.01f);
        Assert.Equal((0, 0), (Waker.Woken, grid.Owner.Children.Count));
    }

    [Fact]
    public void Culling_takes_cells_off_and_brings_them_back_as_they_were()
    {
        var panel = new SceneObject("panel").Add<UIPanel>();
        // Centre and size: the view spans x from 0 to 100, while the cells stand at 0, 100 and
        // 200.
        panel.clipRange = new(50, -50, 100, 100);
        grid.Owner.SetParent(panel.Owner, keepWorld: false);
        (grid.AutoHideUnVisible, grid.maxPerLine, grid.cellWidth, grid.cellHeight) = (true, 9, 100, 100);
        var cells = Enumerable.Range(0, 3).Select(i => grid.AddChildFromTemplate(template, "c" + i)).ToArray();
        var mark = new SceneObject("mark", cells[2]).Add<UISprite>();
        // Disabled by hand, so that it shows whether taking its cell off and bringing it back
        // switches everything on again.
        mark.Enabled = false;
        grid.Reposition();
        grid.UpdateVisibleGameObject(panel);
        Assert.Equal((grid.Owner, grid.Owner, (SceneObject?)null), (cells[0].Parent, cells[1].Parent, cells[2].Parent)); // the second touches the edge
        // A cell that was taken off is still found by its name, otherwise a second "c2" would be
        // made.
        Assert.Same(cells[2], grid.AddChildFromTemplate(template, "c2"));
        // The shift of -200 brings the third cell into view and moves the first one out. The third
        // gets its old place of 200 back.
        grid.Owner.Position = new(-200, 0, 0);
        grid.UpdateVisibleGameObject(panel);
        Assert.Equal((null, grid.Owner, new Vector3(200, 0, 0)), (cells[0].Parent, cells[2].Parent, cells[2].Position));
        Assert.False(mark.Enabled);
        // "c0" is off the grid at this point and is still found and deleted, once.
        Assert.True(grid.DelChildrenWithName("c0"));
        Assert.False(grid.DelChildrenWithName("c0"));
        // Clearing must reach the cells that were taken off too: they have no parent that would
        // destroy them.
        grid.ClearActivedChild(false);
        world.Frame(0.01f);
        Assert.DoesNotContain(cells, cell => cell.Alive);
    }
}
