namespace Veloria.Client;

// Attempts come back with time, and can be bought.
partial class GuildTaskUI2
{
    const int OneMoreIn = 2363, NoLine = -1, Unwritten = -2;
    const float TimeToSendBuyMsg = 5;

    [FromLayout] UILabel challengeLastNumLab = null!;

    /// <summary>The next answer about purchases belongs to a question, not to a purchase.</summary>
    [Fresh] public bool isSendBuyZeroNumMsg;

    long curNextGetCountTime;
    float curTimeSendMsg = TimeToSendBuyMsg;
    int curNumOfTaskTimes, shownAttemptSeconds = Unwritten;
    bool isSendAddPointMsg, askedAgain;

    bool HasAllAttempts => curNumOfTaskTimes >= GuildRules.MaxTaskAttempts;

    public void RefreshTaskCount(int num)
    {
        curNumOfTaskTimes = num;
        challengeLastNumLab.text = $"{Digits(num)}/{Digits(GuildRules.MaxTaskAttempts)}";
    }

    public void ReceiveGuildTaskCountResponse(PBGuildTaskCountResponse response)
    {
        isSendAddPointMsg = false;
        shownAttemptSeconds = Unwritten;
        if (!isSendBuyZeroNumMsg) UIManager.Instance.CloseUI(UIName.BUY_NUM_UI);
        else if (isOpen) BuyNumUI.Instance.OpenUIByType(NumUIType.GuildUI, 1, response.left);
        if (!isSendBuyZeroNumMsg && isOpen) gainSound.Play();
    }

    public void ReceiveGuildTaskCountAddResponse(PBAddPointResponse response)
    {
        isSendAddPointMsg = false;
        if (HasAllAttempts || response.result != "") return;
        curNextGetCountTime = response.nextTime;
        // When the named time has already passed, the window asks again at once, but only one time: the server might go on naming it.
        askedAgain = !askedAgain && Client.SecondsUntil(curNextGetCountTime) < 1;
        if (askedAgain) AskForNextAttempt();
    }

    void AskToBuyAttempts()
    {
        isSendBuyZeroNumMsg = true;
        Dialogs.Ask(static server => server.GuildTaskCountRequest(0));
    }

    void RegenerateAttempts()
    {
        var seconds = HasAllAttempts ? NoLine : Client.SecondsUntil(curNextGetCountTime);
        if (HasAllAttempts || seconds >= 0) ShowNextAttempt(seconds);
        else if ((curTimeSendMsg += Time.Step) >= TimeToSendBuyMsg)
        {
            curTimeSendMsg = 0;
            if (!isSendAddPointMsg) AskForNextAttempt();
        }
    }

    void ShowNextAttempt(int seconds)
    {
        if (seconds == shownAttemptSeconds || BuyNumUI.Opened is not { } dialog) return;
        shownAttemptSeconds = seconds;
        dialog.SetThirdTip(seconds == NoLine ? "" : Dialogs.Text(OneMoreIn, ("#", Clock(seconds))));
    }

    void AskForNextAttempt()
    {
        isSendAddPointMsg = true;
        TcpSendBuf.Instance.AddPointRequest(GuildRules.TaskAttemptsPoint, 0);
    }
}
