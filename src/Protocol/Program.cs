using System.Buffers;
using ProtoBuf;

namespace Veloria.Protocol;

/// <summary>Serializes and deserializes wire records.</summary>
public static class Program
{
    /// <summary>Empty input gives a record with its defaults; malformed input fails with a <see cref="WireException"/>.</summary>
    public static T GetInfo<T>(byte[] bytes)
    {
        try
        {
            return Serializer.Deserialize<T>(new ReadOnlyMemory<byte>(bytes));
        }
        catch (Exception fault) when (fault is not OutOfMemoryException)
        {
            throw new WireException($"{bytes.Length} bytes are no valid {typeof(T).Name}: {fault.Message}", fault);
        }
    }

    public static byte[] SetInfo<T>(T record)
    {
        var buffer = new ArrayBufferWriter<byte>();
        Serializer.Serialize(buffer, record);
        return buffer.WrittenSpan.ToArray();
    }
}
