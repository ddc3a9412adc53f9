using Veloria.Rules;
using Veloria.Tables;
using static Veloria.Tables.RoleATTR;

namespace Veloria.Tests.Rules.Fights;

/// <summary>Small tables and plain units: 1000 life, 100 attack, 100 wide. Rows are written as "column=value column=value".</summary>
public abstract class FightTest : TableTest
{
    protected const int Blow = 1001, Skill = 1501;

    int lastId = 10_000;

    protected FightTest()
    {
        // The bounds of critical, block, resistance, damage, damage among players and stun.
        int[] bounds = [0, 7000, 0, 6000, 1000, 15000, 2000, 20000, 3000, 20000, 0, 10];
        for (var i = 0; i < bounds.Length; i++) Row(GlobalValueTable.Instance, 3 + i, $"mGlobalValue={bounds[i]}");
        Attack(Blow, "", Hit());
    }

    protected TestBattle Fight { get; } = new();

    protected static int Row(Table table, int id, string cells)
    {
        var named = new Dictionary<string, object> { [table.Columns[0]] = id };
        foreach (var cell in cells.Split(' ', StringSplitOptions.RemoveEmptyEntries)) named[cell.Split('=')[0]] = cell.Split('=')[1];
        LoadRow(table, [.. named.Select(cell => (cell.Key, cell.Value))]);
        Assert.Empty(Problems);
        return id;
    }

    protected int Hit(string cells = "") => Row(AtkCountInfoTable.Instance, ++lastId,
        $"mAtkPer=100 mAtkRectMove=0,0 mAtkWidth=200 mAtkHight=200 mAtkDelayTime=2 mAtkOverTime=2 {cells}");

    protected static int Attack(int id, string cells, params int[] counts) => Row(AttackInfoTable.Instance, id,
        $"mAtkAdd=100 mAtkTime=10 mMaxCount={counts.Length} mAtkCountInfoList={string.Join(';', counts)} {cells}");

    protected int Fly(string cells, string hit = "") => Row(FlyInfoTable.Instance, ++lastId,
        $"mRota=0,0,0 mBulletLastTime=40 mMaxCount=1 mAtkCountInfoList={Hit($"mAtkWidth=100 mAtkDelayTime=0 mAtkOverTime=100 {hit}")} {cells}");

    protected SkillStateInfo StateRow(StateType kind, string cells = "") => SkillStateInfoTable.Instance.getSkillStateInfo(
        Row(SkillStateInfoTable.Instance, ++lastId, $"mStateType={(int)kind} mAddPer=100 mSurplusTime=10 mUseTime=100 {cells}"))!;

    protected int Role(string cells = "") =>
        Row(RoleTable.Instance, ++lastId, $"mRoleType=3 mHeroType=3 mBodyWidth=100 mBodyHight=200 mNorAtkInfo={Blow} mKeepDis=150 {cells}");

    protected static int Passive(int id, int kind, int key, int value)
    {
        Row(SkillDetailInfoTable.Instance, id, $"mSkillAutoType={kind} mSkillPer={key}");
        Row(SkillLevelInfoTable.Instance, id, $"mSkill={value}");
        return Row(PassiveSkillTable.Instance, id, $"mPassiveSkill1={id}");
    }

    protected TestUnit Hero(float z = 500, string role = "", bool thinks = false) => Join(true, z, role, thinks);

    protected TestUnit Enemy(float z = 650, string role = "", bool thinks = false) => Join(false, z, role, thinks);

    TestUnit Join(bool mine, float z, string role, bool thinks)
    {
        var id = Role(role);
        Fight.Records[id] = new() { hid = id, attrs = { 1000, 100 }, skills = { 1, 1, 1 } };
        Fight.ActorID++;
        var unit = new TestUnit(Fight, thinks) { Position = new(0, 0, z) };
        Assert.True(unit.setPBActor(id, mine, false, 0));
        (unit[ATTR_MOVE_SPEED], unit[ATTR_CURE_ADD], unit[ATTR_CURED_PERCENT]) = (400, 10000, 10000);
        foreach (var other in mine ? Fight.Others : Fight.Mine)
        {
            unit.addTarget(other);
            other.addTarget(unit);
        }
        (mine ? Fight.Mine : Fight.Others).Add(unit);
        return unit;
    }

    /// <summary>A hero in the step in which it has started the skill <see cref="Skill"/>.</summary>
    protected TestUnit Caster(float z = 500)
    {
        var hero = Hero(z, $"mSkillAtkInfo={Skill}");
        hero.m_bAuto = false;
        hero.setSkillAtk(0);
        hero.UpdateFrameRate();
        Assert.Equal(RoleState.Role_SkillAttack, hero.m_State);
        return hero;
    }

    /// <summary>One hit of this row, at once.</summary>
    protected void Strike(TestUnit attacker, TestUnit target, string hit = "", string attack = "", int id = 2001)
    {
        Assert.True(attacker.setAtkInfo(Attack(id, attack, Hit(hit))));
        attacker.m_UseSkillLevel = 1;
        attacker.setAtk(target);
    }

    protected int StepsUntil(Func<bool> done, int limit = 300)
    {
        for (var steps = 0; steps <= limit; steps++)
        {
            if (done()) return steps;
            Fight.Run();
        }
        throw new TimeoutException($"Nothing within {limit} steps.");
    }
}
