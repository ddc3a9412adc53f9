namespace Veloria.Client;

/// <summary>The orders in which pets are listed.</summary>
public static class PetOrder
{
    static GameClient Client => GameClient.Instance;

    static IEnumerable<(PetInfo Row, PBPetInfo Own)> Owned =>
        from pet in PetTable.Instance.OpenList where Client.PetData.ContainsKey(pet.mId) select (pet, Client.PetData[pet.mId]);

    public static bool HasCharm(PetInfo pet) => Client.GetItemNum(pet.mKeyId) > 0;

    public static bool HasPieces(PetInfo pet) => Client.GetItemNum(Composing.PieceOf(pet)) >= pet.mComNum;

    /// <summary>Those who can be called, the player's own with the guards first, then the rest.</summary>
    public static List<PetInfo> ForList()
    {
        var missing = PetTable.Instance.OpenList.Where(static pet => !Client.PetData.ContainsKey(pet.mId))
            .OrderByDescending(static pet => pet.mQuilty).ThenBy(static pet => pet.mId)
            .ToLookup(static pet => HasCharm(pet) || HasPieces(pet));
        var owned = from pet in Owned orderby pet.Own.masterid < 1, pet.Own.Level() descending, pet.Row.mQuilty descending, pet.Row.mId select pet.Row;
        return [.. missing[true], .. owned, .. missing[false]];
    }

    /// <summary>The candidates for a guard slot: free pets before guards, and among each those first whom the hero would give a fate.</summary>
    /// <param name="present">The pet that is in the slot, which is left out.</param>
    public static List<PetInfo> ForSlot(int hero, int present) =>
    [
        .. from pet in Owned
           where pet.Row.mId != present
           orderby IsGuard(pet.Row.mId), !Client.PetFates.WouldActivate(pet.Row.mId, hero, present),
               pet.Own.Level() descending, pet.Row.mQuilty descending, pet.Own.Step() descending, pet.Row.mId
           select pet.Row,
    ];

    public static bool IsGuard(int pet) => Client.HeroData.Values.Any(hero => hero.pets.Exists(guard => guard.value == pet));
}
