namespace Veloria.Rules;

/// <summary>The activities whose attempts are for sale: the contest's point matches and war, dragon fights, guild tasks.</summary>
public enum NumUIType { COSPointUI, COSWarUI, DragronUI, GuildUI }

/// <summary>Further attempts cost more with each purchase of a day.</summary>
public static class AttemptPrices
{
    public static int PerDay(NumUIType kind, int vip) => VipTable.Instance.getVipData(vip) is not { } row ? 0 : kind switch
    {
        NumUIType.COSPointUI => row.mCosPointNum,
        NumUIType.COSWarUI => row.mCosWarNum,
        NumUIType.DragronUI => row.mDragonNum,
        NumUIType.GuildUI => row.mBuyGuildTaskNum,
        _ => 0,
    };

    /// <param name="left">Purchases left today.</param>
    public static int Total(NumUIType kind, int vip, int count, int left)
    {
        var first = PerDay(kind, vip) - left + 1;
        return Enumerable.Range(first < 0 ? 1 : first, Math.Max(count, 0)).Sum(purchase => PriceOf(kind, purchase));
    }

    static int PriceOf(NumUIType kind, int purchase) => kind switch
    {
        NumUIType.COSPointUI => Math.Max(COSBuyNumTable.Instance.GetCOSPointBuyFightCost(purchase), 0),
        NumUIType.COSWarUI => Math.Max(COSBuyNumTable.Instance.GetCOSWarBuyFightCost(purchase), 0),
        NumUIType.DragronUI => Math.Max(DragonBuyCountTable.Instance.GetPriceById(purchase), 0),
        NumUIType.GuildUI => GuildTaskCountInfoTable.Instance.GetGuildTaskCountInfo(purchase)?.mCost ?? 0,
        _ => 0,
    };
}
