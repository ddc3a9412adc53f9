namespace Veloria.Protocol;

/// <summary>
/// Puts frames together from bytes that arrive in any pieces and hands over each complete body.
/// After a <see cref="WireException"/> the stream can't be followed any more: the connection has to be closed.
/// </summary>
public sealed class FrameReader(FrameDirection direction, Action<byte[]> frame)
{
    // A forged length must not cost memory before its bytes have come.
    const int FirstBlock = 64 << 10;

    readonly byte[] header = new byte[Frame.HeaderLength];
    int headerFilled;
    byte[] body = [];
    int bodyLength;
    int bodyFilled;
    bool broken;

    /// <summary>A frame that announces a longer body is refused. Can be changed between frames.</summary>
    public int MaxBodyLength { get; set; } = Frame.MaxBodyLength;

    public void Read(ReadOnlySpan<byte> bytes)
    {
        if (broken) throw new WireException("The stream was refused before");
        broken = true; // and stays so if anything below fails: the rest of these bytes is lost then
        while (!bytes.IsEmpty)
            bytes = bytes[(headerFilled < header.Length ? ReadHeader(bytes) : ReadBody(bytes))..];
        broken = false;
    }

    int ReadHeader(ReadOnlySpan<byte> bytes)
    {
        var taken = Math.Min(header.Length - headerFilled, bytes.Length);
        bytes[..taken].CopyTo(header.AsSpan(headerFilled));
        headerFilled += taken;
        if (headerFilled < header.Length) return taken;
        bodyLength = Frame.ReadHeader(direction, header, MaxBodyLength);
        body = new byte[Math.Min(bodyLength, FirstBlock)];
        bodyFilled = 0;
        return taken;
    }

    int ReadBody(ReadOnlySpan<byte> bytes)
    {
        if (bodyFilled == body.Length) Array.Resize(ref body, (int)Math.Min(bodyLength, 2L * body.Length));
        var taken = Math.Min(body.Length - bodyFilled, bytes.Length);
        bytes[..taken].CopyTo(body.AsSpan(bodyFilled));
        bodyFilled += taken;
        if (bodyFilled < bodyLength) return taken;
        var complete = body;
        body = [];
        headerFilled = 0;
        frame(complete);
        return taken;
    }
}
