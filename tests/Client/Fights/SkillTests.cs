using System.Text.RegularExpressions;
using Veloria.Client;
using Veloria.Rules;
using Veloria.Tables;
using static Veloria.Tables.RoleATTR;

namespace Veloria.Tests.Client.Fights;

/// <summary>The game's own skills, cast one by one in a real fight against an opponent who stands still.</summary>
public sealed class SkillTests : DirectorTest
{
    const long Life = 1_000_000_000, Attack = 10_000;

    static IEnumerable<RoleData> Roles => RoleTable.Instance.mData.Values;

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Every_skill_does_what_its_description_says(bool heroes)
    {
        var casters = Roles.Where(role => role.mRoleType == RoleFightType.RoleFight_Player == heroes && role.mSkillAtkInfo.Count > 0).ToList();
        Assert.True(casters.Count >= 60);
        var faults = new List<string>();
        foreach (var role in casters)
        {
            SetTeam(attack: 1, heroes ? role.mID : 101);
            var boss = role.mRoleType is RoleFightType.RoleFight_Boss or RoleFightType.RoleFight_WorldBoss;
            SetWaves([[heroes ? Minion : role.mID]], bossModel: boss ? role.mID : 0);
            Stages[Stage] = Stages[Stage] with
            {
                mEnemyPractice = 1,
                mEnemyLevel = Client.PlayerInfo.level,
                mDungeonStory = [0, 0, 0],
                mDamageRatio = new Dictionary<RoleFightType, int>(),
            };
            Begin();
            game.StepUntil(() => Director.isFight() && Living.Any(static unit => unit.IsUsable), limit: 900);
            var (hero, enemy) = (Director.RoleList[0], Director.EnemyList[0]);
            hero.changeAuto(false);
            enemy.changeAuto(false);
            var (caster, opponent) = heroes ? (hero, enemy) : (enemy, hero);
            Assert.Equal(role.mSkillAtkInfo.Count, caster.SkillCDList.Count);
            for (var slot = 0; slot < caster.SkillCDList.Count; slot++)
                faults.AddRange(Cast(caster, opponent, slot).Select(fault => $"{role.mSkillAtkInfo[slot]} {fault}").ToList());
            if (role.mNorAtkInfo.Count > 0 && !HurtsNeighbour(caster, opponent)) faults.Add($"{role.mNorAtkInfo[0]} misses whoever stands beside {role.mName}");
            Director.DungeonOver();
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    IEnumerable<string> Cast(Actor caster, Actor opponent, int slot)
    {
        var skill = caster.SkillCDList[slot];
        var attack = AttackInfoTable.Instance.getAttackInfo(skill.mId)!.mAtkInfo;
        Prepare(caster, 700, Life / 2);
        Prepare(opponent, 700 + Math.Max(caster.RoleData.mKeepDis, caster.BodyRect.width / 2 + 1) + opponent.BodyRect.width / 2, Life);
        caster.setLeft(true);
        skill.mCDTime = skill.mCDMaxTime;
        caster.setSkillAtk(slot);

        var unseen = StatesOf(attack).ToHashSet();
        var (slept, summoned) = (false, false);
        for (var frame = 0; frame < 100; frame++)
        {
            game.World.Frame(0.05f / Math.Max(Time.Scale, 1));
            // A state of one step may come and go between two looks.
            unseen.RemoveWhere(row => row.mAddStateInfo.mSurplusTime <= 1 || Carries(caster, row) || Carries(opponent, row));
            slept |= opponent.m_State == RoleState.Role_Sleep;
            summoned |= caster.CallActorList.Count > 0;
            foreach (var summon in caster.CallActorList) summon.changeAuto(false);
        }

        var says = SkillDetailInfoTable.Instance.getSkillDetailData(skill.mId)!.mSkillDescript;
        var dealt = (Life - opponent.NowHP) * 100 / Attack;
        if (Regex.Match(says, @"for (\d+)% of attack(?! each second)") is { Success: true } promise
            && dealt < int.Parse(promise.Groups[1].Value) * 0.88)
            yield return $"deals {dealt}%: {says}";
        if (says.Contains("estores") && caster.NowHP <= Life / 2) yield return "heals nothing";
        if (says.Contains("to sleep") != slept) yield return "and sleep";
        if (says.Contains("Calls") != summoned) yield return "and helpers";
        if (caster.m_State != RoleState.Role_Stand || !caster.Owner.Active) yield return $"ends in {caster.m_State}";
        foreach (var row in unseen) yield return $"never applies {row.mID}";
    }

    bool HurtsNeighbour(Actor caster, Actor opponent)
    {
        Prepare(caster, 700, Life);
        Prepare(opponent, 700 + (caster.BodyRect.width + opponent.BodyRect.width) / 2, Life);
        caster.setLeft(true);
        for (var frame = 0; frame < 40 && opponent.NowHP == Life; frame++)
        {
            caster.setAtk(true);
            game.World.Frame(0.05f / Math.Max(Time.Scale, 1));
        }
        return opponent.NowHP < Life;
    }

    [Theory]
    [InlineData(0.05f)]
    [InlineData(0.2f)]
    public void Throws_hit_however_long_a_frame_takes(float frame)
    {
        const int Cinder = 403;
        SetTeam(attack: 1, Cinder);
        SetWaves([[Minion]]);
        Begin();
        game.StepUntil(() => Director.isFight() && Living.Any(static unit => unit.IsUsable), limit: 900);
        var (thrower, enemy) = (Director.RoleList[0], Director.EnemyList[0]);
        thrower.changeAuto(false);
        enemy.changeAuto(false);
        var missed = new List<int>();
        for (var distance = 140; distance <= 300; distance += 20)
        {
            Prepare(thrower, 700, Life);
            Prepare(enemy, 700 + distance, Life);
            thrower.setLeft(true);
            thrower.SkillCDList[0].mCDTime = thrower.SkillCDList[0].mCDMaxTime;
            thrower.setSkillAtk(0);
            for (var seconds = 0f; seconds < 4; seconds += frame) game.World.Frame(frame / Math.Max(Time.Scale, 1));
            if (enemy.NowHP == Life) missed.Add(distance);
        }
        Assert.Empty(missed);
    }

    static bool Carries(Actor unit, SkillStateInfo row) => unit.State.StateList.Exists(state => state.mID == row.mID);

    static void Prepare(Actor unit, float z, long life)
    {
        unit.clearState();
        unit.RemoveCall();
        unit.SetStand();
        unit.mPassiveSkillList.Clear();
        unit.ResetMyPassiveSkill();
        Array.Clear(unit.m_ATTR);
        (unit.m_ATTR[(int)ATTR_LIFE], unit.m_ATTR[(int)ATTR_ATTACK]) = (Life, Attack);
        unit.m_ATTR[(int)ATTR_CURE_ADD] = unit.m_ATTR[(int)ATTR_CURED_PERCENT] = FightRules.Whole;
        unit.SetHp(life);
        unit.Position = unit.Position with { Z = z };
    }

    static IEnumerable<FlyInfo> BulletsOf(AtkInfo attack) =>
        attack.mAtkType == AtkType.Atk_Far ? attack.mAtkCountInfoList.SelectMany(WithBombs) : [];

    static IEnumerable<FlyInfo> WithBombs(int id) =>
        FlyInfoTable.Instance.getFlyInfo(id) is { } row ? row.mBombInfoList.SelectMany(WithBombs).Prepend(row) : [];

    static IEnumerable<AtkCountInfo> HitsOf(AtkInfo attack) =>
        (attack.mAtkType is AtkType.Atk_Far or AtkType.Atk_Call
            ? BulletsOf(attack).SelectMany(bullet => bullet.mAtkCountInfoList)
            : attack.mAtkCountInfoList)
        .Select(id => AtkCountInfoTable.Instance.getAttackCountInfo(id)!);

    static IEnumerable<SkillStateInfo> StatesOf(AtkInfo attack) =>
        HitsOf(attack).SelectMany(hit => hit.mDamInfo.mAddStateList).Select(id => SkillStateInfoTable.Instance.getSkillStateInfo(id)!);

    [Fact]
    public void Hits_push_away_and_every_kind_of_attack_and_bullet_is_used()
    {
        Assert.DoesNotContain(AtkCountInfoTable.Instance.mData.Values, hit => hit.mDamInfo.m_DamMoveSpeed > 0);
        var attacks = Roles.SelectMany(role => role.mSkillAtkInfo.Concat(role.mNorAtkInfo))
            .Select(id => AttackInfoTable.Instance.getAttackInfo(id)!.mAtkInfo).ToList();
        Assert.Empty(Enum.GetValues<AtkType>().Except(attacks.Select(attack => attack.mAtkType)));
        Assert.Empty(Enum.GetValues<TargetType>().Except(attacks.SelectMany(BulletsOf).Select(bullet => bullet.mTargetType)));
    }

    [Fact]
    public void Each_step_raises_what_the_hero_uses_against_monsters() => Assert.Empty(
        from hero in Roles
        where hero.mIsShow > 0 && hero.mSPID > 0
        from id in HeroGrowth.PassiveSkills(hero.mID)
        let passive = SkillDetailInfoTable.Instance.getSkillDetailData(id)!
        where passive.mSkillAutoType == 0 && !Uses(hero, (RoleATTR)passive.mSkillPer)
        select $"{hero.mName}: {passive.mSkillDescript}");

    static bool Uses(RoleData hero, RoleATTR attribute)
    {
        var attacks = hero.mNorAtkInfo.Concat(hero.mSkillAtkInfo).Select(id => AttackInfoTable.Instance.getAttackInfo(id)!.mAtkInfo);
        return attribute switch
        {
            ATTR_PHYSICS_IGNORE => Strikes(AtkAttriBute.Atk_Physics),
            ATTR_MAGIC_IGNORE => Strikes(AtkAttriBute.Atk_Magic),
            ATTR_CURE_ADD => attacks.SelectMany(StatesOf).Any(row => row.mAddStateInfo is { mStateType: StateType.State_ChangeHP, mChangePer: > 0 }),
            ATTR_DESTUN => false, // No monster has stun.
            _ => true,
        };

        bool Strikes(AtkAttriBute kind) =>
            attacks.Any(attack => attack.mAtkAttriBute == (int)kind && HitsOf(attack).Any(hit => hit.mAtkPer > 0));
    }
}
