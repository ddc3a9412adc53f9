namespace Veloria.Rules;

/// <summary>What a hero is worth, by <see cref="RoleATTR"/>: the same in its window, in a fight and in the power figure.</summary>
public static class HeroAttributes
{
    const int LifePerPower = 20;

    /// <summary>Gains of this many ten-thousandths in the chances and damage factors double a hero's power.</summary>
    const int FinesseForDoublePower = 40_000;
    const int FirstFinesse = 3, LastFinesse = 14;

    /// <summary>A feature that makes heroes stronger adds its line here, and what it has to see to <see cref="Roster"/>.</summary>
    static readonly Action<HeroBonuses, PBBaseHeroInfo, Roster>[] sources =
    [
        AddGrowth,
        AddAwakening,
        AddPassiveSkills,
        GearMath.AddBonuses,
        JewelMath.AddBonuses,
        Fates.AddBonuses,
        PetAttributes.AddBonuses,
        CostumeMath.AddBonuses,
        AidBonuses.AddBonuses,
    ];

    /// <summary>None for an id without a role.</summary>
    public static List<int> Of(PBBaseHeroInfo hero, Roster roster)
    {
        if (RoleTable.Instance.getRoleData(hero.hid) is not { } role || RoleAttrTable.Instance.GetRoleAttr(role.mAttrID) == null) return [];
        var bonuses = Bonuses(hero, roster);
        var attributes = new List<int>((int)RoleATTR.ATTR_FightMax);
        for (var attribute = RoleATTR.ATTR_LIFE; attribute < RoleATTR.ATTR_FightMax; attribute++)
            attributes.Add(attribute == RoleATTR.ATTR_MOVE_SPEED ? (int)role.mMoveSpeed : int.CreateSaturating(bonuses.Total(attribute)));
        return attributes;
    }

    /// <summary>All that a hero with a role gets, from every source.</summary>
    public static HeroBonuses Bonuses(PBBaseHeroInfo hero, Roster roster)
    {
        var bonuses = new HeroBonuses(hero.hid);
        foreach (var source in sources) source(bonuses, hero, roster);
        return bonuses;
    }

    /// <summary>The fight power of the team: what the player bar shows and stages recommend.</summary>
    public static int Power(Roster roster) =>
        int.CreateSaturating(roster.Team.Where(roster.Heroes.ContainsKey).Sum(hero => Power(roster.Heroes[hero], roster)));

    public static long Power(PBBaseHeroInfo hero, Roster roster)
    {
        if (Of(hero, roster) is not [var life, var attack, var defence, ..] attributes) return 0;
        var finesse = 0L;
        for (var i = FirstFinesse; i <= LastFinesse; i++) finesse += attributes[i] - HeroMath.Own(hero.hid, (RoleATTR)i);
        return ((long)life / LifePerPower + attack + defence) * (FinesseForDoublePower + finesse) / FinesseForDoublePower;
    }

    static void AddGrowth(HeroBonuses bonuses, PBBaseHeroInfo hero, Roster _)
    {
        for (var attribute = RoleATTR.ATTR_LIFE; attribute <= RoleATTR.ATTR_DEFEND; attribute++)
        {
            var bound = RoleATTR.ATTR_LIFE_LEVEL + (int)attribute;
            bonuses.Add((int)bound, HeroMath.Own(hero.hid, bound));
            bonuses.Add((int)bound, hero.FosterLevel(attribute));
            bonuses.AddGrowth(attribute, HeroMath.OfLevel(hero.hid, attribute, hero.Level()));
            bonuses.AddGrowth(attribute, HeroMath.OfStep(hero.hid, attribute, hero.Step()));
        }
        foreach (var bonus in RolePracticeTable.Instance.GetRolePractice(hero.TrainingLevel())?.mPracticeInfoList ?? [])
            bonuses.Add(bonus.PracticeType, bonus.PracticeValue);
    }

    static void AddAwakening(HeroBonuses bonuses, PBBaseHeroInfo hero, Roster _)
    {
        var role = RoleTable.Instance.getRoleData(hero.hid)!;
        for (var state = 0; state <= hero.Awakening(); state++)
        {
            bonuses.Add(Awakening.Row(role, state)?.mAppendAttrs);
            if (state % Awakening.StatesOfStar == 0) bonuses.Add(RoleAwakeInnateSkillTable.Instance.GetRoleAwake(state)?.mInnateSkillAttr);
        }
        var factor = Awakening.Row(role, hero.Awakening())?.mAttr ?? 0;
        for (var attribute = RoleATTR.ATTR_LIFE; attribute <= RoleATTR.ATTR_DEFEND; attribute++)
            bonuses.AddGrowth(attribute, HeroMath.OfAwakening(hero.hid, attribute, factor));
    }

    // A fight sees to all other kinds of passive skills itself.
    static void AddPassiveSkills(HeroBonuses bonuses, PBBaseHeroInfo hero, Roster _)
    {
        foreach (var skill in HeroGrowth.PassiveSkills(hero.hid).Take(hero.Step()).Select(SkillDetailInfoTable.Instance.getSkillDetailData))
            if (skill?.mSkillAutoType == 0) bonuses.Add(skill.mSkillPer, SkillLevelInfoTable.Instance.getSkillLevelData(skill.mID, 1));
    }
}
