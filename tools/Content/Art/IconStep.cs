using SkiaSharp;

namespace Veloria.Content;

/// <summary>The program's icon, as Windows wants it: one file with a picture for each size.</summary>
static class IconStep
{
    const int DrawnSize = 64, EntryLength = 16, HeaderLength = 6;

    static readonly int[] sizes = [16, 24, 32, 48, 64, 128, 256];

    public static IEnumerable<Job> Jobs(string content, InterFont letters)
    {
        var art = Path.Combine(content, "art");
        var drawing = Path.Combine(art, "signs/program.svg");
        yield return new("Icon", "Art", [drawing, .. Drawings.Shared(art)], job =>
        {
            var sprite = new Sprite("", "Icon", drawing, new Dictionary<string, string>(), drawing, 0);
            var drawings = new Drawings(art, letters);
            job.Write("Icon.ico", Join([.. sizes.Select(size => drawings.Draw(job, sprite, (float)size / DrawnSize))]));
        });
    }

    static byte[] Join(Pixels[] pictures)
    {
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        byte[][] images = [.. pictures.Select(static picture => Png.Encode(picture.Rgba, picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul))];
        writer.Write([0, 0, 1, 0]);
        writer.Write((short)images.Length);
        var place = HeaderLength + EntryLength * images.Length;
        for (var i = 0; i < images.Length; i++)
        {
            // A side of 256 is written as 0. One plane of 32 bits.
            writer.Write([(byte)pictures[i].Width, (byte)pictures[i].Height, 0, 0, 1, 0, 32, 0]);
            writer.Write(images[i].Length);
            writer.Write(place);
            place += images[i].Length;
        }
        foreach (var image in images) writer.Write(image);
        return file.ToArray();
    }
}
