namespace Veloria.Rules;

/// <summary>All that a player has and that bears on what a hero is worth.</summary>
/// <param name="Heroes">The owned heroes by id.</param>
/// <param name="Team">The heroes who fight.</param>
/// <param name="Aid">The aid team, as <see cref="AidEntry"/> codes.</param>
public sealed record Roster(IReadOnlyDictionary<int, PBBaseHeroInfo> Heroes, IReadOnlyList<int> Team, IReadOnlyList<int> Aid)
{
    /// <summary>The owned pets by id. Whom they guard also stands in the heroes' records.</summary>
    public IReadOnlyDictionary<int, PBPetInfo> Pets { get; init; } = new Dictionary<int, PBPetInfo>();

    /// <summary>The levels of the owned costumes by id.</summary>
    public IReadOnlyDictionary<int, int> Costumes { get; init; } = new Dictionary<int, int>();

    /// <summary>The worn jewels by their own number. Who wears them stands in the heroes' records.</summary>
    public IReadOnlyDictionary<int, PBJewelInfo> Jewels { get; init; } = new Dictionary<int, PBJewelInfo>();
}
