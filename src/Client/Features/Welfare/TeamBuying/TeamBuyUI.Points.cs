namespace Veloria.Client;

// The prizes that the points of purchases earn.
partial class TeamBuyUI
{
    const int ClaimText = 1169, ClaimedText = 5026, OwnPoints = 3609, TooFewPoints = 3612;

    public UISprite pointRed = null!;
    [FromLayout] SceneObject pointRewardPanel = null!, pointRewardItem = null!;
    [FromLayout] VirtualGrid pointRewardGrid = null!;

    public static void SetDot(bool shown)
    {
        RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.TEAM_BUY] = shown;
        RedPointManager.Instance.SetTeamBuySpr();
    }

    public void TeamBuyAwardResponse(PBTeamBuyAwardResponse reply)
    {
        // One strip for all: a strip for each would cover the others.
        ShowGain(reply.awards.Select(RewardOf));
        CheckPointRedPoint();
        SetPointRewardList();
        // A prize may hold coupons.
        SetItemDetailInfo(wid);
        SetPlayerInfo();
    }

    static bool IsTaken(TeamBuyMark tier) => Home.received.Contains(tier.mark);

    static bool Waits(TeamBuyMark tier) => tier.mark <= Home.mark && !IsTaken(tier);

    static void TeamBuyAwardResquest(int points)
    {
        if (Home.mark < points) Dialogs.Tip(TooFewPoints);
        else Dialogs.Ask(server => server.TeamBuyAwardRequest(points));
    }

    void CheckPointRedPoint() => SetDot(pointRed.Enabled = Home.marks.Exists(Waits));

    void OpenPointRewards()
    {
        pointRewardPanel.Active = true;
        SetPointRewardList(toStart: true);
    }

    void SetPointRewardList(bool toStart = false) =>
        pointRewardGrid.Fill(pointRewardItem, [.. Home.marks.OrderBy(IsTaken)], SetMarkInfo, static tier => $"pointReward{tier.mark}", toStart);

    static void SetMarkInfo(SceneObject row, TeamBuyMark tier)
    {
        var prizes = row.GetBelow<UIGrid>()!;
        prizes.ClearActivedChild();
        foreach (var prize in tier.award) RewardCell.Make(prizes.Owner, RewardOf(prize));
        prizes.Reposition();
        var claim = row.GetBelow<ClaimLook>()!;
        claim.Owner.Name = $"getRewardBtn{tier.mark}";
        claim.Show(IsTaken(tier) ? ClaimedText : ClaimText, Waits(tier), IsTaken(tier));
        row.SetText("pointLab", Dialogs.Text(OwnPoints, ("$", Home.mark)));
        row.SetText("progressLab", $"{Home.mark}/{tier.mark}");
    }
}
