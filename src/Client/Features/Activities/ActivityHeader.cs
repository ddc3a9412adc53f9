namespace Veloria.Client;

/// <summary>The words at the top of an activity's panel.</summary>
public sealed class ActivityHeader : Component
{
    public UILabel title = null!, claimTime = null!;
    [FromLayout] UILabel content = null!, endTime = null!;
    [FromLayout] UISprite emblem = null!;

    public static string Moment(long time) => UIManager.Instance.A_GetResTime(time, A_TimeMode.A_YMDHM);

    /// <summary>When an event ends and when its claims do. After the end, the first line tells what is left.</summary>
    public static (string End, string Claims) Times(long end, long claimsEnd)
    {
        var now = GameClient.Instance.GetSynNowTime();
        if (now <= end) return (Dialogs.Text(Texts.Ends) + Moment(end), Dialogs.Text(Texts.ClaimUntil) + Moment(claimsEnd));
        return (now <= claimsEnd ? Dialogs.Text(Texts.EndedRewardsUntil) + Moment(claimsEnd) : Dialogs.Text(Texts.Ended) + Moment(end), "");
    }

    /// <param name="times">How many of the two closing times are shown: the activity's end, then the end of claiming.</param>
    public void Show(PBActivityList page, int times)
    {
        title.text = page.title;
        content.text = page.content;
        var (end, claims) = Times(page.endatime, page.endrtime);
        endTime.text = times > 0 ? end : "";
        claimTime.text = times > 1 ? claims : "";
        if (ActiveUI3.Existing?.currentActivityInfo is { icon.Length: > 0 } activity) emblem.spriteName = activity.icon;
    }
}

/// <summary>The figure who stands in an activity's picture.</summary>
public sealed class ActivityHost : Component
{
    public ShowModel figure = null!;
    [FromLayout] int role;

    protected override void FirstFrame() => figure.AddShowModel(role, "RoleUI/", 0);
}
