using System.Globalization;
using SkiaSharp;

namespace Veloria.Content;

/// <summary>Large pictures that stand alone: backgrounds of whole screens.</summary>
static class PictureStep
{
    public const string Folder = "Pictures";

    /// <summary>Soft landscapes gain nothing from more pixels than a large screen has.</summary>
    const float Scale = 1.5f;

    public static IEnumerable<Job> Jobs(string content, InterFont letters)
    {
        var art = Path.Combine(content, "art");
        var drawings = new Lazy<Drawings>(() => new Drawings(art, letters));
        return SpriteList.Read(art).Where(sprite => sprite.Atlas == Folder).Select(sprite =>
            new Job("Picture" + sprite.Name, "Art",
                [.. new[] { sprite.Drawing, sprite.List }.Where(File.Exists).Distinct(), .. Drawings.Shared(art)], job =>
            {
                var picture = drawings.Value.Draw(job, sprite, Scale);
                job.Write($"{Folder}/{sprite.Name}.png",
                    Png.Encode(picture.Rgba, picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
                job.Write($"{Folder}/{sprite.Name}.picture",
                    string.Create(CultureInfo.InvariantCulture, $"texture\t{sprite.Name}.png\t{picture.Width}\t{picture.Height}\t{Scale}\n"));
            }));
    }
}
