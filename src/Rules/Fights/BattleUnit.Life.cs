namespace Veloria.Rules;

partial class BattleUnit
{
    /// <summary>A skill collects stolen life in <see cref="mAddHp"/> and pays it out after <see cref="mAddHpTime"/> steps.</summary>
    public bool bAddHp;
    public long mAddHpSetTime, mAddHpTime, mAddHp;

    /// <summary>A script still needs the unit: no blow takes its last point of life.</summary>
    public bool KeepsLastLife;

    public float HpShare => MaxHP > 0 ? (float)mHP / MaxHP : 0;

    bool NeverDies => Battle.FightType switch
    {
        eFightType.FightType_TRAIN => m_bMine && m_Type != RoleType.Role_Call,
        eFightType.FightType_WORLDBOSS => !m_bMine,
        _ => false,
    };

    /// <summary>Takes life, or gives it for a negative amount. True when this killed the unit.</summary>
    public bool changeHP(long dam, int atkType, BattleUnit AtkActor, bool bShow)
    {
        if (!m_bMine) dam = Battle.DamageToEnemy(AtkActor, dam);
        if (Math.Min(dam, mHP) is > 0 and var taken) CountDamage(AtkActor, taken);
        mHP -= dam;
        if (mHP > MaxHP) mHP = MaxHP;
        else if (mHP <= 0) mHP = NeverDies ? MaxHP : KeepsLastLife ? 1 : 0;
        AddRecordHp(atkType, dam);
        if (IsMinion) ShowHealthBar(HpShare);
        else if (isPlayer()) ShowPortraitHealth();
        if (bShow && !isInFight()) ShowDamage(dam, atkType);
        if (isDie())
        {
            Die();
            return true;
        }
        if (bChangeHpPassive) ResetMyPassiveSkill();
        return false;
    }

    void CountDamage(BattleUnit attacker, long taken)
    {
        // A summon carries its master's key.
        if (!attacker.IsMinion || attacker.m_Type == RoleType.Role_Call) Battle.AddDps(attacker.m_bMine, attacker.mDpsID, taken);
        if (!m_bMine) Battle.CountDamageToEnemy(taken);
    }

    void Die()
    {
        Battle.CountDeath(this);
        if (m_State != RoleState.Role_Fly) setDie();
        if (mPassiveSkillList.Count > 0) Battle.ResetPassiveSkill();
        var summoned = m_Type == RoleType.Role_Call;
        // A summon's depth is none in which a reinforcement could stand.
        Battle.ResetTarget(m_bMine, summoned ? 0 : (int)Position.X);
        clearState();
        if (!summoned) return;
        Battle.RemoveSummon(this);
        m_Master?.delCall(this);
    }

    public void setDie()
    {
        clearExAni();
        m_DieStartTime = 0;
        m_State = RoleState.Role_Die;
        SetHidden(false, hiddenWay);
        ResetModel();
        StopMeshAni();
        ShowFacing();
        Companion?.Dismiss();
        RemoveCall();
    }

    // --- stolen life ---

    public void DamAddHP(long addhp) => mAddHp += addhp;

    void checkAddHP()
    {
        if (!bAddHp || !isDie() && ++mAddHpSetTime < mAddHpTime) return;
        if (PayStolenLife()) ShowHeal();
    }

    /// <summary>Pays a pending heal at once, as at the end of a wave.</summary>
    public void OverAddHP()
    {
        if (bAddHp && !isDie()) PayStolenLife();
    }

    bool PayStolenLife()
    {
        var heals = mAddHp > 0 && !isDie();
        if (heals) changeHP(-mAddHp, HitKind.Plain, this, true);
        bAddHp = false;
        mAddHpSetTime = 0;
        mAddHpTime = 0;
        mAddHp = 0;
        return heals;
    }
}
