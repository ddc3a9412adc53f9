namespace Veloria.Engine;

/// <summary>
/// Keeps texts that only the player may read, as the system's keyring does. It may take its time or never answer, so no frame
/// waits for it. A world without one remembers no secrets.
/// </summary>
public interface ISecretStore
{
    /// <summary>Null when there is none, or when it can't be read now.</summary>
    Task<string?> Read(string name);

    /// <summary>Takes the place of what was kept under the name.</summary>
    Task Write(string name, string secret);
}
