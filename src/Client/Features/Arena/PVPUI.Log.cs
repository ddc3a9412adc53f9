namespace Veloria.Client;

// The log of recent fights: watching one again, and sharing it in the chat.
partial class PVPUI
{
    const int OverADayAgo = 261, HoursAgo = 262, MinutesAgo = 263, JustNow = 533, ShareTitle = 1066;
    const string RecordPrefix = "RecordObj/";

    [FromLayout] ChildUICtrl logPanel = null!;
    [FromLayout] UIGrid logGrid = null!;
    [FromLayout] UIDraggablePanel logDragPanel = null!;
    [FromLayout] SceneObject logTemplate = null!, emptyLog = null!, sharePanel = null!, shareEditPanel = null!;
    [FromLayout] MobUIClickButton share2Guild = null!;
    [FromLayout] UILabel shareNameLabel = null!;
    [FromLayout] UIInput shareInput = null!;
    [FromLayout] Color WinColor = new(0, 1, 0), LoseColor = new(1, 0, 0);

    /// <summary>The rival's name by recording.</summary>
    readonly Dictionary<int, string> recrodDic = [];

    int recordId;
    string recordName = "";
    ChatType shareType = ChatType.C_WorldChat;

    static readonly PressTable<PVPUI> logReleases = new PressTable<PVPUI>()
        .On("ReCordBtn", static _ => AskForLog())
        .On("CloseRecordUI", static ui => ui.logPanel.Close(true))
        .On("share2World", static ui => ui.EditShare(ChatType.C_WorldChat))
        .On("share2Guild", static ui => ui.EditShare(ChatType.C_GuildChat))
        .On("closeShare", static ui => ui.sharePanel.Active = false)
        .On("shareCancel", static ui => ui.shareEditPanel.Active = false)
        .On("shareOk", static ui => ui.SendShare())
        .OnPrefix(RecordPrefix, static (ui, record) => Watch(ui, record))
        .OnPrefix("shareRecord", static (ui, record) => ui.OpenShare(record));

    void ResetLog()
    {
        logPanel.Close(false);
        sharePanel.Active = shareEditPanel.Active = false;
        recrodDic.Clear();
        recordId = 0;
        recordName = shareNameLabel.text = shareInput.text = "";
    }

    /// <summary>Whoever has watched a fight of the log comes back to it.</summary>
    public override Action? RememberChoice() => logPanel.Owner.Active ? AskForLog : null;

    static void AskForLog()
    {
        const int Dot = (int)RedPointType.PVP_RANK;
        TcpSendBuf.Instance.PVPFightLogRequest(1);
        if (RedPointManager.Instance.RedPointList[Dot]) TcpSendBuf.Instance.RedPointEraseQequest(Dot);
    }

    public void SetFightLogInfo(PBPVPFightLogResponse log)
    {
        logPanel.Open(true);
        Client.mDefendFightTeam.Clear();
        Client.mAttackFightTeam.Clear();
        Client.SharedFight = null;
        logGrid.Fill(logTemplate, log.logs, FillLogRow, static fight => RecordPrefix + Digits(fight.record));
        logDragPanel.ResetPosition();
        emptyLog.Active = log.logs.Count == 0;
    }

    void FillLogRow(SceneObject row, PBPVPLog fight)
    {
        var won = fight.win == FightOutcome.Won;
        recrodDic[fight.record] = fight.nick_name;
        Client.mDefendFightTeam[fight.record] = fight.s_heroes;
        Client.mAttackFightTeam[fight.record] = fight.t_heroes;
        row.GetBelow<PlayerHead>()!.SetHeadIcon(fight.icon, fight.frame, fight.level);
        var share = row.FindDeep("shareBtn")!.Children[0];
        share.Name = $"shareRecord{fight.record}";
        var watch = row.FindDeep("DataRatioBtn")!.Children[0];
        watch.Name = row.Name;
        share.Active = watch.Active = fight.record >= 1;
        row.SetText("changeRanklab", fight.index == 0 ? "" : Digits(Math.Abs((long)fight.index)));
        row.SetText("namelab", PlayerText.Escape(fight.nick_name));
        row.SetText("timelab", GetTime(int.CreateSaturating((Client.GetSynNowTime() - fight.pvp_time) / 1000)));
        row.SetText("Result", Dialogs.Text(won ? Texts.Won : Texts.Lost));
        row.FindDeep("bg")!.Get<UISprite>()!.color = won ? WinColor : LoseColor;
        var arrow = row.FindDeep("ArrowBack")!;
        (arrow.Active, arrow.Rotation) = (fight.index != 0, new(0, 0, 90 * Math.Sign(fight.index)));
    }

    /// <summary>How long ago a fight was.</summary>
    public static string GetTime(int seconds) => seconds switch
    {
        >= 90_000 => Dialogs.Text(OverADayAgo),
        >= 3600 => Digits(seconds / 3600) + Dialogs.Text(HoursAgo),
        >= 60 => Digits(seconds / 60) + Dialogs.Text(MinutesAgo),
        _ => Dialogs.Text(JustNow),
    };

    /// <summary>Plays the recording of an arena fight, after which the window comes back.</summary>
    public static void Watch(UIBase window, int record)
    {
        window.Record(false);
        QuickFightManager.Instance.FightType = eFightType.FightType_PVP;
        RecordViewRender.Instance.Watch(record);
    }

    void OpenShare(int record)
    {
        if (!Gates.Pass(OpenUILevel.PVP_FIGHT_SHARE)) return;
        sharePanel.Active = true;
        share2Guild.Refuse(Client.PlayerInfo.guild != "" ? "" : Dialogs.Text(Texts.JoinGuildFirst));
        recordId = record;
        recordName = Dialogs.Text(ShareTitle, ("_Name1", Client.PlayerInfo.nick_name), ("_Name2", recrodDic.GetValueOrDefault(record, "")));
    }

    void EditShare(ChatType channel)
    {
        shareType = channel;
        shareEditPanel.Active = true;
        sharePanel.Active = false;
        shareNameLabel.text = PlayerText.Escape(recordName);
        shareInput.text = "";
    }

    void SendShare()
    {
        var link = new ReplayLink(recordName, shareInput.text, recordId, Client.PlayerInfo.pid);
        TcpSendBuf.Instance.ChatRequest((int)shareType, "0", link.ToString());
        shareEditPanel.Active = false;
    }
}
