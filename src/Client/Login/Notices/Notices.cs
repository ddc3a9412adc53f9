namespace Veloria.Client;

/// <summary>The addresses of the publisher's news.</summary>
static class Notices
{
    const string Usual = "/veloria/affiche?pfid=";

    static GameClient Client => GameClient.Instance;

    /// <summary>The page of this edition.</summary>
    public static string Page => Address(Client.Platform switch
    {
        PlatformType.Dravik => Usual + Uri.EscapeDataString(Client.mPlatFrom),
        PlatformType.Morvane => "/statics/note.html",
        >= PlatformType.LomenAndroid and <= PlatformType.NevaCard => "/news/veloria",
        _ => Usual + "18",
    });

    /// <summary>The page that the login window itself shows.</summary>
    public static string LoginPage => Address(Usual + (Client.mPlatFrom == "RuduDI" ? "118" : Uri.EscapeDataString(Client.mPlatFrom)));

    static string Address(string path)
    {
        var settings = InitGame.Instance?.Settings ?? new();
        var host = settings.NoticeUrl != "" ? settings.NoticeUrl : settings.LoginUrl;
        return Uri.TryCreate(host, UriKind.Absolute, out var place) ? new Uri(place, path).AbsoluteUri : path;
    }
}
