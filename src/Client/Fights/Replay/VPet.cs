using static Veloria.Rules.PetState;

namespace Veloria.Client;

/// <summary>The look-alike of a pet in a replay.</summary>
/// <param name="master">None if the recording names nobody on the field.</param>
public sealed class VPet(SceneObject owner, SceneObject effectHolder, VActor? master) : VFigure(owner)
{
    const float Fade = 0.1f;

    readonly PetView view = new(owner, effectHolder);
    AtkInfo? skill;

    public PetState VState { get; private set; }

    public override bool VgetLeft => view.Left;
    public override AttackObjects Objects => view.Objects;

    /// <param name="id">A pet that has a row.</param>
    public void SetPet(int id)
    {
        var row = PetTable.Instance.GetPetInfoById(id)!;
        skill = AttackInfoTable.Instance.getAttackInfo(row.mSkillId)?.mAtkInfo;
        view.Build(row);
    }

    public void setLeft(bool bLeft) => view.setLeft(bLeft);

    public void Show(in RecordPlayerPetInfo row)
    {
        if (VState == Pet_Hide) return;
        setLeft(row.left == 0);
        VMoveSpeed = row.moveSpeed;
        MoveTo(row.nowPosZ);
        switch ((PetState)row.petState)
        {
            case Pet_Stand: VCheckStand(); break;
            case Pet_Run: VCheckRun(); break;
            case Pet_Skill: VCheckSkill(); break;
            case Pet_Hide: Hide(); break;
        }
    }

    void Hide()
    {
        VState = Pet_Hide;
        Owner.Active = false;
        VClearAllObj();
    }

    protected override void VCheckStand()
    {
        if (Enter(Pet_Stand)) view.PlayStand();
    }

    protected override void VCheckRun()
    {
        if (Enter(Pet_Run)) view.PlayRun(Fade);
    }

    void VCheckSkill()
    {
        if (Enter(Pet_Skill)) view.PlaySkill();
        if (skill != null && HasRoomForEffects) view.addStartEffects(skill.mEffectInfoList);
    }

    /// <summary>False if it is in that state already, whose clip then runs on.</summary>
    bool Enter(PetState state)
    {
        if (VState == state) return false;
        VState = state;
        Objects.delAtkObj();
        return true;
    }

    public override void UpdateFrame(float deltaTime)
    {
        if (VState == Pet_Run) MoveAhead(VMoveSpeed * deltaTime);
    }

    public override void SetLastOneFrame()
    {
        VClearAllObj();
        // A pet's row follows a step after its master's death. When the master dies in the last step, that row is missing.
        if (master is { IsDown: true }) Hide();
        else if (VState != Pet_Hide) VCheckStand();
    }
}
