using System.Globalization;

namespace Veloria.Server;

/// <summary>
/// A player and all that is theirs. The properties that can be set are saved; the methods keep them within the rules and
/// end with a <see cref="Refusal"/> before they have changed anything.
/// </summary>
public sealed partial class Player
{
    public required int Id { get; init; }

    /// <summary>Empty until the player has chosen one.</summary>
    public string Name { get; set; } = "";

    /// <summary>A line for others to read.</summary>
    public string Sign { get; set; } = "";

    /// <summary>Empty for a player without a guild.</summary>
    public string GuildName { get; set; } = "";

    /// <summary>In milliseconds since 1970.</summary>
    public long LastLogin { get; set; }

    public int Icon { get; set; }

    public int Frame { get; set; } = PlainFrame;

    [Limits(0, 1000)]
    public int Vip { get; set; }

    public int Recharged { get; set; }

    public string Pid => Id.ToString(CultureInfo.InvariantCulture);

    public PBPlayerInfo Record() => new()
    {
        pid = Pid,
        icon = Icon,
        nick_name = Name,
        level = Level,
        curExp = Experience,
        maxExp = PlayerGrowth.ExperienceOf(Level),
        curPower = Stamina.Count,
        maxPower = PlayerGrowth.MaxStamina(Level),
        vip = Vip,
        recharge = Recharged,
        money = [.. Enumerable.Range(0, (int)mMoneyType.MONEY_MAX).Select(type => Owns((mMoneyType)type))],
        guide_point = GuidePoint,
        max_hero_level = PlayerGrowth.MaxHeroLevel(Level),
        frame = Frame,
        guild = GuildId == 0 ? "" : GuildId.ToString(CultureInfo.InvariantCulture),
        vim = Energy.Count,
        bosscount = BossTickets.Count,
    };
}
