namespace Veloria.Rules;

/// <summary>What a pet adds to the hero that it guards.</summary>
public static class PetAttributes
{
    public static int Level(this PBPetInfo pet) => pet.bases.ElementAtOrDefault(0);

    public static int Step(this PBPetInfo pet) => pet.bases.ElementAtOrDefault(1);

    /// <summary>The passive skills of a pet, each with the step that unlocks it.</summary>
    public static IEnumerable<(int Step, int Skill)> Skills(int pet) =>
        (PetSkillTable.Instance.GetSkillInfo(pet)?.mSkillList ?? []).Index().Where(entry => entry.Item >= 0);

    /// <summary>Passive skills and growth, without fates.</summary>
    public static OrderedDictionary<RoleATTR, int> GetSkillAppend(PetInfo pet, int step, int level)
    {
        var sums = new OrderedDictionary<RoleATTR, int>();
        foreach (var (_, id) in Skills(pet.mId).Where(skill => skill.Step <= step))
        {
            if (SkillDetailInfoTable.Instance.getSkillDetailData(id) is { } skill)
                Add((RoleATTR)skill.mSkillPer, SkillLevelInfoTable.Instance.getSkillLevelData(id, 1));
        }
        if (PetAttrTable.Instance.GetPetAttrById(pet.mAttrId) is not { } row) return sums;
        foreach (var (attribute, growth) in row.roleAttrDic) Add(attribute, growth.mId + growth.mType * (level - 1) + growth.mNum * step);
        return sums;

        void Add(RoleATTR attribute, int amount) => sums[attribute] = sums.GetValueOrDefault(attribute) + amount;
    }

    /// <summary>With the active fates: the values that windows show and heroes get.</summary>
    public static OrderedDictionary<RoleATTR, int> Of(PetInfo pet, int step, int level, PetFates fates) =>
        new(GetSkillAppend(pet, step, level).Select(own => KeyValuePair.Create(own.Key, own.Value + fates.Bonus(pet.mId, own.Key, own.Value))));

    public static void AddBonuses(HeroBonuses bonuses, PBBaseHeroInfo hero, Roster roster)
    {
        foreach (var guard in hero.pets)
        {
            if (!roster.Pets.TryGetValue(guard.value, out var pet) || PetTable.Instance.GetPetInfoById(pet.id) is not { } row) continue;
            foreach (var (attribute, value) in Of(row, pet.Step(), pet.Level(), new(roster.Pets, roster.Team))) bonuses.Add((int)attribute, value);
        }
    }
}
