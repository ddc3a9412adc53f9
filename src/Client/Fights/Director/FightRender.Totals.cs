namespace Veloria.Client;

// What the units report while they fight.
partial class FightRender
{
    /// <summary>Damage dealt, by <c>Actor.DpsID</c>.</summary>
    public readonly Dictionary<string, long> mMyDps = [], mEnemyDps = [];

    long mAllDps, mMaxDam;
    int mKillEnemy, m_DieNum;
    PassiveSkillInfo mMyPassiveSkill = new(), mEnemyPassiveSkill = new();

    // Hits in this step, hits in the running chain, steps since the last hit.
    int frameHit, totalHit, hitTime = Global.HitOverTime;

    public Dictionary<string, long> MyDps => mMyDps;
    public Dictionary<string, long> EnemyDps => mEnemyDps;
    public long AllDps { get => mAllDps; set => mAllDps = value; }
    public long MaxDam { get => mMaxDam; set => mMaxDam = value; }
    public int KillEnemy { get => mKillEnemy; set => mKillEnemy = value; }
    public int DieNum { get => m_DieNum; set => m_DieNum = value; }
    public PassiveSkillInfo MyPassiveSkill => mMyPassiveSkill;
    public PassiveSkillInfo EnemyPassiveSkill => mEnemyPassiveSkill;

    public void AddDps(bool bMine, string id, long dps)
    {
        var totals = bMine ? mMyDps : mEnemyDps;
        totals[id] = totals.GetValueOrDefault(id) + dps;
    }

    public void addHit() => frameHit++;

    /// <summary>Adds this step's hits to the running chain, or ends the chain when none has come for long enough.</summary>
    public void setHit()
    {
        hitTime = frameHit > 0 ? 0 : Math.Min(hitTime + 1, Global.HitOverTime);
        totalHit = hitTime == Global.HitOverTime ? 0 : totalHit + frameHit;
        if (frameHit > 0) Bar.PlayHitAni();
        Bar.setHit(totalHit, (Global.HitOverTime - hitTime) / (float)Global.HitOverTime);
        frameHit = 0;
    }

    /// <summary>A unit has died: the other side looks for new targets.</summary>
    /// <param name="dis">The depth that it stood at; 0 for a summon.</param>
    public void ResetTarget(bool bMine, int dis)
    {
        foreach (var opponent in getMyTeam(!bMine))
            if (!opponent.isDie()) opponent.ResetTarget();
        if (!bMine && dis != 0) mEnemyDisList.Add(dis);
    }

    public void AddPassiveSkillInfo(bool bMine, SkillDetailInfo skillInfo, int level)
    {
        var (own, other) = bMine ? (mMyPassiveSkill, mEnemyPassiveSkill) : (mEnemyPassiveSkill, mMyPassiveSkill);
        own.AddTeamSkill(skillInfo, level, other);
    }

    public void ResetPassiveSkill()
    {
        mMyPassiveSkill.Clear();
        mEnemyPassiveSkill.Clear();
        AddAnew(RoleList);
        AddAnew(EnemyList);

        static void AddAnew(List<Actor> side)
        {
            foreach (var unit in side)
                if (!unit.isDie()) unit.ResetTeamPassiveSkill();
        }
    }
}
