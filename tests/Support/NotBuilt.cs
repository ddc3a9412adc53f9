using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Veloria.Tests;

/// <summary>
/// The lists in tests/NotBuilt: windows without a layout, replies without a handler and requests without an answer, an
/// entry a line. Meeting one of them fails no test or road. The lists only shrink.
/// </summary>
static partial class NotBuilt
{
    static readonly Lazy<HashSet<string>> entries = new(() => [.. Files().SelectMany(File.ReadLines)]);

    public static string[] Files() => Directory.GetFiles(Folder(), "*.txt");

    static string Folder([CallerFilePath] string source = "") => Path.Combine(Path.GetDirectoryName(source)!, "..", "NotBuilt");

    [ModuleInitializer]
    internal static void Register() => LogWatch.Ignored = static line =>
        LogLine().Match(line) is { Success: true } match
        && ((string[])["window", "reply", "request"]).Any(kind => entries.Value.Contains($"{kind} {match.Groups[kind].Value}"));

    [GeneratedRegex("""
        ^(Asset\ 'UI/(\w+/)?(?<window>\w+)'\ is\ missing
        |Window\ (\w+/)?(?<window>\w+)\ can't\ be\ opened
        |Reply\ (?<reply>\w+)\ has\ no\ handler
        |Server:\ Request\ \d+\ \((?<request>\w+)\)\ has\ no\ answer)
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex LogLine();
}
