using SkiaSharp;

namespace Veloria.Content;

static class Png
{
    // Pictures are read at every start and written once: a light compression reads fastest.
    static readonly SKPngEncoderOptions options = new(SKPngEncoderFilterFlags.Sub, 4);

    public static unsafe byte[] Encode(byte[] pixels, int width, int height, SKColorType color, SKAlphaType alpha)
    {
        fixed (byte* start = pixels)
        {
            using var map = new SKPixmap(new SKImageInfo(width, height, color, alpha), (nint)start);
            using var data = map.Encode(options) ?? throw new InvalidDataException($"A picture of {width} x {height} cannot be written.");
            return data.ToArray();
        }
    }
}
