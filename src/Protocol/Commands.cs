using System.ComponentModel;
using System.Reflection;

namespace Veloria.Protocol;

/// <summary>A record's command id is the default of its cmd; mere parts of records have none.</summary>
public static class Commands
{
    /// <summary>A reply's id is so much above its request's.</summary>
    public const int ToReply = 10_000;

    public static int Of<T>() => Command<T>.Id;

    /// <returns>0 for a record that is only a part of others.</returns>
    public static int Of(Type record) =>
        record.GetProperty("cmd")?.GetCustomAttribute<DefaultValueAttribute>()?.Value is int command ? command : 0;

    static class Command<T>
    {
        public static readonly int Id = Of(typeof(T));
    }
}
