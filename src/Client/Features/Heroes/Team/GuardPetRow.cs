namespace Veloria.Client;

/// <summary>A pet that can follow the team, and what it does in a fight.</summary>
public sealed class GuardPetRow : Component
{
    public PetHeadBase head = null!;
    [FromLayout] UILabel petName = null!, skillInfoLab = null!;

    public void SetPet(PBPetInfo pet)
    {
        if (PetTable.Instance.GetPetInfoById(pet.id) is not { } row) return;
        head.Init(pet, row, false, false);
        petName.text = row.mName;
        skillInfoLab.text = SkillDetailInfoTable.Instance.getSkillDetailData(row.mSkillId)?.mSkillDescript ?? "";
    }
}
