namespace Veloria.Client;

partial class GuildControlUI
{
    const int AskMarkPrice = 1523;

    /// <summary>The large preview, and the pictures on the two buttons that open the chooser.</summary>
    [FromLayout] UISprite GuildMarkSpr = null!, GuildMarkFrameSpr = null!, GuildMarkIconSpr = null!, GuildMarkIconFrameSpr = null!;

    /// <summary>The chooser and its two pages.</summary>
    [FromLayout] SceneObject GuildIconMarkObj = null!, GuildMarkIconObj = null!, GuildMarkIconFrameObj = null!;
    [FromLayout] SceneObject GuildIconBase = null!, GuildIconFrameBase = null!;
    [FromLayout] UIGrid GuildIconGrid = null!, GuildIconFrameGrid = null!;

    static readonly PressTable<GuildControlUI> markReleases = new PressTable<GuildControlUI>()
        .On("MarkIconSprBtn", static ui => ui.SetGuildMarkIconList())
        .On("MarkIconFrameSprBtn", static ui => ui.SetGuildMarkIconFrameList())
        .On("MarkIconBG", static ui => ui.GuildIconMarkObj.Active = false)
        .On("CloseMarkIconFrameUI", static ui => ui.GuildIconMarkObj.Active = false)
        .On("ChangeOKBtn", static ui => ui.SendGuildMarkMag())
        .On("CloseMarkUI", static ui => ui.LeaveMark())
        .OnPrefix("MarkIcon_", static (ui, icon) => ui.ChooseMark(icon, ui.GuildMarkIconFrameIndex))
        .OnPrefix("MarkIconFrame_", static (ui, frame) => ui.ChooseMark(ui.GuildMarkIconIndex, frame));

    public int GuildMarkIconIndex { get; private set; } = 1014;

    public int GuildMarkIconFrameIndex { get; private set; } = 1;

    void GuildMark()
    {
        var (icon, frame) = Guild is { } guild ? (guild.icon, guild.frame)
            : CreateGuildUI.Opened?.Mark ?? (GuildMarkIconIndex, GuildMarkIconFrameIndex);
        ChooseMark(icon, frame);
    }

    void ChooseMark(int icon, int frame)
    {
        GuildMarkIconIndex = icon;
        GuildMarkIconFrameIndex = frame;
        GuildIconMarkObj.Active = false;
        GuildMarkSpr.spriteName = GuildMarkIconSpr.spriteName = Digits(icon);
        GuildMarkFrameSpr.spriteName = GuildMarkIconFrameSpr.spriteName = FrameName(frame);
    }

    static string FrameName(int frame) => Veloria.Client.GuildIconBase.FrameName(frame);

    void SetGuildMarkIconList()
    {
        GuildIconMarkObj.Active = true;
        GuildMarkIconObj.Active = true;
        GuildMarkIconFrameObj.Active = false;
        GuildIconGrid.Fill(GuildIconBase, GuildIconTable.Instance.mIconList,
            static (cell, icon) => cell.SetSprite("icon", Digits(icon)), static icon => "MarkIcon_" + Digits(icon));
    }

    void SetGuildMarkIconFrameList()
    {
        GuildIconMarkObj.Active = true;
        GuildMarkIconObj.Active = false;
        GuildMarkIconFrameObj.Active = true;
        GuildIconFrameGrid.Fill(GuildIconFrameBase, GuildRules.Frames,
            static (cell, frame) => cell.SetSprite("icon", FrameName(frame)), static frame => "MarkIconFrame_" + Digits(frame));
    }

    void SendGuildMarkMag()
    {
        var icon = GuildMarkIconIndex;
        var frame = GuildMarkIconFrameIndex;
        if (!IsMember)
        {
            if (CreateGuildUI.Opened is not { } founding) return;
            CloseSelf();
            founding.SetCreateGuildInfo(icon, frame);
        }
        else if (Guild is { } guild && (guild.icon, guild.frame) == (icon, frame)) LeaveMark();
        else if (Hall.GuildHomeInfo is { changeIcon: > 0 and var price })
            Dialogs.ConfirmDiamonds(Dialogs.Text(AskMarkPrice, ("$", price)), price, Send);
        // Behind the waiting box: the first change is free, and a second press with another mark would be paid for unasked.
        else Dialogs.Ask(_ => Send(), Texts.OneMoment);

        void Send() => Server.SendGuildSettingRequest(Unchanged, Unchanged, Unchanged, "", icon, frame);
    }

    void LeaveMark()
    {
        if (IsMember) SelCheck(GuildControlType.G_ControlDaf);
        else CloseSelf();
    }
}
