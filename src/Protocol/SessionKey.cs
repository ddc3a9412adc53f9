using System.Text;

namespace Veloria.Protocol;

/// <summary>The cipher's key: part of what the gateway hands out, mixed with a text that both ends know.</summary>
public static class SessionKey
{
    const int Length = 16;
    const int Start = 8;

    /// <summary>The number of the text, in the text table of both ends.</summary>
    public const int TextId = 124;

    /// <summary>How many bytes the gateway has to hand out at least.</summary>
    public const int SourceLength = Start + Length;

    public static byte[] Derive(ReadOnlySpan<byte> handedOut, string text)
    {
        if (handedOut.Length < SourceLength)
            throw new WireException($"The gateway handed out {handedOut.Length} bytes for the session key; it takes {SourceLength}");
        var mix = Encoding.UTF8.GetBytes(text);
        if (mix.Length == 0) throw new WireException("The text for the session key is missing");
        var key = handedOut.Slice(Start, Length).ToArray();
        for (var i = 0; i < key.Length; i++) key[i] ^= mix[i % mix.Length];
        return key;
    }
}
