using System.Buffers;
using System.Buffers.Binary;
using System.Runtime.InteropServices;
using System.Text;

namespace Veloria.Rules;

/// <summary>
/// A fight, step by step, and its byte stream: version, two names, the counts of units, pets and frames, their rows, and then the
/// frames, each of seven groups with one count byte. Players exchange the stream compressed.
/// </summary>
public sealed class FightRecordData
{
    public const byte verson = 4;

    /// <summary>A fight that times out has this many steps.</summary>
    public const int MaxFrames = 1801;

    /// <summary>Bounds for other players' recordings, many times what the busiest fight needs.</summary>
    public const int MaxStreamBytes = 2 << 20, MaxFileBytes = 256 << 10;

    public readonly List<RecordActorInfo> actorInfo = [];
    public readonly List<RecordPetInfo> petInfo = [];
    public readonly List<OneFrameData> FrameDatas = [];

    /// <summary>The recording player and the opponent.</summary>
    public readonly string[] FightName = ["", ""];

    public void Clear()
    {
        actorInfo.Clear();
        petInfo.Clear();
        FrameDatas.Clear();
        Array.Fill(FightName, "");
    }

    /// <summary>The compressed stream. The frames are emptied.</summary>
    public byte[] SaveAsFile()
    {
        var file = Lzf.Default.Compress(ToStream());
        FrameDatas.Clear();
        return file;
    }

    /// <summary>Whatever the bytes are, this answers: with an empty record if they cannot be played.</summary>
    public static FightRecordData ReadDataFromFile(ReadOnlySpan<byte> data, out bool canPlay)
    {
        var record = Lzf.Default.Decompress(data, MaxStreamBytes) is { } stream ? FromStream(stream) : null;
        canPlay = record != null;
        return record ?? new();
    }

    /// <summary>The stream before compression. What a count byte cannot hold is left out.</summary>
    public byte[] ToStream()
    {
        var stream = new ArrayBufferWriter<byte>(1024 + FrameDatas.Count * 32);
        var actors = AtMost255<RecordActorInfo>(CollectionsMarshal.AsSpan(actorInfo));
        var pets = AtMost255<RecordPetInfo>(CollectionsMarshal.AsSpan(petInfo));
        stream.Write([verson]);
        foreach (var name in FightName) WriteName(stream, name);
        stream.Write([(byte)actors.Length, (byte)pets.Length]);
        BinaryPrimitives.WriteInt32LittleEndian(stream.GetSpan(sizeof(int)), FrameDatas.Count);
        stream.Advance(sizeof(int));
        stream.Write(ByteTool.GetInfoToBytes(actors));
        stream.Write(ByteTool.GetInfoToBytes(pets));
        foreach (var frame in FrameDatas)
        {
            WriteGroup(stream, frame.roles.Rows);
            WriteGroup(stream, frame.hpInfos.Rows);
            WriteGroup(stream, frame.effectInfos.Rows);
            WriteGroup(stream, frame.stateInfos.Rows);
            WriteGroup(stream, frame.callActorInfos.Rows);
            WriteGroup(stream, frame.speedChangeInfos.Rows);
            WriteGroup(stream, frame.pets.Rows);
        }
        return stream.WrittenSpan.ToArray();
    }

    /// <summary>None for another version, a stream that ends too soon, or more frames than a fight has.</summary>
    public static FightRecordData? FromStream(ReadOnlySpan<byte> stream)
    {
        if (stream is not [verson, ..]) return null;
        stream = stream[1..];
        var record = new FightRecordData();
        for (var side = 0; side < record.FightName.Length; side++)
        {
            if (!ReadGroup<byte>(ref stream, out var name)) return null;
            record.FightName[side] = Encoding.UTF8.GetString(name.Rows);
        }
        if (stream.Length < 2 + sizeof(int)) return null;
        var actorCount = stream[0];
        var petCount = stream[1];
        var frameCount = BinaryPrimitives.ReadInt32LittleEndian(stream[2..]);
        stream = stream[(2 + sizeof(int))..];
        if (frameCount is < 0 or > MaxFrames
            || !ByteTool.ReadInfoFromBytes<RecordActorInfo>(ref stream, actorCount, out var actors)
            || !ByteTool.ReadInfoFromBytes<RecordPetInfo>(ref stream, petCount, out var pets)) return null;
        record.actorInfo.AddRange(actors);
        record.petInfo.AddRange(pets);
        while (record.FrameDatas.Count < frameCount)
        {
            var frame = new OneFrameData();
            var whole = ReadGroup(ref stream, out frame.roles) && ReadGroup(ref stream, out frame.hpInfos)
                && ReadGroup(ref stream, out frame.effectInfos) && ReadGroup(ref stream, out frame.stateInfos)
                && ReadGroup(ref stream, out frame.callActorInfos) && ReadGroup(ref stream, out frame.speedChangeInfos)
                && ReadGroup(ref stream, out frame.pets);
            if (!whole) return null;
            record.FrameDatas.Add(frame);
        }
        return record;
    }

    static ReadOnlySpan<T> AtMost255<T>(ReadOnlySpan<T> rows) => rows[..Math.Min(rows.Length, byte.MaxValue)];

    static void WriteName(ArrayBufferWriter<byte> stream, string name)
    {
        Span<byte> bytes = stackalloc byte[byte.MaxValue];
        Encoding.UTF8.GetEncoder().Convert(name, bytes, flush: true, out _, out var length, out _);
        WriteGroup<byte>(stream, bytes[..length]);
    }

    static void WriteGroup<T>(ArrayBufferWriter<byte> stream, ReadOnlySpan<T> rows) where T : unmanaged
    {
        rows = AtMost255(rows);
        var bytes = ByteTool.GetInfoToBytes(rows);
        var room = stream.GetSpan(1 + bytes.Length);
        room[0] = (byte)rows.Length;
        bytes.CopyTo(room[1..]);
        stream.Advance(1 + bytes.Length);
    }

    static bool ReadGroup<T>(ref ReadOnlySpan<byte> stream, out RowGroup<T> group) where T : unmanaged
    {
        group = default;
        if (stream is not [var count, ..]) return false;
        stream = stream[1..];
        if (!ByteTool.ReadInfoFromBytes<T>(ref stream, count, out var rows)) return false;
        group = new(rows);
        return true;
    }
}
