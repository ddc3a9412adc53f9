namespace Veloria.Protocol;

/// <summary>Bytes from outside that are no valid frame, record or cipher text; the message says why.</summary>
public sealed class WireException(string message, Exception? cause = null) : Exception(message, cause);
