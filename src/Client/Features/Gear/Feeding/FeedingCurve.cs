namespace Veloria.Client;

/// <summary>The levels that an equipment item reaches with the experience of what it is fed.</summary>
/// <param name="Needs">The experience of each level, from 0 to <see cref="Levels"/>.</param>
public sealed record FeedingCurve(IReadOnlyList<int> Needs)
{
    public const int Levels = 6;

    const int GoldPerExperience = 180;

    public static FeedingCurve Of(ItemQualityType quality) => new([.. Enumerable.Range(0, Levels + 1).Select(level =>
        EquipStrongTable.Instance.mEquipStrongData.GetValueOrDefault(level)?.mEquipExpDic.GetValueOrDefault(quality) ?? 0)]);

    public bool IsStrongMaxLevel(int total) => total >= Below(Levels);

    public int EquipNowLevel(int total)
    {
        var level = Math.Sign(total);
        for (var k = 0; k < Levels; k++)
            if (Needs[k] > 0 && total >= Below(k + 1)) level = k + 1;
        return level > 0 && IsStrongMaxLevel(total) ? level - 1 : level;
    }

    public int NowLevelMaxExp(int level) => level == 0 && Needs[0] == 0 ? Needs[1] : Needs[level];

    public int NowLevelExp(int total, int level) => Math.Clamp(total - Below(level), 0, NowLevelMaxExp(level));

    public int Price(int total) => GoldPerExperience * Math.Min(total, Below(Levels + 1));

    int Below(int level) => Needs.Take(level).Sum();
}
