/*
 * Ranks known names by their edit distance to a wanted one and words the closest as the tail of an
 * error message.
 */
namespace Veloria.Engine;

/// <summary>Suggests the nearest known name for a misspelt one.</summary>
public static class Spelling
{
    /// <summary>"; nearest: 'close'", or nothing when no name comes near.</summary>
    public static string Nearest(string wanted, IEnumerable<string> names)
    {
        // The limit grows with the word: 2 edits up to 8 letters, 3 from 9 on. Ties go by ordinal
        // order, so the message doesn't depend on the order of names.
        var near = names.Distinct().Select(name => (name, away: Distance(wanted, name)))
            .Where(entry => entry.away <= Math.Max(2, wanted.Length / 3)).OrderBy(entry => entry.away)
            .ThenBy(entry => entry.name, StringComparer.Ordinal).Take(3).Select(entry => $"'{entry.name}'").ToArray();
        return near.Length == 0 ? "" : "; nearest: " + string.Join(", ", near);
    }

    static int Distance(string a, string b)
    {
        var row = new int[b.Length + 1];
        for (var j = 0; j < row.Length; j++) row[j] = j;
        for (var i = 1; i <= a.Length; i++)
        {
            // One row serves for the whole table: corner keeps the previous row's value at j - 1,
            // which the loop has already overwritten.
            var corner = row[0];
            row[0] = i;
            for (var j = 1; j < row.Length; j++)
            {
                var change = corner + (char.ToLowerInvariant(a[i - 1]) == char.ToLowerInvariant(b[j - 1]) ? 0 : 1);
                corner = row[j];
                row[j] = Math.Min(change, Math.Min(row[j], row[j - 1]) + 1);
            }
        }
        return row[^1];
    }
}
