namespace Veloria.Tests;

partial class Veteran
{
    public const int PetLevel = 20;

    /// <summary>Every other pet, none on guard, so that the team's values are those of its heroes. The bag holds pieces of the rest.</summary>
    [VeteranStep]
    static void AdoptPets(Player player)
    {
        foreach (var pet in PetTable.Instance.OpenList.Where((_, place) => place % 2 == 0)) player.Pets[pet.mId] = new() { Level = PetLevel };
    }

    /// <summary>One costume of a hero in the team, not worn and too few for a suit.</summary>
    [VeteranStep]
    static void SewCostume(Player player)
    {
        var costume = player.Team.Select(FashionTable.Instance.GetFashionListByHeroId).First(list => list != null)![^1];
        player.Costumes[costume.mId] = new() { Level = 3 };
    }
}
