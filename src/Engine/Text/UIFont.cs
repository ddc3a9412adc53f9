using System.Numerics;

namespace Veloria.Engine;

/// <summary>
/// One letter: its corners in the texture (0..1, v downwards), and in units of the font where its picture lies from the
/// pen and the top of the line, how large it is and how far it moves the pen.
/// </summary>
public readonly record struct Glyph(Vector2 From, Vector2 To, Vector2 Offset, Vector2 Size, float Advance);

/// <summary>The letters of one range of character codes, drawn from one texture.</summary>
public sealed partial class UIFont(string name, float size, Material material)
{
    readonly Dictionary<int, Glyph> glyphs = [];
    readonly Dictionary<(int, int), float> kerning = [];
    UIFont? other;

    public string name { get; } = name;
    public int startCharId { get; set; }
    public int endCharId { get; set; } = 0x10ffff;

    /// <summary>Another font that does all the work of this one.</summary>
    public UIFont? replacement
    {
        get => other;
        set
        {
            for (var at = value; at != null; at = at.other)
                if (at == this) throw new InvalidOperationException($"Font '{name}' can't stand in for itself.");
            other = value;
        }
    }

    UIFont Real
    {
        get
        {
            var at = this;
            while (at.other != null) at = at.other;
            return at;
        }
    }

    float ownSize = size, spacingX, spacingY;

    /// <summary>The height of a character; all metrics are in the same units.</summary>
    public float size => Real.ownSize;

    /// <summary>Added after each letter.</summary>
    public float horizontalSpacing { get => Real.spacingX; set => Real.spacingX = value; }

    /// <summary>Added after each line.</summary>
    public float verticalSpacing { get => Real.spacingY; set => Real.spacingY = value; }

    readonly Material ownMaterial = material;
    public Material material => Real.ownMaterial;

    public void Set(int code, Glyph glyph) => Real.glyphs[code] = glyph;
    public void SetKerning(int first, int second, float by) => Real.kerning[(first, second)] = by;

    public bool TryGetGlyph(int code, out Glyph glyph) => Real.glyphs.TryGetValue(code, out glyph);

    /// <summary>Whether this font has a picture (or at least a width) for a character.</summary>
    public bool InCharRange(int code)
    {
        var real = Real;
        return code >= real.startCharId && code <= real.endCharId
            && real.glyphs.TryGetValue(code, out var glyph) && (glyph.Size.X > 0 || glyph.Advance > 0);
    }

    float Kerning(int before, int code) =>
        before != 0 && kerning.Count > 0 && kerning.TryGetValue((before, code), out var by) ? by : 0;
}
