using System.Numerics;
using static Veloria.Rules.FightRules;
using static Veloria.Rules.RoleState;

namespace Veloria.Rules;

/// <summary>A unit of an instant fight. There are no frames, so it moves within its step.</summary>
public class QuickActor(QuickBattle battle) : BattleUnit(battle)
{
    public sealed override Vector3 Position { get; set; }

    public QuickPet? mPet { get; private set; }

    /// <summary>The costume of its record.</summary>
    public int FashionId { get; private set; }

    protected internal override Bullet NewBullet() => new QuickEffect();

    // --- set-up ---

    public override bool setPBActor(int id, bool bLeft, bool bControl, int birthtype) =>
        !bLeft && battle.HasBossRecord ? setBossFightInfo(id, battle.FightBossInfo) : setHeroFightInfo(id, bLeft);

    bool setHeroFightInfo(int id, bool bLeft)
    {
        if (battle.HeroRecord(id, bLeft) is not { } record) return false;
        mLevel = record.level;
        FashionId = record.suits;
        return base.setPBActor(id, bLeft, false, 0);
    }

    bool setBossFightInfo(int id, PBFightInfo? record)
    {
        if (record == null || !TakeRecord(id, false, record.hid, record.attrs)) return false;
        mLevel = record.level;
        FashionId = record.suits;
        // In this order no passive changes its cool-downs.
        LearnSkills(record.skills);
        LearnPassives(record.step);
        ApplyHpRatio();
        return Enter(RoleType.Role_Enemy, false, 0, record.suits);
    }

    private protected override void SettleLife(SavedUnit? saved)
    {
        ApplyHpRatio();
        if (!battle.IsPvp) return;
        BaseLife = Math.Max(BaseLife, (long)(BaseLife * LifeBoost(m_RoleData.mHeroType, mLevel)));
        var factor = m_bMine ? PowerFactor(battle.MyFightPoint, battle.TargetFightPoint) : PowerFactor(battle.TargetFightPoint, battle.MyFightPoint);
        for (var key = RoleATTR.ATTR_LIFE; key <= RoleATTR.ATTR_DEFEND; key++) m_ATTR[(int)key] = (long)(m_ATTR[(int)key] * factor);
        mHP = BaseLife;
    }

    /// <summary>Among players, two vocations have more life while their level is low.</summary>
    static double LifeBoost(int heroType, long level) => heroType switch
    {
        1 => 1 + (12.5 - Math.Sqrt(2 * level)) * 0.125,
        2 => 1 + (12 - Math.Sqrt(2 * level)) / 15,
        _ => 1,
    };

    /// <summary>The side with more fight power grows stronger still: twice as strong at a lead of a fifth of both sides' sum.</summary>
    static double PowerFactor(long own, long other)
    {
        if (own <= other || other < 0) return 1;
        var root = Math.Sqrt((own - other) / ((own + other) / 5.0));
        return root * (root * root) + 1;
    }

    internal void AddPet(QuickPet pet)
    {
        mPet = pet;
        pet.Position = new(PetDepth, PetHeight, Position.Z);
    }

    internal void PlaceAt(float z)
    {
        Position = Position with { Z = z };
        checkBodyRect();
    }

    // --- the step ---

    public override void UpdateFrameRate()
    {
        CountStep();
        var state = m_State;
        var left = m_Left;
        // A normal attack stands still while a skill waits to replace it.
        if (state == Role_Fly) checkFly();
        else if ((state != Role_Attack || !SkillQueued) && GroundSpeed is not 0 and var speed) MoveAhead(speed * UpdataTime);
        CheckState();
        if (isDie()) mPet?.SetHide();
        else mPet?.UpdateFrameRate();
        RecordChangeFrom(state, left);
        checkBodyRect();
        CheckMineStop();
        checkMove();
        RunTimers();
        Think();
    }

    void checkFly()
    {
        FlyOn(UpdataTime);
        if (Position.Y <= mMyHeight) Land();
    }
}

/// <summary>Nobody steers in an instant fight: every unit decides for itself.</summary>
public sealed class QuickActorAI : QuickActor
{
    public QuickActorAI(QuickBattle battle) : base(battle) => Ai = new(this);
}
