namespace Veloria.Server;

public sealed class Account
{
    public required string Name { get; init; }

    /// <summary>Null after a save that held an unusable one: the next password that is typed becomes the account's.</summary>
    public required PasswordHash? Secret { get; set; }

    /// <summary>Made with the first login to the game.</summary>
    public Player? Player { get; set; }
}

partial class Realm
{
    [SetsRight]
    void ReplaceUnusablePasswords(Action<string> report)
    {
        foreach (var account in Accounts.Where(account => account.Secret is { IsUsable: false }))
        {
            account.Secret = null;
            report($"the password of {account.Name} was unreadable, and the next one typed becomes it");
        }
    }
}
