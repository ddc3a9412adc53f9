namespace Veloria.Client;

/// <summary>Lists all that a pet adds to the hero that it guards.</summary>
public sealed class PetAttributePanel : Component
{
    [FromLayout] UILabel petLvLab = null!, petHpLab = null!, petAtkLab = null!, petDefLab = null!;
    [FromLayout] UILabel leftStrongLab = null!, rightStrongLab = null!, petDesLab = null!;

    public void ShowAllPetInfo(PetInfo pet)
    {
        var client = GameClient.Instance;
        var own = client.PetData.GetValueOrDefault(pet.mId);
        var values = PetAttributes.Of(pet, own?.Step() ?? 0, own?.Level() ?? 1, client.PetFates);
        Owner.Active = true;
        petLvLab.text = Digits(own?.Level() ?? 1);
        petHpLab.text = Text(RoleATTR.ATTR_LIFE, hideName: true);
        petAtkLab.text = Text(RoleATTR.ATTR_ATTACK, hideName: true);
        petDefLab.text = Text(RoleATTR.ATTR_DEFEND, hideName: true);
        rightStrongLab.text = Column(RoleATTR.ATTR_CRITICAL);
        leftStrongLab.text = Column(RoleATTR.ATTR_DECRITICAL);
        petDesLab.text = pet.mDes;

        string Text(RoleATTR attribute, bool hideName) => client.GetAttrStr((int)attribute, values.GetValueOrDefault(attribute), hideName, bAttrColor: true);

        string Column(RoleATTR first) => string.Join('\n',
            Enumerable.Sequence((int)first, (int)RoleATTR.ATTR_PVPDAMAGE_SUB, 2).Select(attribute => Text((RoleATTR)attribute, hideName: false)));
    }
}
