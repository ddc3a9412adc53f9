namespace Veloria.Rules;

/// <summary>What one purchase of team buying costs.</summary>
/// <param name="Allowance">The most coupons that it takes.</param>
/// <param name="Coupons">Those that it takes from this buyer.</param>
/// <param name="Returned">The coupons that come back.</param>
public readonly record struct TeamPrice(int Price, int Allowance, int Coupons, int Returned)
{
    public const int Coupon = 8999, FullPercent = 100;

    public int Diamonds => Price - Coupons;

    /// <summary>The percentage of the last tier in the list that the purchases have reached; the full price before any.</summary>
    public static int Percent(IEnumerable<(int Count, int Percent)> tiers, int purchases) =>
        tiers.LastOrDefault(tier => tier.Count <= purchases, (Count: 0, Percent: FullPercent)).Percent;

    public static TeamPrice Of(int fullPrice, int percent, int usePercent, int returnPercent, int couponsOwned)
    {
        var price = Share(fullPrice, percent);
        var allowance = Share(price, usePercent);
        return new(price, allowance, Math.Min(couponsOwned, allowance), Share(price, returnPercent));
    }

    static int Share(int amount, int percent) => (int)((long)amount * percent / FullPercent);
}
