using System.Numerics;

namespace Veloria.Engine.Figures;

/// <summary>
/// The picture that a figure takes its colours from: a face, the eyes that replace its own for a moment, the cloth
/// around the body, and fields of one colour or one run of colours.
/// </summary>
sealed class Palette
{
    public const int Size = 512;
    const int Cell = 16;

    readonly Dictionary<(Color, Color), Paint> known = [];
    int next, nextRun;

    public byte[] Pixels { get; } = new byte[Size * Size * 4];

    /// <summary>The front of the head, in degrees around and above its middle.</summary>
    public static readonly (int X, int Y, int Width, int Height) FaceArea = (0, 0, 256, 256);
    public const float FaceScale = 256 / 150f;
    public static readonly Vector2 FaceCentre = new(0, -8);

    /// <summary>Closed, laughing and hurt eyes, each in the same measure as the face.</summary>
    public static (int X, int Y, int Width, int Height) EyesArea(int which) => (256, which * 80, 160, 80);

    /// <summary>Cloth: x runs around the body, 128 units from the back over the front to the back; y is the height.</summary>
    public static readonly (int X, int Y, int Width, int Height) ClothArea = (0, 256, 256, 256);
    public const float ClothScale = 2;

    public Brush Face => new(Pixels, Size, FaceArea, FaceCentre, FaceScale);
    public Brush Eyes(int which, Vector2 centre) => new(Pixels, Size, EyesArea(which), centre, FaceScale);
    public Brush Cloth => new(Pixels, Size, ClothArea, new(0, 64), ClothScale);

    public static Vector2 Uv(Brush brush, Vector2 at) => brush.Pixel(at) / Size;

    /// <summary>A field of one colour.</summary>
    /// <param name="takes">How much light and shadow count; 0 glows.</param>
    public Paint Flat(Color colour, float takes = 1)
    {
        if (known.TryGetValue((colour, colour.With(takes)), out var paint)) return paint;
        var (x, y) = (256 + next % 16 * Cell, 256 + next / 16 * Cell);
        if (next < 127) next++;
        new Brush(Pixels, Size, (x, y, Cell, Cell), default, 1) { Takes = takes }.Fill(colour);
        var at = new Vector2(x + Cell / 2, y + Cell / 2) / Size;
        return known[(colour, colour.With(takes))] = new(at, at);
    }

    /// <summary>A run from the colour of a shape's first ring to that of its last.</summary>
    public Paint Run(Color first, Color last)
    {
        if (known.TryGetValue((first, last), out var paint)) return paint;
        var (x, y) = (256 + nextRun % 16 * Cell, 384 + nextRun / 16 * 64);
        if (nextRun < 31) nextRun++;
        new Brush(Pixels, Size, (x, y, Cell, 64), default, 1).Blend(28, -28, first, last);
        return known[(first, last)] = new(new Vector2(x + Cell / 2, y + 4) / Size, new Vector2(x + Cell / 2, y + 60) / Size);
    }

    public Texture Texture(string name)
    {
        var packed = new PackedPixels(Pixels);
        return new(name, Size, Size) { Packed = () => packed };
    }
}
