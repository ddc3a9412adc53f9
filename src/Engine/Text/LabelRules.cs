using System.Numerics;

namespace Veloria.Engine;

/// <summary>Text and position rules that <see cref="UILabel"/> and <see cref="UIDynLabel"/> share.</summary>
static class LabelRules
{
    /// <summary>A wrap width that no text reaches.</summary>
    public const float NoWidth = 100000;

    public static string NormalizeLineBreaks(string text) => text.Replace("\r\n", "\n").Replace("\\n", "\n");

    /// <summary>The printed size in glyph sizes, at least one line high and as wide as the line width.</summary>
    public static Vector2 RelativeSize(Vector2 printed, int lineWidth, float scale) =>
        Vector2.Max(printed, new(scale > 1 ? lineWidth / scale : 1, 1));

    /// <summary>Whether an object shows its font unrotated and at the font's own size.</summary>
    public static bool ShowsAtFontSize(SceneObject owner, UIFontSet font) =>
        owner.Rotation == default && MathF.Round(owner.Scale.X) == font.size && MathF.Round(owner.Scale.Y) == font.size;

    /// <summary>The object's position on whole units; a centred text of odd size needs half a unit more for its edges to lie on them.</summary>
    public static Vector3 SnappedPosition(SceneObject owner, Vector2 size, bool centredX, bool centredY)
    {
        var at = new Vector3(MathF.Floor(owner.Position.X), MathF.Ceiling(owner.Position.Y), MathF.Round(owner.Position.Z));
        if (owner.Rotation != default) return at;
        if (centredX && MathF.Round(size.X) % 2 == 1) at.X += 0.5f;
        if (centredY && MathF.Round(size.Y) % 2 == 1) at.Y -= 0.5f;
        return at;
    }
}
