namespace Veloria.Tests;

partial class Veteran
{
    /// <summary>Bots of about the veteran's level.</summary>
    public static readonly string[] Friends = ["200110", "300110", "400110", "500110", "200111", "300111"];

    [VeteranStep]
    static void MakeFriends(Player player) => Array.ForEach(Friends, player.AddFriend);
}
