using System.Buffers.Text;
using System.Net;
using System.Text;

namespace Veloria.Server;

// What the gateway's address gives besides logins: an update to try out, and the notice page.
partial class GameServer
{
    const string Field = "req=", ManifestPath = "/update.txt", FilePath = "/update/", NoticePath = "/veloria/affiche";

    const string Greeting = """
        Welcome, Lampwarden.

        This Veloria lives on your own machine, and the computer plays the other wardens.

        New here? Two welcome gifts wait under Events, Gift code: type LAMPWARDEN, then BUTTERCUP.
        """;

    const string SavingPromise = "Your progress is saved, even if the lights go out.";
    const string PlayMoney = "The diamond shop takes play money only.";

    /// <summary>What the page says that clients show with each login.</summary>
    public string Notice
    {
        get
        {
            var news = SavingFails ? $"{Session.SavingFails}\n\n{Greeting}" : $"{Greeting}\n\n{SavingPromise}\n\n{PlayMoney}";
            return saveFile.Damage == "" ? news : $"{saveFile.Damage}\n\n{news}";
        }
    }

    /// <summary>Files put here reach the clients at their next check for updates.</summary>
    string UpdateFolder => Path.Combine(Options.Folder, "update");

    WebReply AnswerWeb(WebRequest request) => request switch
    {
        { Method: "POST", Path: "/" } when Message(request.Body) is { } message => new(200, Exchange(message)),
        { Method: "GET", Path: ManifestPath } => WebReply.Text(200, Manifest()),
        { Method: "GET", Path: NoticePath } => WebReply.Text(200, Notice),
        { Method: "GET" } when UpdateFile(request.Path) is { } file => new(200, File.ReadAllBytes(file)),
        _ => WebReply.Text(404, "There is nothing here."),
    };

    /// <summary>The message in a posted form; null when there is none.</summary>
    static byte[]? Message(byte[] form)
    {
        var field = Encoding.ASCII.GetString(form).Split('&').FirstOrDefault(part => part.StartsWith(Field, StringComparison.Ordinal));
        var text = WebUtility.UrlDecode(field?[Field.Length..]);
        return text != null && Base64.IsValid(text) ? Convert.FromBase64String(text) : null;
    }

    /// <summary>A line for each file: its version, where to get it, and the name to save it under.</summary>
    string Manifest()
    {
        var lines = new StringBuilder("ver\tdownloadUrl\tresSaveDst\n");
        foreach (var (name, file) in UpdateFiles())
        {
            // Built tables have no ending, but a saved name needs one.
            var saved = Path.HasExtension(name) ? name : name + ".txt";
            var version = new DateTimeOffset(File.GetLastWriteTimeUtc(file)).ToUnixTimeSeconds() / 60;
            lines.Append($"{version}\t{GatewayAddress}{FilePath[1..]}{Uri.EscapeDataString(name)}\t{saved}\n");
        }
        return lines.ToString();
    }

    // Only names from the folder's own listing lead to a file, so that no path leads out of it.
    string? UpdateFile(string path)
    {
        if (!path.StartsWith(FilePath, StringComparison.Ordinal)) return null;
        var wanted = Uri.UnescapeDataString(path[FilePath.Length..]);
        return UpdateFiles().FirstOrDefault(file => file.Name == wanted).File;
    }

    IEnumerable<(string Name, string File)> UpdateFiles() =>
        from file in Directory.Exists(UpdateFolder) ? Directory.GetFiles(UpdateFolder, "*", SearchOption.AllDirectories) : []
        let name = Path.GetRelativePath(UpdateFolder, file).Replace('\\', '/')
        orderby name
        select (name, file);
}
