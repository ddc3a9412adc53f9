namespace Veloria.Client;

/// <summary>The guild's card in the hall.</summary>
[LayoutRecord]
public sealed class GuildInfo
{
    public const int TitleMargin = 20;
    const int NameRule = 36004, NamePrompt = 1003, NoBlanks = 1524;

    [FromLayout] UILabel guildNameLabel = null!, guildLvLabel = null!, guildMemberLabel = null!, guildIdLabel = null!;
    [FromLayout] UILabel guildNoticeLabel = null!, guildExpLabel = null!;
    [FromLayout] UIFilledSprite guildExpSpr = null!;
    [FromLayout] UISprite icon = null!, iconFrame = null!;

    /// <summary>"12/23": members of seats.</summary>
    public static string Occupancy(PBGuildInfo guild) => $"{Digits(guild.count)}/{Digits(GuildRules.Seats(guild.level))}";

    /// <summary>The letters of a guild's name that the edition's input fields take.</summary>
    public static int NameLimit => GameClient.Instance.Platform.HasLongWords
        ? GuildRules.MaxName
        : 7;

    /// <summary>Makes a field take no longer name than a guild may have, and says so beside it.</summary>
    public static void LimitField(UIInput field, UILabel hint) => (field.maxChars, hint.text) = (NameLimit, Dialogs.Text(NameRule, ("_Num", NameLimit)));

    /// <summary>Whether a guild can be called what was typed; if not, a tip says why.</summary>
    public static bool IsName(string typed)
    {
        if (typed != "" && !typed.Contains(' ')) return true;
        Dialogs.Tip(typed == "" ? NamePrompt : NoBlanks);
        return false;
    }

    public void SetGuildInfo(PBGuildHomeResponse home)
    {
        if (home.info is not { } guild) return;
        var full = GuildLevelTable.Instance.GetGuildLevel(guild.level)?.mMaxExp ?? 0;
        SetName(guild.name);
        guildIdLabel.text = Digits(guild.id);
        guildMemberLabel.text = Occupancy(guild);
        guildLvLabel.text = Digits(guild.level);
        guildNoticeLabel.text = PlayerText.Escape(guild.info);
        icon.spriteName = Digits(guild.icon);
        iconFrame.spriteName = GuildIconBase.FrameName(guild.frame);
        guildExpSpr.fillAmount = full > 0 ? (float)guild.exp / full : 0;
        guildExpLabel.text = $"{Digits(guild.exp)}/{Digits(full)}";
    }

    public void SetName(string name)
    {
        guildNameLabel.text = PlayerText.Escape(name);
        GuildUI.Instance.SetTitleTrimPos(guildNameLabel, TitleMargin);
    }
}
