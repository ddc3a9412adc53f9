namespace Veloria.Client;

// The pet that follows the team, chosen among its heroes' first guards.
partial class DungeonReadyUI
{
    [FromLayout] SceneObject petBtn = null!, petHeadParent = null!, petItem = null!, noPets = null!;
    [FromLayout] UIGrid petGrid = null!;
    [FromLayout] PetHeadBase formationPetHead = null!;

    /// <summary>The player's choice; it outlasts the removal of the pet's hero.</summary>
    int petId;

    /// <summary>What a save sends: the choice while its hero is in the team, else 0.</summary>
    [Fresh] public int formationPetId;
    List<PBPetInfo> petList = [];
    [Fresh] public readonly Dictionary<int, PetHeadBase> petHeadDic = [];

    void OpenPetChoice()
    {
        var open = !IsForIsland && Gates.IsOpen(OpenUILevel.PET);
        petBtn.Active = petHeadParent.Active = open;
        // A tab that was hidden until now has no place yet.
        radioButtonGroup.Get<UIGrid>()!.Reposition();
        petId = open ? Client.formationPetId : 0;
        CheckPetList();
        SetPet();
    }

    void RefreshPets()
    {
        CheckPetList();
        SetPetList();
        SetPet();
        ShowPurpose();
    }

    void ClearPet()
    {
        petId = 0;
        RefreshPets();
    }

    /// <summary>Answers whether the edited team has a pet to choose.</summary>
    public bool CheckPetList()
    {
        petList = Client.GuardPetsOf(AllList);
        formationPetId = Client.IsGuardOf(AllList, petId) ? petId : 0;
        return petList.Count > 0;
    }

    public void SetPetList()
    {
        petHeadDic.Clear();
        petGrid.Fill(petItem, petList, (cell, pet) =>
        {
            var row = cell.Get<GuardPetRow>()!;
            row.SetPet(pet);
            petHeadDic[pet.id] = row.head;
        }, static pet => $"petItem{pet.id}");
        noPets.Active = selPage == PetPage && petList.Count == 0;
        if (selPage == PetPage) RoleDrag.PullBack();
        SetPetSelState();
    }

    public void SetPetSelState()
    {
        foreach (var (id, head) in petHeadDic) head.SetSelectIconActive(id == petId);
    }

    public void SetFormationPet(int petId)
    {
        if (PetTable.Instance.GetPetInfoById(petId) != null)
        {
            this.petId = formationPetId = petId;
            SetPet();
            ShowPurpose();
        }
        SetPetSelState();
    }

    public void SetPet()
    {
        var guards = Client.IsGuardOf(AllList, petId);
        var row = guards ? PetTable.Instance.GetPetInfoById(petId) : null;
        if (guards && row == null) Log.Warn("pet is not fount");
        formationPetHead.Owner.Parent!.Active = row != null;
        if (row != null) formationPetHead.InitBase(row, false, false);
    }
}
