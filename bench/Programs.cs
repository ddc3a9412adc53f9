namespace Veloria.Bench;

static class Programs
{
    /// <summary>The file that starts a program which was built with the bench.</summary>
    public static string Beside(string name) => Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? name + ".exe" : name);
}
