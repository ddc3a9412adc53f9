using System.Buffers.Binary;

namespace Veloria.Rules;

/// <summary>
/// Reads and writes the blocks of liblzf without it. A control byte below 32 stands before that many literal bytes and one more.
/// Any other repeats bytes from further up: its upper three bits hold the length less 2, with 7 continued in a byte of its own;
/// the lower five and the next byte hold the distance less 1.
/// </summary>
public sealed class ManagedLzf : Lzf
{
    const int MaxLiterals = 32, MinRepeat = 3, LongRepeat = 9, MaxRepeat = LongRepeat + byte.MaxValue, MaxDistance = 1 << 13, HashBits = 14;

    protected override int Compress(ReadOnlySpan<byte> data, Span<byte> block)
    {
        // Where three bytes with this hash last began, counted from 1.
        var last = new int[1 << HashBits];
        int at = 0, literals = 0, written = 0;
        while (at <= data.Length - MinRepeat)
        {
            ref var place = ref last[Hash(data[at..])];
            var distance = at + 1 - place;
            var ahead = data.Slice(at, Math.Min(data.Length - at, MaxRepeat));
            var length = place == 0 || distance > MaxDistance ? 0 : ahead.CommonPrefixLength(data[(at - distance)..]);
            place = at + 1;
            if (length < MinRepeat)
            {
                at++;
                continue;
            }
            if (!WriteLiterals(data[literals..at], block, ref written) || !WriteRepeat(length, distance - 1, block, ref written)) return 0;
            literals = at += length;
        }
        return WriteLiterals(data[literals..], block, ref written) ? written : 0;
    }

    static int Hash(ReadOnlySpan<byte> data) =>
        (int)((uint)(BinaryPrimitives.ReadUInt16LittleEndian(data) | data[2] << 16) * 2654435761 >> (32 - HashBits));

    static bool WriteLiterals(ReadOnlySpan<byte> bytes, Span<byte> block, ref int written)
    {
        for (; !bytes.IsEmpty; bytes = bytes[Math.Min(bytes.Length, MaxLiterals)..])
        {
            var run = bytes[..Math.Min(bytes.Length, MaxLiterals)];
            if (run.Length >= block.Length - written) return false;
            block[written++] = (byte)(run.Length - 1);
            run.CopyTo(block[written..]);
            written += run.Length;
        }
        return true;
    }

    static bool WriteRepeat(int length, int distance, Span<byte> block, ref int written)
    {
        if (block.Length - written < 3) return false;
        block[written++] = (byte)((Math.Min(length, LongRepeat) - 2) << 5 | distance >> 8);
        if (length >= LongRepeat) block[written++] = (byte)(length - LongRepeat);
        block[written++] = (byte)distance;
        return true;
    }

    protected override int Decompress(ReadOnlySpan<byte> block, Span<byte> data)
    {
        int at = 0, written = 0;
        while (at < block.Length)
        {
            int control = block[at++];
            if (control < MaxLiterals)
            {
                var count = control + 1;
                if (count > block.Length - at || count > data.Length - written) return 0;
                block.Slice(at, count).CopyTo(data[written..]);
                at += count;
                written += count;
                continue;
            }
            var length = (control >> 5) + 2;
            if (block.Length - at < (length == LongRepeat ? 2 : 1)) return 0;
            if (length == LongRepeat) length += block[at++];
            var from = written - 1 - ((control & 31) << 8 | block[at++]);
            if (from < 0 || length > data.Length - written) return 0;
            // One by one: it may repeat what it has only just written.
            for (var end = written + length; written < end;) data[written++] = data[from++];
        }
        return written;
    }
}
