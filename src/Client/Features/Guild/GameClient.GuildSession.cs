namespace Veloria.Client;

partial class GameClient
{
    const int HomeBarDepth = -100;

    static readonly string[] guildWindows =
        [UIName.GUILD_UI, UIName.GUILD_CONTROL_UI, UIName.GUILD_HIRE_UI, UIName.GUILD_PRAISE_UI, UIName.GUILD_TASK_UI];

    /// <summary>The guild's shop has goods that the player hasn't seen.</summary>
    public bool guildShopRefrensh = true;

    /// <summary>When the guild's offers are next renewed, by the server's clock.</summary>
    public long guildShopRefrenshTime;

    /// <summary>Ends the membership. A player who was in one of the guild's windows comes home; no way leads back into them.</summary>
    public void LeaveGuild()
    {
        var windows = UIManager.Instance;
        var wasInside = guildWindows.Any(windows.isOpenWindow);
        PlayerInfo.guild = "";
        RedPointManager.Instance.ClearGuildSprType();
        ForgetGuild();
        windows.RecordUIList.RemoveAll(static entry => guildWindows.Contains(entry.uiBase.Name));
        ChatUI.Opened?.ShowChannels();
        if (!wasInside) return;
        windows.CloseAllUI();
        windows.OpenUI(UIName.MAIN_UI);
        IsShowPlayerInfoUI(true, PlayerType.P_MoyDiTi, HomeBarDepth);
        windows.OpenUI(UIName.MAIN_BTN_UI);
    }

    [On(SessionEvent.LoggedOut)]
    void ForgetGuildAtLogout()
    {
        guildLevel = 1;
        guildShopRefrensh = true;
        guildShopRefrenshTime = 0;
    }

    void ForgetGuild()
    {
        guildLevel = 1;
        mTcpMes.mGuildHomeResponse = null;
        mTcpMes.mAchievementShopDic.Remove(ShopType.guild_shop);
        GuildUI.Existing?.ForgetGuild();
        GuildControlUI.Existing?.ForgetGuild();
        GuildHireUI.Existing?.SetLabors([]);
        GuildTaskUI2.Existing?.ForgetGuild();
    }

    [On(SessionEvent.DayBegan)]
    void RenewPraises() => GuildPraiseUI.Existing?.BeginDay();

    [On(SessionEvent.Renewed)]
    void DropPraises() => GuildPraiseUI.Existing?.DropPendingRequests();

    [AsksAtStart(OpenUILevel.GUILD, Order = 90)]
    internal void AskForGuild()
    {
        if (PlayerInfo.guild == "") return;
        TcpSendBuf.Instance.GuildTaskHomeRequest();
        GuildUI.Instance.isFirstLogin = true;
        TcpSendBuf.Instance.SendGuildHomeRequest();
    }

    [OnLevelUp(OpenUILevel.GUILD, Order = 30)]
    void OpenGuild()
    {
        if (PlayerInfo.guild == "") return;
        TcpSendBuf.Instance.SendGuildHomeRequest();
        TcpSendBuf.Instance.AchievementShopRequest((int)ShopType.guild_shop);
    }

    [OnValue(PlayerValue.GuildTaskAttempts)]
    void ShowGuildTaskAttempts(int value)
    {
        GuildTaskUI2.Opened?.RefreshTaskCount(value);
        var dots = RedPointManager.Instance;
        dots.ClientRedPointList[(int)ClientRedPointType.GUILD_TASK_NUM] = value > 0;
        dots.SetGuildSpr();
    }

    [ReturnsFrom(eFightType.FightType_Guild, RunFightType.RunFightType_Quick)]
    void ReturnToGuildTasks() => UIManager.Instance.OpenUI(UIName.GUILD_TASK_UI);
}
