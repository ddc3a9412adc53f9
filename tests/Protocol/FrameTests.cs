using protobuf;
using Veloria.Protocol;

namespace Veloria.Tests.Protocol;

public class FrameTests
{
    [Theory]
    [InlineData(FrameDirection.ToServer, "00000007")] // the header counts itself
    [InlineData(FrameDirection.ToClient, "00000003")] // the body alone
    public void Frame_length_includes_the_header_only_in_one_direction(FrameDirection direction, string header)
    {
        var frame = Frame.Write(direction, new PBMessage { cmd = 10011, content = null });

        Assert.Equal(header + "089B4E", Convert.ToHexString(frame));
        Assert.Equal("089B4E", Convert.ToHexString(Assert.Single(ReadAll(direction, frame, frame.Length))));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(7)]
    [InlineData(70_000)]
    [InlineData(int.MaxValue)]
    public void Frames_arrive_whole_in_any_pieces(int piece)
    {
        // Small, far larger than one block of the reader, and small again.
        var sent = new[] { 1, 300_000, 2 }.Select(size => new PBMessage { cmd = size, content = Pattern(size) }).ToList();
        var stream = sent.SelectMany(message => Frame.Write(FrameDirection.ToClient, message)).ToArray();

        var read = ReadAll(FrameDirection.ToClient, stream, piece).Select(Program.GetInfo<PBMessage>).ToList();

        Assert.Equal(sent.Select(message => message.cmd), read.Select(message => message.cmd));
        Assert.All(sent.Zip(read), pair => Assert.Equal(pair.First.content, pair.Second.content));
    }

    [Theory]
    [InlineData(FrameDirection.ToClient, 0)]
    [InlineData(FrameDirection.ToClient, -1)]
    [InlineData(FrameDirection.ToClient, int.MinValue)]
    [InlineData(FrameDirection.ToClient, int.MaxValue)]
    [InlineData(FrameDirection.ToClient, Frame.MaxBodyLength + 1)]
    [InlineData(FrameDirection.ToServer, Frame.HeaderLength)]
    [InlineData(FrameDirection.ToServer, 3)]
    [InlineData(FrameDirection.ToServer, int.MinValue)]
    public void A_length_out_of_range_ends_the_stream(FrameDirection direction, int length)
    {
        var reader = new FrameReader(direction, _ => Assert.Fail("no frame came"));
        var header = new byte[4];
        System.Buffers.Binary.BinaryPrimitives.WriteInt32BigEndian(header, length);

        Assert.Contains($"{length}", Assert.Throws<WireException>(() => reader.Read(header)).Message);
        Assert.Throws<WireException>(() => reader.Read([0, 0, 0, 1, 0]));
    }

    [Fact]
    public void A_frame_that_the_other_end_would_refuse_is_not_written() =>
        Assert.Throws<WireException>(() =>
            Frame.Write(FrameDirection.ToServer, new PBMessage { content = new byte[Frame.MaxBodyLength] }));

    static List<byte[]> ReadAll(FrameDirection direction, byte[] stream, int piece)
    {
        var frames = new List<byte[]>();
        var reader = new FrameReader(direction, frames.Add);
        foreach (var part in stream.Chunk(piece)) reader.Read(part);
        return frames;
    }

    static byte[] Pattern(int size) => [.. Enumerable.Range(0, size).Select(i => (byte)(i * 31))];
}
