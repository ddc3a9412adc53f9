using System.Globalization;

namespace Veloria.Content;

/// <summary>What a formula may ask of the row it is worked out for.</summary>
interface IFormulaRow
{
    /// <summary>The value behind a name, or null when nothing is called that.</summary>
    object? Named(string name);

    /// <summary>A cell of another table.</summary>
    object From(string table, string key, string column);
}

sealed class FormulaException(string message) : Exception(message);

/// <summary>A formula of a design sheet, read once and worked out for many rows. Values are numbers (double) or texts.</summary>
sealed class Formula
{
    // Loosest first; the power binds tighter than the sign and is read on its own.
    static readonly string[][] Levels = [["=", "<>", "<=", ">=", "<", ">"], ["&"], ["+", "-"], ["*", "/", "%"]];

    readonly string text;
    readonly Func<IFormulaRow, object> value;
    int at;

    public Formula(string text)
    {
        this.text = text;
        value = Binary(0);
        if (Peek() != '\0') throw new FormulaException($"'{text[at..]}' is left over in the formula");
    }

    public object Value(IFormulaRow row) => value(row);

    public string Text(IFormulaRow row) => Text(value(row));

    public static string Text(object value) => value is double number ? Number(number) : (string)value;

    // Adding 0 makes one zero of the two that doubles have: "-0" would equal no "0".
    static string Number(double number) => double.IsFinite(number)
        ? (Math.Round(number, 10) + 0).ToString("0.##########", CultureInfo.InvariantCulture)
        : throw new FormulaException("the result is no number; is something divided by 0?");

    char Peek()
    {
        while (at < text.Length && text[at] == ' ') at++;
        return at < text.Length ? text[at] : '\0';
    }

    bool Take(string sign)
    {
        Peek();
        if (!text.AsSpan(at).StartsWith(sign, StringComparison.Ordinal)) return false;
        at += sign.Length;
        return true;
    }

    void Expect(string sign)
    {
        if (!Take(sign)) throw new FormulaException($"'{sign}' is missing in the formula");
    }

    Func<IFormulaRow, object> Binary(int level)
    {
        if (level == Levels.Length) return Sign();
        var left = Binary(level + 1);
        while (Levels[level].FirstOrDefault(Take) is { } sign)
        {
            var (a, b) = (left, Binary(level + 1));
            left = sign switch
            {
                "&" => row => Text(a(row)) + Text(b(row)),
                "=" => row => Truth(Text(a(row)) == Text(b(row))),
                "<>" => row => Truth(Text(a(row)) != Text(b(row))),
                _ => row => Count(sign, Number(a(row)), Number(b(row))),
            };
        }
        return left;
    }

    static object Count(string sign, double a, double b) => sign switch
    {
        "+" => a + b,
        "-" => a - b,
        "*" => a * b,
        "/" => a / b,
        "%" => a % b,
        "<" => Truth(a < b),
        "<=" => Truth(a <= b),
        ">" => Truth(a > b),
        _ => Truth(a >= b),
    };

    static object Truth(bool isTrue) => isTrue ? 1.0 : 0.0;

    static double Number(object value) => value is double number ? number
        : double.TryParse((string)value, NumberStyles.Float, CultureInfo.InvariantCulture, out var read) ? read
        : throw new FormulaException($"'{value}' is not a number");

    Func<IFormulaRow, object> Sign()
    {
        if (Take("-"))
        {
            var positive = Sign();
            return row => -Number(positive(row));
        }
        var root = Atom();
        if (!Take("^")) return root;
        var power = Sign();
        return row => Math.Pow(Number(root(row)), Number(power(row)));
    }

    Func<IFormulaRow, object> Atom()
    {
        var next = Peek();
        if (Take("("))
        {
            var inner = Binary(0);
            Expect(")");
            return inner;
        }
        if (Take("\""))
        {
            var end = text.IndexOf('"', at);
            if (end < 0) throw new FormulaException("a text in the formula has no end");
            object quoted = text[at..end];
            at = end + 1;
            return _ => quoted;
        }
        var start = at;
        while (at < text.Length && (char.IsLetterOrDigit(text[at]) || text[at] is '_' or '.')) at++;
        var word = text[start..at];
        if (word == "") throw new FormulaException(next == '\0' ? "the formula ends too early" : $"'{next}' is not expected in the formula");
        if (char.IsAsciiDigit(next))
        {
            object number = Number(word);
            return _ => number;
        }
        return Take("(") ? Call(word, Arguments()) : row => row.Named(word) ?? throw new FormulaException($"nothing is called '{word}'");
    }

    List<Func<IFormulaRow, object>> Arguments()
    {
        var arguments = new List<Func<IFormulaRow, object>>();
        if (Take(")")) return arguments;
        do arguments.Add(Binary(0)); while (Take(","));
        Expect(")");
        return arguments;
    }

    static Func<IFormulaRow, object> Call(string name, List<Func<IFormulaRow, object>> arguments)
    {
        var (least, most) = name switch
        {
            "round" or "floor" or "ceil" => (1, 1),
            "min" or "max" => (1, int.MaxValue),
            "if" or "from" => (3, 3),
            "pick" => (2, int.MaxValue),
            _ => throw new FormulaException($"there is no function '{name}'"),
        };
        if (arguments.Count < least || arguments.Count > most) throw new FormulaException($"'{name}' has a wrong number of arguments");
        return name switch
        {
            "round" => row => Math.Round(Number(arguments[0](row)), MidpointRounding.AwayFromZero),
            "floor" => row => Math.Floor(Number(arguments[0](row))),
            "ceil" => row => Math.Ceiling(Number(arguments[0](row))),
            "min" => row => arguments.Min(argument => Number(argument(row))),
            "max" => row => arguments.Max(argument => Number(argument(row))),
            "if" => row => Number(arguments[0](row)) != 0 ? arguments[1](row) : arguments[2](row),
            "from" => row => row.From(Text(arguments[0](row)), Text(arguments[1](row)), Text(arguments[2](row))),
            _ => row => Number(arguments[0](row)) is >= 1 and var place && place < arguments.Count
                ? arguments[(int)place](row)
                : throw new FormulaException("'pick' has no such place"),
        };
    }
}
