namespace Veloria.Client;

public static class ItemLists
{
    /// <summary>One new entry for each kind of item, in the order in which the kinds first appear.</summary>
    public static List<PBItemInfo> Merged(IEnumerable<PBItemInfo> items) =>
    [
        .. items.GroupBy(static item => item.bid)
            .Select(static same => new PBItemInfo { bid = same.Key, num = same.Sum(static item => item.num), multiple = same.First().multiple }),
    ];
}
