namespace Veloria.Content;

/// <summary>
/// Something that the build makes: the folder below tools/Content that holds its code, the files it is made of, and what
/// makes it. It runs again only when one of these or the code beside this file has changed. Code from elsewhere that
/// shapes the result belongs to the files.
/// </summary>
public sealed class Job(string name, string code, IEnumerable<string> sources, Action<Job> make)
{
    readonly List<string> written = [];
    readonly List<string> problems = [];
    string output = "";

    public string Name { get; } = name;
    public string Code { get; } = code;
    public string[] Sources { get; } = [.. sources.Order(StringComparer.Ordinal)];
    public IReadOnlyList<string> Written => written;
    public IReadOnlyList<string> Problems => problems;

    /// <summary>Writes a file below the output folder; it takes its place when the whole job is done.</summary>
    public void Write(string path, ReadOnlySpan<byte> content)
    {
        var staged = StagingPath(path);
        Directory.CreateDirectory(Path.GetDirectoryName(staged)!);
        using (var file = File.Create(staged)) file.Write(content);
        lock (written) written.Add(path);
    }

    public void Write(string path, string content) => Write(path, System.Text.Encoding.UTF8.GetBytes(content));

    /// <summary>Reports what a person has to mend; the build then fails, but everything else is still made.</summary>
    public void Problem(string file, int line, string text)
    {
        lock (problems) problems.Add($"{Path.GetRelativePath(Environment.CurrentDirectory, file)}({Math.Max(line, 1)}): error : {text}");
    }

    internal void Run(string outputFolder)
    {
        output = outputFolder;
        make(this);
        foreach (var path in written)
        {
            var place = Path.Combine(output, path);
            Directory.CreateDirectory(Path.GetDirectoryName(place)!);
            File.Move(StagingPath(path), place, overwrite: true);
        }
    }

    /// <summary>Takes over what another build made of the same sources.</summary>
    internal void Restore(string outputFolder, string made)
    {
        foreach (var file in Directory.GetFiles(made, "*", SearchOption.AllDirectories))
        {
            written.Add(Path.GetRelativePath(made, file).Replace('\\', '/'));
            Copy(made, outputFolder, written[^1]);
        }
    }

    internal static void Copy(string from, string to, string path)
    {
        var place = Path.Combine(to, path);
        Directory.CreateDirectory(Path.GetDirectoryName(place)!);
        File.Copy(Path.Combine(from, path), place, overwrite: true);
    }

    string StagingPath(string path) => Path.Combine(output, ".staging", path);
}
