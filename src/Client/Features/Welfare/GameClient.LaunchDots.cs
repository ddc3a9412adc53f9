namespace Veloria.Client;

// The days of the launch event, each with four pages that can bear a red dot.
partial class GameClient
{
    const int Login = 0, HalfPrice = 3, Pages = 4;

    /// <summary>By day: the login reward, the two pages of tasks, the half-price offer.</summary>
    public readonly Dictionary<int, bool[]> launchRedPointDic = [];

    public Dictionary<int, bool[]> LaunchRedPointDic => launchRedPointDic;

    /// <summary>Begins with the days that the event has reached, all without dots.</summary>
    public void InitlaunchRedDic()
    {
        launchRedPointDic.Clear();
        for (var day = 1; day <= mTcpMes.mLaunchResponse?.day; day++) launchRedPointDic[day] = new bool[Pages];
    }

    /// <summary>Marks what can be taken now. The half-price offers keep their dots.</summary>
    public void CheckLaunchRedPoint()
    {
        var launch = mTcpMes.mLaunchResponse;
        foreach (var dots in launchRedPointDic.Values) dots.AsSpan(Login, HalfPrice).Clear();
        foreach (var reward in launch?.reward ?? [])
            if (launchRedPointDic.TryGetValue(reward.key / 100, out var dots) && CanTake(reward, launch!.recharge)) dots[Login] = true;
        foreach (var (key, task) in mTcpMes.mLaunchTaskDic)
            if (launchRedPointDic.TryGetValue(key / 1000, out var dots) && task.id % 1000 / 100 is var page and (1 or 2) && IsDone(task)) dots[page] = true;
    }

    public void CheckLaunchHalfRed(PBLaunchHalfResponse half)
    {
        if (launchRedPointDic.TryGetValue(half.day, out var dots))
            dots[HalfPrice] = half.mybuy == 0 && StartGameHalfTable.Instance.GetStartGameHalfInfo(half.day)?.mMaxPerson > half.buynum;
    }

    static bool CanTake(PBIntIntEntry reward, int recharged) => reward.value == LaunchRules.Open
        && StartGameDailyTable.Instance.GetStartGameDailyInfo(reward.key) is { } row && LaunchRules.IsEarned(row, recharged);

    static bool IsDone(PBLaunchTask task) => task.state == LaunchRules.Open
        && StartGameTaskTable.Instance.GetStartGameTaskInfo(task.id) is { } row && LaunchRules.IsDone(row, task.value);

    [On(SessionEvent.LoggedOut)]
    void ForgetLaunchDots() => launchRedPointDic.Clear();
}
