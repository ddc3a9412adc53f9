namespace Veloria.Client;

/// <summary>Where the road to the game server stands.</summary>
public enum eNetState
{
    net_none = 1,
    net_working = 2,
    net_dropped = 3,
    net_exception = 4,
}
