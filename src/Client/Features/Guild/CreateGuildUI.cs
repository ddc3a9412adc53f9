using System.Globalization;

namespace Veloria.Client;

/// <summary>For players without a guild: the list of guilds, the search by number, and founding one.</summary>
public sealed class CreateGuildUI : UIBase<CreateGuildUI>
{
    const string GuildRow = "OneGuildInfo/", JoinButton = "AddGuildBtn/";
    const int ListPanel = 0, FoundingPanel = 1, SearchPanel = 2, AllGuilds = -1;
    const int NamePrompt = 1003, IdPrompt = 1004, AskFound = 1522, DigitsOnly = 1672, PageNumber = 1319;
    const int FirstPage = 1520, LastPage = 1521, Join = 595, Apply = 597, Closed = 598;

    [FromLayout] List<SceneObject> CreateGuildPanelList = [];
    [FromLayout] RadioButtonGroup tabs = null!;
    [FromLayout] UIInput input = null!, serchInput = null!;
    [FromLayout] UISprite GuildMarkIcon = null!, GuildMarkIconFrame = null!;
    [FromLayout] UIGrid GuildInfoGrid = null!;
    [FromLayout] UIDraggablePanel guildInfoDragPanel = null!;
    [FromLayout] SceneObject GuildInfoBase = null!, SearchGuildInfoObj = null!;
    [FromLayout] UILabel IsHaveGuildLab = null!, pageLabel = null!, foundingPrice = null!, nameLimit = null!;

    int currentPanel, currentPage, pageTotal, CreatGuildIcon = 1011, CreatGuildIconframe = 1;

    /// <summary>The number that was searched for last.</summary>
    int searchedGuild;

    static readonly PressTable<CreateGuildUI> releases = new PressTable<CreateGuildUI>()
        .On("CloseCreateGuildUI", static ui => ui.CloseAndBack())
        .On("AddGuildBtnObj", static ui => ui.SelPanelCheck(ListPanel))
        .On("SearchGuildBtnObj", static ui => ui.SelPanelCheck(SearchPanel))
        .On("CreateGuildBtnObj", static ui => ui.CreateGuildPanelList[FoundingPanel].Active = true)
        .On("CloseCreateGuildBrn", static ui => ui.CreateGuildPanelList[FoundingPanel].Active = false)
        .On("ChangeGuildIconBtn", static _ => GuildControlUI.Open(GuildControlType.G_ControlMark))
        .On("CreateGuildBtn", static ui => ui.Found())
        .On("SearchGuildBtn", static ui => ui.Search())
        .On("prePageBtnObj", static ui => ui.TurnPage(-1, FirstPage))
        .On("nextPageBtnObj", static ui => ui.TurnPage(1, LastPage))
        .OnPrefix<int>(JoinButton, static (ui, mode, button) => ui.AskToJoin((GuildMode)mode, button.Parent!));

    /// <summary>The guild that the player last asked to join.</summary>
    public int ApplyGuildID { get; private set; }

    public (int Icon, int Frame) Mark => (CreatGuildIcon, CreatGuildIconframe);

    /// <summary>A guild may take the player in at the market, where the founding is to be paid for.</summary>
    public override bool EventIsOver => Client.PlayerInfo.guild != "";

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        GuildInfo.LimitField(input, nameLimit);
        input.submitted = _ => Found();
        serchInput.submitted = _ => Search();
        foundingPrice.text = Digits(GuildRules.FoundingPrice);
        GuildInfoBase.Active = IsHaveGuildLab.Owner.Active = false;
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        (input.defaultText, serchInput.defaultText) = (Dialogs.Text(NamePrompt), Dialogs.Text(IdPrompt));
        serchInput.text = "";
        if (!ComesBack) input.text = "";
        GuildUI.HidePlayerBar();
        currentPage = 1;
        TcpSendBuf.Instance.SendGuildListRequest(AllGuilds, currentPage);
        SelPanelCheck(ListPanel);
        // The player may come back from the diamond shop, with the name still to be paid for.
        CreateGuildPanelList[FoundingPanel].Active = input.text != "";
    }

    public void GuildListResponse(PBGuildListResponse response)
    {
        // A page of the list may still have been on its way.
        if (currentPanel == SearchPanel && response.list.TrueForAll(guild => guild.id == searchedGuild)) ShowSearchResult(response.list);
        else
        {
            ShowList(response.list);
            currentPage = response.page;
            pageTotal = response.total;
        }
        pageLabel.text = Dialogs.Text(PageNumber, ("$", currentPage));
    }

    public void SetCreateGuildInfo(int icon, int frame)
    {
        CreatGuildIcon = icon;
        CreatGuildIconframe = frame;
        GuildMarkIcon.spriteName = Digits(icon);
        GuildMarkIconFrame.spriteName = GuildIconBase.FrameName(frame);
    }

    void SelPanelCheck(int panel)
    {
        currentPanel = panel;
        foreach (var (index, shown) in CreateGuildPanelList.Index()) shown.Active = index == panel;
        tabs.SelectIndex(panel == ListPanel ? 0 : 1);
        SearchGuildInfoObj.Active = false;
    }

    void ShowList(List<PBGuildInfo> guilds)
    {
        IsHaveGuildLab.Owner.Active = guilds.Count == 0 && currentPage < 2;
        if (guilds.Count == 0) return;
        GuildInfoGrid.Fill(GuildInfoBase, guilds, ShowGuild);
        guildInfoDragPanel.ResetPosition();
    }

    void ShowSearchResult(List<PBGuildInfo> guilds)
    {
        SearchGuildInfoObj.Active = guilds.Count > 0;
        foreach (var guild in guilds) ShowGuild(SearchGuildInfoObj, guild);
    }

    static void ShowGuild(SceneObject row, PBGuildInfo guild)
    {
        row.Name = GuildRow + Digits(guild.id);
        row.SetText("namelab", PlayerText.Escape(guild.name));
        row.SetText("idLab", Digits(guild.id));
        row.SetText("PlayerNumlab", GuildInfo.Occupancy(guild));
        row.SetText("levelNum", Digits(guild.need));
        row.SetText("GuildSateLab", PlayerText.Escape(guild.info));
        row.SetText("lv", Digits(guild.level));
        row.SetSprite("GuildIconSprite", Digits(guild.icon));
        row.SetSprite("GuildIconFrameSpr", GuildIconBase.FrameName(guild.frame));

        var mode = Enum.IsDefined((GuildMode)guild.mode) ? (GuildMode)guild.mode : GuildMode.Open;
        var (caption, plate) = mode switch
        {
            GuildMode.Open => (Join, "small-green"),
            GuildMode.OnApplication => (Apply, "small-violet"),
            _ => (Closed, "small-grey"),
        };
        if (GuildRules.EntryObstacle(guild, Client.PlayerInfo.level) != null) plate = "small-grey";
        var button = row.FindDeep("GuildBtnLab")!.Parent!;
        button.Name = JoinButton + Digits((int)mode);
        button.SetText("GuildBtnLab", Dialogs.Text(caption));
        button.SetSprite("back", plate);
    }

    void Found()
    {
        var name = input.text;
        if (!GuildInfo.IsName(name == input.defaultText ? "" : name)) return;
        if (new Cost(0, mMoneyType.MONEY_DIAMOND, GuildRules.FoundingPrice).IsShort) Client.BuyDiamond(this);
        else Dialogs.Confirm(Dialogs.Text(AskFound, ("_Price", GuildRules.FoundingPrice)),
            () => Dialogs.Ask(server => server.SendGuildCreateRequest(name, CreatGuildIcon, CreatGuildIconframe), Texts.OneMoment));
    }

    void Search()
    {
        // The guild found by the last search is hidden, so that it isn't taken for this one's result.
        SearchGuildInfoObj.Active = false;
        if (serchInput.text == "") Dialogs.Tip(IdPrompt);
        // No signs are allowed, since the request reads -1 as the whole list.
        else if (!int.TryParse(serchInput.text.Trim(), NumberStyles.None, CultureInfo.InvariantCulture, out searchedGuild)) Dialogs.Tip(DigitsOnly);
        else Dialogs.Ask(server => server.SendGuildListRequest(searchedGuild, 1), Texts.OneMoment);
    }

    void TurnPage(int by, int endReached)
    {
        var page = currentPage + by;
        if (by < 0 ? page < 1 : page > pageTotal) Dialogs.Tip(endReached);
        else TcpSendBuf.Instance.SendGuildListRequest(AllGuilds, page);
    }

    void AskToJoin(GuildMode mode, SceneObject row)
    {
        if (!int.TryParse(row.Name.AsSpan(GuildRow.Length), CultureInfo.InvariantCulture, out var id)) return;
        ApplyGuildID = id;
        if (mode == GuildMode.Closed) Dialogs.Tip(GuildRules.TakesNobody);
        else TcpSendBuf.Instance.SendGuildJoinRequest(id);
    }
}
