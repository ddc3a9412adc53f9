namespace Veloria.Server;

partial class Player
{
    public TowerClimb Tower { get; set; } = new();

    public int TowerResetsLeft() => Math.Max(0, TowerRules.ResetsPerDay(Vip) - DoneToday(Deed.TowerReset));

    public void ResetTower(Random random)
    {
        if (!TowerRules.CanReset(Tower.Floor, Tower.Left().Sum(), Tower.ChoicesLeft())) throw new Refusal("You are at the bottom already.");
        if (TowerResetsLeft() < 1) throw new Refusal("No resets are left today.");
        Pay(mMoneyType.MONEY_DIAMOND, TowerRules.ResetPrice(DoneToday(Deed.TowerReset)));
        Did(Deed.TowerReset);
        Tower.Enter(1);
        Tower.Offer = TowerOffer.Draw(random);
    }

    /// <summary>Takes monsters off the floor and pays for them, and for the floor if they were its last.</summary>
    /// <param name="multiple">Of gold and coins.</param>
    public PBTowerFightEndResponse DefeatInTower(int[] monsters, int multiple = 1)
    {
        var floor = Tower.Floor;
        var (gold, coins) = TowerRules.Bounty(floor, monsters);
        gold *= multiple;
        coins *= multiple;
        var passed = Tower.Defeat(monsters);
        var paid = new PBTowerFightEndResponse
        {
            floor = Tower.Floor,
            rewardMoney = [new() { key = (int)mMoneyType.MONEY_GOLD, value = gold }, new() { key = (int)mMoneyType.MONEY_TOWER, value = coins }],
            rewardItem = monsters[0] > 0 ? [TowerRules.BossDrop(floor)] : [],
            rewardEx = passed ? [.. TowerRules.PassRewards(floor)] : [],
        };
        Give(RewardItemType.Money, Currencies.Gold, gold);
        Give(RewardItemType.Tower, Currencies.Items[mMoneyType.MONEY_TOWER], coins);
        foreach (var item in paid.rewardItem.Concat(paid.rewardEx)) Give(RewardItemType.Item, item.bid, item.num);
        Did(Deed.TowerFight);
        return paid;
    }

    [Measures(StandingKind.TowerFloor)]
    int BestTowerFloor() => IsOpen(OpenUILevel.TOWER) ? Math.Max(Tower.Best, Tower.Floor) : 0;
}
