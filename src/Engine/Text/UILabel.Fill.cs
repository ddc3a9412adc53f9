using System.Numerics;

namespace Veloria.Engine;

partial class UILabel
{
    bool mShouldBeProcessed = true;
    string mProcessedText = "";
    float mLastScale = 1;
    Vector2 printedSize;

    /// <summary>The text as it is drawn: line breaks made alike, wrapped, or masked.</summary>
    public string processedText
    {
        get
        {
            if (mMaxLineWidth > 0 && mLastScale != Owner.Scale.X) mShouldBeProcessed = true;
            if (!mShouldBeProcessed) return mProcessedText;
            mShouldBeProcessed = false;
            mLastScale = Owner.Scale.X;
            ReCalcFonsetSetIncludeInText();
            // In a text that is shown as typed, a backslash and an "n" are two letters.
            mProcessedText = Process(mEncoding ? LabelRules.NormalizeLineBreaks(mText) : mText.Replace("\r\n", "\n"));
            printedSize = mFontSet == null || mProcessedText.Length == 0
                ? Vector2.One
                : mFontSet.CalculatePrintedSize(mProcessedText, mEncoding);
            return mProcessedText;
        }
    }

    string Process(string plain)
    {
        if (mFontSet == null) return plain;
        if (mPassword) return Masked(mFontSet.WrapText(plain, LabelRules.NoWidth, false, false));
        if (mMaxLineWidth < 1) return mMultiline ? plain : mFontSet.WrapText(plain, LabelRules.NoWidth, false, mEncoding);
        var width = mMaxLineWidth / FontZoom / mLastScale;
        return mEvenLines ? WrapEvenly(mFontSet, plain, width) : mFontSet.WrapText(plain, width, mMultiline, mEncoding);
    }

    /// <summary>Looks for the narrowest lines that are no more, and break at the same kind of places.</summary>
    string WrapEvenly(UIFontSet fonts, string plain, float width)
    {
        const int Tries = 6;
        var wrapped = fonts.WrapText(plain, width, mMultiline, mEncoding);
        var breaks = wrapped.Count('\n');
        if (breaks == plain.Count('\n')) return wrapped;
        var tooNarrow = width / 2;
        for (var i = 0; i < Tries; i++)
        {
            var middle = (tooNarrow + width) / 2;
            var narrower = fonts.WrapText(plain, middle, mMultiline, mEncoding);
            // A word that is cut in two makes the text longer.
            if (narrower.Count('\n') == breaks && narrower.Length == wrapped.Length)
            {
                width = middle;
                wrapped = narrower;
            }
            else tooNarrow = middle;
        }
        return wrapped;
    }

    string Masked(string hidden)
    {
        int letters = 0, last = 0;
        for (var i = 0; i < hidden.Length; letters++)
        {
            last = i;
            Markup.CodeAt(hidden, i, out var length);
            i += length;
        }
        return mShowLastChar && letters > 0 ? new string('*', letters - 1) + hidden[last..] : new string('*', letters);
    }

    /// <summary>Width and height of the text in letter sizes; a line width counts as used in full.</summary>
    public override Vector2 relativeSize
    {
        get
        {
            _ = processedText;
            return LabelRules.RelativeSize(printedSize, mMaxLineWidth, Owner.Scale.X);
        }
    }

    protected override int FillPass => mCurFontSetIndex;

    protected override bool OnUpdate()
    {
        var rescaled = mMaxLineWidth > 0 && filledFor != Owner.Scale.X;
        filledFor = Owner.Scale.X;
        if (Changed || rescaled) MakePositionPerfect();
        return rescaled;
    }

    float filledFor;

    public override void BeginFill() => mCurFontSetIndex = 0;
    public override void EndFill() => mCurFontSetIndex = 0;

    public override bool HasMoreToFill()
    {
        if (++mCurFontSetIndex < mFontSet?.FontCount) return true;
        mCurFontSetIndex = 0;
        return false;
    }

    public override bool UpdateGeometry(in Matrix4x4 toWorld, bool moved) =>
        FontZoom == 1 ? base.UpdateGeometry(toWorld, moved) : base.UpdateGeometry(Matrix4x4.CreateScale(FontZoom, FontZoom, 1) * toWorld, moved);

    /// <summary>Lines stand as the pivot does.</summary>
    public TextAlignment alignment => pivot switch
    {
        Pivot.TopLeft or Pivot.Left or Pivot.BottomLeft => TextAlignment.Left,
        Pivot.TopRight or Pivot.Right or Pivot.BottomRight => TextAlignment.Right,
        _ => TextAlignment.Center,
    };

    public override void OnFill(Quads quads)
    {
        if (mFontSet == null) return;
        var shown = processedText;
        if (!mFonsetSetIncludeInText.Contains(mCurFontSetIndex)) return;
        var width = alignment == TextAlignment.Left ? 0 : MathF.Round(relativeSize.X * mFontSet.size);
        var start = quads.Count;
        mFontSet.Print(shown, color, mUseColor1 ? mColor1 : color, quads, mEncoding, alignment, width, mCurFontSetIndex);
        World.ExistingService<GameLink>()?.LabelStyles?.SoftenSignals(quads.Corners[start..], this);
        if (mEffectStyle == Effect.None || Owner.Scale.X == 0 || Owner.Scale.Y == 0) return;
        TextEffect.Apply(quads, start, mEffectStyle, mEffectDistance / mFontSet.size, mEffectColor.With(mEffectColor.A * color.A));
    }

    /// <summary>Puts a label that shows its font at its own size on whole units.</summary>
    public void MakePositionPerfect()
    {
        if (mFontSet != null && LabelRules.ShowsAtFontSize(Owner, mFontSet)) Owner.Position = SnappedPosition(Owner.Scale.X);
    }

    /// <summary>Takes the font's own size and stands on whole units.</summary>
    public override void MakePixelPerfect()
    {
        if (mFontSet == null)
        {
            base.MakePixelPerfect();
            return;
        }
        var size = mFontSet.size;
        Owner.Position = SnappedPosition(size);
        Owner.Scale = new(size, size, 1);
    }

    Vector3 SnappedPosition(float unit) => LabelRules.SnappedPosition(Owner, relativeSize * unit,
        centredX: alignment == TextAlignment.Center, centredY: pivot is Pivot.Left or Pivot.Center or Pivot.Right);
}
