namespace Veloria.Client;

/// <summary>
/// The red dots on what waits for the player. Whoever learns something sets its flag and runs the rule that reads it;
/// the dots follow from the flags alone.
/// </summary>
public sealed partial class RedPointManager
{
    readonly Dictionary<RedPointSprType, UISprite> mPointDic = [];
    readonly List<bool> mRedPointList = [], mClientRedPointList = [];

    public RedPointManager() => ClearPointState();

    public static RedPointManager Instance => Registry.Current.Get<RedPointManager>();

    /// <summary>The server's flags, by <see cref="RedPointType"/>.</summary>
    public List<bool> RedPointList => mRedPointList;

    /// <summary>The client's flags, by <see cref="ClientRedPointType"/>.</summary>
    public List<bool> ClientRedPointList => mClientRedPointList;

    public Dictionary<RedPointSprType, UISprite> PointDic => mPointDic;

    public void ClearPointState()
    {
        Refill(mRedPointList, (int)RedPointType.MAX_COUNT);
        Refill(mClientRedPointList, (int)ClientRedPointType.MAX_COUNT);

        static void Refill(List<bool> flags, int count)
        {
            flags.Clear();
            flags.AddRange(new bool[count]);
        }
    }

    /// <summary>At each login: nothing waits yet, and the dots are where the windows have them now.</summary>
    public void InitPoint()
    {
        ClearPointState();
        mPointDic.Clear();
        foreach (var (place, (window, field)) in RedPointPlaces.All)
            if (RedPointPlaces.Find<UISprite>(window, field) is { } dot) mPointDic[place] = dot;
        ResetRedPoint();
    }

    public void AddRedPoint(List<int> addList) => Set(addList, true);

    public void DelRedPoint(List<int> delList) => Set(delList, false);

    void Set(List<int> indices, bool value)
    {
        foreach (var index in indices)
            if (index >= 0 && index < mRedPointList.Count) mRedPointList[index] = value;
        ResetRedPoint();
    }

    /// <summary>The player's guild has changed: what the old one had to tell is no news.</summary>
    public void ClearGuildSprType()
    {
        foreach (var flag in (ClientRedPointType[])[ClientRedPointType.GUILD_TASK_NUM, ClientRedPointType.GUILD_SIGN_BOX, ClientRedPointType.GUILD_SING_NUM, ClientRedPointType.GUILD_TASK_OK])
            mClientRedPointList[(int)flag] = false;
        GameClient.Instance.guildShopRefrensh = false;
        foreach (var flag in (RedPointType[])[RedPointType.GUILD_TASK_OK, RedPointType.GUILD_JOIN])
            if (S(flag)) TcpSendBuf.Instance.RedPointEraseQequest((int)flag);
        SetGuildSpr();
    }

    bool S(RedPointType flag) => mRedPointList[(int)flag];

    bool C(ClientRedPointType flag) => mClientRedPointList[(int)flag];

    void Light(bool on, params ReadOnlySpan<RedPointSprType> places)
    {
        foreach (var place in places)
            if (mPointDic.TryGetValue(place, out var dot) && dot.Alive) dot.Enabled = on;
    }
}
