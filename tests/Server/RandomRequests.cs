using System.Collections;
using System.Reflection;
using protobuf;

namespace Veloria.Tests.Server;

/// <summary>Makes requests of all kinds whose fields mostly hold what the server has named in a field of the same name.</summary>
sealed class RandomRequests(int seed)
{
    /// <summary>Enough to meet what belongs to the player; the rest of a long list is more of the same.</summary>
    const int MostOfAList = 30;

    /// <summary>No client sends the one; the others would end the session.</summary>
    static readonly Type[] skipped = [typeof(PBMailDelRequest), typeof(PBLoginRequest), typeof(PBReLoginRequest)];

    public static readonly List<Type> Kinds = [.. typeof(PBMessage).Assembly.GetExportedTypes()
        .Where(type => type.Namespace == nameof(protobuf) && type.GetProperty("cmd") != null && !skipped.Contains(type))
        .Where(type => TestPlayer.IdOf(Activator.CreateInstance(type)!) is > 10000 and < 20000)];

    readonly Random random = new(seed);
    readonly Dictionary<string, List<object>> heard = [];

    public object Next() => Make(Kinds[random.Next(Kinds.Count)], "");

    /// <summary>Remembers the values of a reply by the names of their fields.</summary>
    public void Learn(object? value, string name = "")
    {
        if (value is string or int or long)
        {
            if (!heard.TryGetValue(name, out var values)) heard.Add(name, values = []);
            if (!values.Contains(value)) values.Add(value);
        }
        else if (value is IList and not byte[]) foreach (var entry in ((IList)value).Cast<object>().Take(MostOfAList)) Learn(entry, name);
        else if (value?.GetType().Namespace == nameof(protobuf)) foreach (var field in Fields(value.GetType())) Learn(field.GetValue(value), field.Name);
    }

    object Make(Type type, string name)
    {
        if (type == typeof(byte[])) return new byte[] { 1, 2, 3 };
        if (type == typeof(string)) return Heard(type, name) ?? $"Word {random.Next(100)}";
        if (type.IsValueType) return Heard(type, name) ?? Convert.ChangeType(random.Next(8), type, null);
        var made = Activator.CreateInstance(type)!;
        if (made is IList list) for (var left = random.Next(5); left > 0; left--) list.Add(Make(type.GetGenericArguments()[0], name));
        else foreach (var field in Fields(type)) field.SetValue(made, Make(field.PropertyType, field.Name));
        return made;
    }

    /// <summary>Often of this field, sometimes of any other, and sometimes nothing.</summary>
    object? Heard(Type type, string name)
    {
        var from = random.Next(10) switch
        {
            < 5 => heard.GetValueOrDefault(name),
            < 7 when heard.Count > 0 => heard.ElementAt(random.Next(heard.Count)).Value,
            _ => null,
        };
        return from?.Where(value => value.GetType() == type).ToList() is { Count: > 0 } fitting ? fitting[random.Next(fitting.Count)] : null;
    }

    static IEnumerable<PropertyInfo> Fields(Type record) => record.GetProperties().Where(field => field.Name != "cmd");
}
