namespace Veloria.Client;

/// <summary>
/// The publisher's side of a phone build: accounts, purchases, statistics. A program that has one sets it as a service
/// of the world before the start; without one the game runs as on a desktop.
/// </summary>
public interface IPlatform
{
    /// <summary>Calls one of the platform's operations. Nothing comes back but messages to <see cref="QelModule"/>.</summary>
    void Call(string operation, params object[] arguments);
}
