using System.Numerics;
using Veloria.Engine;

namespace Veloria.Tests.Engine.Text;

/// <summary>A set of two fonts of size 20 whose letters are 10 wide, but W 30: "main" has lower case, signs, W and the space, "more" digits.</summary>
static class Letters
{
    public static UIFontSet Set() => new("set", Font("main", " abcdefghijklmnopqrstuvwxyz[]-*#!\\W"), Font("more", "0123456789"));

    static UIFont Font(string name, string letters)
    {
        var font = new UIFont(name, 20, new Material("Font"));
        foreach (var letter in letters)
        {
            var width = letter == 'W' ? 30 : 10;
            font.Set(letter, new(default, Vector2.One, default, letter == ' ' ? default : new(width, 20), width));
        }
        return font;
    }

    public static UILabel Label(string text, float size = 20)
    {
        var label = new SceneObject("label") { Scale = new(size, size, 1) }.Add<UILabel>();
        label.font = Set();
        label.text = text;
        return label;
    }

    /// <summary>The colours of a letter's top and bottom edges.</summary>
    public static (uint Top, uint Bottom) Edges(this Quads quads, int letter) => (quads.Corners[letter * 4].Color, quads.Corners[letter * 4 + 1].Color);

    /// <summary>The left edges of all letters.</summary>
    public static float[] Lefts(this Quads quads)
    {
        var lefts = new float[quads.Count / 4];
        for (var i = 0; i < lefts.Length; i++) lefts[i] = quads.Corners[i * 4 + 3].Position.X;
        return lefts;
    }
}
