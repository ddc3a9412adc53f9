using System.Numerics;
using Veloria.Engine;

namespace Veloria.Tests.Engine.Widgets;

public sealed class WidgetTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    void Frame() => world.Frame(0.02f);

    [Theory]
    [InlineData(Pivot.TopLeft, 0, 0)]
    [InlineData(Pivot.Top, -20, 0)]
    [InlineData(Pivot.Center, -20, 10)]
    [InlineData(Pivot.Right, -40, 10)]
    [InlineData(Pivot.BottomRight, -40, 20)]
    public void A_widget_extends_from_its_pivot(Pivot pivot, float left, float top)
    {
        var sprite = Pictures.Sprite<UISprite>("plain");
        sprite.pivot = pivot;
        Frame();
        Assert.Equal(new(left, top, left + 40, top - 20), sprite.Extent());
        Assert.Equal(left, Bounds.OfWidgets(sprite.Owner, null).Min.X);
    }

    [Fact]
    public void Sprite_changes_with_its_object_colour_and_atlas()
    {
        LogWatch.Expect("no picture 'missing'");
        var group = new SceneObject("group");
        var sprite = Pictures.Sprite<UISprite>("missing", group);
        Frame();
        Assert.True(sprite.Passes.IsEmpty);
        sprite.MakePixelPerfect();
        Assert.Equal(40, sprite.Owner.Scale.X);

        sprite.atlas!.Set(new("missing", default, Vector2.One, new(30, 30)));
        group.Position = new(100, 0, 0);
        Frame();
        Assert.Equal(80, sprite.Extent().X);
        sprite.alpha = 0;
        Frame();
        Assert.True(sprite.Passes.IsEmpty);
        sprite.color = new(1, 0, 0, 255);
        Frame();
        Assert.Equal(new Color(1, 0, 0).Packed, sprite.Passes[0].Quads.Corners[0].Color);
    }

    [Fact]
    public void A_widget_that_was_switched_off_comes_back()
    {
        var dot = Pictures.Sprite<UISprite>("plain");
        Frame();
        dot.Enabled = false;
        Frame();
        Assert.True(dot.Passes.IsEmpty);
        dot.Enabled = true;
        Frame();
        Assert.False(dot.Passes.IsEmpty);
    }

    [Theory]
    [InlineData(100, 10, 90)]
    [InlineData(-100, 10, 90)] // mirrored
    [InlineData(10, 5, 5)] // too narrow for both borders
    public void The_borders_of_a_sliced_sprite_keep_their_size(float width, float first, float last)
    {
        var sprite = Pictures.Sprite<UISlicedSprite>("box", null, 40, 40);
        sprite.pivot = Pivot.TopLeft;
        Frame();
        sprite.Owner.Scale = new(width, 40, 1);
        Frame();
        var cuts = new SortedSet<float>();
        foreach (var corner in sprite.Passes[0].Quads.Corners) cuts.Add(MathF.Round(MathF.Abs(corner.Position.X), 3));
        Assert.Equal(new SortedSet<float> { 0, first, last, MathF.Abs(width) }, cuts);
    }

    [Theory]
    [InlineData(FillDirection.Horizontal, false, 0.25f, 0, 10)]
    [InlineData(FillDirection.Horizontal, true, 0.25f, 30, 10)]
    [InlineData(FillDirection.Vertical, false, 0.25f, 0, 10)]
    [InlineData(FillDirection.Radial, false, 0.25f, 0, 10)] // the upper left quarter
    [InlineData(FillDirection.Radial, true, 0.25f, 20, 10)]
    [InlineData(FillDirection.Radial, false, 0.125f, 0, 5)]
    [InlineData(FillDirection.Radial, false, 0.9f, 0, 36.367f)] // a ray cuts a square's corner less than its side
    [InlineData(FillDirection.Radial, false, 7, 0, 40)]
    [InlineData(FillDirection.Horizontal, false, float.NaN, float.MaxValue, 0)]
    public void A_filled_sprite_shows_its_part(FillDirection direction, bool invert, float amount, float left, float area)
    {
        var sprite = Pictures.Sprite<UIFilledSprite>("box", null, 40, 1);
        sprite.pivot = Pivot.TopLeft;
        (sprite.fillDirection, sprite.invert, sprite.fillAmount) = (direction, invert, amount);
        Frame();
        Assert.Equal(left, sprite.Extent().X, 3);
        var covered = 0f;
        foreach (var pass in sprite.Passes)
            for (var i = 0; i < pass.Quads.Count; i += 4)
                covered += Area(pass.Quads.Corners.Slice(i, 4));
        Assert.Equal(area, covered, 2);
    }

    static float Area(ReadOnlySpan<Corner> piece)
    {
        var twice = 0f;
        for (var i = 0; i < 4; i++)
        {
            Vector3 a = piece[i].Position, b = piece[(i + 1) % 4].Position;
            twice += a.X * b.Y - b.X * a.Y;
        }
        return MathF.Abs(twice) / 2;
    }

    [Fact]
    public void A_copied_texture_widget_has_a_material_of_its_own()
    {
        var texture = new SceneObject("t").Add<UITexture>();
        texture.mainTexture = new("a.png", 4, 4);
        var copy = texture.Owner.Copy().Get<UITexture>()!;
        copy.material!.SetTiling(Material.Main, new(2, 2, 0, 0));
        Assert.Equal(new(1, 1, 0, 0), texture.material!.GetTiling(Material.Main));
        Assert.Same(texture.mainTexture, copy.mainTexture);
    }

    [Fact]
    public void Bounds_hold_active_widgets_in_any_space_even_below_scale_0()
    {
        var window = new SceneObject("window") { Scale = default };
        var cell = new SceneObject("cell", window) { Position = new(7, 0, 0), Scale = new(2, 2, 1) };
        Pictures.Sprite<UISprite>("plain", cell).Owner.Position = new(100, 0, 0);
        Pictures.Sprite<UISprite>("plain", cell).Owner.Active = false;
        Assert.Equal(new(new(80, -10, 0), new(120, 10, 0)), Bounds.OfWidgets(cell));
        Assert.Equal(new(new(167, -20, 0), new(247, 20, 0)), Bounds.OfWidgets(cell, window));
        Assert.Equal(default, Bounds.OfWidgets(new("empty")));
    }

    [Fact]
    public void A_widget_whose_pieces_were_freed_while_hidden_looks_the_same_when_it_shows_again()
    {
        var window = new SceneObject("window");
        Widget[] widgets = [Pictures.Sprite<UISlicedSprite>("box", window), Text.Letters.Label("two words")];
        widgets[1].Owner.SetParent(window, keepWorld: false);
        Frame();
        var before = Array.ConvertAll(widgets, Look);
        foreach (var widget in widgets) widget.FreeHiddenPieces();
        Assert.Equal(before, Array.ConvertAll(widgets, Look)); // they show, so nothing was freed

        window.Active = false;
        foreach (var widget in widgets) widget.FreeHiddenPieces();
        Frame();
        Assert.All(widgets, static widget => Assert.True(widget.Passes.IsEmpty));
        window.Active = true;
        Frame();
        Assert.Equal(before, Array.ConvertAll(widgets, Look));

        static (int, int, Vector4) Look(Widget widget) => (widget.Passes.Length, widget.Passes[0].Quads.Count, widget.Extent());
    }

    [Fact]
    public void Widgets_that_stand_still_cost_no_memory()
    {
        for (var i = 0; i < 150; i++)
        {
            Pictures.Sprite<UISlicedSprite>("box");
            Text.Letters.Label("label " + i);
        }
        var moving = new SceneObject("group");
        var sprite = Pictures.Sprite<UISprite>("plain", moving);
        for (var i = 0; i < 3; i++) Frame();
        Assert.Equal(0, Heap.TakenBy(() =>
        {
            for (var i = 0; i < 50; i++)
            {
                moving.Position = new(i, 0, 0);
                Frame();
            }
        }));
        Assert.Equal(29, sprite.Extent().X);
    }
}
