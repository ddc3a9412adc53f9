using System.Globalization;
using System.Text;

namespace Veloria.Client;

// Which server is chosen, and how its line reads.
partial class LoginUI
{
    const int PollSteps = 600;
    const int Open = 403, Busy = 402, Closed = 173;

    [FromLayout] UILabel ServerLab = null!;
    public SceneObject ServerListObj = null!;
    [FromLayout] Color OpenColor = Color.White, ClosedColor = Color.Black;

    /// <summary>The chosen server's place in the list.</summary>
    int selServer;

    /// <summary>The numbers of the chosen server and of the one last entered, or -1.</summary>
    int SelHost = -1, lastHost = -1;

    /// <summary>The server that the player waits for is closed: the list is asked for again and again.</summary>
    bool bStop;
    int RequestServerTime;

    void WatchClosedServer()
    {
        if (!bStop || !CanSendLogin || ++RequestServerTime < PollSteps) return;
        RequestServerTime = 0;
        ReqGameServerList();
    }

    void ReqGameServerList() => Ask(new PBGameListRequest { account = $"{Client.mAccount}:{InitGame.Instance?.Version}" },
        (PBGameListResponse reply) => TakeServers(reply.list, reply.note), shownAfter: 20);

    void TakeServers(List<PBGameInfo> list, string note)
    {
        Client.mServerList.Clear();
        Client.mServerList.AddRange(list);
        stopStr = note;
        lastHost = Kept?.GetInt(KeptServer, -1) ?? -1;
        // A chosen server that the new list still has stays chosen, also while it is closed.
        if (lastHost >= 0 && IndexOf(SelHost) < 0) SelHost = lastHost;
        if (SelectServerObj.Active && list.Count > 0)
        {
            ShowServers(faded: false);
            return;
        }
        SelectServerObj.Active = false;
        OpenServerList();
    }

    /// <summary>Shows the chosen server with the button that enters it.</summary>
    void OpenServerList()
    {
        LoginObj.Active = SDKLoginBtnObj.Active = false;
        ServerListObj.Active = true;
        var servers = Client.mServerList;
        if (servers.Count == 0) return;
        selServer = SelHost < 0 ? GetNewServer() : IndexOf(SelHost) is >= 0 and var index ? index : servers.Count - 1;
        if (SelHost < 0) SelHost = servers[selServer].area;
        ServerLab.text = $"{NameOf(servers[selServer])} {GetServerState(servers[selServer].stat)}";
        // The grey of a closed server can't be read on the dark plate.
        var closed = servers[selServer].stat == ClosedServer;
        ServerListObj.Show("closedPlate", closed);
        ServerLab.color = closed ? ClosedColor : OpenColor;
        Watch(servers[selServer]);
    }

    void Watch(PBGameInfo server)
    {
        bStop = server.stat == ClosedServer;
        RequestServerTime = 0;
    }

    static int IndexOf(int area) => Client.mServerList.FindIndex(server => server.area == area);

    /// <summary>The newest server that has room: the last such in the list, or else the first of all.</summary>
    static int GetNewServer() => Math.Max(Client.mServerList.FindLastIndex(server => server.stat == 0), 0);

    /// <summary>Orders servers from the newest to the oldest.</summary>
    public static int SortByServerId(PBGameInfo one, PBGameInfo other) => other.area.CompareTo(one.area);

    /// <summary>Whether a text has other letters than those of plain English.</summary>
    public static bool checkChinese(string text) => !Ascii.IsValid(text);

    static string Number(int area) => area.ToString("D3", CultureInfo.InvariantCulture);

    static string NameOf(PBGameInfo server) => $"{Number(server.area)}  {server.name}";

    static string GetServerState(int state) => state switch
    {
        0 => "[72ff46]" + Dialogs.Text(Open),
        ClosedServer => "[646464]" + Dialogs.Text(Closed),
        _ => Dialogs.Text(Busy),
    };
}
