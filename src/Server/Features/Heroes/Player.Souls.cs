namespace Veloria.Server;

partial class Player
{
    /// <summary>The price stays out of the ledger: a rebirth takes it from the tables.</summary>
    public void Awaken(int id)
    {
        var hero = OwnedHero(id);
        if (!IsOpen(OpenUILevel.AWAKE)) throw new Refusal("Awakening isn't open yet.");
        switch (Awakening.Obstacle(HeroRecord(id)!, Holds))
        {
            case AwakeningObstacle.TopState: throw new Refusal("This hero is wide awake.");
            case AwakeningObstacle.Level: throw new Refusal("This hero needs a higher level first.");
        }
        PayAll(Awakening.Price(RoleTable.Instance.getRoleData(id)!, hero.Awakening));
        hero.Awakening++;
    }

    public void ExchangeSouls(int given, int received, int count)
    {
        if (!IsOpen(OpenUILevel.SOUL_CHANGE)) throw new Refusal("The soul swap isn't open yet.");
        if (count < 1 || !SoulChangeItemTable.Instance.openList.Contains(given) || SoulExchange.Price(given, received, count) is not { } price)
            throw new Refusal("These soul stones can't become those.");
        PayAll([(given, count), .. price]);
        Give(RewardItemType.Item, received, count);
    }
}
