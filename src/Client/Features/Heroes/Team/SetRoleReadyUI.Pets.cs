namespace Veloria.Client;

// The formation pet. A choice here goes to the server at once.
partial class SetRoleReadyUI
{
    const float PetRowHeight = 130, FillMargin = 20, FrameMargin = 40;

    [FromLayout] SceneObject petSelBtn = null!, petSelLabel = null!, unloadPetBtn = null!;
    [FromLayout] PetHeadBase formationPetHead = null!;
    [FromLayout] SceneObject petSelPanel = null!, petItemObj = null!;
    public SceneObject petBg = null!, petBgFill = null!, petTitle = null!;
    [FromLayout] UIGrid petGrid = null!;

    public void SetPet()
    {
        petSelBtn.Active = Gates.IsOpen(OpenUILevel.PET);
        if (petSelBtn.Active) SetFormationPet(Client.IsGuardOf(Client.FormationList, Client.formationPetId) ? Client.formationPetId : 0);
    }

    public void SetFormationPet(int petId)
    {
        foreach (var cell in petGrid.Owner.Children) cell.Show("select", cell.Name == $"petItem{petId}");
        var row = PetTable.Instance.GetPetInfoById(petId);
        formationPetHead.Owner.Active = row != null;
        petSelLabel.Active = row == null;
        if (row != null) formationPetHead.InitBase(row, false, false);
    }

    public void SetPetList()
    {
        var pets = Client.GuardPetsOf(Client.FormationList);
        if (pets.Count == 0)
        {
            Dialogs.Tip(NoGuardPet);
            return;
        }
        petSelPanel.Active = true;
        petGrid.Fill(petItemObj, pets, FillPet, static pet => $"petItem{pet.id}");
        var height = PetRowHeight * pets.Count;
        petBgFill.Scale = petBgFill.Scale with { Y = height + FillMargin };
        petBg.Scale = petBg.Scale with { Y = height + FrameMargin };
        petTitle.Position = petTitle.Position with { Y = (height + FrameMargin) / 2 };
    }

    static void FillPet(SceneObject cell, PBPetInfo pet)
    {
        cell.Show("select", pet.id == Client.formationPetId);
        cell.Get<GuardPetRow>()!.SetPet(pet);
    }
}
