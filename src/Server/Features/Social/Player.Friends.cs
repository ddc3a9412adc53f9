namespace Veloria.Server;

partial class Player
{
    /// <summary>Player ids. Between two real players a friendship stands in both lists.</summary>
    public List<string> Friends { get; set; } = [];

    public List<string> Blacklist { get; set; } = [];

    public bool IsFriend(string pid) => Friends.Contains(pid);

    public bool Blocks(string pid) => Blacklist.Contains(pid);
}
