namespace Veloria.Client;

// The pets that guard the hero.
partial class RoleInfoUI
{
    [FromLayout] PetProtectInfo petProtectedInfo = null!;

    static readonly PressTable<RoleInfoUI> guardReleases = new PressTable<RoleInfoUI>()
        .On("PetProtectBtn", static ui => ui.OpenGuards())
        .On("PetPositionCloseBtn", static ui => ui.petProtectedInfo.Hide())
        .On("PetListCloseBtn", static ui => ui.petProtectedInfo.ShowSlots())
        .On("UnloadBtn", static ui => ui.petProtectedInfo.Unload())
        .OnPrefix<int>("PetHead(Clone)", static (ui, _, pressed) => ui.petProtectedInfo.SelectSlot(pressed))
        .OnPrefix<int>("slot", static (ui, _, pressed) => ui.petProtectedInfo.SelectSlot(pressed))
        .OnPrefix("petIcon", static (ui, pet) => ui.petProtectedInfo.Equip(pet));

    public void OpenGuards() => petProtectedInfo.Show(heroId);

    public void PetEquipResponse()
    {
        HeroFullRequest();
        RefreshGuards();
    }

    /// <summary>A panel that the player has closed stays closed.</summary>
    void RefreshGuards()
    {
        if (petProtectedInfo.IsShown) OpenGuards();
    }
}
