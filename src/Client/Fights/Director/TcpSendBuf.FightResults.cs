namespace Veloria.Client;

// What the results of several kinds of fights have in common.
partial class TcpSendBuf
{
    const string Mine = "Mine", Enemy = "Enemy";

    /// <summary>A fight keeps its damage by side and hero, as in "Mine101".</summary>
    static int HeroOf(string key, string side) => int.Parse(key.Replace(side, ""));

    static List<PBIntLongEntry> Damages(IReadOnlyDictionary<string, long>? damages, string side) =>
        [.. (damages ?? new Dictionary<string, long>()).Select(hit => new PBIntLongEntry { key = HeroOf(hit.Key, side), value = hit.Value })];

    static List<PBIntIntEntry> ShortDamages(IReadOnlyDictionary<string, long> damages, string side) =>
        [.. damages.Select(hit => new PBIntIntEntry { key = HeroOf(hit.Key, side), value = Short(hit.Value) })];

    internal static List<PBIntIntEntry> HitPointsLeft(IEnumerable<IFightUnit> units)
    {
        var left = new List<PBIntIntEntry>();
        foreach (var unit in units)
            if (unit.RoleData is { } row) left.Add(new() { key = row.mID, value = Short(unit.NowHP) });
        return left;
    }

    // Several results have room for 32 bits only. Cut off, a huge amount would arrive as a small or negative one.
    static int Short(long amount) => int.CreateSaturating(amount);
}
