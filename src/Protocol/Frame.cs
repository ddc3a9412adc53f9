using System.Buffers;
using System.Buffers.Binary;
using protobuf;

namespace Veloria.Protocol;

/// <summary>The length in a frame's header counts the header itself only on the way to the server.</summary>
public enum FrameDirection { ToServer, ToClient }

/// <summary>A frame: a 4-byte big-endian length, then one serialized <see cref="PBMessage"/>.</summary>
public static class Frame
{
    public const int HeaderLength = 4;

    /// <summary>The largest body; far above a full hero list or a long fight's recording.</summary>
    public const int MaxBodyLength = 8 << 20;

    public static byte[] Write(FrameDirection direction, PBMessage message)
    {
        var buffer = new ArrayBufferWriter<byte>();
        buffer.GetSpan(HeaderLength);
        buffer.Advance(HeaderLength);
        Program.Write(buffer, message);
        var frame = buffer.WrittenSpan.ToArray();
        WriteHeader(direction, frame);
        return frame;
    }

    static void WriteHeader(FrameDirection direction, byte[] frame)
    {
        var body = frame.Length - HeaderLength;
        if (body > MaxBodyLength) throw new WireException($"A frame of {body} bytes is too long to send");
        BinaryPrimitives.WriteInt32BigEndian(frame, body + Counted(direction));
    }

    /// <summary>The length of the body that a header announces.</summary>
    internal static int ReadHeader(FrameDirection direction, ReadOnlySpan<byte> header, int maxBodyLength)
    {
        var length = BinaryPrimitives.ReadInt32BigEndian(header);
        var body = (long)length - Counted(direction);
        if (body <= 0 || body > maxBodyLength) throw new WireException($"Frame length {length} is out of range");
        return (int)body;
    }

    static int Counted(FrameDirection direction) => direction == FrameDirection.ToServer ? HeaderLength : 0;
}
