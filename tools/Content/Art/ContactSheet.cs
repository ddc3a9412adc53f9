/*
 * Draws the finished atlases as pages of captioned sprites for a person to look through. Write
 * reads each .atlas table and the PNG beside it, so AtlasStep must have written both before. It
 * splits the sprites into pages, and Page cuts each one out of the sheet and draws it into its
 * cell.
 */
using System.Globalization;
using SkiaSharp;

namespace Veloria.Content;

/// <summary>All sprites of an atlas with their names, for looking them over.</summary>
static class ContactSheet
{
    const int Cell = 132;
    const int Columns = 12;
    const int Rows = 8;

    public static void Write(string output, string folder, SKTypeface letters)
    {
        Directory.CreateDirectory(folder);
        foreach (var table in Directory.GetFiles(Path.Combine(output, "UIAtlasPrefabs"), "*.atlas"))
        {
            using var sheet = SKBitmap.Decode(Path.ChangeExtension(table, ".png"));
            // This drops the "texture" line at the head of the table.
            var sprites = File.ReadLines(table).Select(line => line.Split('\t')).Where(cells => cells[0] == "sprite").ToArray();
            // A page holds 12 x 8 = 96 sprites, so 97 give two files, and an atlas without sprites
            // gives none.
            for (var page = 0; page * Columns * Rows < sprites.Length; page++)
                Page(sheet, [.. sprites.Skip(page * Columns * Rows).Take(Columns * Rows)],
                    Path.Combine(folder, $"{Path.GetFileNameWithoutExtension(table)}-{page + 1}.png"), letters);
        }
    }

    static void Page(SKBitmap sheet, string[][] sprites, string file, SKTypeface letters)
    {
        // Rounded up, so a last page with 13 sprites is only two rows high.
        var rows = (sprites.Length + Columns - 1) / Columns;
        // The 16 pixels below each cell are for the name.
        using var canvas = SKSurface.Create(new SKImageInfo(Columns * Cell, rows * (Cell + 16)));
        canvas.Canvas.Clear(new(0xe9, 0xd6, 0xae));
        using var ink = new SKPaint { Color = SKColors.Black, IsAntialias = true };
        using var font = new SKFont(letters, 11);
        for (var i = 0; i < sprites.Length; i++)
        {
            // The first two cells are the word "sprite" and the name; then come x, y, width and
            // height.
            var numbers = sprites[i].Skip(2).Select(cell => int.Parse(cell, CultureInfo.InvariantCulture)).ToArray();
            var from = SKRectI.Create(numbers[0], numbers[1], numbers[2], numbers[3]);
            // Sprites are shown at 0.65 of their pixels, 1.3 times their size in window units.
            // Those with a side above about 190 pixels shrink further, to fit into 124 and leave a
            // margin of 4.
            var share = Math.Min(1f / AtlasStep.Scale * 1.3f, Math.Min((Cell - 8f) / from.Width, (Cell - 8f) / from.Height));
            float x = i % Columns * Cell, y = i / Columns * (Cell + 16);
            using var sprite = new SKBitmap();
            // The subset shares the pixels of the sheet instead of copying them, so the sheet has
            // to stay open until the page is drawn.
            sheet.ExtractSubset(sprite, from);
            using var image = SKImage.FromBitmap(sprite);
            var to = SKRect.Create(x + (Cell - from.Width * share) / 2, y + (Cell - from.Height * share) / 2, from.Width * share,
                from.Height * share);
            canvas.Canvas.DrawImage(image, to, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            canvas.Canvas.DrawText(sprites[i][1], x + 4, y + Cell + 8, SKTextAlign.Left, font, ink);
        }
        using var picture = canvas.Snapshot();
        using var data = picture.Encode(SKEncodedImageFormat.Png, 90);
        using var stream = File.Create(file);
        data.SaveTo(stream);
    }
}
