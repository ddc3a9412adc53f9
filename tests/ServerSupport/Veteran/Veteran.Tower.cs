namespace Veloria.Tests;

partial class Veteran
{
    /// <summary>The veteran stands on this floor, the best so far.</summary>
    public const int TowerFloor = 5;

    /// <summary>The first Grim Castle is won with all stars up to this dungeon; its last is still to be fought.</summary>
    public const int EliteDungeonsWon = 5;

    [VeteranStep]
    static void ClimbTower(Player player)
    {
        while (player.Tower.Floor < TowerFloor) player.Tower.Defeat(player.Tower.Left());
    }

    [VeteranStep]
    static void WinEliteDungeons(Player player)
    {
        foreach (var detail in Rules.EliteChapters.DetailsOf(Rules.EliteChapters.Chapter(1)).Take(EliteDungeonsWon))
            player.EliteDungeons[detail.mDungeonID] = 0b111;
    }
}
