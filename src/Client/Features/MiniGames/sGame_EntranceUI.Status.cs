namespace Veloria.Client;

// The state of each game, which is taken from every status list, also while the window is hidden.
partial class sGame_EntranceUI
{
    public const int WallEntry = 0, BoardEntry = 1, DialEntry = 2;

    const int Closed = 6119, EndsIn = 6124, OpensIn = 6137;

    sealed record EntryState(UILabel OverTimeLabel, UISprite RedPoint)
    {
        /// <summary>All 0 where the last list had no record for the entry.</summary>
        public PBActivityWall Status { get; set; } = new();

        public bool ShowsClosed { get; set; }
    }

    bool IsFirstOpen = true, IsReckonTime;

    readonly List<EntryState> states = [];
    long shownSecond;

    internal static bool IsLastDayOver(long end) => UIManager.Local(Client.GetSynNowTime()).Date > UIManager.Local(end).Date;

    public void CarnivalHomeRequest(PBSmallGameUpdateResponse reply)
    {
        UseList.Clear();
        foreach (var state in states)
        {
            state.Status = new();
            state.RedPoint.Enabled = false;
        }
        if (sGame_DialLotteryUI.Existing is { } dials) dials.LuckyRedPoint.Enabled = dials.LuxuryRedPoint.Enabled = false;
        foreach (var status in reply.info)
        {
            var index = Math.Min(status.id - 1, DialEntry);
            if (!Enum.IsDefined((MiniGame)status.id) || index >= states.Count) continue;
            var running = Client.GetSynNowTime() < status.time;
            if (running) UseList.Add(AllList[index]);
            if (running && IsFirstOpen) DifferentNum = index;
            states[index].Status = status;
            states[index].RedPoint.Enabled |= SetGameDots(status, running);
        }
        IsReckonTime = true;
        IsFirstOpen = false;
        shownSecond = 0;
        ChooseEntrance();
    }

    /// <summary>Switches the dots within the game's window; answers whether its entry gets one.</summary>
    static bool SetGameDots(PBActivityWall status, bool running)
    {
        var flags = running && status.flag is >= 1 and <= 3 ? status.flag : 0;
        var achievement = (flags & MiniGameRules.AchievementFlag) != 0;
        var hasPlays = running && status.num > 0;
        switch ((MiniGame)status.id)
        {
            case MiniGame.Wall:
                sGame_KnockWallUI.Existing?.RedPoint.Enabled = achievement;
                return status.num > 0 || flags != 0;
            case MiniGame.Board:
                sGame_MonopolyUI.Existing?.AchieveRedPoint.Enabled = achievement;
                sGame_MonopolyUI.Existing?.LottoryRedPoint.Enabled = (flags & MiniGameRules.PrizeFlag) != 0;
                return hasPlays || flags != 0;
            case MiniGame.LuckyDial: sGame_DialLotteryUI.Existing?.LuckyRedPoint.Enabled = hasPlays; break;
            default: sGame_DialLotteryUI.Existing?.LuxuryRedPoint.Enabled = hasPlays; break;
        }
        return hasPlays;
    }

    /// <summary>As before the first status list.</summary>
    void ForgetStatus()
    {
        CarnivalHomeRequest(new());
        IsFirstOpen = true;
        IsReckonTime = false;
    }

    protected override void FixedStep()
    {
        var now = Client.GetSynNowTime();
        if (!IsReckonTime || now / 1000 == shownSecond) return;
        shownSecond = now / 1000;
        foreach (var state in states)
        {
            var status = state.Status;
            if (status.time < now)
            {
                if (state.ShowsClosed) continue;
                state.ShowsClosed = true;
                state.OverTimeLabel.text = Dialogs.Text(Closed);
                TcpSendBuf.Instance.RequestSGUpdateInfo();
            }
            else if (status.type is MiniGameRules.Upcoming or MiniGameRules.Open)
            {
                var caption = Dialogs.Text(status.type == MiniGameRules.Open ? EndsIn : OpensIn);
                state.ShowsClosed = false;
                state.OverTimeLabel.text = caption + UIManager.Instance.GetResidueTime(status.time);
            }
        }
    }
}
