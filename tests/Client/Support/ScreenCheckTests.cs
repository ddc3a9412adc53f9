using System.Numerics;
using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client.Support;

public sealed class ScreenCheckTests : IDisposable
{
    const string Long = "A line that is about five hundred units long";

    readonly HeadlessGame game = new();
    readonly SceneObject window = new("Sample", UIManager.UIManagerObj);

    public void Dispose() => game.Dispose();

    SceneObject Label(string text, float x = 0, float y = 0, bool free = false, SceneObject? parent = null)
    {
        var thing = new SceneObject("label", parent ?? window) { Position = new(x, y, 0), Scale = new(24, 24, 1) };
        var font = game.Assets.Load<UIFontSet>("Fonts/Main");
        if (free) (thing.GetOrAdd<UIDynLabel>().font, thing.GetOrAdd<UIDynLabel>().text) = (font, text);
        else (thing.GetOrAdd<UILabel>().font, thing.GetOrAdd<UILabel>().text) = (font, text);
        return thing;
    }

    void Plate(float width, float height = 60, float z = 0, string sprite = "card")
    {
        var plate = new SceneObject("plate", window) { Position = new(0, 0, z), Scale = new(width, height, 1) }.Add<UISlicedSprite>();
        plate.SetPicture("UIAtlas", sprite);
    }

    List<string> Problems(Action? meanwhile = null)
    {
        game.Step();
        var check = new ScreenCheck();
        meanwhile?.Invoke();
        game.Step();
        return check.Problems();
    }

    void Finds(string? problem)
    {
        if (problem == null) Assert.Empty(Problems());
        else Assert.Contains(problem, Assert.Single(Problems()));
    }

    [Theory]
    [InlineData(Long, 700, 60, null)]
    [InlineData(Long, 200, 60, "beyond its plate")]
    [InlineData("12/30", 200, 8, null)]
    [InlineData("one\ntwo\nthree\nfour", 200, 60, "beyond its plate")]
    public void Text_stays_on_its_plate(string text, float width, float height, string? problem)
    {
        Plate(width, height);
        Label(text);
        Finds(problem);
    }

    [Theory]
    [InlineData(1136, 640, 290, false, null)]
    [InlineData(1024, 768, 290, false, "beyond the screen")]
    [InlineData(1136, 640, 400, true, "beyond the screen")]
    [InlineData(1136, 640, 3000, false, null)]
    public void Text_stays_on_the_screen_or_wholly_off_it(int width, int height, float x, bool free, string? problem)
    {
        game.World.Service<WindowSpace>().Resize(width, height);
        UIManager.Instance.UICamera!.OrthoSize = height / 2;
        Label(Long, x, free: free);
        Finds(problem);
    }

    [Theory]
    [InlineData(0, 100, null)]
    [InlineData(100, 0, "beyond the edge of its list")]
    public void A_list_may_cut_its_text_only_where_it_scrolls(float x, float y, string? problem)
    {
        var list = new SceneObject("list", window);
        list.Add<UIPanel>().clipRange = new(0, 0, 200, 200);
        list.Add<UIDraggablePanel>().Enabled = false;
        Label("Short", x, y, parent: list);
        Finds(problem);
    }

    [Theory]
    [InlineData(-8, false, "overlap")]
    [InlineData(-8, true, "overlap")]
    [InlineData(24, false, null)]
    public void Overlapping_texts_are_reported(float y, bool free, string? problem)
    {
        Label(Long, free: free);
        Label("Another", 60, y);
        Finds(problem);
    }

    [Fact]
    public void Overlap_with_a_hidden_or_moving_text_is_not_reported()
    {
        Label(Long);
        var other = Label("Another");
        Assert.Empty(Problems(meanwhile: () => other.Position += Vector3.UnitY));
        Plate(800, z: -5);
        other.Position = new(0, 0, -6);
        Finds(null);
    }

    [Theory]
    [InlineData("Pay _Num gold?", false, "'_Num'")]
    [InlineData("Lv._Level", true, "'_Level'")]
    [InlineData("{0} left", false, "'{0}'")]
    public void Placeholders_are_found(string text, bool free, string problem)
    {
        Label(text, free: free);
        Finds(problem);
    }

    [Fact]
    public void A_missing_sprite_is_named_with_its_object()
    {
        LogWatch.Expect("no picture 'nothing'");
        Plate(100, sprite: "nothing");
        Finds("Sample/plate shows nothing");
    }
}
