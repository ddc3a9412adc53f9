using System.Numerics;

namespace Veloria.Engine;

/// <summary>A text that stands by itself, outside any panel, and is built anew at once whenever one of its settings changes.</summary>
public sealed class UIDynLabel : Visual
{
    const float NoWidth = 100000;

    readonly List<int> mFonsetSetIncludeInText = [];
    readonly List<(Material Material, Quads Built, Quads Placed)> meshes = [];
    Pass[] passes = [];
    int placedAt = -1, mCurFontSetIndex;
    [Keep] string mText = "";
    [Keep] UIFontSet? mFontSet;
    [Keep] Color mColor = Color.White, mEffectColor = Color.Black;
    [Keep] int mMaxLineWidth;
    [Keep] TextAlignment mAllignment;
    [Keep] bool mEncoding = true;
    [Keep] UILabel.Effect mEffectStyle;

    public string text
    {
        get => mText;
        set
        {
            if (value == null || mText == value) return;
            mText = value;
            Process();
            UpdateMesh();
        }
    }

    public UIFontSet? font
    {
        get => mFontSet;
        set
        {
            if (mFontSet == value) return;
            mFontSet = value;
            Process();
            UpdateMesh();
        }
    }

    public Color color { get => mColor; set => Set(ref mColor, value); }
    public Color effectColor { get => mEffectColor; set => Set(ref mEffectColor, value); }
    public UILabel.Effect effectStyle { get => mEffectStyle; set => Set(ref mEffectStyle, value); }
    public TextAlignment alignment { get => mAllignment; set => Set(ref mAllignment, value); }
    public bool supportEncoding { get => mEncoding; set => Set(ref mEncoding, value); }
    public int lineWidth { get => mMaxLineWidth; set => Set(ref mMaxLineWidth, value); }

    public string processedText { get; private set; } = "";

    public override ReadOnlySpan<Pass> Passes => passes;

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        UpdateMesh();
    }

    protected internal override void Created()
    {
        Process();
        UpdateMesh();
    }

    protected internal override void SwitchedOn() => World.Settle += Place;
    protected internal override void SwitchedOff() => World.Settle -= Place;

    void Process()
    {
        processedText = mText.Replace("\r\n", "\n").Replace("\\n", "\n");
        ReCalcFonsetSetIncludeInText();
        if (mFontSet == null || Owner == null) return;
        processedText = mMaxLineWidth >= 1
            ? mFontSet.WrapText(processedText, mMaxLineWidth / Owner.Scale.X, true, mEncoding)
            : mFontSet.WrapText(processedText, NoWidth, false, mEncoding);
    }

    public void ReCalcFonsetSetIncludeInText()
    {
        mFonsetSetIncludeInText.Clear();
        mCurFontSetIndex = 0;
        mFontSet?.AddFontsOf(mText, mFonsetSetIncludeInText);
    }

    public Vector2 relativeSize
    {
        get
        {
            if (mFontSet == null || processedText.Length == 0) return Vector2.One;
            var size = mFontSet.CalculatePrintedSize(processedText, mEncoding);
            return new(MathF.Max(size.X, Owner.Scale.X > 1 ? mMaxLineWidth / Owner.Scale.X : 1), MathF.Max(size.Y, 1));
        }
    }

    /// <summary>Builds one mesh for each font that the text needs. Without a font the old ones stay.</summary>
    public void UpdateMesh()
    {
        if (mFontSet == null || Owner == null) return;
        MakePositionPerfect();
        MakePixelPerfect();
        meshes.Clear();
        for (BeginFill(); mCurFontSetIndex < mFontSet.FontCount; mCurFontSetIndex++)
        {
            var built = new Quads();
            OnFill(built);
            if (built.Count > 0) meshes.Add((mFontSet.uiFont(mCurFontSetIndex)!.material, built, new()));
        }
        EndFill();
        passes = [.. meshes.Select(static mesh => new Pass(mesh.Material, mesh.Placed))];
        placedAt = -1;
        Place();
    }

    public void BeginFill() => mCurFontSetIndex = 0;
    public void EndFill() => mCurFontSetIndex = 0;

    public void OnFill(Quads quads)
    {
        if (mFontSet == null || !mFonsetSetIncludeInText.Contains(mCurFontSetIndex)) return;
        mFontSet.Print(processedText, mColor, mColor, quads, true, mAllignment, MathF.Round(relativeSize.X * mFontSet.size), mCurFontSetIndex);
        if (Owner.Scale.X != 0 && Owner.Scale.Y != 0)
            TextEffect.Apply(quads, 0, mEffectStyle, Vector2.One / mFontSet.size, mEffectColor.With(mEffectColor.A * mColor.A));
    }

    void Place()
    {
        if (placedAt == Owner.PlaceVersion) return;
        placedAt = Owner.PlaceVersion;
        foreach (var (_, built, placed) in meshes)
        {
            placed.Clear();
            placed.Add(built, Owner.Matrix);
        }
    }

    public void MakePositionPerfect()
    {
        if (mFontSet == null || Owner.Rotation != default) return;
        if (MathF.Round(Owner.Scale.X) == mFontSet.size && MathF.Round(Owner.Scale.Y) == mFontSet.size) Owner.Position = WholePlace(Owner.Scale.X);
    }

    public void MakePixelPerfect()
    {
        if (mFontSet != null) Owner.Position = WholePlace(mFontSet.size);
    }

    Vector3 WholePlace(float unit)
    {
        var at = TextEffect.Whole(Owner.Position);
        if (Owner.Rotation != default) return at;
        var size = relativeSize * unit;
        if (MathF.Round(size.X) % 2 == 1) at.X += 0.5f;
        if (MathF.Round(size.Y) % 2 == 1) at.Y -= 0.5f;
        return at;
    }
}
