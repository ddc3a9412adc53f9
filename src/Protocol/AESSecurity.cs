using System.Security.Cryptography;

namespace Veloria.Protocol;

/// <summary>
/// Encrypts the content of login, re-login and fight results, and of their answers.
/// <paramref name="getKey"/> makes the cipher's key from the value that the gateway handed out.
/// </summary>
public sealed class AESSecurity(Func<byte[], byte[]> getKey)
{
    /// <summary>The messages whose content is encrypted, both ways.</summary>
    public static bool Covers(int cmd) => cmd is 10001 or 10007 or 10021 or 10406 or 20001 or 20007 or 20021 or 20406;

    public byte[] AesEncrypt(byte[] toEncryptArray, byte[] key)
    {
        using var aes = Cipher(key);
        return aes.EncryptEcb(toEncryptArray, PaddingMode.PKCS7);
    }

    public byte[] AesDecrypt(byte[] toEncryptArray, byte[] key)
    {
        using var aes = Cipher(key);
        try
        {
            return aes.DecryptEcb(toEncryptArray, PaddingMode.PKCS7);
        }
        catch (CryptographicException fault)
        {
            throw new WireException($"{toEncryptArray.Length} enciphered bytes don't fit the session's key", fault);
        }
    }

    Aes Cipher(byte[] key)
    {
        var aes = Aes.Create();
        aes.Key = getKey(key);
        return aes;
    }
}
