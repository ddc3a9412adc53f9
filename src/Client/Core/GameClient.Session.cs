namespace Veloria.Client;

// Who plays, on which server, and with which keys: what requests are made of.
partial class GameClient
{
    /// <summary>Nothing before the first login.</summary>
    public PBPlayerInfo? m_PlayerInfo;

    /// <summary>The server chosen on the login window; the connection leads there.</summary>
    public PBGameInfo? mLoginGameInfo;

    /// <summary>From the gateway, later from each renewed login.</summary>
    public string mToken = "";

    public string mAccount = "";

    /// <summary>What the gateway calls the game.</summary>
    public string PTTitle = "";

    /// <summary>Which platform the account comes from.</summary>
    public string mPlatFrom = "RuduDI";

    /// <summary>What the gateway handed out for the session's cipher. It stays in memory.</summary>
    public byte[]? AdeKey;

    public PBPlayerInfo PlayerInfo
    {
        get => m_PlayerInfo!;
        set => m_PlayerInfo = value;
    }
}
