using System.Globalization;
using static Veloria.Rules.eFightType;

namespace Veloria.Client;

// The damage of both sides, for the statistics window.
partial class FightResult
{
    public void PalyFightData()
    {
        var instant = ShownInstant;
        DataRatioUI.Show([.. OwnLogs(instant?.MyDps ?? Fight.MyDps)], [.. instant != null ? EnemyLogs(instant) : EnemyLogs()],
            DataFightType.D_PVEFightData);
    }

    /// <summary>Damage is kept by side and hero, as in "Mine101"; monsters go by their bare number.</summary>
    static IEnumerable<(int Id, long Hurt)> ByHero(Dictionary<string, long> damage) =>
        from entry in damage
        let id = int.TryParse(string.Concat(entry.Key.Where(char.IsAsciiDigit)), CultureInfo.InvariantCulture, out var number) ? number : 0
        select (id, entry.Value);

    static IEnumerable<PBPVPHeroLog> OwnLogs(Dictionary<string, long> damage) =>
        from entry in ByHero(damage)
        let hero = Client.HeroData.GetValueOrDefault(entry.Id)
        where hero != null
        select LogOf(hero.hid, hero.levels.FirstOrDefault()?.level ?? 1, hero.bases.ElementAtOrDefault(1), entry.Hurt);

    static IEnumerable<PBPVPHeroLog> EnemyLogs(InstantOutcome outcome) => outcome.FightType switch
    {
        FightType_PVP => LogsOf(Cache.mStartFightResponse?.target_heroes, outcome.EnemyDps),
        FightType_Jewel => LogsOf(Cache.JewelFightResponse?.target_heroes, outcome.EnemyDps),
        FightType_COS => LogsOf(Cache.mTargetPlayerInfo?.infos, outcome.EnemyDps),
        FightType_Guild or FightType_Dragon when outcome.FightBossInfo is { } boss => LogsOf([boss], outcome.EnemyDps),
        _ => [],
    };

    static IEnumerable<PBPVPHeroLog> EnemyLogs() => Fight.FightType switch
    {
        FightType_PVP => LogsOf(Cache.mStartFightResponse?.target_heroes, Fight.EnemyDps),
        // The bosses of the island aren't players' heroes and have no records.
        FightType_Pet or FightType_ORV when Fight.FightEnemyData.Count > 0 => LogsOf(Fight.FightEnemyData.Values, Fight.EnemyDps),
        _ => ByHero(Fight.EnemyDps).Select(entry => LogOf(entry.Id, Fight.NowDungeonInfo.mEnemyLevel, Fight.NowDungeonInfo.mEnemyStep, entry.Hurt)),
    };

    static IEnumerable<PBPVPHeroLog> LogsOf(IEnumerable<PBFightHeroInfo>? heroes, Dictionary<string, long> damage) =>
        from hero in heroes ?? []
        select LogOf(hero.hid, hero.level, hero.step, ByHero(damage).Where(entry => entry.Id == hero.hid).Sum(entry => entry.Hurt));

    static PBPVPHeroLog LogOf(int hid, int level, int step, long hurt) => new() { hid = hid, level = level, step = step, hurt = hurt };

    static TcpMessageManage Cache => TcpMessageManage.Instance;
}
