using System.Security.Cryptography;

namespace Veloria.Server;

/// <summary>Random tokens that stand for an account while the server runs.</summary>
sealed class TokenStore
{
    // One player may have several windows at the login at once.
    const int MaxPerAccount = 8;

    readonly Dictionary<Account, List<string>> issued = [];

    public string Issue(Account account)
    {
        if (!issued.TryGetValue(account, out var tokens)) issued.Add(account, tokens = []);
        if (tokens.Count == MaxPerAccount) tokens.RemoveAt(0);
        tokens.Add(RandomNumberGenerator.GetHexString(32));
        return tokens[^1];
    }

    public bool Contains(Account account, string token) => issued.GetValueOrDefault(account)?.Contains(token) == true;

    public void Revoke(Account account, string token) => issued.GetValueOrDefault(account)?.Remove(token);
}
