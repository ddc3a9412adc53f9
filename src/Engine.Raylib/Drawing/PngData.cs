using System.Buffers.Binary;

namespace Veloria.Engine.Raylib;

/// <summary>The compressed pixels of a PNG whose header has been read: the contents of its IDAT chunks, one after the other.</summary>
sealed class PngData(Stream file) : Stream
{
    const int ChecksumSize = 4;

    int left;
    bool started;

    public override int Read(Span<byte> buffer)
    {
        while (left == 0)
            if (!Next()) return 0;
        var read = file.Read(buffer[..Math.Min(buffer.Length, left)]);
        if (read == 0) throw new EndOfStreamException();
        left -= read;
        return read;
    }

    bool Next()
    {
        Span<byte> head = stackalloc byte[8];
        if (started) file.Seek(ChecksumSize, SeekOrigin.Current);
        while (file.ReadAtLeast(head, head.Length, throwOnEndOfStream: false) == head.Length)
        {
            left = BinaryPrimitives.ReadInt32BigEndian(head);
            if (left < 0) throw new InvalidDataException();
            started = head[4..].SequenceEqual("IDAT"u8);
            if (started) return true;
            // A transparent colour key, which this reader doesn't apply.
            if (head[4..].SequenceEqual("tRNS"u8)) throw new InvalidDataException();
            file.Seek(left + ChecksumSize, SeekOrigin.Current);
        }
        left = 0;
        return false;
    }

    public override int Read(byte[] buffer, int offset, int count) => Read(buffer.AsSpan(offset, count));

    public override bool CanRead => true;
    public override bool CanSeek => false;
    public override bool CanWrite => false;
    public override long Length => throw new NotSupportedException();
    public override long Position { get => throw new NotSupportedException(); set => throw new NotSupportedException(); }
    public override void Flush() { }
    public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();
    public override void SetLength(long value) => throw new NotSupportedException();
    public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();
}
