namespace Veloria.Server;

public sealed class Costume
{
    [Limits(0, 1000)]
    public int Level { get; set; }

    /// <summary>At most one costume of a hero is.</summary>
    public bool Worn { get; set; }
}

partial class Player
{
    public Dictionary<int, Costume> Costumes { get; set; } = [];

    /// <summary>A costume that the player has already comes as its pieces.</summary>
    [Gives(RewardItemType.Fashion)]
    void GiveCostumes(int id, int count)
    {
        if (FashionTable.Instance.GetFashionById(id) is not { } row) return;
        var doubles = Costumes.TryAdd(id, new()) ? count - 1 : count;
        Give(RewardItemType.Item, row.mPatchId, doubles * (Composing.PiecesOfCostume(id) ?? 0));
    }

    /// <summary>0 for the hero's own clothes.</summary>
    int CostumeOf(int hero) => CostumesOf(hero).FirstOrDefault(costume => costume.Value.Worn).Key;

    /// <param name="id">0 gives the hero its own clothes back.</param>
    public void WearCostume(int hero, int id)
    {
        OwnedHero(hero);
        if (id != 0 && OwnedCostume(id).Row.heroId != hero) throw new Refusal("This costume was sewn for somebody else.");
        foreach (var (other, costume) in CostumesOf(hero)) costume.Worn = other == id;
    }

    public void StrengthenCostume(int id)
    {
        if (!IsOpen(OpenUILevel.FASHION_STRONG)) throw new Refusal("The tailor can't strengthen costumes yet.");
        var (costume, row) = OwnedCostume(id);
        var price = CostumeMath.PriceOfLevel(row, costume.Level + 1) ?? throw new Refusal("This costume can't get any stronger.");
        if (Owns(price.mPropId) < price.mPropNum) throw new Refusal("You need more silk for this.");
        PayAll((Currencies.Gold, price.mGold), (price.mPropId, price.mPropNum));
        costume.Level++;
    }

    public void RebirthCostume(int id)
    {
        var (costume, row) = OwnedCostume(id);
        if (costume.Level < 1) throw new Refusal("This costume is as good as new.");
        Pay(mMoneyType.MONEY_DIAMOND, CostumeMath.RebirthPrice);
        foreach (var (item, count) in CostumeMath.RefundOf(row, costume.Level).All) Give(RewardItemType.Item, item, count);
        costume.Level = 0;
    }

    IEnumerable<KeyValuePair<int, Costume>> CostumesOf(int hero) =>
        Costumes.Where(costume => FashionTable.Instance.GetFashionById(costume.Key)?.heroId == hero);

    (Costume Costume, FashionInfo Row) OwnedCostume(int id) =>
        Costumes.TryGetValue(id, out var costume) && FashionTable.Instance.GetFashionById(id) is { } row
            ? (costume, row)
            : throw new Refusal("This costume isn't in your wardrobe.");
}
