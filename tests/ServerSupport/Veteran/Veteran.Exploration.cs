namespace Veloria.Tests;

partial class Veteran
{
    public const int ExplorationMaps = 3;

    [VeteranStep]
    static void BeatFirstGuards(Player player) => player.ExplorationMaps = ExplorationMaps;
}
