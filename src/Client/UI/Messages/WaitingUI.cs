namespace Veloria.Client;

/// <summary>
/// Holds off touches while an answer is on its way. An answer that doesn't come costs the connection, which is then
/// renewed: the player never waits for good.
/// </summary>
public sealed class WaitingUI : UIBase<WaitingUI>, IWaitingCover
{
    [FromLayout] UILabel ShowLable = null!;

    /// <summary>What can be seen of the box.</summary>
    public SceneObject ShowObj = null!;
    [FromLayout] int closeTime = 200;

    // Most answers come sooner: the box would only flash.
    const int LeastShowTime = 10;

    // News that has nothing to do with the login must not keep it waiting for ever.
    const int LongestLogin = 1200;

    int ShowTime, OpenTime;

    /// <summary>Steps of real time since the opening or the server's last word.</summary>
    float silence;

    PausedSteps paused;

    public override void OpenWindow()
    {
        // What can be seen already stays, also for the next request.
        ShowObj.Active &= isOpen;
        base.OpenWindow();
        var request = MessageBoxManager.Instance;
        ShowLable.text = request.mWaitingInfo;
        // Half a second also in slow motion, where the result of a fight is late already. Steps of a pause are counted in real time.
        ShowTime = Math.Max(request.mWaitingTime, (int)(LeastShowTime * (Time.Scale == 0 ? 1 : Time.Scale)));
        silence = 0;
        OpenTime = 0;
    }

    /// <summary>The server is there: it has the whole time again, for a minute at most.</summary>
    public void StartAgain()
    {
        if (OpenTime < LongestLogin) silence = 0;
    }

    protected override void FixedStep()
    {
        OpenTime++;
        // A step of slow motion lasts longer, and a fight stays slow until its result has come.
        silence += Time.Scale == 0 ? 1 : 1 / Time.Scale;
        if (silence > closeTime)
        {
            silence = 0;
            if (TcpConnect.Instance.CurNetState == eNetState.net_working)
            {
                Log.Warn($"The waiting box has timed out; the last request was {TcpSendBuf.Instance.m_SendPB.cmd}.");
                TcpConnect.Instance.NetDrop();
            }
            UIManager.Instance.CloseUI(UIName.WAITING_UI);
        }
        else if (OpenTime >= ShowTime) ShowObj.Active = true;
    }

    // A paused fight has no steps, but the server can be silent all the same.
    protected override void Frame()
    {
        for (var due = paused.Due(Time); due > 0 && isOpen; due--) FixedStep();
    }
}
