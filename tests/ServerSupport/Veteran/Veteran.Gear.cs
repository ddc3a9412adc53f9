namespace Veloria.Tests;

partial class Veteran
{
    /// <summary>Of the team only, and each one short of a set bonus.</summary>
    public const int GearLevel = 39, GearRefinement = 2;

    [VeteranStep]
    static void ForgeGear(Player player)
    {
        foreach (var piece in player.Team.Where(player.Heroes.ContainsKey).SelectMany(id => player.Heroes[id].Gear))
            (piece.Level, piece.Refinement) = (GearLevel, GearRefinement);
    }
}
