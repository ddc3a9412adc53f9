namespace Veloria.Client;

/// <summary>
/// The client's state: the session, what the server last said of the player, and what windows hand to each other.
/// Each concern has a file of its own.
/// </summary>
public sealed partial class GameClient
{
    public static GameClient Instance => Registry.Current.Get<GameClient>();
}
