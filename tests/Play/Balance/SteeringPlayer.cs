using Veloria.Client;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Play;

/// <summary>
/// Steers a fight as a plain, attentive person does: strikes without pause, keeps skills for groups and strong enemies, and takes over
/// a hero whose skill is ready while the led one's rest.
/// </summary>
sealed class SteeringPlayer
{
    const double Reaction = 0.1, LeastLead = 1.5;

    /// <summary>How much of an attack's reach the hero uses, since enemies step back.</summary>
    const float SureReach = 0.95f;

    double nextDecision, leadSince;

    static FightRender Director => FightRender.Instance;

    public void Act(double now)
    {
        if (now < nextDecision || !Director.isFight() || Director.PlayerCtrl is not { } hero) return;
        nextDecision = now + Reaction;
        if (Director.CanRunNext() && !hero.isDie())
        {
            Walk(hero, right: true);
            return;
        }
        var foes = Director.EnemyList.FindAll(static unit => unit.IsUsable);
        if (foes.Count == 0) return;
        if (Director.PetPlayerCtrl is { } owner && Director.PetSkillCD >= Director.PetSkillMaxCD) owner.PetAtk();
        if (!TakeOver(hero, now) && !hero.isDie() && !UseSkill(hero, foes)) Strike(hero, foes);
    }

    /// <summary>All that somebody does who only holds the arrow to the right.</summary>
    public static void WalkOn()
    {
        if (Director.isFight() && Director.PlayerCtrl is { } hero && !hero.isDie()) Walk(hero, right: true);
    }

    bool TakeOver(PlayerActor hero, double now)
    {
        var stays = !hero.isDie() && (now - leadSince < LeastLead || HasSkill(hero) || hero.m_SkillAtkID >= 0);
        if (stays) return false;
        if (Director.RoleList.Find(unit => unit is PlayerActor && !unit.isDie() && (hero.isDie() || HasSkill(unit))) is not { } next) return false;
        leadSince = now;
        hero.setMove(false);
        RoleControl.Instance.ChangeCtrlPlayer(next.TmpID);
        return true;
    }

    static bool HasSkill(BattleUnit unit) => Enumerable.Range(0, unit.SkillCDList.Count).Any(unit.canUseSkill);

    static bool UseSkill(PlayerActor hero, List<Actor> foes)
    {
        if (hero.m_SkillAtkID >= 0 || hero.m_State == RoleState.Role_SkillAttack) return true;
        for (var slot = 0; slot < hero.SkillCDList.Count; slot++)
        {
            var inReach = foes.FindAll(foe => hero.EdgeDistanceTo(foe) < Reach(hero.SkillCDList[slot].mId));
            var isWorthIt = inReach.Count > 1 || foes.Count == 1 || foes.Exists(static foe => foe.isBoss() || foe.isElite());
            if (!hero.canUseSkill(slot) || inReach.Count == 0 || !isWorthIt) continue;
            var right = IsRightOf(hero, inReach[0]);
            if (hero.canTurn() && right != hero.getLeft())
            {
                Walk(hero, right);
                return true;
            }
            hero.setMove(false);
            hero.UISetAtk(slot);
            return true;
        }
        return false;
    }

    static void Strike(PlayerActor hero, List<Actor> foes)
    {
        var target = foes.MinBy(hero.EdgeDistanceTo)!;
        var right = IsRightOf(hero, target);
        if (hero.EdgeDistanceTo(target) > Reach(hero.RoleData.mNorAtkInfo[0]) * SureReach || right != hero.getLeft())
        {
            Walk(hero, right);
            return;
        }
        hero.setMove(false);
        hero.UISetAtk(-1);
    }

    static void Walk(PlayerActor hero, bool right)
    {
        hero.setAtk(false);
        hero.setTurn(right);
        if (hero.canMove()) hero.setMove(true);
    }

    static float Reach(int attack) => AttackInfoTable.Instance.getAttackInfo(attack)?.mAtkInfo.mSkillDis ?? 0;

    static bool IsRightOf(BattleUnit hero, BattleUnit other) => other.Position.Z > hero.Position.Z;
}
