namespace Veloria.Client;

/// <summary>A batch with treasures is asked about by name, one of ordinary goods is sold at once.</summary>
static class SaleQuestions
{
    const int SellTreasures = 20008, AndMore = 20009, MostNamed = 4;

    public static void Confirm(IEnumerable<(ItemInfo Item, int Count)> goods, Action sell) => Confirm(
    [
        .. from good in goods
           where Selling.IsTreasure(good.Item)
           orderby good.Item.mItemQuality descending
           select WithAmount(good.Item.mItemName, good.Count),
    ], sell);

    public static void Confirm(IEnumerable<PBJewelInfo> jewels, Action sell) => Confirm(
    [
        .. from jewel in jewels
           where Selling.IsTreasure(jewel)
           orderby jewel.Row()?.mQuailty descending, jewel.strth descending
           select WithPlus(jewel.Row()?.mName, jewel.strth),
    ], sell);

    static void Confirm(List<string> treasures, Action sell)
    {
        if (treasures.Count == 0)
        {
            sell();
            return;
        }
        var named = string.Join(", ", treasures.Take(MostNamed));
        if (treasures.Count > MostNamed) named += Dialogs.Text(AndMore, ("_Num", treasures.Count - MostNamed));
        Dialogs.Confirm(Dialogs.Text(SellTreasures, ("$", named)), sell);
    }
}
