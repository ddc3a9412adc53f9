using System.Numerics;
using static Veloria.Rules.FightRules;
using static Veloria.Tables.TargetType;

namespace Veloria.Rules;

/// <summary>How a bullet flies: straight, or on an arc whose hit row gives its speed or its time.</summary>
public enum Arc : byte { None, BySpeed, ByTime }

/// <summary>Something that an attack sends across the field. A subclass says where it is and shows it.</summary>
public abstract class Bullet
{
    const float ShortestArc = 0.1f;

    /// <summary>The values of <see cref="FlyInfo.mAtkTargetType"/>.</summary>
    public const int AtOpponents = 0, AtOwnSide = 1, AtCaster = 2;

    public readonly List<TargetAtkInfo> TargetList = [];
    public int tmpId;
    public FlyInfo m_FlyInfo = null!;
    public AtkCountInfo m_AtkCountInfo = null!;

    /// <summary>True travels toward growing z.</summary>
    public bool m_Left = true;

    /// <summary>Still moving: it has not reached the ground, which is <see cref="m_MyHeight"/>.</summary>
    public bool m_bMoveY = true;
    public bool m_bMine, m_Parabola;
    public byte mParabolaType = (byte)Arc.BySpeed;
    public short mParabolaTarPos;
    public float m_MyHeight, m_FlySpeed, mAtkMoveSpeed, m_FlyTime, m_FlyOverTime;
    public int m_AtkStartTime, m_AtkCountStartTime, m_AtkCount;

    Strike strike;
    Vector3 m_CreateEffectPos;
    bool m_CreateEffectLeft;
    private protected bool removed;

    public abstract Vector3 Position { get; set; }

    public BattleUnit m_Actor => strike.Attacker;

    IBattle Battle => m_Actor.Battle;

    protected virtual void PlaceModels() { }
    protected virtual void ShowTilt(float degrees) { }
    protected virtual void CreateDropEffect() { }

    /// <summary>An arc without speed or time would never come down anywhere.</summary>
    internal static bool CanFly(Arc arc, AtkCountInfo hit) => arc == Arc.None || hit.mAtkMoveSpeed > 0;

    internal void SetOff(in Strike strike, FlyInfo fly, Vector3 start, bool forward, int targets)
    {
        this.strike = strike;
        (m_FlyInfo, m_Left, m_bMine, m_MyHeight) = (fly, forward, m_Actor.Mine, m_Actor.MyHeight);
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

    void TakeHitRow(AtkCountInfo hit) => (m_AtkCountInfo, m_FlySpeed, mAtkMoveSpeed) = (hit, hit.mAtkFlySpeed, hit.mAtkMoveSpeed);

    // --- flight ---

    /// <summary>Throws the bullet so that it lands at this place of the fight line.</summary>
    internal void Aim(Arc arc, float pos)
    {
        (m_Parabola, mParabolaType, mParabolaTarPos) = (true, (byte)arc, short.CreateSaturating(pos));
        var distance = Math.Abs(pos - Position.Z);
        var time = arc == Arc.ByTime ? mAtkMoveSpeed : distance / mAtkMoveSpeed;
        if (arc == Arc.ByTime) mAtkMoveSpeed = distance / time;
        m_FlyOverTime = time = Math.Max(time, ShortestArc);
        m_FlySpeed = (m_MyHeight - Position.Y - 0.5f * m_DamFlyAddSpeed * time * time) / time;
    }

    public void UpdateFrame(float deltaTime)
    {
        Fly(deltaTime);
        // Half the true angle: a full one looks as if the bullet tumbled.
        if (m_Parabola) ShowTilt(MathF.Atan2(m_DamFlyAddSpeed * (m_FlyOverTime - 2 * m_FlyTime), mAtkMoveSpeed) / 6.28f * 180);
    }

    private protected void Fly(float deltaTime)
    {
        if (m_Parabola)
        {
            m_FlySpeed += m_DamFlyAddSpeed * deltaTime;
            m_FlyTime += deltaTime;
        }
        if (!m_bMoveY) return;
        Position += new Vector3(0, m_FlySpeed, m_Left ? mAtkMoveSpeed : -mAtkMoveSpeed) * deltaTime;
        if (Position.Y >= m_MyHeight) return;
        Position = Position with { Y = m_MyHeight };
        m_bMoveY = false;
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
        m_AtkCountStartTime = 0;
        TakeHitRow(m_FlyInfo.getAtkCountInfo(++m_AtkCount) ?? m_AtkCountInfo);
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
        if (startsHere) (m_CreateEffectPos, m_CreateEffectLeft) = (Position, m_Left);
        var (start, forward) = startsHere || kind == Target_BeforePos ? (m_CreateEffectPos, m_CreateEffectLeft) : default;
        // A bomb that is not meant for the opponents goes to the friends of its parent, which may be nobody.
        var targets = row.mAtkTargetType == AtOpponents ? AtOpponents : m_FlyInfo.mAtkTargetType == AtOpponents ? -1 : m_FlyInfo.mAtkTargetType;
        var bomb = m_Actor.NewBullet();
        bomb.SetOff(strike, row, start, forward ^ m_FlyInfo.mFlyDir == 1, targets);
        if (arc != Arc.None) bomb.Aim(arc, landing);
        Battle.addNewEffect(bomb);
    }
}
