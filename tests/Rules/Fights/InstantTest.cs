using protobuf;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Rules.Fights;

/// <summary>An instant fight on small tables. Its heroes have 1000 life and 100 attack, and do nothing unless their role says so.</summary>
public abstract class InstantTest : FightTest
{
    /// <summary>Every draw is 0 where its range allows, else its lower bound.</summary>
    protected sealed class PlainBattle : QuickBattle
    {
        public override int Draw(int from, int to) => Math.Clamp(0, from, to - 1);
        public override float Draw(float from, float to) => from;
        public override void MissingRow(string what) { }
    }

    protected PlainBattle Quick { get; } = new();
    protected Dictionary<int, PBBaseHeroInfo> Heroes { get; } = [];
    protected int OwnPet { get; set; }

    protected QuickActor Own => Quick.RoleList[0];
    protected QuickActor Other => Quick.EnemyList[0];
    protected FightRecordData Record => Quick.fightRecordData;
    protected OneFrameData Frame => Record.FrameDatas[^1];

    protected PBFightHeroInfo Fighter(string role = "", int level = 80, int speed = 400)
    {
        var hero = new PBFightHeroInfo { hid = Role(role), level = level, attrs = [1000, 100, .. new int[20]], skills = [1, 1] };
        hero.attrs[(int)RoleATTR.ATTR_MOVE_SPEED] = speed;
        return hero;
    }

    /// <summary>One that stays where it is put.</summary>
    protected PBFightHeroInfo Dummy(string role = "", int level = 80) => Fighter(role, level, speed: 0);

    protected QuickTeam Team(params PBFightHeroInfo[] own) => new([.. own.Select(hero => hero.hid)], Heroes) { Name = "Ann", PetId = OwnPet };

    protected void Meet(PBFightHeroInfo[] own, PBFightHeroInfo[] other, eFightType type = eFightType.FightType_Pet,
        QuickOpponent? opponent = null, PBIntIntEntry? otherPet = null, int power = 0)
    {
        Quick.TakeTeams(own, other, otherPet, power);
        Quick.SetUpTeams(type, Team(own), opponent ?? new(), record: true);
    }

    protected void Step(int count = 1)
    {
        for (var i = 0; i < count; i++) Quick._checkFight();
    }

    protected int StepsTo(Func<bool> done)
    {
        for (var steps = 0; steps <= 300; steps++)
        {
            if (done()) return steps;
            Step();
        }
        throw new TimeoutException("Nothing within 300 steps.");
    }

    protected static void Put(BattleUnit unit, float z)
    {
        unit.Position = unit.Position with { Z = z };
        unit.checkBodyRect();
    }

    /// <summary>One hit of this row, at once.</summary>
    protected void Strike(BattleUnit attacker, BattleUnit target, string hit = "")
    {
        Assert.True(attacker.setAtkInfo(Attack(3001, "", Hit(hit))));
        attacker.setAtk(target);
    }
}
