using System.Numerics;

namespace Veloria.Engine;

// Where the caret can stand, and what follows from it: marks, clicks, and the label's place when the text is longer
// than the field.
partial class UIInput
{
    readonly List<Vector2> places = [];
    ClipArea? area;
    Vector2 shift;

    void Show()
    {
        if (label == null || Owner == null) return;
        var empty = mText.Length == 0;
        label.password = isPassword && !empty;
        if (!isPassword) label.multiLine = multiLine;
        label.supportEncoding = false;
        label.text = empty ? mDefaultText : mText;
        label.alpha = empty ? PromptAlpha : 1;
        Moved();
    }

    /// <summary>Keeps the caret inside the field, and the marks where they belong.</summary>
    void Moved()
    {
        if (label == null || Owner == null || !Alive) return;
        var box = label.Owner == Owner ? null : Owner.Get<BoxCollider>();
        if (box != null)
        {
            area ??= new(Owner);
            area.Centre = new(box.centre.X, box.centre.Y);
            area.Size = new(box.size.X, box.size.Y);
            label.OwnClip = area;
        }
        if (!selected)
        {
            Shift(default);
            label.Owner.Get<InputMarks>()?.Hide();
            return;
        }
        Measure();
        if (box != null) Follow(box);
        label.Owner.GetOrAdd<InputMarks>().Show(label, places, Selection.From, Selection.To, caret);
    }

    void Follow(BoxCollider box)
    {
        var matrix = Matrix4x4.Identity;
        for (var at = label!.Owner; at != Owner; at = at.Parent)
        {
            if (at == null) return;
            matrix *= at.LocalMatrix;
        }
        var line = new Vector2(0, LineHeight);
        Vector3 top = Vector3.Transform(new(places[caret], 0), matrix),
        bottom = Vector3.Transform(new(places[caret] - line, 0), matrix),
        end = Vector3.Transform(new(places[^1] - line, 0), matrix);
        float left = box.centre.X - box.size.X / 2, right = box.centre.X + box.size.X / 2 - InputMarks.CaretWidth;
        float low = box.centre.Y - box.size.Y / 2, high = box.centre.Y + box.size.Y / 2;
        var by = new Vector2(
            top.X > right ? right - top.X : top.X < left ? left - top.X : 0,
            bottom.Y < low ? low - bottom.Y : top.Y > high ? high - top.Y : 0);
        // What was hidden on the left or above comes back as soon as there is room for it.
        if (!multiLine && end.X + by.X < right) by.X = Math.Min(right - end.X, -shift.X);
        if (end.Y + by.Y > low) by.Y = Math.Max(low - end.Y, -shift.Y);
        if (top.Y - bottom.Y > high - low) by.Y = 0; // a field lower than its letters
        Shift(shift + new Vector2(MathF.Round(by.X), MathF.Round(by.Y)));
    }

    void Shift(Vector2 to)
    {
        if (shift == to) return;
        label!.Owner.Position += new Vector3(to - shift, 0);
        shift = to;
    }

    /// <summary>Works out the caret's place before each character and behind the last, in the label's own units.</summary>
    void Measure()
    {
        places.Clear();
        if (label?.font is { size: > 0 } font) CaretWalk.Fill(places, mText, label, font);
        else for (var i = 0; i <= mText.Length; i++) places.Add(default);
    }

    Vector2 ToLabel(Vector2 pointer)
    {
        var local = label!.Owner.ToLocal(World.Service<PointerEvents>().WorldAt(pointer));
        return new(local.X, local.Y);
    }

    int IndexAt(Vector2 pointer)
    {
        if (label == null) return mText.Length;
        Measure();
        return Nearest(ToLabel(pointer));
    }

    int IndexBeside(int lines)
    {
        if (label == null) return caret;
        Measure();
        return Nearest(places[caret] - new Vector2(0, (lines + 0.5f) * LineHeight));
    }

    /// <summary>In letter sizes, like the places of the letters.</summary>
    float LineHeight => label?.font is { size: > 0 } font ? 1 + font.verticalSpacing / font.size : 1;

    // The line counts first, then the nearest gap between two letters.
    int Nearest(Vector2 at)
    {
        var best = 0;
        var bestRow = float.MaxValue;
        for (var i = 0; i < places.Count; i = i == mText.Length ? i + 1 : Next(i))
        {
            var row = MathF.Abs(places[i].Y - 0.5f - at.Y);
            if (row > bestRow + 0.01f || row > bestRow - 0.01f && MathF.Abs(places[i].X - at.X) >= MathF.Abs(places[best].X - at.X)) continue;
            best = i;
            bestRow = row;
        }
        return best;
    }
}
