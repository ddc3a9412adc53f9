using System.Numerics;

namespace Veloria.Engine;

/// <summary>
/// A text. The local scale of its object is the size of a letter. Letters run from a main colour at their top to a
/// second one at their bottom, and are drawn in one pass for each font of the set.
/// </summary>
public partial class UILabel : Widget
{
    public enum Effect { None, Shadow, Outline }

    readonly List<int> mFonsetSetIncludeInText = [];
    int mCurFontSetIndex;
    [Keep] UIFontSet? mFontSet;
    [Keep] string mText = "";
    [Keep] int mMaxLineWidth;
    [Keep] bool mEncoding = true, mMultiline = true, mPassword, mShowLastChar, mEvenLines;
    [Keep] Effect mEffectStyle;
    [Keep] Color mEffectColor = Color.Black;
    [Keep] Vector2 mEffectDistance = Vector2.One;
    [Keep] bool mUseColor1;
    [Keep] Color mColor1 = Color.Black;

    /// <summary>Older form of the line width, taken over in the first frame.</summary>
    public float mLineWidth;

    /// <summary>Number of a style of the game, from 1; 0 for none. Applied in the first frame and by <see cref="SetBaseLab"/>.</summary>
    public int BaseLab;

    /// <summary>Enlarges the letters of all labels while their lines keep their width.</summary>
    public static float FontZoom { get; set; } = 1;

    public string text
    {
        get => mText;
        set
        {
            if (value != null) Set(ref mText, value);
        }
    }

    public UIFontSet? font { get => mFontSet; set => Set(ref mFontSet, value); }

    /// <summary>The font of the present fill pass.</summary>
    public UIFont? curfont => mFontSet?.uiFont(mCurFontSetIndex);

    protected override Material? FillMaterial => curfont?.material;

    /// <summary>Whether colour markup is read.</summary>
    public bool supportEncoding
    {
        get => mEncoding;
        set
        {
            if (Set(ref mEncoding, value) && value) mPassword = false;
        }
    }

    public bool multiLine
    {
        get => mMultiline;
        set
        {
            if (Set(ref mMultiline, value) && value) mPassword = false;
        }
    }

    /// <summary>Shows stars.</summary>
    public bool password
    {
        get => mPassword;
        set
        {
            if (!Set(ref mPassword, value)) return;
            mMultiline = false;
            mEncoding = false;
        }
    }

    public bool showLastPasswordChar { get => mShowLastChar; set => Set(ref mShowLastChar, value); }

    /// <summary>Lines break at this width, in window units; below 1 they don't.</summary>
    public int lineWidth { get => mMaxLineWidth; set => Set(ref mMaxLineWidth, value); }

    /// <summary>Makes the lines of a broken text about as long as each other, so that no last word stands alone.</summary>
    public bool evenLines { get => mEvenLines; set => Set(ref mEvenLines, value); }

    public Effect effectStyle { get => mEffectStyle; set => Set(ref mEffectStyle, value); }
    public Color effectColor { get => mEffectColor; set => Set(ref mEffectColor, value); }
    public Vector2 effectDistance { get => mEffectDistance; set => Set(ref mEffectDistance, value); }

    /// <summary>Whether the bottom edges of the letters take <see cref="color1"/>; otherwise they are as the top.</summary>
    public bool UseColor1 { get => mUseColor1; set => Set(ref mUseColor1, value); }
    public Color color1 { get => mColor1; set => Set(ref mColor1, value); }

    public override void MarkAsChanged()
    {
        mShouldBeProcessed = true;
        base.MarkAsChanged();
    }

    /// <summary>Notes which fonts of the set the text needs.</summary>
    public void ReCalcFonsetSetIncludeInText()
    {
        mFonsetSetIncludeInText.Clear();
        mCurFontSetIndex = 0;
        mFontSet?.AddFontsOf(mText, mFonsetSetIncludeInText);
        if (mPassword) mFontSet?.AddFontsOf("*", mFonsetSetIncludeInText);
    }

    protected internal override void FirstFrame()
    {
        if (mLineWidth > 0)
        {
            lineWidth = (int)MathF.Round(mLineWidth);
            mLineWidth = 0;
        }
        TakeStyle();
    }

    /// <summary>The style that it has taken by now.</summary>
    [Keep] int styled;

    /// <summary>Takes its style unless it has it: what was faded out or painted since then stays so.</summary>
    internal void TakeStyle()
    {
        if (styled != BaseLab) SetBaseLab();
    }

    /// <summary>Takes colours, effect and size from the style that <see cref="BaseLab"/> names.</summary>
    public void SetBaseLab()
    {
        if (BaseLab < 1 || World.ExistingService<GameLink>()?.LabelStyles is not { } styles) return;
        if (BaseLab > styles.Labs.Length) Log.WarnOnce($"There is no label style {BaseLab}.");
        else if (styles.Labs[BaseLab - 1].Label is { } style) Take(style);
        styled = BaseLab;
    }

    void Take(UILabel style)
    {
        color = style.color;
        effectStyle = style.effectStyle;
        effectColor = style.effectColor;
        effectDistance = style.effectDistance;
        UseColor1 = style.UseColor1;
        color1 = style.color1;
        Owner.Scale = style.Owner.Scale;
    }
}
