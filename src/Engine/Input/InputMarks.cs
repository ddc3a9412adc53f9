using System.Numerics;

namespace Veloria.Engine;

/// <summary>Caret and selection of the input field whose label stands on the same object.</summary>
sealed class InputMarks : Visual
{
    internal const float CaretWidth = 2;
    const float BlinkSeconds = 0.5f;
    static readonly Color Selection = new(0.35f, 0.6f, 1, 0.4f);

    static readonly Material Plain = new("Widget");
    readonly Quads built = new(), placed = new();
    readonly Pass[] passes;
    UILabel? label;
    double shownAt;
    int caretAt;

    public InputMarks() => passes = [new(Plain, placed)];

    public override ReadOnlySpan<Pass> Passes => label == null ? default : passes;

    protected internal override void SwitchedOn() => World.Settle += Place;
    protected internal override void SwitchedOff() => World.Settle -= Place;

    public void Hide() => label = null;

    public void Show(UILabel over, List<Vector2> places, int from, int to, int caret)
    {
        label = over;
        depth = over.depth + 1;
        shownAt = Time.Real;
        built.Clear();
        for (var i = from; i < to;)
        {
            // One piece a line.
            var end = i + 1;
            while (end < to && places[end].Y == places[i].Y) end++;
            var right = places[end].Y == places[i].Y ? places[end].X : places[end - 1].X;
            built.AddPiece(places[i], new(right, places[i].Y - 1), default, Vector2.One, Selection.Packed);
            i = end;
        }
        caretAt = built.Count;
        var width = CaretWidth / MathF.Max(MathF.Abs(Owner.Scale.X), 1);
        built.AddPiece(places[caret], places[caret] + new Vector2(width, -1), default, Vector2.One, over.color.With(1).Packed);
    }

    void Place()
    {
        if (label == null) return;
        Clip = label.Clip;
        placed.Clear();
        placed.Add(built, Owner.Matrix);
        if ((Time.Real - shownAt) % (2 * BlinkSeconds) >= BlinkSeconds) placed.Corners[caretAt..].Fill(placed.Corners[caretAt]);
    }
}
