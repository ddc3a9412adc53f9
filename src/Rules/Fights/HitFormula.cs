using static Veloria.Rules.FightRules;
using static Veloria.Tables.GlobalValueType;

namespace Veloria.Rules;

/// <summary>Who strikes with what. A bullet keeps the attack value of the moment at which it was fired.</summary>
public readonly record struct Strike(BattleUnit Attacker, AttackInfo Attack, long Atk, int SkillLevel)
{
    public AtkAttriBute Attribute => (AtkAttriBute)Attack.mAtkInfo.mAtkAttriBute;
}

/// <summary>The damage of one hit.</summary>
public static class HitFormula
{
    const int Male = 1, Female = 0, Spread = 1000, MaxLevelGap = 100;

    /// <summary>Steps that a normal attack adds to the stagger.</summary>
    public static int StunBonus(in Strike strike, BattleUnit target) =>
        IsNormalAttack(strike.Attack) ? (int)Clamp(strike.Attacker.Stun - target.DeStun, Global_MinSTUN, Global_MaxSTUN) : 0;

    /// <summary>Draws twice, whatever the outcome: for critical and block, then for the spread.</summary>
    public static (long Damage, int Kind) Roll(in Strike strike, AtkCountInfo count, BattleUnit target, bool pvp)
    {
        var attacker = strike.Attacker;
        var battle = attacker.Battle;
        var damage = Resisted(BaseDamage(strike, count.mAtkPer, target.Def), strike, target);
        (damage, var kind) = CriticalOrBlock(damage, battle.Draw(0, Whole), attacker, target);
        damage = Scaled(damage, attacker.DamAdd - target.DamSub, Global_MinDam, Global_MaxDam);
        if (pvp) damage = Scaled(damage, attacker.PKDamAdd - target.PKDamSub, Global_MinPVPDam, Global_MaxPVPDam);
        damage = damage * (Whole + battle.Draw(-Spread, Spread)) / Whole;
        if (attacker.m_Type == RoleType.Role_Enemy)
            damage = damage * battle.NowDungeonInfo.mDamageRatio.GetValueOrDefault(attacker.RoleData.mRoleType, 100) / 100;
        damage = BySex(damage, attacker, target);
        if (battle.AmendLevel is { } playerLevel) damage = ByLevel(damage, attacker, target, playerLevel);
        if (strike.Attribute == AtkAttriBute.Atk_Per)
            (damage, kind) = (strike.Attack.mAtkInfo.mAtkAdd * count.mAtkPer * target.MaxHP / Whole, HitKind.Plain);
        if (attacker is { m_Type: RoleType.Role_Call, m_CallInfo: { } call }) damage = damage * call.mAtkPer / Whole;
        return (target.IsImmuneTo(strike.Attribute) ? 0 : Math.Max(damage, 1), kind);
    }

    /// <summary>The kinds of fights in which a difference of levels changes the damage.</summary>
    public static bool AmendsLevels(eFightType type) => type is eFightType.FightType_PVE or eFightType.FightType_Tower
        or eFightType.FightType_DIAMONDDUNGEON or eFightType.FightType_Mystical or eFightType.FightType_Grimhold;

    /// <summary>A double attack on a world boss does so many tenths of the damage.</summary>
    public const int DoubleTenths = 25;

    /// <summary>A world boss takes more from a hero, and from its summons, with each of the hero's steps.</summary>
    public static long AgainstWorldBoss(long damage, int attackerStep, int masterStep, bool doubled)
    {
        damage *= (2L * attackerStep + 1) * (2L * masterStep + 1);
        return doubled ? damage * DoubleTenths / 10 : damage;
    }

    public static long AgainstWorldBoss(long damage, BattleUnit attacker, IReadOnlyDictionary<int, PBBaseHeroInfo> heroes, bool doubled)
    {
        return AgainstWorldBoss(damage, StepOf(attacker), StepOf(attacker.Master), doubled);

        int StepOf(BattleUnit? unit) => unit != null && heroes.TryGetValue(unit.RoleData.mID, out var hero) ? hero.Step() : 0;
    }

    static long BaseDamage(in Strike strike, long percent, long defence)
    {
        var attack = strike.Attack.mAtkInfo;
        var rate = attack.mAtkAdd * 100 + SkillLevelInfoTable.Instance.getSkillLevelData(attack.mLevelPer, strike.SkillLevel);
        return Math.Max((strike.Atk * rate / Whole - defence) * percent / 100, MinDamPer * percent * strike.Atk * rate / (Whole * Whole));
    }

    static long Resisted(long damage, in Strike strike, BattleUnit target) => strike.Attribute switch
    {
        AtkAttriBute.Atk_Physics => Scaled(damage, strike.Attacker.PhyIgnore - target.PhyResis, Global_MinDef, Global_MaxDef),
        AtkAttriBute.Atk_Magic => Scaled(damage, strike.Attacker.MagIgnore - target.MagResis, Global_MinDef, Global_MaxDef),
        _ => damage,
    };

    static (long Damage, int Kind) CriticalOrBlock(long damage, int draw, BattleUnit attacker, BattleUnit target)
    {
        var critical = Clamp(attacker.Cri - target.DeCri, Global_MinCri, Global_MaxCri);
        var block = Clamp(target.Block - attacker.DeBlock, Global_MinBlock, Global_MaxBlock);
        return draw < critical ? (damage * attacker.CriDam / Whole, HitKind.Critical)
            : draw < critical + block ? (damage * target.BlockDam / Whole, HitKind.Blocked)
            : (damage, HitKind.Plain);
    }

    static long BySex(long damage, BattleUnit attacker, BattleUnit target)
    {
        damage += damage * RateFor(target, attacker.mManAtkAdd, attacker.mWomanAtkAdd) / Whole;
        return damage - damage * RateFor(attacker, target.mManDamReduce, target.mWomanDamReduce) / Whole;

        static int RateFor(BattleUnit other, int man, int woman) =>
            Math.Max(0, other.RoleData.mSex switch { Male => man, Female => woman, _ => 0 });
    }

    static long ByLevel(long damage, BattleUnit attacker, BattleUnit target, int playerLevel)
    {
        var gap = attacker.Mine ? playerLevel - target.level : attacker.level - playerLevel;
        // In single precision, so that 10 times 0.7 is 7.
        return (long)(damage * LevelDamAmendTable.Instance.GetLevelDamAmend((int)Math.Clamp(gap, -MaxLevelGap, MaxLevelGap), attacker.Mine));
    }

    static long Scaled(long damage, long lead, GlobalValueType min, GlobalValueType max) => damage * Clamp(Whole + lead, min, max) / Whole;

    // The tables may name a minimum above the maximum, which the library's clamp refuses.
    static long Clamp(long value, GlobalValueType min, GlobalValueType max)
    {
        var tuning = GlobalValueTable.Instance;
        return tuning.GetGlobalValue(max) is var most && value > most ? most : Math.Max(value, tuning.GetGlobalValue(min));
    }
}
