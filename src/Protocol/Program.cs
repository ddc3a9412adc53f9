using System.Buffers;
using ProtoBuf.Meta;

namespace Veloria.Protocol;

/// <summary>Serializes and deserializes wire records.</summary>
public static class Program
{
    /// <summary>
    /// Each kind of record is prepared on first use, one after another. By default a thread waits five seconds for that, and then fails:
    /// on a busy machine a login could.
    /// </summary>
    static readonly RuntimeTypeModel model = RuntimeTypeModel.Default;

    static Program() => model.MetadataTimeoutMilliseconds = int.MaxValue;

    /// <summary>Empty input gives a record with its defaults; malformed input fails with a <see cref="WireException"/>.</summary>
    public static T GetInfo<T>(byte[] bytes)
    {
        try
        {
            return model.Deserialize<T>(new ReadOnlyMemory<byte>(bytes));
        }
        catch (Exception fault) when (fault is not OutOfMemoryException)
        {
            throw new WireException($"{bytes.Length} bytes are no valid {typeof(T).Name}: {fault.Message}", fault);
        }
    }

    public static byte[] SetInfo<T>(T record)
    {
        var buffer = new ArrayBufferWriter<byte>();
        Write(buffer, record);
        return buffer.WrittenSpan.ToArray();
    }

    internal static void Write<T>(IBufferWriter<byte> to, T record) => model.Serialize(to, record);
}
