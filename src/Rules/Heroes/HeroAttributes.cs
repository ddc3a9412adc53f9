namespace Veloria.Rules;

/// <summary>
/// What a hero is worth in a fight, by <see cref="RoleATTR"/>. Life, attack and defence grow from the role's base, and
/// everything done for the hero adds a share of it. Jewels, costumes and guards come on top.
/// </summary>
public static class HeroAttributes
{
    const int Whole = 10_000, LevelBound = (int)RoleATTR.ATTR_LIFE_LEVEL, Percent = (int)RoleATTR.ATTR_LIFE_PERCENT, Pieces = 4;

    /// <summary>The attributes of a hero's record; none for an id without a role.</summary>
    public static List<int> Of(PBBaseHeroInfo hero)
    {
        if (RoleTable.Instance.getRoleData(hero.hid) is not { } role || RoleAttrTable.Instance.GetRoleAttr(role.mAttrID) is not { } own) return [];
        var gains = Gains(hero, role);
        var attributes = new List<int>((int)RoleATTR.ATTR_FightMax);
        for (var i = 0; i < (int)RoleATTR.ATTR_FightMax; i++)
        {
            var value = (RoleATTR)i switch
            {
                RoleATTR.ATTR_MOVE_SPEED => (long)role.mMoveSpeed,
                <= RoleATTR.ATTR_DEFEND => Grown(i, hero, role, own, gains),
                _ => own.RoleAttrDic.GetValueOrDefault((RoleATTR)i) + gains.GetValueOrDefault(i),
            };
            attributes.Add(int.CreateSaturating(value));
        }
        return attributes;
    }

    /// <summary>The fight power of a team: what the player bar shows and stages recommend.</summary>
    public static int Power(IEnumerable<PBBaseHeroInfo> team) =>
        int.CreateSaturating(team.Select(Of).Where(hero => hero.Count > 0).Sum(hero => hero[0] / 20L + hero[1] + hero[2]));

    static long Grown(int attribute, PBBaseHeroInfo hero, RoleData role, RoleAttrInfo own, Dictionary<int, long> gains)
    {
        var tuning = GlobalValueTable.Instance;
        var grown = (long)own.RoleAttrDic[(RoleATTR)attribute] * role.mGrow * tuning.GetGlobalValue(GlobalValueType.Global_Grow) / Whole;
        var perLevel = own.RoleAttrDic.GetValueOrDefault((RoleATTR)(LevelBound + attribute)) + gains.GetValueOrDefault(LevelBound + attribute);
        var percent = own.RoleAttrDic[(RoleATTR)(Percent + attribute)] + gains.GetValueOrDefault(Percent + attribute);
        var sum = grown
            + grown * Entry(hero.levels.Select(level => level.level), 0) * tuning.GetGlobalValue(GlobalValueType.Global_Level) / Whole
            + grown * (NewStepLevelupTable.Instance.GetNewStepLevelup(Entry(hero.bases, 1))?.mStepValue ?? 0) / Whole
            + grown * perLevel * tuning.GetGlobalValue(GlobalValueType.Global_BaseValueLevel) / Whole
            + grown * Strengthened(attribute, hero) / Whole / Whole
            + grown * (RoleAwakenTable.Instance.GetRoleAwake(role.mAwakeID * 100 + Entry(hero.bases, 0))?.mAttr ?? 0) / Whole;
        return sum * percent / Whole + gains.GetValueOrDefault(attribute);
    }

    static long Strengthened(int attribute, PBBaseHeroInfo hero)
    {
        var sum = 0L;
        for (var slot = 0; slot < Math.Min(Pieces, hero.props.Count); slot++)
        {
            if (EquipBaseTable.Instance.GetEquipBase(hero.hid * 10 + slot + 1) is not { } piece) continue;
            if (EquipIntensifyTable.Instance.GetEquipIntensify(hero.props[slot].strLevel) is not { } level) continue;
            var step = EquipStepTable.Instance.GetEquipStep(hero.props[slot].step + piece.stepId * 10)?.mQuailtyValue ?? Whole;
            sum += (long)piece.mAttrList.Count(own => own == attribute) * step * level.mIntensifyList[slot];
        }
        return sum;
    }

    /// <summary>The sums of all bonuses that name their attribute.</summary>
    static Dictionary<int, long> Gains(PBBaseHeroInfo hero, RoleData role)
    {
        var gains = new Dictionary<int, long>();
        for (var state = 0; state <= Entry(hero.bases, 0); state++)
        {
            AddAll(RoleAwakenTable.Instance.GetRoleAwake(role.mAwakeID * 100 + state)?.mAppendAttrs);
            if (state % 10 == 0) AddAll(RoleAwakeInnateSkillTable.Instance.GetRoleAwake(state)?.mInnateSkillAttr);
        }
        // A fight sees to all other kinds of passive skills itself.
        var passives = PassiveSkillTable.Instance.GetPassiveSkill(role.mPassiveID)?.mPassiveSkill ?? [];
        foreach (var skill in passives.Take(Entry(hero.bases, 1)).Select(SkillDetailInfoTable.Instance.getSkillDetailData))
            if (skill?.mSkillAutoType == 0) Add(skill.mSkillPer, SkillLevelInfoTable.Instance.getSkillLevelData(skill.mID, 1));
        for (var finesse = 0; finesse < 3; finesse++) Add(LevelBound + finesse, Entry(hero.bases, 2 + finesse));
        foreach (var bonus in RolePracticeTable.Instance.GetRolePractice(Entry(hero.levels.Select(level => level.level), 1))?.mPracticeInfoList ?? [])
            Add(bonus.PracticeType, bonus.PracticeValue);
        for (var slot = 0; slot < Math.Min(Pieces, hero.props.Count); slot++)
        {
            var refined = hero.props[slot].refineLevel;
            foreach (var bonus in EquipRefineTable.Instance.GetEquipRefine(refined)?.mRefineInfoList[slot] ?? [])
                Add(bonus.RefineType, bonus.RefineValue);
            foreach (var power in EquipArtifactsTable.Instance.GetActivateListById(slot + 1) ?? [])
                if (power.mId <= refined) Add(power.mType, power.mNum);
        }
        if (hero.props.Count < Pieces) return gains;
        AddSuit(IntensifySuitTable.Instance.GetIntensifySuit(hero.props.Min(piece => piece.strLevel)));
        AddSuit(StepSuitTable.Instance.GetStepSuit(hero.props.Min(piece => piece.step)));
        AddSuit(RefineSuitTable.Instance.GetRefineSuit(hero.props.Min(piece => piece.refineLevel)));
        return gains;

        void AddAll(IEnumerable<IntKeyValue>? bonuses)
        {
            foreach (var (attribute, value) in bonuses ?? []) Add(attribute, value);
        }

        void Add(int attribute, long value) => gains[attribute] = gains.GetValueOrDefault(attribute) + value;

        void AddSuit(Suit? suit)
        {
            foreach (var bonus in suit?.mSuitInfoList ?? []) Add(bonus.SuitType, bonus.SuitValue);
        }
    }

    static int Entry(IEnumerable<int> list, int place) => list.ElementAtOrDefault(place);
}
