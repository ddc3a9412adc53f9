namespace Veloria.Server;

partial class Session
{
    int TowerMultiple => server.Calendar.Multiple(ActivityType.TYPE_DOUBLETOWER);

    /// <summary>Every level-up and login may ask, so a closed tower answers too.</summary>
    PBTowerHomeResponse Answer(PBTowerHomeRequest _) => new()
    {
        maxFloor = Player.Standing(StandingKind.TowerFloor),
        curFloor = Player.Tower.Floor,
        reset = Player.IsOpen(OpenUILevel.TOWER) ? Player.TowerResetsLeft() : 0,
        maxFightFloor = TowerRules.TopFloor,
        randBuy = Player.Tower.Offer != null ? 1 : 0,
    };

    PBTowerFloorResponse Answer(PBTowerFloorRequest request)
    {
        var climb = RequireTower();
        if (request.reset == 1)
        {
            Player.ResetTower(server.Random);
            Player.EndOpenFight();
        }
        return new()
        {
            floor = climb.Floor, mobs = climb.Left().Sum(), num = climb.ChoicesLeft(), reset = Player.TowerResetsLeft(),
            choose = climb.Chosen.Sum(), scatter = TowerSlots(climb),
        };
    }

    PBTowerChooseResponse Answer(PBTowerChooseRequest request)
    {
        var climb = RequireTower();
        climb.Choose(request.mobs, server.Random);
        // Or a fight against one could be reported as a win over all.
        Player.EndOpenFight();
        return new() { num = climb.ChoicesLeft(), mobs = TowerSlots(climb) };
    }

    PBTowerFightStartResponse Answer(PBTowerFightStartRequest _)
    {
        var climb = RequireTower();
        if (climb.Chosen.Sum() < 1) throw new Refusal("Choose your enemies first.");
        var dungeon = DungeonInfoTable.Instance.getDungeonInfo(climb.Row().mDunId)!;
        return new() { heroes = Fighters(Player.BeginSideFight(dungeon, level: 1, Player.Team)) };
    }

    PBTowerFightEndResponse Answer(PBTowerFightEndRequest request) => SettleFight(
        static dungeon => TowerTable.Instance.mData.Values.Any(floor => floor.mDunId == dungeon.mID),
        (_, _) => request.win == FightOutcome.Won ? Player.DefeatInTower(Player.Tower.Chosen, TowerMultiple) : new() { floor = Player.Tower.Floor });

    PBTowerSweepResponse Answer(PBTowerSweepRequest request)
    {
        var climb = RequireTower();
        if (request.floor != climb.Floor) throw new Refusal("You are not on this floor.");
        if (climb.Floor >= climb.Best) throw new Refusal("From here on you have to fight.");
        Player.EndOpenFight();
        var paid = Player.DefeatInTower(climb.Left(), TowerMultiple);
        return new() { floor = paid.floor, rewardMoney = paid.rewardMoney, rewardItem = paid.rewardItem, rewardEx = paid.rewardEx };
    }

    PBTowerRandResponse Answer(PBTowerRandRequest _)
    {
        var offer = RequireTowerOffer();
        return new() { itemID = offer.Id, itemNum = offer.Count, itemOldMoney = offer.FullPrice, itemMoney = offer.Price };
    }

    PBTowerRandBuyResponse Answer(PBTowerRandBuyRequest request)
    {
        if (request.buyType == TowerRules.Buy)
        {
            var offer = RequireTowerOffer();
            Player.Pay(mMoneyType.MONEY_DIAMOND, offer.Price);
            Player.Give(offer.Kind, offer.Id, offer.Count);
        }
        else if (request.buyType != TowerRules.Decline) throw new Refusal("Take it or leave it.");
        Player.Tower.Offer = null;
        return new() { itemState = request.buyType };
    }

    TowerClimb RequireTower() => Player.IsOpen(OpenUILevel.TOWER) ? Player.Tower : throw new Refusal("You are too young for the tower.");

    TowerOffer RequireTowerOffer() => Player.Tower.Offer ?? throw new Refusal("This offer is gone.");

    static List<PBIntIntEntry> TowerSlots(TowerClimb climb) =>
        [.. climb.Chosen.Zip(climb.Left(), static (chosen, left) => new PBIntIntEntry { key = chosen, value = left })];
}
