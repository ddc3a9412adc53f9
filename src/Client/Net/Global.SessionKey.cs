namespace Veloria.Client;

public static partial class Global
{
    /// <summary>Enciphers and deciphers the content of the messages that need it, with <see cref="GameClient.AdeKey"/>.</summary>
    public static readonly AESSecurity Cipher = new(XorByte);

    /// <summary>The cipher's key out of what the gateway handed out.</summary>
    public static byte[] XorByte(byte[] key) => SessionKey.Derive(key, FontInfoTable.Instance.getFont(SessionKey.TextId));
}
