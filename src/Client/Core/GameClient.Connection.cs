namespace Veloria.Client;

// How the connection stands and what waits for it.
partial class GameClient
{
    public GameState mGameState;

    public readonly List<PBGameInfo> mServerList = [];

    /// <summary>A dropped connection is being renewed: the next one that works asks for the session first.</summary>
    public bool mReLogin;

    /// <summary>The session has been asked for, and the answer is still to come.</summary>
    public bool mRenewing;

    /// <summary>Fixed steps since the last ping.</summary>
    public int mSendPingTime;

    /// <summary>What the platform has reported and the server not yet rewarded.</summary>
    public bool FBShare, FBLike, BindAccount;

    /// <summary>The next player is not rewarded for what this one has shared.</summary>
    [On(SessionEvent.LoggedOut)]
    void ForgetShares() => FBShare = FBLike = BindAccount = false;

    /// <summary>A maintenance notice came during a fight; the way back from it leads to the login.</summary>
    public bool bBackLogin;
    public string mBackLoginStr = "";

    /// <summary>Files that an update has brought, by key; they are read in place of the built ones.</summary>
    public readonly Dictionary<string, UpdateInfo> DownloadList = [];

    bool mIsMob;
    PlatformType mPlatformtype;

    /// <summary>Tables are read as they stand, without unscrambling.</summary>
    public bool loadEditor { get => Tables.LoadData.Instance.loadEditor; set => Tables.LoadData.Instance.loadEditor = value; }

    public bool IsMob { get => mIsMob; set => mIsMob = value; }
    public PlatformType Platform { get => mPlatformtype; set => mPlatformtype = value; }
}
