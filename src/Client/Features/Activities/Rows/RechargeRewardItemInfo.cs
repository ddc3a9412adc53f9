using static Veloria.Tables.ActivityType;

namespace Veloria.Client;

/// <summary>A goal of an activity: what to do, how far the player is, what it brings.</summary>
public sealed class RechargeRewardItemInfo : Component
{
    const int PlayFor = 5407;
    const int ClaimsUsed = 64, Go = 71, TopUp = 1161, Spent = 5043, TopUpInAll = 5052, Progress = 5055, Spend = 5099;
    const int LaunchLogin = 5904, LaunchTopUp = 5905;

    /// <summary>The word in a claim's name, and the button that leads to where the goal is reached.</summary>
    static readonly Dictionary<ActivityType, (string Key, string Way)> kinds = new()
    {
        [TYPE_FINISHDUNGEONNUM] = ("commonDungeon", "GoToDungeon"),
        [TYPE_FINISHPVPNUM] = ("commonPVP", "GoToPVP"),
        [TYPE_FINISHFRIENDBOSSNUM] = ("commonFriendBoss", "GoToFriendBoss"),
        [TYPE_FINISHGRABNUM] = ("commonGrab", "GoToGrab"),
        [TYPE_LOGINREWARD] = ("login", ""),
        [TYPE_SINGLERECHARGENUM] = ("singleRecharge", "RechargeBtn"),
        [TYPE_SUMRECHARGE] = ("sumRecharge", "RechargeBtn"),
        [TYPE_DIAMONDCOST] = ("diamondCost", ""),
        [TYPE_ACTIVETRIP] = ("activeTrip", "GoToActiveTrip"),
        [TYPE_ACTIVETEXT] = ("activeText", "GoToActiveText"),
        [TYPE_ACTIVELOTTERY] = ("activeLottery", "GoToActiveLottery"),
        [TYPE_TOWERRESET] = ("towerReset", "GoToTower"),
        [TYPE_TOWERMAX] = ("towerReset", "GoToTower"),
        [TYPE_GRIMHOLD] = ("grimhold", "GoToGrimhold"),
    };

    public UILabel l_rechargeNum = null!, l_numOfRecharge = null!;
    [FromLayout] RewardLine g_ItemList = null!;
    [FromLayout] ClaimButtons buttons = null!;
    [FromLayout] SceneObject? chooseTipTagObj;
    [FromLayout] float withoutTagPosX = -178, withTagPosX = -135;

    /// <summary>The word of a type in the names of rows and claims; null for a type that has no such row.</summary>
    public static string? KeyOf(ActivityType type) => kinds.TryGetValue(type, out var kind) ? kind.Key : null;

    /// <summary>A row of the normal hub: a top-up, diamonds spent, or a count of fights.</summary>
    /// <param name="lastTime">The progress; of a single top-up, the claims left.</param>
    /// <param name="type">A <see cref="RowStatus"/>.</param>
    public void InitRewardItemInfo(ActivityType activity, PBActivityAward info, int lastTime, int type)
    {
        g_ItemList.Show(info.gains, "recharge", taken: type == RowStatus.Claimed);
        ShowTag(activity is TYPE_SINGLERECHARGENUM or TYPE_SUMRECHARGE && info.extint != 0);
        ShowGoal(activity, info, lastTime, type);
        if (activity == TYPE_DIAMONDCOST) l_numOfRecharge.text = "";
        if (activity == TYPE_SUMRECHARGE) l_numOfRecharge.text = $"{(RowTexts.Edition.IsNeva ? "" : Dialogs.Text(Texts.SoFar))}{lastTime}/{info.extstr}";
    }

    /// <summary>A row of a list that holds goals of any kind.</summary>
    /// <param name="needTellType">The claim's name carries the type and the page.</param>
    public void InitSpecialActiveInfo(PBActivityAward info, int lastTime, int btn_type, int activity_type, int pageNum, bool needTellType)
    {
        var activity = (ActivityType)activity_type;
        var cells = g_ItemList.Show(info.gains, "recharge", taken: btn_type == RowStatus.Claimed);
        if (KeyOf(activity) is not { } key)
        {
            SetBtnStatus(btn_type);
            return;
        }
        ShowGoal(activity, info, lastTime, btn_type);
        if (activity is TYPE_LOGINREWARD or TYPE_SINGLERECHARGENUM or TYPE_SUMRECHARGE or TYPE_DIAMONDCOST && info.extint != 0)
            l_rechargeNum.text += RowTexts.ChooseOne(cells);
        if (needTellType) buttons.claim.Name = $"{ClaimName.TypedPrefix}{key}_{info.id}_{activity_type}_{pageNum}";
    }

    public void InitOnlineRewardinfo(PBActivityAward info, int type, long due)
    {
        g_ItemList.Show(info.gains, "online");
        ShowTag(false);
        var countdown = l_rechargeNum.Owner.GetOrAdd<Countdown>();
        countdown.Stop();
        if (type == RowStatus.Claimed) l_rechargeNum.text = "";
        else countdown.Until(due, static seconds => Dialogs.Text(PlayFor) + UIManager.Instance.GetHourCountDownTime(seconds));
        buttons.NameClaim("online", info.id);
        SetBtnStatus(type);
    }

    /// <param name="status">1 until the reward is taken, reached or not; then 2.</param>
    public void InitStartGameActiveItemInfo(StartGameDailyInfo info, int status)
    {
        var launch = TcpMessageManage.Instance.mLaunchResponse ?? new();
        var needsTopUp = info.mActivityType == 1;
        l_rechargeNum.text = needsTopUp ? Dialogs.Text(LaunchTopUp, ("#", info.mNumOfRecharge), ("process", launch.recharge))
            : Dialogs.Text(LaunchLogin);
        SetBtnStatus(status == RowStatus.Claimed ? status
            : !needsTopUp || launch.recharge >= info.mNumOfRecharge ? RowStatus.Claimable
            : launch.state == 1 ? RowStatus.Pending : RowStatus.Expired);
        ShowTag(info.mGetType == 1);
        g_ItemList.Show(info.mRewardList, "startGameDaily", taken: status == RowStatus.Claimed);
        buttons.NameClaim("startGameDaily", info.mID);
        buttons.NameGo("RechargeBtn", TopUp);
    }

    public void SetBtnStatus(int type) => buttons.Show(type);

    void ShowGoal(ActivityType activity, PBActivityAward info, int times, int status)
    {
        (l_rechargeNum.text, l_numOfRecharge.text) = activity switch
        {
            TYPE_LOGINREWARD => (Dialogs.Text(RowTexts.Day, ("#", info.id % 100)), ""),
            TYPE_SINGLERECHARGENUM => SingleTopUp(info.extstr, times),
            TYPE_SUMRECHARGE => (Dialogs.Text(TopUpInAll, ("#", info.extstr)), $"{Dialogs.Text(Progress)}{times}/{info.extstr}"),
            TYPE_DIAMONDCOST => (Dialogs.Text(Spend, ("#", info.extstr)), Dialogs.Text(Spent) + Digits(times)),
            _ => (info.extstr, $"{Dialogs.Text(Progress)}{times}/{info.extint}"),
        };
        var (key, way) = kinds[activity];
        buttons.NameClaim(key, info.id);
        if (way != "") buttons.NameGo(way, way == "RechargeBtn" ? TopUp : Go);
        SetBtnStatus(status == RowStatus.Pending && way == "" ? RowStatus.NoWay : status);
    }

    /// <param name="terms">"60:3": the pack's diamonds, and how often it counts.</param>
    static (string, string) SingleTopUp(string terms, int left) =>
        terms.Split(':') is [var pack, var most] && int.TryParse(pack, out var diamonds) && int.TryParse(most, out var claims)
            ? (RowTexts.PackPrice(diamonds), $"{Dialogs.Text(ClaimsUsed)}{claims - left}/{claims}")
            : ("", "");

    void ShowTag(bool shown)
    {
        chooseTipTagObj?.Active = shown;
        l_rechargeNum.Owner.Position = l_rechargeNum.Owner.Position with { X = shown ? withTagPosX : withoutTagPosX };
    }
}
