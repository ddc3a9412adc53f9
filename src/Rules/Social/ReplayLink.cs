using System.Globalization;

namespace Veloria.Rules;

/// <summary>A shared arena fight as it stands in a chat message: "#title\ncomment.id:pid".</summary>
public sealed record ReplayLink(string Title, string Comment, int RecordId, string SharerId)
{
    const char Mark = '#';

    /// <summary>The part after the last full stop: "id:pid".</summary>
    public string Target => string.Create(CultureInfo.InvariantCulture, $"{RecordId}:{SharerId}");

    /// <summary>Null unless the message has the whole form.</summary>
    public static ReplayLink? Parse(string message)
    {
        int lineEnd = message.IndexOf('\n'), stop = message.LastIndexOf('.');
        if (!message.StartsWith(Mark) || lineEnd < 0 || stop < lineEnd) return null;
        return ParseTarget(message[(stop + 1)..]) is var (id, sharer) ? new(message[1..lineEnd], message[(lineEnd + 1)..stop], id, sharer) : null;
    }

    public static (int RecordId, string SharerId)? ParseTarget(string target) =>
        target.Split(':') is [var record, { Length: > 0 } sharer] && sharer.All(char.IsAsciiLetterOrDigit)
        && int.TryParse(record, NumberStyles.None, CultureInfo.InvariantCulture, out var id) ? (id, sharer) : null;

    /// <summary>A typed text as it is sent. Whoever reads the mark anywhere in a message may take it for a link and show no words.</summary>
    public static string Unmarked(string typed) => typed.Replace(Mark, '*');

    public override string ToString() => $"{Mark}{Title}\n{Comment}.{Target}";
}
