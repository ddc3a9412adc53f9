namespace Veloria.Engine.Raylib;

static class DistanceField
{
    const int Reach = 4;

    /// <summary>Turns an oversampled glyph into a signed distance field: 128 on the outline, 32 more for each pixel inside.</summary>
    /// <param name="x">Where the letter lies in the field, in fine pixels, as <paramref name="y"/>.</param>
    public static byte[] Make(ReadOnlySpan<byte> letter, int letterWidth, int x, int y, int width, int height, int fine)
    {
        var across = width * fine;
        var letterHeight = letter.Length / letterWidth;
        var field = new byte[width * height];
        // How far up or down the nearest full and the nearest empty fine pixel of each column are, from the row's middle.
        Span<float> full = stackalloc float[across], empty = stackalloc float[across];
        var far = (Reach + 1) * fine;
        for (var row = 0; row < height; row++)
        {
            var middle = row * fine + fine / 2f;
            for (var column = 0; column < across; column++)
            {
                full[column] = empty[column] = far;
                for (var at = (int)middle - far; at < middle + far; at++)
                {
                    var (lx, ly) = (column - x, at - y);
                    var inside = lx >= 0 && lx < letterWidth && ly >= 0 && ly < letterHeight && letter[ly * letterWidth + lx] >= 128;
                    var away = MathF.Abs(at + 0.5f - middle);
                    if (inside) full[column] = MathF.Min(full[column], away);
                    else empty[column] = MathF.Min(empty[column], away);
                }
            }
            for (var column = 0; column < width; column++)
            {
                float toFull = far * far, toEmpty = far * far;
                var centre = column * fine + fine / 2f;
                for (var at = Math.Max(0, (int)centre - far); at < Math.Min(across, centre + far); at++)
                {
                    var aside = (at + 0.5f - centre) * (at + 0.5f - centre);
                    toFull = MathF.Min(toFull, aside + full[at] * full[at]);
                    toEmpty = MathF.Min(toEmpty, aside + empty[at] * empty[at]);
                }
                // The outline runs half a fine pixel before the first one of the other kind.
                var distance = toFull < toEmpty ? MathF.Sqrt(toEmpty) - 0.5f : 0.5f - MathF.Sqrt(toFull);
                field[row * width + column] = (byte)Math.Clamp(128 + 32 * distance / fine, 0, 255);
            }
        }
        return field;
    }
}
