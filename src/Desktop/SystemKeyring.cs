using Veloria.Engine;

namespace Veloria.Desktop;

/// <summary>
/// The system's own store of passwords. Its operations run one after the other on other threads, so what was written last is what
/// counts, and a store that never answers holds up only them.
/// </summary>
public sealed class SystemKeyring(ISecretStore store) : ISecretStore
{
    readonly Lock gate = new();
    Task last = Task.CompletedTask;

    public SystemKeyring() : this(OperatingSystem.IsWindows() ? new CredentialManager() : OperatingSystem.IsMacOS() ? new Keychain() : new SecretService()) { }

    public Task<string?> Read(string name) => Enqueue(() => store.Read(name));

    public Task Write(string name, string secret) => Enqueue(async () =>
    {
        await store.Write(name, secret).ConfigureAwait(false);
        return null;
    });

    Task<string?> Enqueue(Func<Task<string?>> operation)
    {
        lock (gate)
        {
            var next = Run(last, operation);
            last = next;
            return next;
        }
    }

    static async Task<string?> Run(Task before, Func<Task<string?>> operation)
    {
        await before.ConfigureAwait(false);
        try { return await Task.Run(operation).ConfigureAwait(false); }
        catch (Exception fault)
        {
            // Many desktops have none, or a locked one. The player then types the password, as if it had never been kept.
            Log.Info($"The system's keyring is not used: {fault.Message}");
            return null;
        }
    }
}
