namespace Veloria.Client;

/// <summary>The buttons at the end of a reward's row, of which one shows.</summary>
public sealed class ClaimButtons : Component
{
    const int NotYet = 5003, TimeIsUp = 1588;

    /// <summary>Without it a pending row shows the mark.</summary>
    [FromLayout] SceneObject? go;
    public SceneObject claim = null!;
    [FromLayout] SceneObject mark = null!, claimed = null!;
    public UILabel markLabel = null!;

    /// <summary>The place of the first row that can be claimed, or bought by a player who can pay; -1 for none.</summary>
    public static int FirstClaimIn(UIGrid list) => list.Owner.Children.Where(static row => row.Active).ToList()
        .FindIndex(static row => row.GetBelow<ClaimButtons>() is { claim.Active: true } || row.Get<ExChangeItemInfo>() is { CanExchange: true });

    /// <summary>The window answers the claim by this name.</summary>
    public void NameClaim(string key, int id) => claim.Name = $"{ClaimName.Prefix}{key}_{id}";

    public void NameGo(string name, int? caption = null)
    {
        if (go == null) return;
        go.Name = name;
        if (caption is { } text) go.GetBelow<UILabel>(inactive: true)?.text = Dialogs.Text(text);
        var closed = ActivityWays.GateOf(name) is { } feature && !Gates.IsOpen(feature) ? GameClient.Instance.OpeningText(feature) : "";
        go.Get<MobUIClickButton>()?.ShowObstacle(closed);
    }

    /// <param name="status">A <see cref="RowStatus"/>; any other number changes nothing.</param>
    public void Show(int status)
    {
        if (status is < RowStatus.NoWay or > RowStatus.TimeOver) return;
        if (status == RowStatus.Pending && go == null) status = RowStatus.NoWay;
        go?.Active = status == RowStatus.Pending;
        claim.Active = status == RowStatus.Claimable;
        claim.Get<ButtonEffect>()?.SetHideShow(claim.Active);
        claimed.Active = status == RowStatus.Claimed;
        mark.Active = status is RowStatus.NoWay or RowStatus.Expired or RowStatus.TimeOver;
        if (mark.Active) markLabel.text = Dialogs.Text(status == RowStatus.NoWay ? NotYet : TimeIsUp);
    }
}
