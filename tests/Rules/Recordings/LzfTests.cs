using Veloria.Rules;

namespace Veloria.Tests.Rules.Recordings;

public class LzfTests
{
    static readonly Lzf own = new ManagedLzf();

    /// <summary>Our own code a second time where the system lacks the library.</summary>
    static readonly Lzf system = SystemLzf.Find() ?? own;

    static byte[] Noise(int length)
    {
        var bytes = new byte[length];
        new Random(1).NextBytes(bytes);
        return bytes;
    }

    /// <summary>Noise that comes again after so many bytes.</summary>
    static byte[] Echo(int distance) => [.. Noise(distance), .. Noise(distance)];

    [Theory]
    [InlineData("one byte", 1)]
    [InlineData("one run of literals", 32)]
    [InlineData("two runs of literals", 33)]
    [InlineData("noise", 50_000)]
    [InlineData("same", 4)]
    [InlineData("same", 9)] // the longest repeat without a byte of its own for the length, and the next
    [InlineData("same", 10)]
    [InlineData("same", 265)] // the longest of all, and the next
    [InlineData("same", 266)]
    [InlineData("same", 100_000)]
    [InlineData("echo", 8192)] // the furthest that can be repeated, and the next
    [InlineData("echo", 8193)]
    [InlineData("words", 20_000)]
    public void Own_and_system_LZF_libraries_read_each_others_blocks(string kind, int length)
    {
        var data = kind switch
        {
            "same" => new byte[length],
            "echo" => Echo(length),
            "words" => [.. Noise(length).SelectMany(static part => BitConverter.GetBytes(part * 1000))],
            _ => Noise(length),
        };
        foreach (var (writer, reader) in new[] { (own, own), (own, system), (system, own) })
        {
            var block = writer.Compress(data);
            Assert.Equal(data, reader.Decompress(block, data.Length));
            Assert.Null(reader.Decompress(block, data.Length - 1));
        }
        Assert.InRange(own.Compress(data).Length, 1, system.Compress(data).Length * 1.1 + 1);
    }

    [Fact]
    public void Damaged_blocks_are_refused_or_read_as_the_library_reads_them()
    {
        var (block, chance, refused) = (own.Compress([.. Noise(300), .. new byte[300], .. Echo(200)]), new Random(2), 0);
        for (var round = 0; round < 20_000; round++)
        {
            var damaged = block[..(round % 4 == 0 ? chance.Next(1, block.Length) : block.Length)];
            for (var faults = chance.Next(4); faults > 0; faults--) damaged[chance.Next(damaged.Length)] = (byte)chance.Next(256);
            var read = own.Decompress(damaged, 5000);
            Assert.Equal(system.Decompress(damaged, 5000), read);
            if (read == null) refused++;
        }
        Assert.InRange(refused, 2000, 18_000);
    }
}
