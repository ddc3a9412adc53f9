using static Veloria.Rules.eFightType;
using static Veloria.Rules.FightOutcome;

namespace Veloria.Rules;

/// <summary>A whole fight in one call, without scene or input. A subclass brings the chance and does something with the result.</summary>
public abstract partial class QuickBattle : IBattle
{
    /// <summary>The <see cref="Result"/> until there is a <see cref="FightOutcome"/>.</summary>
    public const int Running = -1;

    /// <summary>The player's side and the other, the dead included.</summary>
    public readonly List<QuickActor> RoleList = [], EnemyList = [];
    public readonly List<Bullet> EffectList = [];
    public readonly List<QuickPet> MinePetList = [], EnemyPetList = [];

    // What comes or goes while a list is walked waits here for the end of the walk.
    readonly List<QuickActor> NewActorList = [], mRemoveCallList = [];
    readonly List<Bullet> NewEffectList = [], DelEffectList = [];

    readonly PassiveSkillInfo mMyPassiveSkill = new(), mEnemyPassiveSkill = new();
    int VEffectID, mFightTime;

    public eFightType FightType { get; set; }
    public bool IsPvp { get; private set; }
    public DungeonInfo NowDungeonInfo { get; private set; } = new();
    public int Result { get; protected set; } = Running;

    /// <summary>The steps before the deciding one.</summary>
    public int UsedSteps => Math.Min(FightRules.FightTime - mFightTime, FightRules.FightTime);

    /// <summary>Damage dealt, by <see cref="BattleUnit.DpsID"/>. Each fight has new ones.</summary>
    public Dictionary<string, long> MyDps { get; private set; } = [];
    public Dictionary<string, long> EnemyDps { get; private set; } = [];

    /// <summary>All damage that the other side took.</summary>
    public long AllDps { get; private set; }
    public int KillEnemy { get; private set; }
    public int DieNum { get; private set; }

    public FightRecordData fightRecordData { get; private set; } = new();
    public FightRecorder? Recorder { get; private set; }
    public bool NeedRecordFight { get; private set; }

    public abstract int Draw(int from, int to);
    public abstract float Draw(float from, float to);
    public abstract void MissingRow(string what);

    // --- the loop ---

    /// <summary>Plays the fight that has been set up to its end. The units stay as they ended until <see cref="DungeonOver"/>.</summary>
    public void startFight()
    {
        while (Result == Running) _checkFight();
    }

    /// <summary>One step.</summary>
    public void _checkFight()
    {
        runFrameRate();
        delEffect();
        _checkFightOver();
        if (Result == Running && --mFightTime < 0) Result = Lost;
        if (Result != Running) delAllEffect();
    }

    void runFrameRate()
    {
        Recorder?.NextFrame();
        foreach (var unit in RoleList) unit.UpdateFrameRate();
        foreach (var unit in EnemyList) unit.UpdateFrameRate();
        foreach (var effect in EffectList) effect.UpdateFrameRate();
        foreach (var effect in NewEffectList) EffectList.Add(effect);
        foreach (var summon in NewActorList) Side(summon.Mine).Add(summon);
        foreach (var summon in mRemoveCallList)
        {
            Side(summon.Mine).Remove(summon);
            foreach (var opponent in Side(!summon.Mine)) opponent.RemoveTarget(summon.TmpID);
        }
        NewEffectList.Clear();
        NewActorList.Clear();
        mRemoveCallList.Clear();
    }

    void delEffect()
    {
        foreach (var effect in DelEffectList)
        {
            Recorder?.AddEffect(effect, isCreate: false);
            EffectList.Remove(effect);
        }
        DelEffectList.Clear();
    }

    void delAllEffect()
    {
        foreach (var effect in EffectList) Recorder?.AddEffect(effect, isCreate: false);
        EffectList.Clear();
    }

    // A step in which both sides fall is a loss.
    void _checkFightOver()
    {
        if (!AnyAlive(RoleList)) Result = Lost;
        else if (!AnyAlive(EnemyList))
        {
            foreach (var unit in RoleList) unit.OverAddHP();
            Result = Won;
        }
    }

    static bool AnyAlive(List<QuickActor> side)
    {
        foreach (var unit in side)
            if (!unit.isDie()) return true;
        return false;
    }

    public void DungeonOver()
    {
        RoleList.Clear();
        EnemyList.Clear();
        EffectList.Clear();
    }

    // --- what units and bullets ask for ---

    List<QuickActor> Side(bool mine) => mine ? RoleList : EnemyList;

    public IReadOnlyList<BattleUnit> getMyTeam(bool bMine) => Side(bMine);
    public PassiveSkillInfo TeamPassives(bool bMine) => bMine ? mMyPassiveSkill : mEnemyPassiveSkill;
    public void RemoveSummon(BattleUnit summon) => mRemoveCallList.Add((QuickActor)summon);
    public void addEffect(Bullet bullet) => EffectList.Add(Numbered(bullet));
    public void addNewEffect(Bullet bullet) => NewEffectList.Add(Numbered(bullet));
    public void addDelEffect(Bullet bullet) => DelEffectList.Add(bullet);

    Bullet Numbered(Bullet bullet)
    {
        bullet.tmpId = ++VEffectID;
        Recorder?.AddEffect(bullet, isCreate: true);
        return bullet;
    }

    public void ResetTarget(bool bMine, int dis)
    {
        foreach (var opponent in Side(!bMine))
            if (!opponent.isDie()) opponent.ResetTarget();
    }

    public void AddPassiveSkillInfo(bool bMine, SkillDetailInfo skillInfo, int level) =>
        TeamPassives(bMine).AddTeamSkill(skillInfo, level, TeamPassives(!bMine));

    /// <summary>The units' own skills add nothing to the sides' sums, so there is nothing to put back.</summary>
    public void ResetPassiveSkill()
    {
        mMyPassiveSkill.Clear();
        mEnemyPassiveSkill.Clear();
    }

    public long DamageToEnemy(BattleUnit attacker, long dam) =>
        FightType == FightType_WORLDBOSS ? HitFormula.AgainstWorldBoss(dam, attacker, team.Heroes, doubled) : dam;

    public void AddDps(bool bMine, string id, long dps)
    {
        var totals = bMine ? MyDps : EnemyDps;
        totals[id] = totals.GetValueOrDefault(id) + dps;
    }

    public void CountDamageToEnemy(long dam) => AllDps += dam;

    public void CountDeath(BattleUnit unit)
    {
        if (!unit.Mine) KillEnemy++;
        else if (unit.m_Type != RoleType.Role_Call) DieNum++;
    }

    // --- one field, no waves, nobody who steers ---

    public FightVariant Variant => FightVariant.Instant;
    int IBattle.Round => 0;
    float IBattle.LeftPoint => 0;
    bool IBattle.CanRunNext => false;
    bool IBattle.FreeSkills => false;
    bool IBattle.HasMonthCard => false;
    BattleUnit? IBattle.PlayerCtrl => null;
    SavedUnit? IBattle.Saved(BattleUnit unit) => null;
    void IBattle.addHit() { }
}
