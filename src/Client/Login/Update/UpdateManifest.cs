using System.Globalization;

namespace Veloria.Client;

/// <summary>
/// Lists the files that an update server has: a heading, then a line for each with its version, its address and its
/// name, parted by tabs. What the client has fetched is named by the list that it took over last.
/// </summary>
static class UpdateManifest
{
    /// <summary>The list taken over last. Lines that say nothing of use are left out.</summary>
    public static Dictionary<string, UpdateInfo> Kept(string text) => Read(text, kept: true);

    /// <exception cref="FormatException">A version is no number: the list can't be trusted.</exception>
    public static Dictionary<string, UpdateInfo> Offered(string text) => Read(text, kept: false);

    /// <returns>The files by the names that the game asks for, which have no ending. Of two with one name the first counts.</returns>
    static Dictionary<string, UpdateInfo> Read(string text, bool kept)
    {
        var files = new Dictionary<string, UpdateInfo>();
        foreach (var line in text.Split('\n').Skip(1))
        {
            if (line.Split('\t') is not [var ver, var address, var name, ..] || LeadsOut(name)) continue;
            var isNumber = int.TryParse(ver, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var version);
            if (kept && (!isNumber || !name.Contains('.'))) continue;
            if (!isNumber) throw new FormatException($"'{ver}' is no version of {name}");
            files.TryAdd(name.Split('.')[0], new() { ver = version, downloadUrl = address, resSaveDst = name });
        }
        return files;
    }

    /// <summary>A name must lead to a file below the folder that it is kept in, on every system.</summary>
    static bool LeadsOut(string name) => name == "" || name.Contains(':') || name[0] is '/' or '\\' || name.Split('/', '\\').Contains("..");
}
