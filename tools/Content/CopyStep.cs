namespace Veloria.Content;

/// <summary>Folders that the game reads as they are.</summary>
static class CopyStep
{
    static readonly string[] folders = ["layouts", "clips", "figures", "effects", "maps", "films", "update"];

    /// <summary>The texts of the time before the text table is there; they stand in it, too.</summary>
    const string EarlyTexts = "tables/texts/02-update.tsv";

    public static IEnumerable<Job> Jobs(string content) => folders.Select(folder => Folder(content, folder))
        .Append(new("updateFont", "", [Path.Combine(content, EarlyTexts)],
            job => job.Write("update/updateFont.txt", File.ReadAllBytes(job.Sources[0]))));

    static Job Folder(string content, string folder)
    {
        var root = Path.Combine(content, folder);
        var files = Directory.Exists(root) ? Directory.GetFiles(root, "*", SearchOption.AllDirectories) : [];
        return new Job(folder, "", files, job =>
        {
            foreach (var file in job.Sources) job.Write(Path.GetRelativePath(content, file).Replace('\\', '/'), File.ReadAllBytes(file));
        });
    }
}
