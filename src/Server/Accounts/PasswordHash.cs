using System.Security.Cryptography;

namespace Veloria.Server;

/// <summary>What is kept of a password.</summary>
public sealed record PasswordHash(byte[] Salt, byte[] Hash, int Rounds)
{
    const int SaltLength = 16, HashLength = 32;

    /// <summary>With more, trying a password would outlast the login.</summary>
    const int MaxRounds = 10_000_000;

    public static PasswordHash Of(string password, int rounds)
    {
        var salt = RandomNumberGenerator.GetBytes(SaltLength);
        return new(salt, Derive(password, salt, rounds), rounds);
    }

    public bool Matches(string password) => CryptographicOperations.FixedTimeEquals(Hash, Derive(password, Salt, Rounds));

    public bool IsUsable => Salt.Length == SaltLength && Hash.Length == HashLength && Rounds is > 0 and <= MaxRounds;

    static byte[] Derive(string password, byte[] salt, int rounds) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, rounds, HashAlgorithmName.SHA512, HashLength);
}
