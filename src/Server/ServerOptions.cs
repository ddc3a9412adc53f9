namespace Veloria.Server;

public sealed record ServerOptions
{
    /// <summary>Where accounts are kept.</summary>
    public required string Folder { get; init; }

    /// <summary>The built content, for its tables.</summary>
    public string ContentFolder { get; init; } = "";

    /// <summary>Tables that are loaded already, for those who start many servers; then no content folder is needed.</summary>
    public Registry? Tables { get; init; }

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Without sockets only connections of this process are served.</summary>
    public bool Sockets { get; init; } = true;

    /// <summary>No request names the client's edition, so a server is set up for one. Some prices depend on it.</summary>
    public bool IsDefaultEdition { get; init; } = true;

    /// <summary>The seed of all chance.</summary>
    public int Seed { get; init; } = Environment.TickCount;

    /// <summary>How much work it is to try a password.</summary>
    public int PasswordRounds { get; init; } = 210_000;

    /// <summary>Beside others, an account is opened only if the player says that a new one is meant: the name may be mistyped.</summary>
    public bool ConfirmsNewAccounts { get; init; }

    /// <summary>Changes what a new player sets out with; tests use it to begin after the introduction.</summary>
    public Action<Player>? PrepareNewPlayer { get; init; }

    /// <summary>Takes what went wrong, a line at a time, from any thread.</summary>
    public Action<string> Log { get; init; } = _ => { };
}
