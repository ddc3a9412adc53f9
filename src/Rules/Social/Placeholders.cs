using System.Globalization;
using System.Text;

namespace Veloria.Rules;

public static class Placeholders
{
    /// <summary>Fills a template in one pass, so that no value is searched for placeholders. Of two words that fit, the longer wins.</summary>
    public static string Fill(string template, params ReadOnlySpan<(string Word, object Value)> words)
    {
        if (words.IsEmpty) return template;
        var filled = new StringBuilder(template.Length + 16);
        for (var at = 0; at < template.Length;)
        {
            (string Word, object? Value) found = ("", null);
            foreach (var word in words)
                if (word.Word.Length > found.Word.Length && template.AsSpan(at).StartsWith(word.Word)) found = word;
            if (found.Word == "") filled.Append(template[at++]);
            else filled.Append(CultureInfo.InvariantCulture, $"{found.Value}");
            at += found.Word.Length;
        }
        return filled.ToString();
    }
}
