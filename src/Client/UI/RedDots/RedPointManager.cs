using System.Reflection;

namespace Veloria.Client;

/// <summary>Marks a rule of <see cref="RedPointManager"/> that runs whenever all dots are worked out anew.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RedDotRuleAttribute : Attribute;

/// <summary>
/// The red dots on what waits for the player. Whoever learns something sets its flag and runs the rule that reads it;
/// the dots follow from the flags alone. Each feature has its rules in its own folder; a rule that feeds a collecting dot runs that
/// one's rule too.
/// </summary>
public sealed partial class RedPointManager
{
    static readonly Action<RedPointManager>[] rules =
    [
        .. typeof(RedPointManager).GetMethods().Where(method => method.IsDefined(typeof(RedDotRuleAttribute)))
            .Select(method => method.CreateDelegate<Action<RedPointManager>>()),
    ];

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

    public void ResetRedPoint()
    {
        foreach (var rule in rules) rule(this);
    }

    static GameSettingInfo Settings => GameClient.Instance.GameSetting;

    bool S(RedPointType flag) => mRedPointList[(int)flag];

    bool C(ClientRedPointType flag) => mClientRedPointList[(int)flag];

    void Light(bool on, params ReadOnlySpan<RedPointSprType> places)
    {
        foreach (var place in places)
            if (mPointDic.TryGetValue(place, out var dot) && dot.Alive) dot.Enabled = on;
    }
}
