using System.Numerics;

namespace Veloria.Engine;

/// <summary>A text that stands by itself, outside any panel, and is built anew at once whenever one of its settings changes.</summary>
public sealed class UIDynLabel : Visual
{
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
        processedText = LabelRules.NormalizeLineBreaks(mText);
        ReCalcFonsetSetIncludeInText();
        if (mFontSet == null || Owner == null) return;
        processedText = mMaxLineWidth >= 1
            ? mFontSet.WrapText(processedText, mMaxLineWidth / Owner.Scale.X, true, mEncoding)
            : mFontSet.WrapText(processedText, LabelRules.NoWidth, false, mEncoding);
    }

    public void ReCalcFonsetSetIncludeInText()
    {
        mFonsetSetIncludeInText.Clear();
        mCurFontSetIndex = 0;
        mFontSet?.AddFontsOf(mText, mFonsetSetIncludeInText);
    }

    public Vector2 relativeSize => mFontSet == null || processedText.Length == 0
        ? Vector2.One
        : LabelRules.RelativeSize(mFontSet.CalculatePrintedSize(processedText, mEncoding), mMaxLineWidth, Owner.Scale.X);

    /// <summary>Builds one mesh for each font that the text needs. Without a font the old ones stay.</summary>
    public void UpdateMesh()
    {
        if (mFontSet == null || Owner == null) return;
        MakePositionPerfect();
        MakePixelPerfect();
        meshes.Clear();
        BeginFill();
        do
        {
            var built = new Quads();
            OnFill(built);
            if (built.Count > 0) meshes.Add((mFontSet.uiFont(mCurFontSetIndex)!.material, built, new()));
        }
        while (HasMoreToFill());
        EndFill();
        passes = [.. meshes.Select(static mesh => new Pass(mesh.Material, mesh.Placed))];
        placedAt = -1;
        Place();
    }

    public void BeginFill() => mCurFontSetIndex = 0;
    public bool HasMoreToFill() => ++mCurFontSetIndex < mFontSet?.FontCount;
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
        if (mFontSet != null && LabelRules.ShowsAtFontSize(Owner, mFontSet)) Owner.Position = SnappedPosition(Owner.Scale.X);
    }

    public void MakePixelPerfect()
    {
        if (mFontSet != null) Owner.Position = SnappedPosition(mFontSet.size);
    }

    Vector3 SnappedPosition(float unit) => LabelRules.SnappedPosition(Owner, relativeSize * unit, centredX: true, centredY: true);
}
