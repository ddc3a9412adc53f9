using System.Net;
using System.Text;
using System.Text.RegularExpressions;

namespace Veloria.Client;

/// <summary>Pages of the web and what can be read on them.</summary>
public static partial class Pages
{
    const int MostLetters = 100_000;

    /// <summary>A page or file, or null when it doesn't come whole; the log then says why.</summary>
    public static async Task<byte[]?> Fetch(string address)
    {
        try { return await IWeb.Current.Get(address); }
        catch (Exception fault)
        {
            Log.Warn($"{address} can't be fetched: {fault.Message}");
            return null;
        }
    }

    /// <summary>The words of a page, whether it is plain text or written in HTML.</summary>
    public static string TextOf(byte[] page)
    {
        var text = Encoding.UTF8.GetString(page).TrimStart('\uFEFF');
        if (text.Length > MostLetters) text = text[..MostLetters];
        text = text.ReplaceLineEndings("\n");
        if (!Markup.IsMatch(text)) return text.Trim();
        text = Unseen.Replace(text, "");
        text = Blanks.Replace(text, " ");
        text = LineEnd.Replace(text, "\n");
        text = WebUtility.HtmlDecode(Tag.Replace(text, ""));
        return EmptyLines.Replace(string.Join('\n', text.Split('\n', StringSplitOptions.TrimEntries)), "\n\n").Trim();
    }

    [GeneratedRegex(@"<(html|body|head|div|p|br|h\d)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Markup { get; }

    [GeneratedRegex(@"<!--.*?-->|<(head|script|style)\b.*?</\1\s*>", RegexOptions.IgnoreCase | RegexOptions.Singleline)]
    private static partial Regex Unseen { get; }

    [GeneratedRegex(@"\s+")]
    private static partial Regex Blanks { get; }

    [GeneratedRegex(@"<br\b[^>]*>|</(p|div|li|tr|h\d)\s*>", RegexOptions.IgnoreCase)]
    private static partial Regex LineEnd { get; }

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tag { get; }

    [GeneratedRegex(@"\n{3,}")]
    private static partial Regex EmptyLines { get; }
}
