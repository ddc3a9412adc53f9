using System.Numerics;
using protobuf;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Rules.Fights;

/// <summary>A fight without a scene, whose draws a test can dictate.</summary>
public sealed class TestBattle : IBattle
{
    public readonly List<TestUnit> Mine = [], Others = [], Dismissed = [];
    public readonly List<Bullet> Bullets = [];
    public readonly Dictionary<string, long> Dps = [];
    public readonly List<string> Missing = [];
    public readonly Dictionary<int, PBFightHeroInfo> Records = [];

    /// <summary>The next whole draws. Without one, a draw is 0 where its range allows, else its lower bound.</summary>
    public readonly Queue<int> Script = [];
    public int Draws, Deaths;
    public SavedUnit? Save;

    readonly List<TestUnit> summoned = [];
    readonly List<Bullet> spent = [];
    readonly PassiveSkillInfo passives = new();

    public FightVariant Variant { get; set; } = FightVariant.RealTime;
    public eFightType FightType { get; set; }
    public bool IsPvp => FightType is eFightType.FightType_PVP or eFightType.FightType_Jewel;
    public DungeonInfo NowDungeonInfo { get; set; } = new();
    public int Round { get; set; }
    public float LeftPoint => 0;
    public bool CanRunNext { get; set; }
    public bool FreeSkills => false;
    public int? AmendLevel { get; set; }
    public BattleUnit? PlayerCtrl { get; set; }
    public int ActorID { get; set; }
    public bool HasMonthCard { get; set; }

    public IReadOnlyList<BattleUnit> getMyTeam(bool bMine) => bMine ? Mine : Others;
    public PassiveSkillInfo TeamPassives(bool bMine) => passives;
    public float Draw(float from, float to) => from;
    public PBFightHeroInfo? HeroRecord(int id, bool bMine) => Records.GetValueOrDefault(id);
    public SavedUnit? Saved(BattleUnit unit) => Save;
    public void MissingRow(string what) => Missing.Add(what);
    public void RemoveSummon(BattleUnit summon) => Dismissed.Add((TestUnit)summon);
    public void ResetPassiveSkill() { }
    public void addEffect(Bullet bullet) => Bullets.Add(bullet);
    public void addNewEffect(Bullet bullet) => Bullets.Add(bullet);
    public void addDelEffect(Bullet bullet) => spent.Add(bullet);
    public long DamageToEnemy(BattleUnit attacker, long dam) => dam;
    public void AddDps(bool bMine, string id, long dps) => Dps[id] = Dps.GetValueOrDefault(id) + dps;
    public void CountDamageToEnemy(long dam) { }
    public void CountDeath(BattleUnit unit) => Deaths++;
    public void addHit() { }

    public int Draw(int from, int to)
    {
        Draws++;
        return Script.TryDequeue(out var next) ? next : Math.Clamp(0, from, to - 1);
    }

    public void Dictate(params int[] draws)
    {
        foreach (var draw in draws) Script.Enqueue(draw);
    }

    public void ResetTarget(bool bMine, int dis)
    {
        foreach (var unit in bMine ? Others : Mine) unit.ResetTarget();
    }

    public BattleUnit? addCallActor(int id, bool bLeft, BattleUnit Master, int skillid, int skillLv, CallInfo call)
    {
        ActorID++;
        var summon = new TestUnit(this);
        if (!summon.setCallActor(id, bLeft, Master, skillid, skillLv, call)) return null;
        summoned.Add(summon);
        return summon;
    }

    /// <summary>Steps, each followed by one frame of the same length.</summary>
    public void Run(int steps = 1)
    {
        for (var step = 0; step < steps; step++)
        {
            foreach (var unit in Mine) unit.UpdateFrameRate();
            foreach (var unit in Others) unit.UpdateFrameRate();
            for (int i = 0, live = Bullets.Count; i < live; i++) Bullets[i].UpdateFrameRate();
            foreach (var summon in summoned) (summon.Mine ? Mine : Others).Add(summon);
            foreach (var bullet in spent) Assert.True(Bullets.Remove(bullet), "a bullet was removed twice");
            summoned.Clear();
            spent.Clear();
            foreach (var unit in Mine) unit.UpdateFrame(0.05f);
            foreach (var unit in Others) unit.UpdateFrame(0.05f);
            foreach (var bullet in Bullets) bullet.UpdateFrame(0.05f);
        }
    }
}

public sealed class TestUnit : BattleUnit
{
    public readonly List<(long Amount, int Kind)> Numbers = [];
    public int Misses;
    public float HealthBar = 1;

    public TestUnit(IBattle battle, bool thinks = false) : base(battle) => Ai = thinks ? new(this) : null;

    public override Vector3 Position { get; set; }

    public float Z => Position.Z;

    public long this[RoleATTR key] { get => m_ATTR[(int)key]; set => m_ATTR[(int)key] = value; }

    protected override Bullet NewBullet() => new TestBullet();
    protected override void ShowDamage(long dam, int atkType) => Numbers.Add((dam, atkType));
    protected override void ShowMiss() => Misses++;
    protected override void ShowHealthBar(float share) => HealthBar = share;

    sealed class TestBullet : Bullet
    {
        public override Vector3 Position { get; set; }
    }
}
