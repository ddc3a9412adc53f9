namespace Veloria.Rules;

/// <summary>Decides which fates of pets are active.</summary>
/// <param name="Pets">The owned pets by id.</param>
/// <param name="Team">The heroes who fight.</param>
public readonly record struct PetFates(IReadOnlyDictionary<int, PBPetInfo> Pets, IReadOnlyList<int> Team)
{
    const int MostFates = 3;

    /// <summary>A missing row is skipped.</summary>
    public static IEnumerable<PetFate> Of(int pet) =>
        Enumerable.Range(pet * 10 + 1, MostFates).Select(PetFateTable.Instance.GetFateInfo).OfType<PetFate>();

    public bool IsActive(PetFate fate, int pet) => fate.mFateType switch
    {
        PetFateType.GET => fate.mFateIds.All(Pets.ContainsKey),
        PetFateType.POSTION or PetFateType.SEX => Suits(fate, MasterOf(pet)),
        PetFateType.FORMATION => fate.mFateIds.All(GuardsTeam),
        _ => true,
    };

    /// <summary>Whether guarding this hero in the place of another pet would activate one of the pet's fates.</summary>
    public bool WouldActivate(int pet, int hero, int replaced)
    {
        var fates = this;
        return Of(pet).Any(fate => fate.mFateType switch
        {
            PetFateType.POSTION or PetFateType.SEX => Suits(fate, hero),
            PetFateType.FORMATION => fate.mFateIds.All(other =>
                other != replaced && fates.Pets.ContainsKey(other) && (other == pet ? fates.Team.Contains(hero) : fates.GuardsTeam(other))),
            _ => false,
        });
    }

    /// <summary>What the active fates add to one attribute of the pet. Percentages count of the pet's own value; a loss counts as 0.</summary>
    public int Bonus(int pet, RoleATTR attribute, int ownValue)
    {
        var percent = attribute <= RoleATTR.ATTR_DEFEND ? RoleATTR.ATTR_LIFE_PERCENT + (int)attribute : (RoleATTR?)null;
        var bonus = 0L;
        foreach (var fate in Of(pet))
        {
            if (!IsActive(fate, pet)) continue;
            foreach (var (type, value) in fate.mAttrs)
            {
                if ((RoleATTR)type == attribute) bonus += value;
                else if ((RoleATTR)type == percent) bonus += (long)value * ownValue / HeroMath.Whole;
            }
        }
        return int.CreateSaturating(Math.Max(bonus, 0));
    }

    int MasterOf(int pet) => Pets.GetValueOrDefault(pet)?.masterid ?? 0;

    bool GuardsTeam(int pet) => MasterOf(pet) is > 0 and var master && Team.Contains(master);

    static bool Suits(PetFate fate, int hero) => hero > 0 && RoleTable.Instance.getRoleData(hero) is { } role
        && fate.mFateIds.Contains(fate.mFateType == PetFateType.SEX ? role.mSex : role.mHeroType);
}
