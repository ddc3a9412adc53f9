namespace Veloria.Client;

/// <summary>The words at the top of an activity's panel.</summary>
public sealed class ActivityHeader : Component
{
    public UILabel title = null!, claimTime = null!;
    [FromLayout] UILabel content = null!, endTime = null!;
    [FromLayout] UISprite emblem = null!;

    public static string Moment(long time) => UIManager.Instance.A_GetResTime(time, A_TimeMode.A_YMDHM);

    public static string Until(long time) => Dialogs.Text(Texts.Ends) + Moment(time);

    /// <param name="times">How many of the two closing times are shown: the activity's end, then the end of claiming.</param>
    public void Show(PBActivityList page, int times)
    {
        title.text = page.title;
        content.text = page.content;
        endTime.text = times > 0 ? Until(page.endatime) : "";
        claimTime.text = times > 1 ? Dialogs.Text(Texts.ClaimUntil) + Moment(page.endrtime) : "";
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
