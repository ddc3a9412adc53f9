namespace Veloria.Protocol;

/// <summary>
/// One end of a connection that carries bytes, in order, in pieces of any size.
/// Each end is used by one owner; its callbacks may come on any thread, also while it sends, but never two at a time.
/// </summary>
public interface IWireConnection
{
    bool IsOpen { get; }

    /// <summary>
    /// Called once. What came before is handed over first. The bytes are only valid during the call.
    /// <paramref name="closed"/> comes once, after the last bytes: with null when the other end has closed, else with
    /// what went wrong. An exception out of <paramref name="received"/> also closes the connection, as bytes that
    /// can't be read must. After this end's own <see cref="Close"/> nothing comes any more.
    /// </summary>
    void Listen(Action<ReadOnlySpan<byte>> received, Action<Exception?> closed);

    /// <summary>Sends without waiting. On a closed connection nothing happens: its owner has been told.</summary>
    void Send(ReadOnlySpan<byte> bytes);

    void Close();
}
