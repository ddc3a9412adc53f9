namespace Veloria.Client;

/// <summary>The guard slots of the hero window's hero, and the list from which a slot is filled.</summary>
public sealed class PetProtectInfo : Component
{
    const int WouldGetFate = 2547, NoPetYet = 24003, NoOtherPet = 24004;

    [FromLayout] SceneObject petProtectObj = null!, petListObj = null!;
    [FromLayout] PetGuardSlot[] slots = [];
    [FromLayout] UIGrid slotGrid = null!, petGrid = null!;
    [FromLayout] UIDraggablePanel petDragPanel = null!;
    [FromLayout] SceneObject petHeadPrefab = null!;
    [FromLayout] UILabel noPets = null!;

    /// <summary>Is as high as the slots that are shown and this much more.</summary>
    [FromLayout] SceneObject bg1 = null!;
    [FromLayout] float frameHeight = 80;

    int heroId, selectedSlot;

    static GameClient Client => GameClient.Instance;

    public bool IsShown => petProtectObj.Active || petListObj.Active;

    public void Hide() => petProtectObj.Active = petListObj.Active = false;

    public void Show(int hero)
    {
        heroId = hero;
        ShowSlots();
    }

    public void ShowSlots()
    {
        petProtectObj.Active = true;
        petListObj.Active = false;
        foreach (var (index, slot) in slots.Index()) slot.Show(index, Client.PetData.GetValueOrDefault(PetIn(index)));
        slotGrid.Reposition();
        bg1.Scale = bg1.Scale with { Y = frameHeight + slotGrid.cellHeight * slots.Count(static slot => slot.Owner.Active) };
    }

    /// <summary>0 for an empty slot.</summary>
    int PetIn(int slot) => Math.Max(Client.HeroData.GetValueOrDefault(heroId)?.pets.Find(guard => guard.key == slot)?.value ?? 0, 0);

    /// <param name="pressed">Either face of a slot.</param>
    public void SelectSlot(SceneObject pressed)
    {
        selectedSlot = Array.FindIndex(slots, slot => slot.Owner == pressed.Parent);
        petProtectObj.Active = false;
        petListObj.Active = true;
        var present = PetIn(selectedSlot);
        var candidates = PetOrder.ForSlot(heroId, present);
        noPets.text = candidates.Count > 0 ? "" : Dialogs.Text(Client.PetData.Count == 0 ? NoPetYet : NoOtherPet);
        petGrid.Fill(petHeadPrefab, candidates, (cell, pet) =>
        {
            var head = cell.GetBelow<PetHeadBase>(inactive: true)!;
            head.Init(Client.PetData[pet.mId], pet, needTips: false, needDrag: false);
            head.GuardIcon.Enabled = PetOrder.IsGuard(pet.mId);
            if (Client.PetFates.WouldActivate(pet.mId, heroId, present)) head.ShowTips(Dialogs.Text(WouldGetFate));
            cell.SetText("name", pet.mName);
        }, static pet => $"petIcon{pet.mId}");
        petDragPanel.ResetPosition();
    }

    public void Equip(int pet) => TcpSendBuf.Instance.PetEquipRequest(heroId, pet, selectedSlot);

    public void Unload()
    {
        if (PetIn(selectedSlot) is > 0 and var pet) TcpSendBuf.Instance.PetEquipRequest(0, pet, selectedSlot);
        else ShowSlots();
    }
}

/// <summary>One guard slot: locked, free, or with its pet and that pet's fates.</summary>
public sealed class PetGuardSlot : Component
{
    const int OpenWord = 2529, OpensAtLevel = 2530, LevelsShownAhead = 5;

    /// <summary>The free or locked face, and the occupied one.</summary>
    [FromLayout] SceneObject Panel1 = null!, Panel2 = null!;
    [FromLayout] UISprite slotSprite = null!;
    [FromLayout] UILabel slotLabel = null!, PetNameLabel = null!;
    [FromLayout] PetHeadBase head = null!;
    [FromLayout] UILabel[] fateLabels = [];
    [FromLayout] Color activeColor = new(0, 1, 0), inactiveColor = new(1, 0, 0);

    public void Show(int index, PBPetInfo? guard)
    {
        var client = GameClient.Instance;
        var missingLevels = PetGrowth.LevelOfSlot(index) - client.PlayerInfo.level;
        var open = missingLevels <= 0;
        Owner.Active = missingLevels <= LevelsShownAhead;
        slotSprite.spriteName = open ? "empty" : "sign-lock";
        slotLabel.text = open ? Dialogs.Text(OpenWord) : Dialogs.Text(OpensAtLevel, ("$", PetGrowth.LevelOfSlot(index)));
        Panel1.Get<BoxCollider>()!.Enabled = open;

        var pet = guard == null ? null : PetTable.Instance.GetPetInfoById(guard.id);
        Panel1.Active = pet == null;
        Panel2.Active = pet != null;
        if (guard == null || pet == null) return;
        head.Init(guard, pet, needTips: false, needDrag: false);
        PetNameLabel.text = WithPlus(pet.mName, guard.Step());
        var fates = PetFates.Of(pet.mId).Where(static fate => Enum.IsDefined(fate.mFateType)).ToList();
        foreach (var (place, label) in fateLabels.Index())
        {
            var fate = fates.ElementAtOrDefault(place);
            label.text = fate?.mName ?? "";
            label.color = fate != null && client.PetFates.IsActive(fate, pet.mId) ? activeColor : inactiveColor;
        }
    }
}
