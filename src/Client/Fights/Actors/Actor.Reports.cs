using System.Numerics;

namespace Veloria.Client;

// What a unit tells the director and the control bar to show.
partial class Actor
{
    Vector3 NumberPoint => DamageNumbers.PointOn(View.Root.Position, BodyRect.height, Facing);

    protected override void ShowDamage(long dam, int atkType) => FightRender.Instance.addDamFont(NumberPoint, dam, atkType, Mine, false);

    protected override void ShowMiss() => FightRender.Instance.addDamFont(NumberPoint, 0, HitKind.Plain, false, true);

    protected override void ShowPortraitHealth() => RoleControl.Existing?.ChangePlayerHp(TmpID);

    protected override void ShowStateIcon(StateInfo state)
    {
        if (isPlayer()) RoleControl.Existing?.AddState(TmpID, state);
        else RoleControl.Existing?.AddBossState(TmpID, state);
    }

    protected override void ShowSkillStart(int slot, AttackInfo attack)
    {
        var director = FightRender.Instance;
        if (slot == 0) director.SetShowSkill(this, attack.mID);
        if (m_Type != RoleType.Role_Player)
        {
            if (attack.mAtkInfo.mbShowSkill) director.PlayerCtrl?.setShowSkill(this);
        }
        else if (attack.mAtkInfo.mbShowFace && director.PlayerCtrl == this) RoleControl.Existing?.PlayFace();
    }
}
