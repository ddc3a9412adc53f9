namespace Veloria.Client;

/// <summary>A task of the launch week.</summary>
public sealed class TextItemInfo : Component
{
    const int YourPlace = 353, Done = 1587, TimeIsUp = 1588, Unranked = 1589, Missed = 38001;

    [FromLayout] UILabel l_taskContent = null!;
    public UILabel l_taskProcess = null!;
    [FromLayout] RewardLine rewardListGrid = null!;
    public ClaimButtons buttons = null!;

    /// <param name="status">2 once it is claimed.</param>
    public void InitTextItem(StartGameTaskInfo info, int process, int status)
    {
        var client = GameClient.Instance;
        var type = (int)info.mConditionType;
        var goal = info.mCondition;
        var state = client.TcpMessage.mLaunchResponse?.state;
        l_taskContent.text = info.mTaskName;
        rewardListGrid.Show(info.mRewardList, "startGameTask", taken: status == RowStatus.Claimed);
        buttons.NameClaim("startGameTask", info.mID);

        var way = WayOf(type);
        var isPlace = LaunchRules.AsksForPlace(info);
        if (way != null) buttons.NameGo(way);
        var claimed = status == RowStatus.Claimed;
        var reached = claimed || way != null && LaunchRules.IsDone(info, process);
        var timeOut = state == LaunchRules.Over || state == LaunchRules.ClaimsOnly && !reached;
        l_taskProcess.text = isPlace && process <= 0 ? Dialogs.Text(Unranked)
            : timeOut ? Dialogs.Text(TimeIsUp)
            : reached ? Dialogs.Text(Done)
            : isPlace ? Dialogs.Text(YourPlace) + client.GetNumeral(process)
            : type == 0 ? $"{process}/{goal}"
            : way != null ? $"({client.GetNumeral(process)}/{client.GetNumeral(goal)})" : "";
        SetBtnStatus(claimed, reached, timeOut);
    }

    public void SetBtnStatus(bool isGot, bool canGet, bool timeOut)
    {
        buttons.Show(timeOut ? RowStatus.Expired : isGot ? RowStatus.Claimed : canGet ? RowStatus.Claimable : RowStatus.Pending);
        // The progress line already says that the time is up; the mark says that the task was missed.
        if (timeOut) buttons.markLabel.text = Dialogs.Text(Missed);
    }

    /// <summary>The numbers are those of the task table's conditions.</summary>
    static string? WayOf(int condition) => condition switch
    {
        // Levels come from campaign fights.
        >= 0 and <= 2 => "GoToDungeon",
        11 => "GoToMarketBox",
        3 or (>= 10 and <= 13) or (>= 21 and <= 23) => "GoToHeroInfo",
        4 => "GoToPVP",
        >= 5 and <= 7 => "GoToGrab",
        8 or 9 or 20 => "GoToTower",
        >= 14 and <= 16 => "GoToFriendBoss",
        17 => "GoToDiamondDungeon",
        18 or 19 => "GoToShop",
        _ => null,
    };
}
