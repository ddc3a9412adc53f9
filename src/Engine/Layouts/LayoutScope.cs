/*
 * Keeps named texts and fills them into attribute texts. Values go in through Set before Expand
 * runs; Expand looks up each braced text as one whole name first and only then hands it to Sum.
 * Sum reads arithmetic by recursive descent: Terms calls Factors, Factors calls One, and One goes
 * back to Terms for brackets, all moving the shared position at.
 */
using System.Globalization;
using System.Text;

namespace Veloria.Engine;

/// <summary>The values that one use of a part gets, for the "{...}" in its attributes.</summary>
sealed class LayoutScope
{
    readonly Dictionary<string, string> values = [];

    public void Set(string name, string value)
    {
        values[name] = value;
        if (name != "size") return;
        // "40 30" gives w 40 and h 30, "40" gives 40 for both, and a blank text 0. A w or h set
        // earlier is overwritten.
        var sides = value.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        values["w"] = sides.FirstOrDefault("0");
        values["h"] = sides.Length > 1 ? sides[1] : values["w"];
    }

    public bool Has(string name) => values.ContainsKey(name);
    public IEnumerable<string> Names => values.Keys;

    /// <summary>Replaces each "{...}" by a value's text or by the result of a sum over values.</summary>
    /// <exception cref="FormatException">A name is unknown or a sum can't be read.</exception>
    public string Expand(string text)
    {
        var open = text.IndexOf('{');
        if (open < 0) return text;
        var made = new StringBuilder();
        var at = 0;
        while (open >= 0)
        {
            var close = text.IndexOf('}', open);
            if (close < 0) throw new FormatException($"'{text}' lacks a '}}'");
            made.Append(text, at, open - at);
            var inner = text[(open + 1)..close].Trim();
            // A stored value goes in as it stands, so it needn't be a number, and braces within it
            // aren't expanded. A sum is rounded to three decimals at most.
            made.Append(values.TryGetValue(inner, out var value) ? value : Sum(inner).ToString("0.###", CultureInfo.InvariantCulture));
            at = close + 1;
            open = text.IndexOf('{', at);
        }
        return made.Append(text, at, text.Length - at).ToString();
    }

    float Sum(string text)
    {
        var at = 0;
        var result = Terms();
        // Terms stops at the first sign that it can't use, so a rest, such as the ")" of "2)", is
        // an error.
        if (at < text.Length) throw new FormatException($"'{{{text}}}' can't be read from '{text[at..]}' on");
        return result;

        float Terms()
        {
            // Products are complete before they are added: "2+3*4" is 2 + 12 = 14. The loop works
            // from the left, so "8-3-2" is 3.
            var sum = Factors();
            while (true)
                if (Take('+')) sum += Factors();
                else if (Take('-')) sum -= Factors();
                else return sum;
        }

        float Factors()
        {
            var product = One();
            while (true)
                if (Take('*')) product *= One();
                else if (Take('/')) product /= One() is var by && by == 0 ? throw new FormatException($"'{{{text}}}' divides by 0") : by;
                else return product;
        }

        float One()
        {
            if (Take('-')) return -One();
            if (Take('('))
            {
                var inner = Terms();
                return Take(')') ? inner : throw new FormatException($"'{{{text}}}' lacks a ')'");
            }
            var start = at;
            while (at < text.Length && (char.IsLetterOrDigit(text[at]) || text[at] is '_' or '.')) at++;
            var word = text[start..at];
            Skip();
            // A value is parsed here, not evaluated, so it must be one plain number: with size "40
            // 30", "w*2" works but "size*2" throws.
            if (values.TryGetValue(word, out var value)) word = value;
            else if (word.Length > 0 && !char.IsDigit(word[0]) && word[0] != '.')
                throw new FormatException($"the part has no value '{word}'{Spelling.Nearest(word, Names)}");
            return float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number
                : throw new FormatException($"'{word}' in '{{{text}}}' is no number");
        }

        bool Take(char sign)
        {
            Skip();
            if (at >= text.Length || text[at] != sign) return false;
            at++;
            Skip();
            return true;
        }

        void Skip()
        {
            while (at < text.Length && text[at] == ' ') at++;
        }
    }
}
