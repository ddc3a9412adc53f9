namespace Veloria.Tests;

partial class Veteran
{
    /// <summary>There is a boss to attack, and while it stays no win or sweep wakes another.</summary>
    public static void FindBoss(Player player, long now) => (player.FoundBoss, player.BossSearches) = (player.CreateFriendBoss(player.Id, now), 1);
}
