using System.Numerics;
using static Veloria.Rules.PetState;
using static Veloria.Tables.GlobalValueType;

namespace Veloria.Rules;

/// <summary>A pet of an instant fight. It counts its own cool-down, and hides for good when its master falls.</summary>
public sealed class QuickPet : BattlePet
{
    const float MoveMinPos = 50, MoveMaxPos = FightRules.FightSceneWidth - 50;

    internal QuickPet(PetInfo row, QuickActor master, int tmpId)
    {
        TmpId = tmpId;
        SetPet(row, master, GlobalValueTable.Instance.GetGlobalValue(master.Battle.IsPvp ? Global_PVPPetSkillCD : Global_PetSkillCD));
    }

    public int TmpId { get; }
    public override Vector3 Position { get; set; }

    protected override bool HealsAreWeakened => Master.Battle.IsPvp;
    protected override bool SkillIsReady => SkillInfo.mCDTime >= SkillInfo.mCDMaxTime;

    protected override void SpendSkill() => SkillInfo.mCDTime = 0;

    public override void UpdateFrameRate()
    {
        var state = State;
        var left = Left;
        base.UpdateFrameRate();
        if (State != state || Left != left) AddRecrodInfo();
        checkMove();
        SkillInfo.mCDTime++;
    }

    public override void PlayStand()
    {
        base.PlayStand();
        AddRecrodInfo();
    }

    public void SetHide()
    {
        if (State == Pet_Hide) return;
        State = Pet_Hide;
        AddRecrodInfo();
    }

    void checkMove()
    {
        if (State == Pet_Run) MoveAhead(RunSpeed * FightRules.UpdataTime);
        Position = Position with { Z = Math.Clamp(Position.Z, MoveMinPos, MoveMaxPos) };
    }

    void AddRecrodInfo() => Master.Battle.Recorder?.AddPet(this);
}
