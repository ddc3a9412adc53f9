namespace Veloria.Client;

/// <summary>The state of the connection to the game server.</summary>
public enum eNetState
{
    net_none = 1,
    net_working = 2,
    net_dropped = 3,
    net_exception = 4,
}
