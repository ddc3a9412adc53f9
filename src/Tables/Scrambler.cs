using System.Numerics;

namespace Veloria.Tables;

/// <summary>The byte-wise step between a table's text and its stored file; the same step leads both ways.</summary>
public static class Scrambler
{
    /// <summary>
    /// Scrambles or unscrambles in place. After the start the key is the stored key picture, byte for byte
    /// as the file holds it: encoding the picture anew would give other bytes with another encoder.
    /// </summary>
    public static void Apply(Span<byte> data, ReadOnlySpan<byte> key)
    {
        if (key.IsEmpty) throw new ArgumentException("The table key is empty.", nameof(key));
        if (key.Length < Vector<byte>.Count * 8) key = Repeat(key, Vector<byte>.Count * 8);
        while (!data.IsEmpty)
        {
            var length = Math.Min(data.Length, key.Length);
            var i = 0;
            for (; i <= length - Vector<byte>.Count; i += Vector<byte>.Count)
                (new Vector<byte>(data[i..]) ^ new Vector<byte>(key[i..])).CopyTo(data[i..]);
            for (; i < length; i++) data[i] ^= key[i];
            data = data[length..];
        }
    }

    static byte[] Repeat(ReadOnlySpan<byte> key, int atLeast)
    {
        var repeated = new byte[(atLeast + key.Length - 1) / key.Length * key.Length];
        for (var at = 0; at < repeated.Length; at += key.Length) key.CopyTo(repeated.AsSpan(at));
        return repeated;
    }
}
