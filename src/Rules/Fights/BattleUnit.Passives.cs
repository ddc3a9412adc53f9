namespace Veloria.Rules;

partial class BattleUnit
{
    /// <summary>The values of <see cref="SkillDetailInfo.mSkillAutoType"/>.</summary>
    enum PassiveKind { Attribute, OwnTeam, OtherTeam, LostLife, Evasion, DamageToSex, DamageFromSex, Summon, CoolDown }

    public readonly List<int> mPassiveSkillList = [];

    /// <summary>Rates: the chance to evade a normal attack, and damage by the other unit's sex.</summary>
    public int mMissNorAtk, mManAtkAdd, mWomanAtkAdd, mManDamReduce, mWomanDamReduce;

    /// <summary>Percent added to every cool-down.</summary>
    public int mSkillCDTimeSub;

    /// <summary>A passive follows the life that the unit has lost.</summary>
    public bool bChangeHpPassive;

    IReadOnlyList<int> RolePassives => PassiveSkillTable.Instance.GetPassiveSkill(m_RoleData.mPassiveID)?.mPassiveSkill ?? [];

    private protected void LearnPassives(int count)
    {
        foreach (var id in RolePassives.Take(count))
        {
            mPassiveSkillList.Add(id);
            AddMyPassiveSkillInfo(id);
        }
    }

    void AddSummonPassives()
    {
        foreach (var id in RolePassives)
            if (SkillDetailInfoTable.Instance.getSkillDetailData(id)
                is { mSkillAutoType: (int)PassiveKind.Summon, mSkillPer: >= 0 and < Slots } skill)
                m_ATTR[skill.mSkillPer] += PassiveValue(skill);
    }

    static int PassiveValue(SkillDetailInfo skill) => SkillLevelInfoTable.Instance.getSkillLevelData(skill.mID, 1);

    public void ResetMyPassiveSkill()
    {
        mMyPassiveSkill.Clear();
        foreach (var id in mPassiveSkillList) AddMyPassiveSkillInfo(id);
    }

    /// <summary>Called after the sides' sums were cleared. No kind of passive adds to them, so there is nothing to put back.</summary>
    public void ResetTeamPassiveSkill() { }

    public void AddMyPassiveSkillInfo(int id)
    {
        if (SkillDetailInfoTable.Instance.getSkillDetailData(id) is not { } skill) return;
        var value = PassiveValue(skill);
        var men = skill.mSkillPer != 0;
        switch ((PassiveKind)skill.mSkillAutoType)
        {
            // A hero's attributes arrive with these included.
            case PassiveKind.Attribute when !isPlayer(): AddPassiveSkillInfo(skill, value); break;
            case PassiveKind.LostLife:
                bChangeHpPassive = true;
                if (MaxHP != 0) AddPassiveSkillInfo(skill, value * (MaxHP - NowHP) / MaxHP);
                break;
            case PassiveKind.Evasion: mMissNorAtk = value; break;
            case PassiveKind.DamageToSex: (men ? ref mManAtkAdd : ref mWomanAtkAdd) = value; break;
            case PassiveKind.DamageFromSex: (men ? ref mManDamReduce : ref mWomanDamReduce) = value; break;
            case PassiveKind.CoolDown: mSkillCDTimeSub = value; break;
        }
    }

    void AddPassiveSkillInfo(SkillDetailInfo skill, long SkillAdd)
    {
        if (skill.mSkillPer is < 0 or >= Slots) return;
        if (skill.mSkillPer == (int)RoleATTR.ATTR_LIFE && Battle.Variant.LifePassiveGainsHpRatio) SkillAdd += SkillAdd * HpRatio / 100;
        mMyPassiveSkill.m_ATTR[skill.mSkillPer] += SkillAdd;
    }
}
