using System.Globalization;

namespace Veloria.Server;

/// <summary>The numbers are those on the wire.</summary>
public enum IslandEncounter { Rival, Boss, FreePass }

/// <summary>Every point has a rival and a boss of the rival's level, since the doors that weren't chosen show them too.</summary>
public sealed record IslandPoint(IslandEncounter Kind, string Rival, int Dungeon);

/// <summary>What a unit has left after a fight.</summary>
/// <param name="Key">What the fight calls the unit: its role's id, after a word for its side if it is a player's hero.</param>
public sealed record IslandUnit(string Key, int Life, int FullLife, Dictionary<int, int> CoolDowns)
{
    public HeroInfo Record() => new()
    {
        hid = Key, hp = Life, max_hp = FullLife,
        skills = [.. CoolDowns.Select(skill => new PBIntIntEntry { key = skill.Key, value = skill.Value })],
    };
}

/// <summary>A fight that was begun, by the roles of both sides.</summary>
public sealed record IslandFight(List<int> Team, List<int> Enemies, bool IsSettled = false);

/// <summary>One way across the island. It lasts until the player starts again.</summary>
public sealed class IslandRun
{
    const int FirstBossDungeon = 27001, PointsPerBoss = 3, OneFreePassIn = 5, MostSkills = 8;

    public List<IslandPoint> Points { get; set; } = [];

    /// <summary>From 1; beyond the last when the run is over.</summary>
    [Limits(1, 1000)]
    public int Point { get; set; } = 1;

    public bool IsPassed { get; set; }

    /// <summary>What stands behind the three doors of the present point, once one is chosen.</summary>
    public List<int> Doors { get; set; } = [];

    /// <summary>By role.</summary>
    public Dictionary<int, IslandUnit> Heroes { get; set; } = [];

    /// <summary>Those of the present point, by role.</summary>
    public Dictionary<int, IslandUnit> Enemies { get; set; } = [];

    public IslandFight? Fight { get; set; }

    internal static IslandRun Draw(GameServer server, Player player) => new()
    {
        Points =
        [
            .. Rivals.Chain(server, player.Power(), IslandRules.Points).Select((rival, index) => new IslandPoint(
                (index + 1) % PointsPerBoss == 0 ? IslandEncounter.Boss
                : server.Random.Next(OneFreePassIn) == 0 ? IslandEncounter.FreePass : IslandEncounter.Rival,
                rival.Pid, FirstBossDungeon + index / PointsPerBoss)),
        ],
    };

    public bool IsOver() => Point > Points.Count;

    public bool HasFought() => Heroes.Count > 0;

    public IslandPoint Present() => IsOver() ? throw new Refusal("The island ends here.") : Points[Point - 1];

    public void Advance()
    {
        Point++;
        IsPassed = false;
        Doors = [];
        Enemies = [];
        Fight = null;
    }

    public static bool HasFallen(Dictionary<int, IslandUnit> side, int role) => side.GetValueOrDefault(role)?.Life < 1;

    static bool IsKeyOf(string key, int role) =>
        key == BattleUnit.KeyOf(mine: true, role) || key == BattleUnit.KeyOf(mine: false, role) || key == role.ToString(CultureInfo.InvariantCulture);

    /// <summary>Keeps what is reported of the roles that fought, and nothing else.</summary>
    public static void Keep(Dictionary<int, IslandUnit> side, List<int> roles, List<HeroInfo> reported)
    {
        foreach (var role in roles)
        {
            if (reported.Find(unit => IsKeyOf(unit.hid, role)) is not { } unit) continue;
            var full = Math.Max(1, unit.max_hp);
            side[role] = new(unit.hid, Math.Clamp(unit.hp, 0, full), full,
                unit.skills.DistinctBy(skill => skill.key).Take(MostSkills).ToDictionary(skill => skill.key, skill => Math.Max(0, skill.value)));
        }
    }
}
