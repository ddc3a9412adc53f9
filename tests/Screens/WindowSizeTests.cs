using System.Numerics;
using Veloria.Engine;
using Veloria.Engine.Raylib;

namespace Veloria.Tests.Screens;

[Collection("window")]
public class WindowSizeTests(WindowThread windows)
{
    static readonly Color Red = new(1, 0, 0), Green = new(0, 1, 0);

    // The window space is 640 high, 768 where the window is narrow; places count from the middle.
    [Theory]
    [InlineData(1136, 640, 1)]
    [InlineData(1920, 1080, 1080 / 640f)]
    [InlineData(1024, 768, 1)]
    [InlineData(1600, 640, 1)]
    [InlineData(640, 480, 480 / 768f)]
    [InlineData(960, 1080, 960 / 1024f)] // never less than 1024 across
    [InlineData(960, 640, 960 / 1024f)]
    public void A_sprite_and_a_letter_stand_where_the_window_space_says(int width, int height, float scale)
    {
        var picture = windows.Show(width, height, () =>
        {
            Shapes.Camera(WindowSpace.SizeFor(width, height).Y / 2);
            Shapes.Put(new(-200, 100, 0), new(120, 60), Red);
            Letter(new(150, -50, 0), 100);
        });

        var patch = picture.Find(Red);
        var expected = (Left: width / 2 - 260 * scale, Top: height / 2 - 130 * scale, Right: width / 2 - 140 * scale, Bottom: height / 2 - 70 * scale);
        picture.Check(Near(patch.Left, expected.Left) && Near(patch.Top, expected.Top) && Near(patch.Right, expected.Right) && Near(patch.Bottom, expected.Bottom),
            $"The patch is at {patch}, not at {expected}.");

        // An upright letter is as high as the font says, and its strokes are sharp whatever the scale.
        var letter = picture.Find(Green, 0.5f);
        picture.Check(Near((letter.Bottom - letter.Top) / scale, 73, 3), $"The H is {letter.Bottom - letter.Top} pixels high.");
        picture.Check(Near((letter.Left + letter.Right) / 2f, width / 2 + 150 * scale, 4 * scale), $"The H lies from {letter.Left} to {letter.Right}.");
        var soft = Enumerable.Range(letter.Left - 3, letter.Right - letter.Left + 6).Count(x => picture[x, letter.Top + 4].G is > 0.1f and < 0.9f);
        picture.Check(soft <= 4, $"{soft} pixels of one row are neither letter nor ground.");
    }

    static bool Near(float a, float b, float most = 1.01f) => MathF.Abs(a - b) <= most;

    static void Letter(Vector3 at, float size)
    {
        var store = new AssetStore(AssetStore.BuiltFolder);
        WidgetAssets.Provide(store);
        var label = new SceneObject("letter") { Position = at, Scale = new(size, size, 1) }.Add<UILabel>();
        (label.font, label.text, label.color) = (store.Load<UIFontSet>("Fonts/Main"), "H", Green);
    }

    [Fact]
    public void A_window_that_is_resized_shows_its_scene_at_the_new_size()
    {
        var picture = windows.Show(1136, 640, () =>
        {
            Shapes.Camera();
            Shapes.Put(default, new(320, 320), Red);
        }, resize: (1600, 900));
        Assert.Equal((1600, 900), (picture.Width, picture.Height));
        var patch = picture.Find(Red);
        picture.Check(Near(patch.Right - patch.Left, 450) && Near(patch.Left, 575), $"The patch is at {patch}.");
    }

    [Theory]
    [InlineData(1920, 1080, 1136, 640, 1136, 640)]
    [InlineData(1024, 768, 1136, 640, 1024, 640)]
    [InlineData(1366, 768, 1704, 960, 1366, 691)] // enlarged by the desktop's scale
    [InlineData(0, 0, 1136, 640, 1136, 640)]      // the screen is unknown
    public void A_window_is_no_larger_than_its_screen(int roomWidth, int roomHeight, int width, int height, int expectedWidth, int expectedHeight) =>
        Assert.Equal(new(expectedWidth, expectedHeight), GameWindow.SizeWithin(new(roomWidth, roomHeight), new(width, height)));

    [Theory]
    [InlineData(1136, 640, 100, 50, -468, 270)]
    [InlineData(1920, 1080, 1920 / 2, 1080 / 4, 0, 160)]
    [InlineData(1024, 768, 1024 / 2 + 100, 768 / 2 + 100, 100, -100)]
    [InlineData(640, 480, 0, 480 / 2, -512, 0)]
    public void The_pointer_is_where_the_player_sees_it(int width, int height, int x, int y, float expectedX, float expectedY)
    {
        var at = windows.Run(width, height, (world, window) =>
        {
            var pointer = world.Service<PointerEvents>();
            SpinWait.SpinUntil(() =>
            {
                Raylib_cs.Raylib.SetMousePosition(x, y);
                window.Frame(1 / 45f);
                return Vector2.Distance(pointer.Position, new(expectedX, expectedY)) <= 1;
            }, TimeSpan.FromSeconds(20));
            return pointer.Position;
        });
        Assert.True(Vector2.Distance(at, new(expectedX, expectedY)) <= 1, $"The pointer is at {at}.");
    }
}
