using Veloria.Client;

namespace Veloria.Play;

static class IslandMap
{
    /// <summary>The button of the node on which the run stands.</summary>
    public static string PresentNode => ORVMapUI.Instance.currentPoint switch
    {
        var fight when fight % 2 == 1 => $"Dungeon_{fight}",
        var large when large % 6 == 0 => $"Dungeon_{large}_LBOX",
        var box => $"Dungeon_{box}_SBOX",
    };
}
