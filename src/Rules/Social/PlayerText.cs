using System.Globalization;
using System.Text;

namespace Veloria.Rules;

/// <summary>Texts that players write: names, signatures, notices, chat. They are stored as typed and escaped when shown.</summary>
public static class PlayerText
{
    /// <summary>Has no picture and takes no room.</summary>
    const char WordJoiner = '\u2060';

    /// <summary>Makes a label show the text letter for letter: no colour markup, no line break. Escaping twice changes nothing.</summary>
    public static string Escape(string text)
    {
        if (!text.AsSpan().ContainsAny("[\\\n\r")) return text;
        var shown = new StringBuilder(text.Length + 8);
        for (var i = 0; i < text.Length; i++)
        {
            shown.Append(text[i] is '\n' or '\r' ? ' ' : text[i]);
            if (text[i] is '[' or '\\' && (i + 1 == text.Length || text[i + 1] != WordJoiner)) shown.Append(WordJoiner);
        }
        return shown.ToString();
    }

    /// <summary>What is stored of a typed text. Invisible signs would make two names look alike, line breaks would tear lists apart.</summary>
    public static string Plain(string typed) => string.Concat(typed.EnumerateRunes().Where(IsVisible)).Trim();

    static bool IsVisible(Rune sign) => Rune.GetUnicodeCategory(sign) is not
        (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator);
}
