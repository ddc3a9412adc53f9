using Veloria.Engine;

namespace Veloria.Tests.Screens;

[Collection("window")]
public class SolidTests(WindowThread windows)
{
    static readonly Color Red = new(1, 0, 0), Green = new(0, 1, 0), Blue = new(0, 0, 1);

    [Fact]
    public void A_nearer_window_covers_a_model_and_a_farther_one_does_not()
    {
        var picture = windows.Show(1136, 640, () =>
        {
            Shapes.Camera();
            Shapes.Put(new(0, 0, 500), new(600, 300), Green);
            Shapes.Ball(default, 200, Red, Blue);
            Shapes.Put(new(0, -60, -500), new(600, 60), Color.White);
        });
        picture.Is(Green, 568 - 250, 320 - 100);
        picture.Is(Color.White, 568 - 50, 320 + 60);
        picture.Check(picture[568 - 40, 320].R > 0.5f && picture[568 + 40, 320].B > 0.5f, "The ball should show its red half left, its blue half right.");
    }

    [Fact]
    public void A_mirrored_model_shows_its_outside_with_the_sides_exchanged()
    {
        var picture = windows.Show(1136, 640, () =>
        {
            Shapes.Camera();
            Shapes.Ball(default, 200, Red, Blue).Owner.Scale = new(-200, 200, 200);
        });
        picture.Check(picture[568 - 40, 320].B > 0.5f && picture[568 + 40, 320].R > 0.5f, "The halves should have changed places.");
        // From inside the far side would be lit from behind and covered by the outline's dark.
        picture.Check(picture[568 + 40, 280].R > 0.9f, "The lit side should be lit.");
    }

    [Fact]
    public void The_outline_is_as_wide_on_a_small_model_as_on_a_large_one()
    {
        var picture = windows.Show(1136, 640, () =>
        {
            Shapes.Camera(background: Green);
            Shapes.Ball(new(-200, 0, 0), 100, Red, Red, rings: 40);
            Shapes.Ball(new(200, 0, 0), 300, Red, Red, rings: 40);
        });
        int small = Dark(568 - 200 - 50), large = Dark(568 + 200 - 150);
        picture.Check(small is >= 2 and <= 4 && Math.Abs(small - large) <= 1, $"The outlines are {small} and {large} pixels wide.");

        int Dark(int edge) => Enumerable.Range(edge - 8, 16).Count(x => picture[x, 320] is { R: < 0.45f, G: < 0.45f });
    }

    [Fact]
    public void A_halo_surrounds_the_outline_and_stays_behind_the_body()
    {
        var picture = windows.Show(1136, 640, () =>
        {
            Shapes.Camera(background: Green);
            Shapes.Ball(default, 300, Red, Red, rings: 40).OwnMaterial!.SetColor("_Halo", Blue);
        });
        var row = Enumerable.Range(568 - 170, 170).Select(x => picture[x, 320]).ToList();
        var (halo, line) = (row.FindIndex(static pixel => pixel.B > 0.9f), row.FindIndex(static pixel => pixel is { R: < 0.45f, G: < 0.1f, B: < 0.45f }));
        picture.Check(halo > 5 && line - halo is >= 3 and <= 6, $"The halo begins at {halo}, the outline at {line}.");
        picture.Check(row.Skip(line + 4).All(static pixel => pixel.R > 0.5f), "The halo lies on the body.");
    }

    [Fact]
    public void No_background_pixels_show_between_a_model_and_its_outline()
    {
        var picture = windows.Show(1136, 640, () =>
        {
            Shapes.Camera(background: Green);
            Shapes.Ball(default, 300, Red, Red, rings: 40);
        });
        for (var y = 320 - 140; y <= 320 + 140; y++)
        {
            // From the middle to the left, up to where the line is darkest.
            var row = Enumerable.Range(568 - 170, 170).Reverse().Select(x => picture[x, y]).ToArray();
            var darkest = Array.IndexOf(row, row.MinBy(static pixel => pixel.R + pixel.G));
            picture.Check(row.Take(darkest).All(static pixel => pixel.G < 0.2f), $"The ground shines through in row {y}.");
        }
    }

    [Fact]
    public void Edges_between_models_are_smoothed_and_sprites_over_them_stay_sharp()
    {
        var picture = windows.Show(1136, 640, () =>
        {
            Shapes.Camera(background: Green);
            Shapes.Ball(new(-60, -20, 0), 300, Red, Red, rings: 40);
            Shapes.Ball(new(60, 20, 0), 300, Blue, Blue, rings: 40);
            Shapes.Put(new(0, 60, -500), new(40, 40), Color.White);
        });
        // The seam between them leans a little, so that it crosses from pixel to pixel.
        var blended = Enumerable.Range(320 - 30, 90).Count(y => Enumerable.Range(568 - 40, 80).Any(x => picture[x, y] is { R: > 0.25f, B: > 0.25f }));
        picture.Check(blended > 45, $"Only {blended} of 90 rows have a soft seam.");
        for (var y = 320 - 79; y < 320 - 41; y++)
            picture.Check(picture[568 - 20, y].G > 0.99f && picture[568 - 21, y].G < 0.3f, $"The patch over them is blurred in row {y}.");
    }

    [Fact]
    public void A_body_that_fades_shows_what_lies_behind_but_not_its_own_far_side()
    {
        var picture = windows.Show(1136, 640, () =>
        {
            Shapes.Camera(background: Green);
            var ball = Shapes.Ball(default, 300, Red, Red);
            ball.OwnMaterial!.SetColor("_AddedColor", new(0, 0, 0, 0.5f));
            Shapes.Ball(new(0, 0, 400), 100, Blue, Blue);
        });
        picture.Check(picture[568 - 100, 320] is { R: > 0.4f and < 0.6f, G: > 0.4f and < 0.6f }, "Half red and half ground.");
        picture.Check(picture[568, 320] is { R: > 0.4f and < 0.6f, B: > 0.4f, G: < 0.1f }, "The body behind shows through.");
    }
}
