using Veloria.Desktop;
using Veloria.Engine;

namespace Veloria;

/// <summary>What the command line says.</summary>
sealed record Options(string Folder, string? Gateway)
{
    public const string Help = """
        veloria [--folder FOLDER] [--gateway ADDRESS]
          --folder FOLDER     keep settings and saved games there, for several players on one machine
          --gateway ADDRESS   play on another machine's server, for example https://veloria.example/
        """;

    /// <summary>Null when there is nothing to start; the reason has been printed.</summary>
    public static Options? Read(string[] args)
    {
        var folder = UserFiles.UsualFolder;
        var gateway = default(string);
        for (var i = 0; i < args.Length; i += 2)
        {
            var value = args.ElementAtOrDefault(i + 1) ?? "";
            if (args[i] == "--folder" && value != "") folder = value;
            else if (args[i] == "--gateway" && Uri.TryCreate(value, UriKind.Absolute, out var address)) gateway = address.AbsoluteUri;
            else
            {
                Console.Error.WriteLine(Help);
                SystemDialog.Show(Help);
                return null;
            }
        }
        return new(folder, gateway);
    }
}
