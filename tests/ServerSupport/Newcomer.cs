namespace Veloria.Tests;

/// <summary>The new player of tests and roads that aren't about the introduction.</summary>
public static class Newcomer
{
    /// <summary>No tutorial and no guides, and the heroes whom those would bring. The name is still to be chosen.</summary>
    public static void SkipIntroduction(Player player)
    {
        (player.GuidePoint, player.Team) = (Veteran.PastAllGuides, [101, 103, 108]);
        foreach (var hero in player.Team.Append(102).Except(player.Heroes.Keys)) player.AddHero(hero);
    }

    /// <summary>Leaves the two heroes that a real new player has.</summary>
    public static void SendCompanionsAway(Player player)
    {
        player.Team = [101, 108];
        foreach (var hero in player.Heroes.Keys.Except(player.Team).ToList()) player.Heroes.Remove(hero);
    }
}
