namespace Veloria.Tests;

/// <summary>A folder of a test's own that goes with it, also when the test fails.</summary>
sealed class TempFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("veloria-test-").FullName;

    /// <summary>Writes a file and makes the folders on the way to it. Answers where it lies.</summary>
    public string Write(string name, string text)
    {
        var file = System.IO.Path.Combine(Path, name);
        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
        return file;
    }

    public void Dispose() => Directory.Delete(Path, recursive: true);
}
