using System.Numerics;
using static Veloria.Tables.TargetType;

namespace Veloria.Rules;

/// <summary>Something that an attack sends across the field. A subclass says where it is and shows it.</summary>
public abstract class Bullet : BulletFlight
{
    /// <summary>The values of <see cref="FlyInfo.mAtkTargetType"/>.</summary>
    public const int AtOpponents = 0, AtOwnSide = 1, AtCaster = 2;

    public readonly List<TargetAtkInfo> TargetList = [];
    public int tmpId;
    public bool m_bMine;
    public int m_AtkStartTime;

    Strike strike;
    Vector3 m_CreateEffectPos;
    bool m_CreateEffectLeft;
    private protected bool removed;

    public BattleUnit m_Actor => strike.Attacker;

    IBattle Battle => m_Actor.Battle;

    protected virtual void PlaceModels() { }
    protected virtual void CreateDropEffect() { }

    internal void SetOff(in Strike strike, FlyInfo fly, Vector3 start, bool forward, int targets)
    {
        this.strike = strike;
        m_FlyInfo = fly;
        m_Left = forward;
        m_bMine = m_Actor.Mine;
        m_MyHeight = m_Actor.MyHeight;
        TakeHitRow(fly.getAtkCountInfo(0)!);
        var offset = m_AtkCountInfo.mAtkRectMove;
        Position = start + new Vector3(0, offset.Y, forward ? offset.X : -offset.X);
        if (targets == AtCaster) addTarget(m_Actor);
        else if (targets is AtOpponents or AtOwnSide) setTargetList(Battle.getMyTeam(m_bMine == (targets == AtOwnSide)));
        PlaceModels();
    }

    public void addTarget(BattleUnit act) => TargetList.Add(new(act));

    public void setTargetList(IReadOnlyList<BattleUnit> eList)
    {
        for (var i = 0; i < eList.Count; i++) addTarget(eList[i]);
    }

    protected override void Land()
    {
        CreateDropEffect();
        if (m_Parabola) Remove();
    }

    // --- life and hits ---

    public virtual void UpdateFrameRate()
    {
        m_AtkCountStartTime++;
        if (++m_AtkStartTime > m_FlyInfo.mBulletLastTime) Remove();
        else updateAtk();
    }

    // In real time an arc that has landed makes one more pass, and may be used up by it.
    void Remove()
    {
        if (!removed) Battle.addDelEffect(this);
        removed = true;
    }

    void updateAtk()
    {
        var hit = m_AtkCountInfo;
        if (m_AtkCountStartTime > hit.mAtkDelayTime && m_AtkCount < m_FlyInfo.mMaxCount && StrikeUntilSpent(hit))
        {
            if (m_FlyInfo.mEffectType == EffectType.Effect_HitBomb)
                for (var i = 0; i < m_FlyInfo.mBombInfoList.Count; i++)
                    if (FlyInfoTable.Instance.getFlyInfo(m_FlyInfo.mBombInfoList[i]) is { } bomb) CreateBombObj(bomb);
            Remove();
        }
        else if (m_AtkCountStartTime >= hit.mAtkDelayTime + hit.mAtkOverTime) RunNextAtk();
    }

    /// <summary>Strikes whom the hit box touches; true when that used the bullet up.</summary>
    bool StrikeUntilSpent(AtkCountInfo hit)
    {
        var AtkRect = new Rect(Position.Z - hit.mAtkWidth / 2, Position.Y - hit.mAtkHight / 2, hit.mAtkWidth, hit.mAtkHight);
        var cameFrom = m_Left ? float.NegativeInfinity : float.PositiveInfinity;
        foreach (var entry in TargetList)
        {
            if (entry.bAtk || !entry.Target.IsReachedBy(AtkRect, m_bMine)) continue;
            entry.bAtk = true;
            var pvp = Battle.Variant.BulletPvpFactorOnlyInArena ? Battle.FightType == eFightType.FightType_PVP : Battle.IsPvp;
            if (!entry.Target.Evades(strike.Attack)) entry.Target.TakeHit(strike, hit, AtkRect, cameFrom, pvp);
            if (m_FlyInfo.mEffectType != EffectType.Effect_Last) return true;
        }
        return false;
    }

    void RunNextAtk()
    {
        StartNextCount();
        foreach (var entry in TargetList) entry.bAtk = false;
    }

    void CreateBombObj(FlyInfo row)
    {
        var kind = row.mTargetType;
        var (arc, landing) = kind switch
        {
            Target_FixParabola => (Arc.ByTime, m_Actor.getNearParabolaTargetPos()),
            Target_Parabola => (Arc.BySpeed, m_Actor.getNearParabolaTargetPos()),
            _ when m_FlyInfo.mTargetType == Target_SelfFixParabola => (Arc.ByTime, m_Actor.Position.Z),
            Target_FarFixParabola => (Arc.BySpeed, m_Actor.getFarParabolaTargetPos()),
            _ => (Arc.None, 0),
        };
        if (row.getAtkCountInfo(0) is not { } hit || !CanFly(arc, hit) || kind == Target_BeforePos && m_AtkCount == 0) return;
        var startsHere = kind is Target_Self or Target_Parabola or Target_FixParabola or Target_FarFixParabola;
        if (startsHere)
        {
            m_CreateEffectPos = Position;
            m_CreateEffectLeft = m_Left;
        }
        var (start, forward) = startsHere || kind == Target_BeforePos ? (m_CreateEffectPos, m_CreateEffectLeft) : default;
        // A bomb that is not meant for the opponents goes to the friends of its parent, which may be nobody.
        var targets = row.mAtkTargetType == AtOpponents ? AtOpponents : m_FlyInfo.mAtkTargetType == AtOpponents ? -1 : m_FlyInfo.mAtkTargetType;
        var bomb = m_Actor.NewBullet();
        bomb.SetOff(strike, row, start, forward ^ m_FlyInfo.mFlyDir == 1, targets);
        if (arc != Arc.None) bomb.Aim(arc, landing);
        Battle.addNewEffect(bomb);
    }
}
