namespace Veloria.Client;

/// <summary>A board of challenges, from which clouds lead into the exploration.</summary>
public abstract class ChallengeHub<T> : UIBase<T> where T : ChallengeHub<T>, new()
{
    [FromLayout] SceneObject cloudObj = null!;

    /// <summary>Seconds until the clouds hide the hub, and from then until they have parted.</summary>
    [FromLayout] float cloudDelayTime = 1, cloudCloseTime = 2;

    public override void CloseWindow()
    {
        CancelScheduled();
        cloudObj.Active = false;
        base.CloseWindow();
    }

    /// <param name="covered">Runs when the exploration has opened behind the clouds.</param>
    protected void DelayEnterMysticalUI(Action? covered = null)
    {
        if (!Gates.Pass(OpenUILevel.MYSTICAL)) return;
        cloudObj.Active = true;
        foreach (var tween in cloudObj.AllBelow<Tween>()) tween.Replay();
        Schedule(() =>
        {
            UIManager.Instance.OpenUI(UIName.MYSTICAL_UI);
            Record(false);
            covered?.Invoke();
        }, cloudDelayTime);
        Schedule(CloseSelf, cloudDelayTime + cloudCloseTime);
    }
}
