using System.Numerics;

namespace Veloria.Engine.Maps;

/// <summary>
/// The picture from which all shapes of a scene take their colours: each field runs from one to another and fades out to its
/// right.
/// </summary>
sealed class MapPalette
{
    const int Size = 512, Wide = 8, High = 32;

    readonly Dictionary<(Color, Color), Field> known = [];
    readonly byte[] pixels = new byte[Size * Size * 4];

    public readonly record struct Field(float Left, float Top)
    {
        public Vector2 At(bool faded, float down) =>
            new((Left + (faded ? Wide - 1.5f : 1.5f)) / Size, (Top + 1 + Math.Clamp(down, 0, 1) * (High - 2)) / Size);
    }

    public MapPalette() => Picture = new("scene", Size, Size) { Pixels = pixels };

    public Texture Picture { get; }

    public Field Of(Color above, Color below)
    {
        if (known.TryGetValue((above, below), out var field)) return field;
        // Past the last free place colours share the first; no scene comes near that.
        var number = known.Count % (Size / Wide * (Size / High));
        var (left, top) = (number % (Size / Wide) * Wide, number / (Size / Wide) * High);
        for (var y = 0; y < High; y++)
        {
            var colour = Color.Lerp(above, below, Math.Clamp((y - 0.5f) / (High - 2f), 0, 1));
            for (var x = 0; x < Wide; x++)
            {
                var place = ((top + y) * Size + left + x) * 4;
                var packed = colour.With(colour.A * Math.Clamp((Wide - 2f - x) / (Wide - 4f), 0, 1)).Packed;
                for (var k = 0; k < 4; k++) pixels[place + k] = (byte)(packed >> (8 * k));
            }
        }
        return known[(above, below)] = new(left, top);
    }
}
