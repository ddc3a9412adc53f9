namespace Veloria.Server;

partial class Player
{
    /// <summary>The part of a hero's refund that the client can't work out: the ledger, and the experience as potions.</summary>
    public PBReliveHomeResponse BookedRefund(int id)
    {
        var hero = OwnedHero(id);
        var amounts = new Dictionary<int, long>(hero.Spent);
        foreach (var (potion, count) in Rebirth.Potions(id, hero.Level, hero.Experience)) amounts[potion] = amounts.GetValueOrDefault(potion) + count;
        var listed = Rebirth.ListedItems(id);
        return new()
        {
            hid = id,
            items = [.. listed.Select(item => int.CreateSaturating(amounts.GetValueOrDefault(item)))],
            info = [.. amounts.Keys.Except(listed).Select(item => new PBItemInfo { bid = item, num = int.CreateSaturating(amounts[item]) })],
        };
    }

    public void BeReborn(int id)
    {
        if (OwnedHero(id).Level < Rebirth.LeastLevel) throw new Refusal("This hero has only just begun.");
        var refund = Rebirth.OfHero(HeroRecord(id)!, BookedRefund(id));
        Pay(mMoneyType.MONEY_DIAMOND, Rebirth.HeroPrice);
        Heroes[id] = new();
        foreach (var (item, count) in refund.All) Give(RewardItemType.Item, item, count);
    }
}
