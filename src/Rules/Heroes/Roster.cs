namespace Veloria.Rules;

/// <summary>All that a player has and that bears on what a hero is worth.</summary>
/// <param name="Heroes">The owned heroes by id.</param>
/// <param name="Team">The heroes who fight.</param>
/// <param name="Aid">The aid team, as <see cref="AidEntry"/> codes.</param>
public sealed record Roster(IReadOnlyDictionary<int, PBBaseHeroInfo> Heroes, IReadOnlyList<int> Team, IReadOnlyList<int> Aid);
