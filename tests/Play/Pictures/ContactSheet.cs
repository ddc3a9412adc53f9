using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Veloria.Play;

/// <summary>Collects pictures with their names on large sheets.</summary>
/// <param name="path">The sheets are saved as path-1.png, path-2.png and so on.</param>
/// <param name="scale">How large a picture stands on a sheet.</param>
sealed unsafe class ContactSheet(string path, float scale, int width = 2280, int height = 1600)
{
    const int Line = 22, Gap = 6;

    Image paper;
    int x, y, row, number;
    bool open;

    public void Add(Picture picture, string name)
    {
        var image = picture.ToImage(Math.Min(scale, (width - 2f * Gap) / picture.Width));
        if (x + image.Width + Gap > width) (x, y, row) = (Gap, y + row, 0);
        if (open && y + image.Height + Line > height) Finish();
        if (!open) (paper, x, y, row, open) = (GenImageColor(width, height, new Raylib_cs.Color(38, 40, 46, 255)), Gap, Gap, 0, true);
        fixed (Image* to = &paper)
        {
            ImageDraw(to, image, new(0, 0, image.Width, image.Height), new(x, y, image.Width, image.Height), Raylib_cs.Color.White);
            // What is too long for its picture would run into the next name.
            var shown = name.Length * 10 > image.Width ? name[^Math.Min(name.Length, Math.Max(image.Width / 10, 4))..] : name;
            ImageDrawText(ref paper, shown, x, y + image.Height + 1, 20, Raylib_cs.Color.RayWhite);
        }
        x += image.Width + Gap;
        row = Math.Max(row, image.Height + Line + Gap);
        UnloadImage(image);
    }

    public void Finish()
    {
        if (!open) return;
        var file = $"{path}-{++number}.png";
        fixed (Image* from = &paper) if (y + row + Gap < height) ImageCrop(from, new(0, 0, width, y + row + Gap));
        Picture.Save(paper, file);
        UnloadImage(paper);
        open = false;
        Console.WriteLine(file);
    }
}
