namespace Veloria.Server;

/// <summary>A hero as far as it differs from a new one.</summary>
public sealed partial class Hero
{
    [Limits(1, PlayerGrowth.MaxLevel)]
    public int Level { get; set; } = 1;

    public int Experience { get; set; }

    [Limits(1, 1000)]
    public int Training { get; set; } = 1;

    [Limits(0, 1_000_000_000)]
    public int TrainingDone { get; set; }
}

partial class Player
{
    public Dictionary<int, Hero> Heroes { get; set; } = [];

    /// <summary>What attributes and power are worked out from.</summary>
    public Roster Roster() => new(HeroRecords().ToDictionary(hero => hero.hid), Team, AidTeam)
    {
        Jewels = WornJewels(),
        Pets = PetRecords().ToDictionary(pet => pet.id),
        Costumes = Costumes.ToDictionary(costume => costume.Key, costume => costume.Value.Level),
    };

    [Measures(StandingKind.Power)]
    public int Power() => HeroAttributes.Power(Roster());

    internal IEnumerable<PBBaseHeroInfo> HeroRecords() => Heroes.Select(hero => Record(hero.Key, hero.Value));

    public PBBaseHeroInfo? HeroRecord(int id) => Heroes.GetValueOrDefault(id) is { } hero ? Record(id, hero) : null;

    public PBBaseHeroInfo OwnedHeroRecord(int id) => Record(id, OwnedHero(id));

    /// <summary>A new hero joins. One that is here already brings the soul stones that would have called it.</summary>
    [Gives(RewardItemType.Hero)]
    public void AddHero(int id, int count = 1)
    {
        if (RoleTable.Instance.getRoleData(id) is not { } role) return;
        var doubles = Heroes.TryAdd(id, new()) ? count - 1 : count;
        Give(RewardItemType.Item, role.mSPID, doubles * role.SoulsToSummon());
    }

    /// <summary>The heroes that can be summoned at all and that the player lacks.</summary>
    public IEnumerable<RoleData> MissingHeroes() =>
        RoleTable.Instance.mRoleData.Values.Where(role => role.mIsShow == 1 && !Heroes.ContainsKey(role.mID));

    public void Summon(int id)
    {
        if (Heroes.ContainsKey(id)) throw new Refusal("This hero has already joined you.");
        var role = MissingHeroes().FirstOrDefault(role => role.mID == id) ?? throw new Refusal("Nobody answers that call.");
        if (Owns(role.mSPID) < role.SoulsToSummon()) throw new Refusal("You need more soul stones to call this hero.");
        RemoveItem(role.mSPID, role.SoulsToSummon());
        AddHero(id);
    }

    [Measures(StandingKind.Heroes)]
    int HeroCount() => Heroes.Count;

    [Measures(StandingKind.HeroTraining)]
    int BestHeroTraining() => Heroes.Values.Select(hero => hero.Training).DefaultIfEmpty().Max();

    PBBaseHeroInfo Record(int id, Hero hero)
    {
        var training = RolePracticeTable.Instance.GetRolePractice(hero.Training);
        return new()
        {
            hid = id,
            suits = CostumeOf(id),
            pets = GuardsOf(id),
            level = hero.Level,
            bases = [hero.Awakening, hero.Step, .. hero.Foster],
            levels =
            {
                new PBLevelInfo { level = hero.Level, curExp = hero.Experience, maxExp = HeroGrowth.ExperienceOf(id, hero.Level) },
                new PBLevelInfo { level = hero.Training, curExp = hero.TrainingDone, maxExp = training?.mMaxExp ?? 0 },
            },
            skills = [.. (RoleTable.Instance.getRoleData(id)?.mSkillAtkInfo ?? []).Select(_ => training?.mSkillLevel ?? 1)],
            props = hero.Gear.ConvertAll(piece => piece.Record()),
            max_star = GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_AwakeMaxLevel) / Awakening.StatesOfStar,
            jewels = [.. hero.Jewels],
        };
    }
}
