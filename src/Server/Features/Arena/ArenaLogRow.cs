namespace Veloria.Server;

public sealed record ArenaHero(int Id, int Level, int Step, long Damage);

/// <summary>A player as they entered a fight.</summary>
public sealed record ArenaSide(string Pid, string Name, int Icon, int Frame, int Level, List<ArenaHero> Heroes)
{
    /// <param name="damages">By hero, as the client reports them; those of strangers are ignored.</param>
    internal static ArenaSide Of(PlayerView who, List<PBIntIntEntry> damages) => new(who.Pid, who.Name, who.Icon, who.Frame, who.Level,
    [
        .. who.Team.Select(id => new ArenaHero(id, who.State.Heroes[id].Level, who.State.Heroes[id].Step,
            Math.Max(damages.Find(damage => damage.key == id)?.value ?? 0, 0))),
    ]);

    public List<PBPVPHeroLog> HeroLogs() =>
        Heroes.ConvertAll(hero => new PBPVPHeroLog { hid = hero.Id, level = hero.Level, step = hero.Step, hurt = hero.Damage });

    // Unlike in the log, 1 means won here.
    public PBPVPShareInfo ShareInfo(bool won) =>
        new() { nick_name = Name, level = Level, icon = Icon, frame = Frame, win = won ? 1 : 0, heros = HeroLogs() };
}

/// <summary>A fight as one of its two players remembers it.</summary>
/// <param name="Record">The id under which the attacker could upload it.</param>
public sealed record ArenaLogRow(int Record, long Time, bool Won, [property: Limits(int.MinValue, int.MaxValue)] int PlacesGained, ArenaSide Own, ArenaSide Rival)
{
    public ArenaLogRow Mirrored() => new(Record, Time, !Won, -PlacesGained, Rival, Own);
}

/// <summary>A granted fight against another player.</summary>
/// <param name="Reply">The answer to its end, which is given again if the client asks again.</param>
public sealed record OpenDuel(string Target, byte[]? Reply = null);
