namespace Veloria.Content;

/// <summary>Folders that the game reads as they are.</summary>
static class CopyStep
{
    static readonly string[] folders = ["layouts", "clips", "figures", "effects", "maps", "update"];

    public static IEnumerable<Job> Jobs(string content) => folders.Select(folder =>
    {
        var root = Path.Combine(content, folder);
        var files = Directory.Exists(root) ? Directory.GetFiles(root, "*", SearchOption.AllDirectories) : [];
        return new Job(folder, "", files, job =>
        {
            foreach (var file in job.Sources) job.Write(Path.GetRelativePath(content, file).Replace('\\', '/'), File.ReadAllBytes(file));
        });
    });
}
