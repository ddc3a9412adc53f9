namespace Veloria.Client;

/// <summary>A window that hands out rewards: they fly in with a sound, and are gone when it closes.</summary>
public abstract class WelfareWindow<TSelf> : UIBase<TSelf> where TSelf : WelfareWindow<TSelf>, new()
{
    [FromLayout] AudioSource gainSound = null!;

    readonly RewardStrips strips = new();

    protected static TcpMessageManage Cache => Client.TcpMessage;

    public override void CloseWindow()
    {
        ClearMovePanel();
        base.CloseWindow();
    }

    public void ClearMovePanel() => strips.Clear();

    protected void ShowGain(params IEnumerable<ActiveTaskReward> rewards)
    {
        gainSound.Play();
        strips.Show(Owner, rewards);
    }

    /// <summary>For a gain that waits for the player's OK.</summary>
    protected void ShowGainPanel(IEnumerable<ActiveTaskReward> rewards, string title)
    {
        gainSound.Play();
        ShowRewardUI.Instance.ShowRewardPanel([.. rewards], title, null, "", clickEnabled: true, showCloseBtn: false);
    }

    /// <summary>For windows that have the shortcut bar.</summary>
    protected void CloseWithSlideBar()
    {
        UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
        CloseAndBack();
    }
}
