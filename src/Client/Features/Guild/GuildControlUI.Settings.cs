namespace Veloria.Client;

// Who may join, the notice, and the guild's name.
partial class GuildControlUI
{
    const int Unchanged = -1, Modes = 3, HighestStep = 100;
    const int OpenToAll = 588, OnApplication = 597, ClosedToAll = 598, SwitchOn = 589, SwitchOff = 590, LevelTooLow = 1033;
    const int NoticePrompt = 1020, RenamePrice = 602, AskRename = 604, Renamed = 605, AskFreeRename = 36005;

    [FromLayout] UILabel GuildTypeLab = null!, GuildLevelLab = null!, GuildInsertLab = null!, costLabel = null!, nameLimit = null!;
    public UIInput noticeInput = null!;
    [FromLayout] UIInput input = null!;
    [FromLayout] SceneObject freeLabel = null!, diamondSprite = null!;

    int GuildTypeIndex = 1, GuildLevel;

    /// <summary>Only the window knows of this switch: the settings request has no field for it.</summary>
    bool IsInsert = true;

    static readonly PressTable<GuildControlUI> settingReleases = new PressTable<GuildControlUI>()
        .On("rightChangeGuildTypeBtn", static ui => ui.SetGuildTypeLab(ui.GuildTypeIndex is < 0 or >= Modes ? 1 : ui.GuildTypeIndex + 1))
        .On("leftChangeGuildTypeBtn", static ui => ui.SetGuildTypeLab(ui.GuildTypeIndex is <= 1 or > Modes ? Modes : ui.GuildTypeIndex - 1))
        .On("rightChangeLevelBtn", static ui => ui.SetGuildLevel(false))
        .On("leftChangeLevelBtn", static ui => ui.SetGuildLevel(true))
        .On("InsertOpenCloseBtn", static ui => ui.GuildInsertLab.text = Dialogs.Text((ui.IsInsert = !ui.IsInsert) ? SwitchOn : SwitchOff))
        .On("ChangeGuildSettingOKBtn", static ui => ui.SendGuildSettingMag())
        .On("ChangeNoticeOKBtn", static ui => ui.SendChangeNoticeInfo())
        .On("ReqNameOKBtn", static ui => ui.ReqNameOK());

    /// <param name="num">The price of the next new name.</param>
    public void responseRename(string name, int num)
    {
        Dialogs.Tip(Renamed);
        Hall.guildInfo.SetName(name);
        Guild?.name = name;
        Hall.GuildHomeInfo?.changeName = num;
        SelCheck(GuildControlType.G_ControlDaf);
    }

    void GuildSetting()
    {
        if (Guild is not { } guild) return;
        SetGuildTypeLab(guild.mode);
        GuildLevelLab.text = Digits(GuildLevel = guild.need);
    }

    void SetGuildTypeLab(int guildTypeIndex)
    {
        GuildTypeIndex = guildTypeIndex;
        GuildTypeLab.text = (GuildMode)guildTypeIndex switch
        {
            GuildMode.Open => Dialogs.Text(OpenToAll),
            GuildMode.OnApplication => Dialogs.Text(OnApplication),
            GuildMode.Closed => Dialogs.Text(ClosedToAll),
            _ => GuildTypeLab.text,
        };
    }

    void SetGuildLevel(bool lower)
    {
        if (lower ? GuildLevel > GuildRules.LowestEntryLevel : GuildLevel < HighestStep) GuildLevel += lower ? -1 : 1;
        GuildLevelLab.text = Digits(GuildLevel);
    }

    void SendGuildSettingMag()
    {
        if (GuildLevel < GuildRules.LowestEntryLevel) Dialogs.Tip(LevelTooLow);
        else Server.SendGuildSettingRequest(GuildTypeIndex, GuildLevel, Unchanged, "", Unchanged, Unchanged);
    }

    void GuildChangeNotice()
    {
        if (Guild is not { } guild) return;
        // With a prompt in its place, an emptied notice could not be told from an untouched field.
        (noticeInput.defaultText, noticeInput.text) = (guild.info == "" ? Dialogs.Text(NoticePrompt) : "", guild.info);
    }

    void SendChangeNoticeInfo()
    {
        var shown = noticeInput.text == "" ? noticeInput.defaultText : noticeInput.text.Replace('\n', ' ');
        if (shown == Dialogs.Text(NoticePrompt)) Dialogs.Tip(NoticePrompt);
        else Server.SendGuildSettingRequest(Unchanged, Unchanged, Unchanged, shown == "" ? " " : shown, Unchanged, Unchanged);
    }

    void BeginRename()
    {
        input.Suggest(Guild?.name ?? "");
        SelCheck(GuildControlType.G_ControlRename);
    }

    void OpenRenameWindow()
    {
        var price = Hall.GuildHomeInfo?.changeName ?? 0;
        freeLabel.Active = price == 0;
        costLabel.Owner.Active = diamondSprite.Active = price != 0;
        costLabel.text = Dialogs.Text(RenamePrice, ("$", price));
    }

    void ReqNameOK()
    {
        var name = input.text;
        if (!GuildInfo.IsName(name)) return;
        if (name == Guild?.name)
        {
            SelCheck(GuildControlType.G_ControlDaf);
            return;
        }
        var price = Hall.GuildHomeInfo?.changeName ?? 0;
        Dialogs.ConfirmDiamonds(Dialogs.Text(price == 0 ? AskFreeRename : AskRename, ("#", PlayerText.Escape(name)), ("$", price)), price,
            () => Server.ChangeNameRequest(name));
    }
}
