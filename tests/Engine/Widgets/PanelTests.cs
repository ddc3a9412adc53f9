/*
 * Checks how a UIPanel clips, hides and moves the widgets below it. The constructor gives the
 * shared panel a clip range of 100 x 100 around its centre, so its edges lie at -50 and 50. Tests
 * hang plain sprites of 40 x 20 under it, and after a Frame an empty Passes means that a widget is
 * not shown.
 */
using Veloria.Engine;

namespace Veloria.Tests.Engine.Widgets;

public sealed class PanelTests : IDisposable
{
    readonly World world = new();
    readonly UIPanel panel;

    public PanelTests()
    {
        panel = new SceneObject("panel").Add<UIPanel>();
        panel.clipRange = new(0, 0, 100, 100);
    }

    public void Dispose() => world.Dispose();

    void Frame() => world.Frame(0.02f);

    /// <summary>
    /// The sprite reaches 20 to either side: at 70 its left edge is at 50, just on the panel's
    /// edge, and at 71 it is outside. An empty clip range switches clipping off, so the sprite
    /// shows at both places.
    /// </summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(70, true)] // touches the edge
    [InlineData(71, false)]
    public void A_panel_shows_what_meets_its_clip_rectangle(float x, bool seen)
    {
        var sprite = Pictures.Sprite<UISprite>("plain", panel.Owner);
        sprite.Owner.Position = new(x, 0, 0);
        Frame();
        Assert.Equal(seen, panel.IsVisible(sprite));
        Assert.Equal(seen, !sprite.Passes.IsEmpty);
        panel.clipRange = new(500, 0, 100, 100);
        Frame();
        Assert.True(sprite.Passes.IsEmpty);
        panel.clipRange = default;
        Frame();
        Assert.False(sprite.Passes.IsEmpty);
        Assert.Null(sprite.Clip);
    }

    [Fact]
    public void Widget_is_clipped_by_its_nearest_panel_and_by_the_panels_around_it()
    {
        var inner = new SceneObject("inner", panel.Owner) { Position = new(100, 0, 0) };
        var sprite = Pictures.Sprite<UISprite>("plain", inner);
        Frame();
        Assert.True(sprite.Passes.IsEmpty);
        var added = inner.Add<UIPanel>();
        Frame();
        Assert.False(sprite.Passes.IsEmpty); // freed: it clips nothing
        // With a range of its own the inner panel no longer frees the sprite. It would show it,
        // but the outer one ends at 50 and the sprite begins at 80.
        added.clipRange = new(0, 0, 100, 100);
        Frame();
        Assert.True(sprite.Passes.IsEmpty);
        // Without keepWorld the inner object stays at 100; only the outer panel's clipping falls
        // away.
        inner.SetParent(null, keepWorld: false);
        Frame();
        Assert.False(sprite.Passes.IsEmpty);
    }

    [Fact]
    public void Hidden_cells_come_back_as_they_were()
    {
        var cell = new SceneObject("cell");
        var icon = Pictures.Sprite<UISprite>("plain", cell);
        var dot = Pictures.Sprite<UISprite>("plain", cell);
        var box = icon.Owner.Add<BoxCollider>();
        var pointer = world.Service<PointerEvents>();
        dot.Enabled = false;
        UIPanel.HideWidgets(cell, true);
        // Switching a hidden widget off and on must not bring it back. Hiding is kept apart from
        // Enabled, which is also why dot stays off after the cell returns.
        icon.Enabled = false;
        icon.Enabled = true;
        Frame();
        Assert.True(icon.Passes.IsEmpty && pointer.Find(default) == null);
        UIPanel.HideWidgets(cell, false);
        Frame();
        Assert.False(icon.Passes.IsEmpty);
        Assert.False(dot.Enabled);
        Assert.Same(box.Owner, pointer.Find(default));
    }

    /// <summary>
    /// The content's middle can go as far as the edge less half its size: 50 - 20 = 30 across and
    /// -50 + 10 = -40 down.
    /// </summary>
    [Theory]
    [InlineData(60, 0, 30, 0)]
    [InlineData(0, -200, 0, -40)]
    [InlineData(10, 5, 10, 5)]
    public void KeepInside_moves_content_into_the_panel(float x, float y, float toX, float toY)
    {
        var content = new SceneObject("content", panel.Owner) { Position = new(x, y, 0) };
        Pictures.Sprite<UISprite>("plain", content);
        panel.KeepInside(content);
        Assert.Equal(new(toX, toY, 0), content.Position);
    }
}
