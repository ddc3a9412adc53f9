namespace Veloria.Server;

public sealed class Account
{
    public required string Name { get; init; }

    public required PasswordHash Secret { get; init; }

    /// <summary>Made with the first login to the game.</summary>
    public Player? Player { get; set; }
}
