using Veloria.Rules;

namespace Veloria.Tests.Rules.Recordings;

public class FightRecordDataTests
{
    static byte[] Hex(string text) => Convert.FromHexString(string.Concat(text.Where(char.IsAsciiHexDigit)));

    /// <summary>Every kind of row, with a different value in each field.</summary>
    static FightRecordData EveryRow()
    {
        var frame = new OneFrameData();
        frame.roles.Add(new()
        {
            bid = 1102, tmpId = 1, left = 0, roleState = 5, moveSpeed = -300, flySpeed = 600, skillID = 70_000,
            betHitY = -100, betHitZ = 9, nowPosZ = 685,
        });
        frame.hpInfos.Add(new() { tmpId = 2, changHp = -450, atkType = 1 });
        frame.effectInfos.Add(new()
        {
            tmpId = -2, actorId = 3, startPosY = -40, startPosZ = 700, effectDirection = 1, isParabola = 2,
            parabolaTarPos = 1300, flyInfoId = 77,
        });
        frame.stateInfos.Add(new() { tmpId = 258, actorId = 2, isCreate = 1 });
        frame.callActorInfos.Add(new() { bid = 5, tmpId = 9, isMine = 1, startPosition = 16, startHp = 7 });
        frame.speedChangeInfos.Add(new() { tmpId = 1, speedVal = 350 });
        frame.pets.Add(new() { bid = 301, tmpId = 4, left = 1, petState = 2, moveSpeed = 300, nowPosZ = 500 });
        var record = new FightRecordData();
        (record.FightName[0], record.FightName[1]) = ("é", "Bo");
        record.actorInfo.Add(new() { bid = 1102, tmpId = 1, isMine = 1, startPosition = 700, startHp = 12_000, fashionId = 3, maxHp = 1L << 32 });
        record.petInfo.Add(new() { bid = 301, masterId = 1102, isMine = 1, tmpId = 4, startPosition = 500 });
        record.FrameDatas.AddRange([frame, new()]);
        return record;
    }

    static readonly byte[] EveryRowStream = Hex("""
        04 02 C3A9 02 426F 01 01 02000000
        4E040000 01 01 BC02 E02E000000000000 03 0000000001000000
        2D010000 4E040000 01 04 F401
        01 4E040000 01 00 05 D4FE 5802 70110100 9CFF 0900 AD02
        01 02 3EFEFFFF 01
        01 FEFF 03 D8FF BC02 01 02 1405 4D000000
        01 02010000 02000000 01
        01 05000000 09 01 1000 0700000000000000 00 0000000000000000
        01 01000000 5E01
        01 2D010000 04 01 02 2C01 F401
        00 00 00 00 00 00 00
        """);

    [Fact]
    public void The_stream_has_the_layout_that_other_clients_read() => Assert.Equal(EveryRowStream, EveryRow().ToStream());

    [Fact]
    public void A_saved_record_reads_back_the_same_and_loses_only_its_frames()
    {
        var record = EveryRow();
        var read = FightRecordData.ReadDataFromFile(record.SaveAsFile(), out var canPlay);
        Assert.True(canPlay);
        Assert.Equal(EveryRowStream, read.ToStream());
        Assert.Equal((0, 1, 1, "Bo"), (record.FrameDatas.Count, record.actorInfo.Count, record.petInfo.Count, record.FightName[1]));
    }

    [Fact]
    public void A_file_is_a_bare_lzf_block()
    {
        // Nine literals with a count of two frames, one zero, and a back reference that repeats it thirteen times.
        var read = FightRecordData.ReadDataFromFile(Hex("08 04 00 00 00 00 02000000 00 00 E0 04 00"), out var canPlay);
        Assert.Equal((true, 2), (canPlay, read.FrameDatas.Count));
    }

    [Fact]
    public void Rows_beyond_255_are_dropped_and_the_rest_of_the_recording_stays_readable()
    {
        var record = EveryRow();
        record.FightName[0] = new string('é', 200);
        for (var row = 0; row < 300; row++) record.FrameDatas[0].hpInfos.Add(new() { changHp = row });
        var read = FightRecordData.FromStream(record.ToStream())!;
        Assert.Equal(new string('é', 127), read.FightName[0]);
        Assert.Equal((255, 253, 301), (read.FrameDatas[0].hpInfos.Count, read.FrameDatas[0].hpInfos[254].changHp, read.FrameDatas[0].pets[0].bid));
    }

    [Fact]
    public void A_stream_that_ends_too_soon_is_not_playable()
    {
        for (var length = 0; length < EveryRowStream.Length; length++) Assert.Null(FightRecordData.FromStream(EveryRowStream.AsSpan(0, length)));
    }

    [Theory]
    [InlineData(4, 1801, true)]
    [InlineData(4, 1802, false)]
    [InlineData(4, -1, false)]
    [InlineData(3, 1, false)]
    [InlineData(5, 1, false)]
    public void Version_and_frame_count_are_checked(byte version, int frames, bool playable)
    {
        byte[] stream = [version, 0, 0, 0, 0, .. BitConverter.GetBytes(frames), .. new byte[7 * 1802]];
        FightRecordData.ReadDataFromFile(Lzf.Default.Compress(stream), out var canPlay);
        Assert.Equal(playable, canPlay);
    }
}
