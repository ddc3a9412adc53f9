namespace Veloria.Server;

/// <summary>One of the goods of a row of the table.</summary>
sealed record Ware(int Id, ShopGoods Terms)
{
    public RewardItemType Kind => RoleTable.Instance.getRoleData(Id) != null && Id < 1000 ? RewardItemType.Hero
        : JewelTable.Instance.GetJewelInfo(Id) != null ? RewardItemType.Jewel
        : FashionTable.Instance.GetFashionById(Id) != null ? RewardItemType.Fashion : RewardItemType.Item;
}

/// <summary>A draw of a shop's goods, and what has been sold from it.</summary>
public sealed class Shelf
{
    /// <summary>The goods that were drawn, of those that aren't always on sale.</summary>
    public List<int> Drawn { get; set; } = [];

    /// <summary>Purchases by ware.</summary>
    public Dictionary<int, int> Sold { get; set; } = [];

    internal static Shelf Draw(int shop, Random random)
    {
        var shelf = new Shelf();
        foreach (var row in ShopGoodsTable.Instance.GoodsOf(shop).Where(row => row.drawn > 0))
        {
            int[] goods = [.. row.goods];
            random.Shuffle(goods);
            shelf.Drawn.AddRange(goods.Take(row.drawn));
        }
        return shelf;
    }

    /// <summary>In the order of the table; requests name a ware by its position here.</summary>
    internal List<Ware> Wares(int shop) =>
    [
        .. from row in ShopGoodsTable.Instance.GoodsOf(shop)
           from id in row.goods
           where row.drawn == 0 || Drawn.Contains(id)
           select new Ware(id, row),
    ];
}
