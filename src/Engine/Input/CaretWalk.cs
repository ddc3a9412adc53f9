using System.Numerics;

namespace Veloria.Engine;

/// <summary>
/// Works out the caret's places by following a typed text and the lines that the label made of it side by side:
/// wrapping adds line feeds and swallows spaces, masking replaces letters.
/// </summary>
static class CaretWalk
{
    /// <summary>Adds a place before each character and one behind the last, in the label's own units, at the top of the line.</summary>
    public static void Fill(List<Vector2> places, string typed, UILabel label, UIFontSet font)
    {
        var shown = label.processedText;
        var size = label.relativeSize;
        float x = 0, y = 0;
        int before = 0, line = 0, j = 0, length;
        for (var i = 0; i < typed.Length; i += length)
        {
            Markup.CodeAt(typed, i, out length);
            var feed = typed[i] == '\n';
            var wrapped = j < shown.Length && shown[j] == '\n';
            if (wrapped && !feed && typed[i] != ' ')
            {
                j++;
                NextLine();
                wrapped = false;
            }
            for (var unit = 0; unit < length; unit++) places.Add(new(x, -y));
            if (wrapped)
            {
                j++;
                NextLine();
            }
            else if (j < shown.Length && (typed[i] != ' ' || shown[j] == ' ' || label.password))
            {
                var code = Markup.CodeAt(shown, j, out var taken);
                j += taken;
                if (Markup.IsSilent(code) || font.getUIFontByChar(code, out _) is not { } holder) continue;
                x += font.horizontalSpacing + holder.Step(before, code);
                before = code;
            }
        }
        places.Add(new(x, -y));
        EndLine();
        var corner = label.pivotOffset * size;
        for (var i = 0; i < places.Count; i++) places[i] = places[i] / font.size + corner;

        void NextLine()
        {
            EndLine();
            x = 0;
            before = 0;
            y += font.size + font.verticalSpacing;
        }

        void EndLine()
        {
            var free = label.alignment switch
            {
                TextAlignment.Left => 0,
                TextAlignment.Right => MathF.Round(size.X * font.size) - x,
                _ => (MathF.Round(size.X * font.size) - x) / 2,
            };
            for (; line < places.Count; line++) places[line] += new Vector2(MathF.Max(MathF.Round(free), 0), 0);
        }
    }
}
