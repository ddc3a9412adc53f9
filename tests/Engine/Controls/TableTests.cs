using System.Numerics;
using Veloria.Engine;

namespace Veloria.Tests.Engine.Controls;

public sealed class TableTests : IDisposable
{
    readonly World world = new();
    readonly UITable table = new SceneObject("table").Add<UITable>();
    public void Dispose() => world.Dispose();

    /// <summary>A cell whose widget reaches right and down from a point in it.</summary>
    static SceneObject Cell(SceneObject parent, float width, float height, float left = 0)
    {
        var cell = new SceneObject("cell", parent);
        var sprite = new SceneObject("sprite", cell) { Scale = new(width, height, 1), Position = new(left, 0, 0) }.Add<UISprite>();
        sprite.pivot = Pivot.TopLeft;
        return cell;
    }

    [Fact]
    public void Rows_follow_their_contents()
    {
        (table.columns, table.padding) = (1, new(0, 5));
        foreach (var height in (float[])[20, 40, 30]) Cell(table.Owner, 10, height);
        table.repositionNow = true;
        world.Frame(0.01f);
        Assert.Equal([-5f, -35f, -85f], table.Owner.Children.Select(cell => cell.Position.Y));
        Assert.Equal(120, table.GetOffsetY());
        table.ClearActivedChild();
        table.Reposition();
        Assert.Equal(120, table.GetOffsetY());
    }

    [Fact]
    public void Columns_share_an_origin_and_only_whole_rows_count_as_height()
    {
        table.columns = 2;
        var cells = new[] { Cell(table.Owner, 10, 40, left: -4), Cell(table.Owner, 30, 20), Cell(table.Owner, 50, 30, left: 6) };
        table.Reposition();
        // The first column reaches from -4 to 56.
        Assert.Equal([new(4, 0, 0), new(60, -10, 0), new Vector3(4, -40, 0)], cells.Select(cell => cell.Position));
        Assert.Equal(40, table.yOffset);
        table.columns = 0;
        table.Reposition();
        Assert.Equal(0, table.yOffset);
    }

    [Fact]
    public void A_text_too_long_for_its_place_is_measured_with_its_smaller_letters()
    {
        var labels = new[] { Text.Letters.Label("abcdefghij"), Text.Letters.Label("ab") };
        labels[0].Owner.Add<FitLine>().most = 50;
        foreach (var label in labels) label.Owner.SetParent(table.Owner, keepWorld: false);
        table.Reposition();
        Assert.Equal([25f, 60f], labels.Select(label => label.Owner.Position.X));
    }

    [Theory]
    [InlineData(UIAnchorByChilds.Side.TopLeft, 0, 0)]
    [InlineData(UIAnchorByChilds.Side.Center, -50, 20)]
    [InlineData(UIAnchorByChilds.Side.BottomRight, -100, 40)]
    public void An_anchor_takes_a_side_of_the_content(UIAnchorByChilds.Side side, float x, float y)
    {
        var anchor = new SceneObject("anchor") { Position = new(7, 8, 9) }.Add<UIAnchorByChilds>();
        var child = Cell(anchor.Owner, 100, 40);
        child.Position = new(500, 500, 0);
        anchor.side = side;
        anchor.Reposition();
        Assert.Equal(new Vector3(7 + x, 8 + y, 9), child.WorldPosition);
    }
}
