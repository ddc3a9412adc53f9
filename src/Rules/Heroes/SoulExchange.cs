namespace Veloria.Rules;

public static class SoulExchange
{
    /// <summary>What it costs, beside the souls themselves, to turn them into others; null where they can't become those.</summary>
    public static List<(int Item, int Count)>? Price(int given, int received, int count)
    {
        var souls = SoulChangeItemTable.Instance;
        if (given == received || souls.GetChangeItemInfo(given) is not { } from || souls.GetChangeItemInfo(received) is not { } to) return null;
        return SoulChangeTable.Instance.GetSoulChangeExpend(from.mQuality, to.mQuality)?.mExpendList
            .Select(price => (price.mId, int.CreateSaturating((long)price.mNum * count))).ToList();
    }
}
