using Veloria.Engine;
using Veloria.Engine.Raylib;

namespace Veloria.Tests.Screens;

[Collection("window")]
public class FlatTests(WindowThread windows)
{
    static readonly Color Red = new(1, 0, 0), Green = new(0, 1, 0), Blue = new(0, 0, 1);

    [Fact]
    public void Clip_areas_within_each_other_leave_what_all_of_them_hold()
    {
        var picture = windows.Show(1136, 640, () =>
        {
            Shapes.Camera();
            var panel = new SceneObject("panel") { Position = new(100, 0, 0) };
            var list = new SceneObject("list", panel) { Position = new(50, 50, 0) };
            var outer = new ClipArea(panel) { Size = new(200, 200) };
            Shapes.Put(default, new(800, 600), Red).Clip = new ClipArea(list) { Size = new(200, 200), Outer = outer };
            Shapes.Put(new(-400, 0, 0), new(100, 100), Green);
        });
        // Panel: 0..200 across and -100..100 up; list: 50..250 and -50..150.
        Assert.Equal((568 + 50, 320 - 100, 568 + 200, 320 + 50), picture.Find(Red));
        Assert.Equal((568 - 450, 320 - 50, 568 - 350, 320 + 50), picture.Find(Green));
    }

    [Fact]
    public void Half_clear_pieces_mix_with_what_lies_behind_them()
    {
        var clear = new Texture("half", 2, 2) { Pixels = [.. Enumerable.Repeat<byte[]>([255, 0, 0, 128], 4).SelectMany(static p => p)] };
        var picture = windows.Show(1136, 640, () =>
        {
            Shapes.Camera(background: Blue);
            Shapes.Put(new(-100, 0, 0), new(100, 100), Color.White).material = new("Widget") { MainTexture = clear };
            Shapes.Put(new(100, 0, 0), new(100, 100), new(1, 1, 1, 0.5f)).material = new("Additive") { MainTexture = clear };
            var grey = Shapes.Put(new(300, 0, 0), new(100, 100), Green).material = new("Widget");
            grey.SetFloat("_Gray", 1);
        });
        picture.Is(new(0.5f, 0, 0.5f), 468, 320);
        picture.Is(new(0.25f, 0, 1), 668, 320);
        picture.Is(new(0.59f, 0.59f, 0.59f), 868, 320);
    }

    [Fact]
    public void A_stored_picture_comes_out_as_it_was_saved()
    {
        // Smooth runs make the writer use every way of storing a row.
        var stored = Picture.Png(256, 256, static (x, y) => new(x / 255f, y / 255f, MathF.Abs(x - y) / 255f, y < 128 ? 1 : 0.5f));
        var picture = windows.Show(1136, 640, () =>
        {
            Shapes.Camera();
            Shapes.Put(default, new(256, 256), Color.White).material = new("Widget") { MainTexture = new("saved.png", 256, 256) { File = () => new MemoryStream(stored) } };
        });
        foreach (var (x, y) in ((int, int)[])[(0, 0), (255, 0), (100, 127), (30, 200), (255, 255)])
        {
            var opacity = y < 128 ? 1 : 0.5f;
            picture.Is(new(x / 255f * opacity, y / 255f * opacity, MathF.Abs(x - y) / 255f * opacity), 440 + x, 192 + y);
        }
    }

    [Fact]
    public void A_thin_line_stays_whole_in_a_picture_that_is_drawn_at_a_third_of_its_size()
    {
        const int Side = 240, Shown = Side / 3;
        var pixels = new byte[Side * Side * 4];
        Array.Fill(pixels, (byte)255);
        for (var y = 0; y < Side; y++) pixels.AsSpan((y * Side + 10 + y * 9 / 10) * 4, 3).Clear();
        var line = new Texture("line", Side, Side) { Pixels = pixels, OftenShrunk = true };
        var picture = windows.Show(1136, 640, () =>
        {
            Shapes.Camera();
            Shapes.Put(default, new(Shown, Shown), Color.White).material = new("Widget") { MainTexture = line };
        });
        for (var y = 1; y < Shown - 1; y++)
        {
            var darkest = Enumerable.Range(0, Shown).Min(x => picture[568 - Shown / 2 + x, 320 - Shown / 2 + y].G);
            picture.Check(darkest < 0.9f, $"The line is broken in row {y}.");
        }
    }

    [Fact]
    public void Pictures_unseen_for_long_make_room_and_come_back_when_shown()
    {
        const int Side = 4096, Count = 8, SecondAndMore = 50;
        var pixels = new byte[Side * Side * 4];
        System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(pixels.AsSpan()).Fill(Green.Packed);
        var shown = new Texture("always", 1, 1) { Pixels = [255, 0, 0, 255] };
        var expected = new Texture("soon", 1, 1) { Pixels = [255, 0, 0, 255] };
        var large = Enumerable.Range(0, Count).Select(i => new Texture($"large {i}", Side, Side) { Pixels = pixels }).ToArray();

        var (kept, letGo, picture) = windows.Run(1136, 640, (_, window) =>
        {
            Shapes.Camera();
            IPictureUploader uploader = window.Painter;
            uploader.Expect(new("Widget") { MainTexture = expected });
            uploader.UploadExpected();
            Shapes.Put(new(-100, 0, 0), new(100, 100), Color.White).material = new("Widget") { MainTexture = shown };
            var changing = Shapes.Put(new(100, 0, 0), new(100, 100), Color.White);
            object? first = null;
            foreach (var texture in large)
            {
                changing.material = new("Widget") { MainTexture = texture };
                for (var i = 0; i < SecondAndMore; i++) window.Frame(GameWindow.UsualStep);
                first ??= shown.Handle;
            }
            var letGo = large.Count(static texture => texture.Handle == null);
            changing.material = new("Widget") { MainTexture = large[0] };
            window.Draw();
            var (screen, width, height) = window.Painter.ReadScreen();
            return (shown.Handle == first, letGo, new Picture(screen, width, height));
        });
        Assert.True(kept, "What is on the screen was let go.");
        Assert.True(expected.Handle != null, "What was uploaded ahead was let go before anybody saw it.");
        Assert.InRange(letGo, 1, Count - 1);
        picture.Is(Red, 468, 320);
        picture.Is(Green, 668, 320);
    }

    [Fact]
    public void A_picture_repeats_and_moves_as_its_material_says()
    {
        var halves = new Texture("halves", 2, 1) { Pixels = [255, 0, 0, 255, 0, 255, 0, 255], Smooth = false, Wrap = Wrap.Repeat };
        var picture = windows.Show(1136, 640, () =>
        {
            Shapes.Camera();
            var twice = Shapes.Put(default, new(400, 100), Color.White).material = new("Effect") { MainTexture = halves };
            twice.SetTiling(Material.Main, new(2, 1, 0.5f, 0));
        });
        // Two repeats, begun in the middle: green, red, green, red.
        for (var i = 0; i < 4; i++) picture.Is(i % 2 == 0 ? Green : Red, 568 - 150 + i * 100, 320);
    }

    [Fact]
    public void Unknown_shader_or_missing_picture_is_drawn_plainly_and_logged_once()
    {
        var said = new List<string>();
        void Hear(LogLevel level, string line) { lock (said) said.Add(line); }
        Log.Written += Hear;
        try
        {
            var picture = windows.Show(1136, 640, () =>
            {
                Shapes.Camera();
                Shapes.Put(new(-100, 0, 0), new(100, 100), Color.White).material = new("Nonsense");
                Shapes.Put(new(100, 0, 0), new(128, 128), Color.White).material = new("Widget") { MainTexture = new("torn.png", 64, 64) { File = static () => new MemoryStream([1, 2, 3]) } };
            }, frames: 5);
            picture.Is(new(1, 0, 1), 468, 320);
            picture.Check(picture.Find(new(1, 0, 1)).Right > 668, "The broken picture should show a checker.");
        }
        finally { Log.Written -= Hear; }
        Assert.Single(said, line => line.Contains("Nonsense"));
        Assert.Single(said, line => line.Contains("torn.png"));
    }

    /// <summary>Leads the picture through one of half the size.</summary>
    sealed class HalfSizePass : ScreenPass
    {
        public override void Render(IImagePainter painter, Texture source, Texture destination)
        {
            var half = painter.Take(source.Width / 2, source.Height / 2);
            painter.Copy(source, half);
            painter.Copy(half, destination);
            painter.Release(half);
        }
    }

    [Fact]
    public void A_pass_over_the_whole_picture_keeps_its_place_and_spares_later_cameras()
    {
        var picture = windows.Show(1136, 640, () =>
        {
            Shapes.Camera(background: Blue).Owner.Add<HalfSizePass>();
            Shapes.Put(new(-200, 100, 0), new(200, 100), Red);
            var front = new SceneObject("front").Add<Camera>();
            (front.Order, front.Layers) = (1, 1 << 3);
            Shapes.Put(new(300, -100, 0), new(100, 50), Green).Owner.Layer = 3;
        });
        picture.Is(Red, 368, 220);
        picture.Is(Blue, 368, 420);
        Assert.Equal((568 + 250, 320 + 75, 568 + 350, 320 + 125), picture.Find(Green));
    }
}
