namespace Veloria.Server;

public sealed class Pet
{
    [Limits(1, 1000)]
    public int Level { get; set; } = 1;

    [Limits(0, 1000)]
    public int Step { get; set; }

    /// <summary>The hero that it guards; 0 for none.</summary>
    public int Master { get; set; }

    /// <summary>Which of that hero's guard slots it fills, from 0.</summary>
    public int Slot { get; set; }
}

partial class Player
{
    public Dictionary<int, Pet> Pets { get; set; } = [];

    public IEnumerable<PBPetInfo> PetRecords() => Pets.Select(pet =>
        new PBPetInfo { id = pet.Key, bases = [pet.Value.Level, pet.Value.Step], masterid = pet.Value.Master, slotid = pet.Value.Slot });

    /// <summary>Filled slots only: the client counts the entries.</summary>
    List<PBIntIntEntry> GuardsOf(int hero) =>
        [.. from pet in Pets where pet.Value.Master == hero orderby pet.Value.Slot select new PBIntIntEntry { key = pet.Value.Slot, value = pet.Key }];

    /// <summary>A pet that is here already comes as its charm. Tables also name the charm itself under this kind.</summary>
    [Gives(RewardItemType.Pet)]
    void GivePets(int id, int count)
    {
        if (PetTable.Instance.GetPetInfoById(id) is not { } row) Give(RewardItemType.Item, id, count);
        else Give(RewardItemType.Item, row.mKeyId, Pets.TryAdd(id, new()) ? count - 1 : count);
    }

    public void CallPet(int id)
    {
        if (!IsOpen(OpenUILevel.PET)) throw new Refusal("Pets don't follow you yet.");
        if (PetTable.Instance.GetPetInfoById(id) is not { mOpen: true } row) throw new Refusal("This pet hasn't come to Veloria yet.");
        if (Pets.ContainsKey(id)) throw new Refusal("This pet already lives with you.");
        if (Owns(row.mKeyId) < 1) throw RefusalOf(PetObstacle.Charms);
        RemoveItem(row.mKeyId, 1);
        Pets.Add(id, new());
    }

    /// <summary>As many of the levels as the limits and the goods allow, and at least one.</summary>
    public void RaisePetLevel(int id, int levels)
    {
        var (pet, row) = OwnedPet(id);
        if (levels < 1) throw new Refusal("Your pet waits for at least one meal.");
        if (PetGrowth.LevelObstacle(row, pet.Level, Level, Holds) is not PetObstacle.None and var obstacle) throw RefusalOf(obstacle);
        var (gained, gold, food) = PetGrowth.Feed(row, pet.Level, Level, levels, Holds);
        PayAll((Currencies.Gold, gold), (PetGrowth.Food, food));
        pet.Level += gained;
    }

    public void RaisePetStep(int id)
    {
        var (pet, row) = OwnedPet(id);
        if (PetGrowth.StepObstacle(row, pet.Level, pet.Step, Holds) is not PetObstacle.None and var obstacle) throw RefusalOf(obstacle);
        var price = PetGrowth.NextStep(pet.Step)!;
        PayAll((Currencies.Gold, price.mExpendGold), (PetGrowth.StepItem, price.mExpendProp), (row.mKeyId, price.mExpendKey));
        pet.Step++;
    }

    /// <summary>The pet leaves the slot that it had, and takes the place of the one that was here. Hero 0 sets it free.</summary>
    public void SetGuard(int id, int hero, int slot)
    {
        var (pet, _) = OwnedPet(id);
        if (hero == 0)
        {
            (pet.Master, pet.Slot) = (0, 0);
            return;
        }
        OwnedHero(hero);
        if (slot is < 0 or >= PetGrowth.GuardSlots || Level < PetGrowth.LevelOfSlot(slot)) throw new Refusal("This guard place isn't open yet.");
        foreach (var other in Pets.Values.Where(other => other.Master == hero && other.Slot == slot)) (other.Master, other.Slot) = (0, 0);
        (pet.Master, pet.Slot) = (hero, slot);
    }

    /// <summary>The pet stays on guard.</summary>
    public void RebirthPet(int id)
    {
        var (pet, row) = OwnedPet(id);
        if (pet.Level < Rebirth.LeastLevel) throw new Refusal("This pet has only just begun.");
        var refund = Rebirth.OfPet(PetRecords().First(record => record.id == id), row);
        Pay(mMoneyType.MONEY_DIAMOND, PetGrowth.RebirthPrice);
        pet.Level = 1;
        pet.Step = 0;
        foreach (var (item, count) in refund.All) Give(RewardItemType.Item, item, count);
    }

    /// <summary>The pet that follows the team, and its hero.</summary>
    [DescribesFightPet]
    PBIntIntEntry? FightPet() => Pets.TryGetValue(FollowingPet(), out var pet) ? new() { key = TeamPet, value = pet.Master } : null;

    /// <summary>A bot's pets guard one hero each. They grow more slowly than its heroes, and in number and quality with its level.</summary>
    [OnNewBot]
    void AdoptBotPets(Random random)
    {
        const int LevelsOfPet = 30, LevelsOfQuality = 25, LevelsOfStep = 20;
        if (!IsOpen(OpenUILevel.PET)) return;
        var free = PetTable.Instance.OpenList.Where(pet => pet.mQuilty <= 1 + Level / LevelsOfQuality).ToList();
        foreach (var hero in Team.Take(Math.Min(1 + Level / LevelsOfPet, free.Count)))
        {
            var pet = free[random.Next(free.Count)];
            free.Remove(pet);
            Pets[pet.mId] = new() { Level = Level / 3 + random.Next(3), Step = Level / LevelsOfStep, Master = hero };
            if (TeamPet == 0) TeamPet = pet.mId;
        }
    }

    (Pet Pet, PetInfo Row) OwnedPet(int id) => Pets.TryGetValue(id, out var pet) && PetTable.Instance.GetPetInfoById(id) is { } row
        ? (pet, row)
        : throw new Refusal("This pet doesn't live with you.");

    static Refusal RefusalOf(PetObstacle obstacle) => new(obstacle switch
    {
        PetObstacle.PlayerLevel => "Your pets can't outgrow you.",
        PetObstacle.TopStep or PetObstacle.Quality => "Your pet stands on its highest step.",
        PetObstacle.PetLevel => "Your pet's level is too low for this step.",
        PetObstacle.Gold => "You are short of gold.",
        PetObstacle.Food => "Your pet wants more food than you have.",
        PetObstacle.StepItems => "You need more clay paws.",
        PetObstacle.Charms => "You need this pet's charm.",
        _ => "Your pet can't grow any further.",
    });
}
