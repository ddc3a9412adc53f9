namespace Veloria.Client;

/// <summary>The guild hall. It also holds what the other guild windows read: the guild's record and its members.</summary>
public sealed partial class GuildUI : UIBase<GuildUI>
{
    const int TasksOpenAt = 2372, AskLeave = 1046, HiddenBarDepth = -1800, AllLabors = 1;
    const float LeastTrimX = 70;

    public int openGuildTaskLevel = GuildRules.TaskLevel;
    public GuildInfo guildInfo = new();
    public OrlaAI AIRole = null!;
    public UISprite guildManageRedPoint = null!, taskRedPoint = null!, signRedPoint = null!;
    [FromLayout] SceneObject guildShopRedPoint = null!, GuildControlBtnObj = null!;
    public SceneObject GuildPlayerInfoPanel = null!;
    [FromLayout] SceneObject left_title_trim = null!, right_title_trim = null!;

    [Fresh] public PBGuildHomeResponse? GuildHomeInfo;

    /// <summary>Set at a login: the next refusal of the guild's data waits in <see cref="MainBtnUI.tip"/> until the home screen shows it.</summary>
    [Fresh] public bool isFirstLogin;

    readonly RewardStrips strips = new();

    static readonly PressTable<GuildUI> releases = new PressTable<GuildUI>()
        .On("CloseUI", static ui => ui.CloseAndBack())
        .On("CloseGuildPlayerUI", static ui => ui.GuildPlayerInfoPanel.Active = false)
        .On("PriChatObj", static ui => ui.ClickPriChatBtn())
        .On("GuildControlObj", static _ => GuildControlUI.Open(GuildControlType.G_ControlDaf))
        .On("GuildHireObj", static _ => Dialogs.Ask(static server => server.SendGuildLaborsRequest(AllLabors), Texts.OneMoment))
        .On("GuildShopObj", static ui => ui.OpenShop())
        .On("GuildTaskObj", static ui => ui.OpenTasks())
        .On("GuildLogBtnObj", static _ => TcpSendBuf.Instance.SendGuildLogRequest(0))
        .On("CloseGuildLogUI", static ui => ui.GuildLogPanel.Active = false)
        .On("GuildExitBtnObj", static _ => AskToLeave())
        .On("PraiseBtn", static (ui, button) => ui.OpenPraise(button.Parent!))
        .OnPrefix<string>(MemberRow, static (ui, pid) => ui.OpenMemberCard(pid));

    public static void HidePlayerBar() => Client.IsShowPlayerInfoUI(false, PlayerType.P_MoyDiTi, HiddenBarDepth);

    public override void OnGetPressMessageOver(SceneObject pressed) => _ = releases.Run(pressed) || signReleases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        GuildMemberBase.Active = GuildLogBase.Active = false;
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        AIRole.Reset();
        GuildLogPanel.Active = GuildPlayerInfoPanel.Active = false;
        guildSignPanel.Active = guildSignResultPanel.Active = signBoxDeatilPanel.Active = false;
        // Until the answer comes, nothing may show of another guild.
        if (GuildHomeInfo == null) ShowContents(false);
        if (!ComesBack) GuildMemberGrid.Reveal(0);
        HidePlayerBar();
        TcpSendBuf.Instance.SendGuildHomeRequest();
        TcpSendBuf.Instance.AchievementShopRequest((int)ShopType.guild_shop);
    }

    public override void CloseWindow()
    {
        strips.Clear();
        base.CloseWindow();
    }

    protected override void FixedStep()
    {
        if (!Client.guildShopRefrensh && Client.guildShopRefrenshTime <= Client.GetSynNowTime())
            Client.guildShopRefrensh = guildShopRedPoint.Active = true;
    }

    /// <summary>Shows <see cref="GuildHomeInfo"/>.</summary>
    public void SetGuildInitInfo()
    {
        if (GuildHomeInfo is not { } home) return;
        ShowContents(true);
        guildInfo.SetGuildInfo(home);
        if (home.member.Count > 0) SetMembers(home.member);
        if (guildSignPanel.Active) signInfo.SetSignInfo(home);
        if (signBoxDeatilPanel.Active) ShowBox(signBoxId);
        CheckSignRedPoint();
    }

    /// <summary>The player has left the guild.</summary>
    public void ForgetGuild()
    {
        GuildHomeInfo = null;
        SelfMemberInfo = null;
        SelMemberID = "";
        MemberDic.Clear();
    }

    public bool CheckShopRedpoint() =>
        guildShopRedPoint.Active = TcpMessageManage.Instance.HasAchievementToBuy(ShopType.guild_shop) || Client.guildShopRefrensh;

    /// <summary>Places the ornaments on both sides of a title.</summary>
    public void SetTitleTrimPos(UILabel label, float margin)
    {
        var half = label.relativeSize.X * label.Owner.Scale.X / 2;
        var x = Math.Max(Math.Min(half, label.Get<FitLine>()?.most / 2 ?? half) + margin, LeastTrimX);
        left_title_trim.Position = left_title_trim.Position with { X = -x };
        right_title_trim.Position = right_title_trim.Position with { X = x };
    }

    public void ShowGain(ActiveTaskReward reward) => strips.Show(Owner, reward);

    public void ClickPriChatBtn()
    {
        if (!MemberDic.TryGetValue(SelMemberID, out var member)) return;
        CloseSelf();
        ChatUI.OpenPrivate(member.pid, member.name);
        Record(false);
    }

    void ShowContents(bool shown) => Owner.Show("contents", shown);

    static void AskToLeave() => Dialogs.Confirm(Dialogs.Text(AskLeave), TcpSendBuf.Instance.GuildExitRequest);

    void OpenShop() => ShopUI.OpenFrom(this, ShopType.guild_shop);

    void OpenTasks()
    {
        if (GuildHomeInfo?.info?.level >= openGuildTaskLevel) GoTo(UIName.GUILD_TASK_UI);
        else Dialogs.Tip(TasksOpenAt, ("#", openGuildTaskLevel));
    }
}
