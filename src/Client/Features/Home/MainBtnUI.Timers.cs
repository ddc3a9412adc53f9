namespace Veloria.Client;

// What goes on while the home screen is shown.
partial class MainBtnUI
{
    [Fresh] public bool needShowActiveSpr;

    /// <summary>A refusal of the guild that came during the login, kept until this screen runs.</summary>
    [Fresh] public string tip = "";

    /// <summary>Seconds between two questions for news of the whole realm, and since the last one.</summary>
    [FromLayout] float gapTimeToReqestWorldHorseLamp = 120;
    float curTime = 120;

    const int lastNumOfWorldLampInfo = 5;
    int queuedBefore;

    /// <summary>When the next mini-game ends or begins; then the server is asked for their state, once.</summary>
    long OverTime = long.MaxValue;

    /// <summary>Shows until the player's level opens a game. The server names the level.</summary>
    [FromLayout] SceneObject SGLock = null!;
    int gamesLevel;

    public float CurTime { get => curTime; set => curTime = value; }
    public float GapTimeToRequestWorldHorseLamp => gapTimeToReqestWorldHorseLamp;

    protected override void FixedStep()
    {
        if (Client.m_PlayerInfo == null) return;
        CheckMarketRedPoint();
        SetOnlineRewardInfoOnMainBtnUI();
        SGLock.Active = Client.PlayerInfo.level < gamesLevel;
        var now = Client.GetSynNowTime();
        CheckGuild(now);
        CheckMeals(now);
        Client.FollowContest();
        ChallengeDots.FollowExplorers();
        AskForNews();
        if (asksForDots) AskForDots();
        if (now >= OverTime)
        {
            OverTime = long.MaxValue;
            TcpSendBuf.Instance.RequestSGUpdateInfo();
        }
    }

    void CheckGuild(long now)
    {
        if (!Client.guildShopRefrensh && Client.PlayerInfo.guild != "" && now >= Client.guildShopRefrenshTime)
        {
            Client.guildShopRefrensh = true;
            RedPointManager.Instance.SetGuildSpr();
        }
        if (tip == "" || GuildUI.Existing is not { isFirstLogin: true } hall) return;
        MessageBoxManager.Instance.AddShowTips(tip);
        hall.isFirstLogin = false;
        tip = "";
    }

    /// <summary>A dot says once that lunch or supper, free stamina, is served. The server knows all meals (<c>Meals</c>).</summary>
    void CheckMeals(long now)
    {
        if (UIManager.Instance.GetHourTime(now) is not (12 or 13 or 18 or 19)) needShowActiveSpr = true;
        else if (needShowActiveSpr && !ActiveTipsSpr.Enabled && Supplies.HasRoomForStamina(Client.PlayerInfo.curPower))
        {
            ActiveTipsSpr.Enabled = true;
            needShowActiveSpr = false;
        }
    }

    void AskForNews()
    {
        var news = MessageWorldHorseLampUI.Existing;
        if (MessageHorseLampUI.Opened != null)
        {
            if (news is not { isOpen: true }) return;
            news.mLabel.text = "";
            news.CloseSelf();
            return;
        }
        var queued = news?.AllMsg.Count ?? 0;
        if (queued > 0 && news is { isOpen: false }) UIManager.Instance.OpenUI(UIName.MESSAGE_WORLD_HORSE_LAMP_UI);
        // A queue that is running low is topped up, by one request.
        if (queued == lastNumOfWorldLampInfo && queuedBefore != queued) TcpSendBuf.Instance.WorldBroadcastRequest();
        queuedBefore = queued;
        if (curTime < gapTimeToReqestWorldHorseLamp) curTime += Time.Step;
        if (curTime < gapTimeToReqestWorldHorseLamp || queued > 0 || news is { isOpen: true }) return;
        curTime = 0;
        asksForDots = true;
        TcpSendBuf.Instance.WorldBroadcastRequest();
    }

    // --- mini-games ---

    /// <summary>The way to the mini-games stays until the last day of the last one is over; its dot only while there is something to play for.</summary>
    public void UpdateSGOverTime(List<PBActivityWall> list)
    {
        var now = Client.GetSynNowTime();
        var today = UIManager.Local(now).Date;
        sGame_DialLotteryUI.Existing?.ChooseDials(list);
        Client.IsSGIconShow = SGTipsSpr.Enabled = false;
        foreach (var game in list)
        {
            Client.IsSGIconShow |= UIManager.Local(game.time).Date >= today;
            SGTipsSpr.Enabled |= (game.num > 0 || game.flag >= 1) && game.time > now;
        }
        OverTime = list.Select(static game => game.time).Where(time => time > now).DefaultIfEmpty(long.MaxValue).Min();
        gamesLevel = list.Count == 0 ? 0 : list.Min(static game => game.openLevel);
        SGEntrance.Active = Client.IsSGIconShow;
        topBtnGrid.Reposition();
    }
}
