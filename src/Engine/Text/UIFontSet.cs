using System.Numerics;

namespace Veloria.Engine;

/// <summary>
/// The fonts that a text is drawn with: each letter by the first font that has it. The first font gives size and
/// spacing. Letters that none has come from the machine's fonts, whose pages stand behind the set's own.
/// </summary>
public sealed class UIFontSet(string name, params UIFont[] fonts)
{
    readonly List<UIFont> mFont = [.. fonts];

    public string name { get; } = name;

    List<UIFont> Pages => World.Current.Service<MachineLetters>().PagesFor(mFont[0]);

    public int FontCount => mFont.Count == 0 ? 0 : mFont.Count + Pages.Count;
    public float size => mFont.Count == 0 ? 0 : mFont[0].size;

    public float horizontalSpacing
    {
        get => mFont[0].horizontalSpacing;
        set { for (var i = 0; i < FontCount; i++) uiFont(i)!.horizontalSpacing = value; }
    }

    public float verticalSpacing
    {
        get => mFont[0].verticalSpacing;
        set { for (var i = 0; i < FontCount; i++) uiFont(i)!.verticalSpacing = value; }
    }

    public UIFont? uiFont(int index) =>
        index < mFont.Count ? mFont[index] : index < FontCount ? Pages[index - mFont.Count] : null;

    /// <summary>Replaces a font, or adds one when there is none at that place.</summary>
    public void setUiFont(int index, UIFont font)
    {
        if (index < mFont.Count) mFont[index] = font;
        else mFont.Add(font);
    }

    /// <summary>The first font that has a character, and its place in the set.</summary>
    public UIFont? getUIFontByChar(int code, out int curfontset)
    {
        for (curfontset = 0; curfontset < mFont.Count; curfontset++)
            if (mFont[curfontset].InCharRange(code)) return mFont[curfontset];
        if (mFont.Count == 0) return null;
        var page = World.Current.Service<MachineLetters>().Find(code, mFont[0], name, out var index);
        curfontset += index;
        return page;
    }

    /// <summary>Adds the places of all fonts that a text needs, each once, in the order of their first letters.</summary>
    public void AddFontsOf(string text, List<int> indices)
    {
        for (var i = 0; i < text.Length;)
        {
            var code = Markup.CodeAt(text, i, out var length);
            i += length;
            if (code == ' ' || Markup.IsSilent(code)) continue;
            if (getUIFontByChar(code, out var index) != null && !indices.Contains(index)) indices.Add(index);
        }
    }

    public string WrapText(string text, float maxWidth, bool multiline, bool encoding) =>
        mFont.Count == 0 ? text : mFont[0].WrapText(text, maxWidth, multiline, encoding, this);

    public Vector2 CalculatePrintedSize(string text, bool encoding) =>
        mFont.Count == 0 ? default : mFont[0].CalculatePrintedSize(text, encoding, this);

    public void Print(string? text, Color color, Color color1, Quads quads, bool encoding, TextAlignment alignment, float lineWidth,
        int fontsetindex) =>
        uiFont(fontsetindex)?.Print(text, color, color1, quads, encoding, alignment, lineWidth, this, fontsetindex);

    public override string ToString() => name;
}
