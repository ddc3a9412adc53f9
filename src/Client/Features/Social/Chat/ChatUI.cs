namespace Veloria.Client;

/// <summary>The partner in the private channel; without a name there is none.</summary>
public sealed class PrivateChatPlayer
{
    public string name = "", pid = "";

    public void Clear() => name = pid = "";
}

/// <summary>The world, guild and private channels. While it is open it polls the selected one.</summary>
public sealed partial class ChatUI : UIBase<ChatUI>
{
    const int Nobody = 185, RefTimes = 100;

    [FromLayout] RadioButtonGroup radioBtnGroup = null!;
    [FromLayout] UIGrid ChatBtnGrid = null!;
    [FromLayout] SceneObject GuildBtnChatObj = null!;
    public UISprite PrivateChatSpr = null!;
    [FromLayout] UILabel PrivateChatNameLab = null!;

    /// <summary>A page and an input field for each channel.</summary>
    [FromLayout] SceneObject[] ChatObjGroup = [];
    public UIInput[] ChatInputGroup = [];
    [FromLayout] VirtualGrid MesGrid = null!;
    [FromLayout] SceneObject messageRow = null!, noMessages = null!, noPartner = null!;

    ChatType mChatType = ChatType.C_WorldChat;

    /// <summary>The next drawing scrolls to the newest message.</summary>
    bool IsResetMes = true;

    readonly List<PBChatContent> mGuildChat = [], mPrivateChat = [];
    PBChatHomeResponse? mChatHome;
    int RefTime, OldNum;

    static readonly PressTable<ChatUI> releases = new PressTable<ChatUI>()
        .On("CloseUI", static ui => ui.CloseAndBack())
        .On("WorldChatBtn", static ui => ui.SelCheck(ChatType.C_WorldChat))
        .On("GuildChatBtn", static ui => ui.SelCheck(ChatType.C_GuildChat))
        .On("PrivateChatBtn", static ui => ui.SelectPrivate())
        .On("PriChatObj", static ui =>
        {
            ui.SelCheck(ChatType.C_PrivateChat);
            ui.RequirePartner();
        })
        .On("input", static ui => ui.RequirePartner())
        .On("SendBtn", static ui => ui.CheckChatMsg())
        .On("CloseRecord", static ui => ui.RecordGo.Active = false)
        .On("recordPlayBtn", static ui => ui.PlayRecord());

    /// <summary>The channel with which the window opens next.</summary>
    public ChatType MChatType { get => mChatType; set => mChatType = value; }

    public PrivateChatPlayer SelMemberInfo { get; } = new();

    /// <summary>Opens the window afresh on the private channel.</summary>
    public static void OpenPrivate(string pid, string name)
    {
        var chat = Instance;
        if (chat.isOpen) chat.CloseSelf();
        chat.MChatType = ChatType.C_PrivateChat;
        chat.SelMemberInfo.pid = pid;
        chat.SelMemberInfo.name = name;
        UIManager.Instance.OpenUI(UIName.CHAT_UI);
    }

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        messageRow.Active = false;
        foreach (var field in ChatInputGroup) field.submitted = _ => CheckChatMsg();
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        RefTime = cooldownSteps = 0;
        ReportOpened();
        RecordGo.Active = false;
        ShowChannels();
        SelCheck(mChatType);
    }

    /// <summary>Whoever joins or leaves a guild gains or loses its channel.</summary>
    public void ShowChannels()
    {
        var hasGuild = Client.PlayerInfo.guild != "";
        GuildBtnChatObj.Active = hasGuild;
        ChatBtnGrid.maxPerLine = hasGuild ? 3 : 2;
        ChatBtnGrid.Reposition();
        if (mChatType == ChatType.C_GuildChat && !hasGuild) SelCheck(ChatType.C_WorldChat);
    }

    public void SetChatMessage(PBChatHomeResponse reply)
    {
        var channel = (ChatType)reply.channel;
        if (channel == ChatType.C_WorldChat) TcpMessageManage.Instance.mChatInfo = mChatHome = reply;
        else if (ListOf(channel) is { } list)
        {
            list.Clear();
            list.AddRange(reply.content);
        }
        if (channel != mChatType || !isOpen) return;
        IsResetMes |= reply.content.Count != OldNum && !MesGrid.view.touched;
        SetChatInfo();
    }

    /// <summary>The server has taken the player's own message.</summary>
    public void SetRefreshChatMessage(PBChatResponse reply)
    {
        sent = null;
        if (ListOf((ChatType)reply.channel) is not { } list) return;
        list.Add(new()
        {
            srcId = reply.srcId, srcName = reply.srcName, msg = reply.msg, level = reply.level, icon = reply.icon, frame = reply.frame,
            time = reply.time, state = ChatRules.Sent,
        });
        if ((ChatType)reply.channel == mChatType)
        {
            IsResetMes = true;
            SetChatInfo();
        }
        // The partner may have answered already, so the next step asks.
        RefTime = RefTimes;
    }

    public void ChoosePartner(PBChatContent entry)
    {
        if (mChatType != ChatType.C_PrivateChat) return;
        SelMemberInfo.name = entry.srcName;
        SelMemberInfo.pid = entry.srcId;
        ShowPartner();
    }

    protected override void FixedStep()
    {
        if (++RefTime >= RefTimes)
        {
            RefTime = 0;
            TcpSendBuf.Instance.ChatHomeRequest((int)mChatType);
            OldNum = ListOf(mChatType)?.Count ?? 0;
        }
        if (cooldownSteps > 0) cooldownSteps--;
    }

    void SelCheck(ChatType channel)
    {
        mChatType = channel;
        var page = (int)channel - 1;
        radioBtnGroup.SelectIndex(page);
        Dialogs.Ask(server => server.ChatHomeRequest((int)channel), Texts.OneMoment);
        for (var i = 0; i < ChatObjGroup.Length; i++) ChatObjGroup[i].Active = i == page;
        ShowPartner();
        // What is held is drawn at once, so that no press meets a row of the last channel.
        IsResetMes = true;
        SetChatInfo();
        IsResetMes = true;
    }

    void SelectPrivate()
    {
        if (mChatType == ChatType.C_PrivateChat) return;
        SelCheck(ChatType.C_PrivateChat);
        const int dot = (int)RedPointType.CHAT_RECEIVE;
        if (RedPointManager.Instance.RedPointList[dot]) TcpSendBuf.Instance.RedPointEraseQequest(dot);
    }

    void SetChatInfo()
    {
        List<(int Index, PBChatContent Entry)> shown = [.. (ListOf(mChatType) ?? []).Index()
            .Where(row => ChatRow.IsOwn(row.Item) || !ShowPlayerDetailUI.CheckPlayerIsInBlackList(row.Item.srcId))];
        MesGrid.Fill(messageRow, shown, (cell, row) => cell.Get<ChatRow>()!.Show(row.Index, row.Entry, mChatType), IsResetMes);
        noPartner.Active = shown.Count == 0 && LacksPartner;
        noMessages.Active = shown.Count == 0 && !LacksPartner;
        if (IsResetMes) MesGrid.Reveal(shown.Count);
        IsResetMes = false;
    }

    bool LacksPartner => mChatType == ChatType.C_PrivateChat && SelMemberInfo.name == "";

    void ShowPartner() => PrivateChatNameLab.text = Dialogs.TextOr(PlayerText.Escape(SelMemberInfo.name), Nobody);

    List<PBChatContent>? ListOf(ChatType channel) => channel switch
    {
        ChatType.C_WorldChat => mChatHome?.content,
        ChatType.C_GuildChat => mGuildChat,
        ChatType.C_PrivateChat => mPrivateChat,
        _ => null,
    };
}
