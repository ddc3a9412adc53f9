/*
 * Compares two ways of decoding the same made-up login traffic and reports the ratio of their
 * median times. LoginBurst builds the messages, which are framed once before any timing.
 * ReadThroughLayer takes the joined stream through FrameReader and Wire, while ReadBare gets
 * bodies already cut free of their headers and calls the serializer directly. Both must decode the
 * same record types for the same commands, or the ratio compares unequal work.
 */
using System.Diagnostics;
using protobuf;
using ProtoBuf;
using Veloria.Protocol;
using Wire = Veloria.Protocol.Program;

namespace Veloria.Bench;

/// <summary>What the wire layer adds to the bare reading of records, on all that the server sends at a login.</summary>
static class ProtocolBench
{
    const int Messages = 400;
    const int Heroes = 200;
    const int Rounds = 300;

    public static IEnumerable<(string name, double value, double limit)> Run()
    {
        var frames = LoginBurst().Select(message => Frame.Write(FrameDirection.ToClient, message)).ToArray();
        var stream = frames.SelectMany(frame => frame).ToArray();
        var bodies = frames.Select(frame => frame[Frame.HeaderLength..]).ToArray();

        // In turns, so that both meet the same disturbances.
        var (ours, bare) = (new double[Rounds], new double[Rounds]);
        // Rounds below 0 run but are not recorded: 50 turns let the runtime compile and settle
        // before the 300 that count.
        for (var round = -50; round < Rounds; round++)
        {
            var (layer, alone) = (Time(() => ReadThroughLayer(stream)), Time(() => ReadBare(bodies)));
            if (round >= 0) (ours[round], bare[round]) = (layer, alone);
        }
        yield return ("login burst: wire layer / bare records", Median(ours) / Median(bare), 1.2);
    }

    static void ReadThroughLayer(byte[] stream)
    {
        // Counts the bodies handed over, so that a reader which drops or splits messages fails the
        // bench instead of looking fast.
        var read = 0;
        var reader = new FrameReader(FrameDirection.ToClient, body =>
        {
            var message = Wire.GetInfo<PBMessage>(body);
            _ = message.cmd switch
            {
                20002 => Wire.GetInfo<PBHeroesResponse>(message.content),
                20009 => Wire.GetInfo<PBHeroFullResponse>(message.content),
                _ => (object)Wire.GetInfo<PBRefreshItem>(message.content),
            };
            read++;
        });
        // Feeds 32 KiB at a time, the last piece being shorter, so a frame may lie across two
        // reads and the reader has to join it.
        for (var at = 0; at < stream.Length; at += 32 << 10)
            reader.Read(stream.AsSpan(at, Math.Min(32 << 10, stream.Length - at)));
        if (read != Messages) throw new InvalidOperationException($"{read} of {Messages} messages were read");
    }

    static void ReadBare(byte[][] bodies)
    {
        foreach (var body in bodies)
        {
            var message = Serializer.Deserialize<PBMessage>(new ReadOnlyMemory<byte>(body));
            var content = new ReadOnlyMemory<byte>(message.content);
            _ = message.cmd switch
            {
                20002 => Serializer.Deserialize<PBHeroesResponse>(content),
                20009 => Serializer.Deserialize<PBHeroFullResponse>(content),
                _ => (object)Serializer.Deserialize<PBRefreshItem>(content),
            };
        }
    }

    /// <summary>
    /// The counts must add up to Messages: 1 list of heroes, 200 full heroes, and 199 items for bid
    /// 201 to 399 make 400.
    /// </summary>
    static IEnumerable<PBMessage> LoginBurst()
    {
        var heroes = new PBHeroesResponse();
        heroes.info.AddRange(Enumerable.Range(1, Heroes).Select(Hero));
        yield return Message(20002, heroes);
        for (var hid = 1; hid <= Heroes; hid++)
            yield return Message(20009, new PBHeroFullResponse { hid = hid, info = new() { hid = hid, attrs = { 52000, 4100, 3900 } } });
        for (var bid = Heroes + 1; bid < Messages; bid++)
            yield return Message(20102, new PBRefreshItem { infos = { new PBItemInfo { bid = 4000 + bid, num = bid } } });
    }

    static PBBaseHeroInfo Hero(int hid)
    {
        var hero = new PBBaseHeroInfo { hid = hid, bases = { 32, 5, 10, 10, 10 }, skills = { 40, 40, 40, 40 }, max_star = 5, jewels = { hid, hid + 1 } };
        hero.levels.AddRange([new() { level = 60, curExp = 5000, maxExp = 90000 }, new() { level = 12, curExp = 1, maxExp = 300 }]);
        hero.props.AddRange(Enumerable.Repeat(new PBPropsInfo { strLevel = 60, refineLevel = 8, refineMax = 400, step = 6, star = 2 }, 4));
        return hero;
    }

    static PBMessage Message<T>(int cmd, T record) => new() { cmd = cmd, content = Wire.SetInfo(record) };

    static double Time(Action work)
    {
        var start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMicroseconds;
    }

    /// <summary>
    /// With an even count this takes the upper of the two middle values: of 300 times the one at
    /// index 150. An empty collection throws.
    /// </summary>
    internal static double Median(IReadOnlyCollection<double> times) => times.Order().ElementAt(times.Count / 2);
}
