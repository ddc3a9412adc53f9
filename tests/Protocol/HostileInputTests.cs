using protobuf;
using Veloria.Protocol;

namespace Veloria.Tests.Protocol;

/// <summary>Whatever bytes come: a record, or a refusal with a reason, and never more memory than they are worth.</summary>
public class HostileInputTests
{
    const long Allowed = 4 << 20;

    readonly Random chance = new(20261226);

    [Fact]
    public void Records_survive_garbage_cuts_and_forged_lengths()
    {
        var refused = 0;
        Type[] types = [typeof(PBLoginResponse), typeof(PBHeroesResponse), typeof(PBMessage), typeof(PBPVPFightLogResponse)];
        var whole = Program.SetInfo(Heroes());
        for (var i = 0; i < 4000; i++)
        {
            var bytes = i % 2 == 0 ? Garbage(chance.Next(60)) : Damaged(whole);
            refused += Guarded(() => RecordTests.Read(types[i / 2 % types.Length], bytes)) ? 1 : 0;
        }
        Assert.InRange(refused, 1000, 3999); // both ends of the matter were met
    }

    [Theory]
    [InlineData("22FFFFFFFF07")] // bytes, 2 GB announced
    [InlineData("22FFFFFFFFFFFFFFFFFF01")] // a negative length
    [InlineData("12FFFFFFFF07")] // text
    [InlineData("2AFFFFFF7F41")] // a list of texts
    [InlineData("0880808080808080808080")] // a number without end
    [InlineData("08FFFFFFFF7F")] // a number too large for its field
    [InlineData("0B0B0B0B")] // groups that never close
    public void A_forged_envelope_is_refused(string bytes) =>
        Assert.True(Guarded(() => Program.GetInfo<PBMessage>(Convert.FromHexString(bytes))));

    [Fact]
    public void A_million_open_groups_do_not_exhaust_the_stack() =>
        Assert.True(Guarded(() => Program.GetInfo<PBMessage>([.. Enumerable.Repeat((byte)0x3B, 1_000_000)])));

    [Fact]
    public void Frames_survive_garbage_and_damage()
    {
        var refused = 0;
        var frame = Frame.Write(FrameDirection.ToClient, new PBMessage { cmd = 20002, content = Program.SetInfo(Heroes()) });
        for (var i = 0; i < 4000; i++)
        {
            var stream = i % 2 == 0 ? Garbage(chance.Next(60)) : Damaged(frame);
            if (i % 4 == 1) stream = [.. frame.AsSpan(0, 4), .. stream.AsSpan(Math.Min(4, stream.Length))]; // its length is right
            var reader = new FrameReader(FrameDirection.ToClient, body => Program.GetInfo<PBMessage>(body));
            refused += Guarded(() =>
            {
                foreach (var piece in stream.Chunk(1 + chance.Next(100))) reader.Read(piece);
            }) ? 1 : 0;
        }
        Assert.InRange(refused, 1000, 3999);
    }

    static bool Guarded(Action read)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        var refused = false;
        try
        {
            read();
        }
        catch (WireException reason)
        {
            Assert.NotEmpty(reason.Message);
            refused = true;
        }
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, Allowed);
        return refused;
    }

    byte[] Garbage(int length)
    {
        var bytes = new byte[length];
        chance.NextBytes(bytes);
        return bytes;
    }

    byte[] Damaged(byte[] whole)
    {
        var bytes = whole[..(chance.Next(3) == 0 ? chance.Next(whole.Length) : whole.Length)];
        for (var hits = chance.Next(1, 6); hits > 0 && bytes.Length > 0; hits--)
            bytes[chance.Next(bytes.Length)] = chance.Next(3) == 0 ? (byte)0xFF : (byte)chance.Next(256);
        return bytes;
    }

    static PBHeroesResponse Heroes() => new()
    {
        info =
        {
            new PBBaseHeroInfo { hid = 101, bases = { 31, 4, 0, 0, 0 }, levels = { new PBLevelInfo { level = 40, maxExp = 900 } } },
            new PBBaseHeroInfo { hid = 102, bases = { 10, 1, 0, 0, 0 }, pets = { new PBIntIntEntry { value = 7 } } },
        },
    };
}
