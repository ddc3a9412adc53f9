using System.Collections;
using System.Globalization;
using System.Reflection;
using protobuf;
using Veloria.Client;
using Veloria.Rules;
using Veloria.Tests.Client.Core;

namespace Veloria.Tests.Client.Net;

/// <summary>
/// Calls every request with values that occur only once and reads what arrives with the record of its command id.
/// </summary>
public sealed class EveryRequestTests : CoreTest
{
    /// <summary>Arguments that their requests have no field for.</summary>
    static readonly HashSet<string> unsent =
        ["PVPFightLogRequest.num", "BuyStrengthenRequest.heroHid", "SendGuildSettingRequest.insert"];

    /// <summary>Requests that the protocol knows and no part of the client makes: deleting mail, the contest's own rank.</summary>
    static readonly HashSet<int> unused = [10603, 11406];

    /// <summary>Two names for one request.</summary>
    static readonly HashSet<string> twins = ["RequestWallHammerTime", "RequestWBossHomeSave", "EndQuickPVPFightRequest"];

    static readonly Dictionary<int, Type> records = typeof(PBMessage).Assembly.GetExportedTypes()
        .Where(type => type.Namespace == "protobuf" && type.GetProperty("cmd") != null)
        .Select(type => (Cmd: (int)type.GetProperty("cmd")!.GetValue(Activator.CreateInstance(type))!, Type: type))
        .Where(record => record.Cmd is > 10000 and < 20000)
        .ToDictionary(record => record.Cmd, record => record.Type);

    int last = 1000;

    [Fact]
    public void Every_request_carries_its_arguments_and_each_is_made_once()
    {
        Connect();
        var problems = new List<string>();
        var senders = new Dictionary<int, string>();
        foreach (var request in typeof(TcpSendBuf).GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly))
        {
            if (request.IsSpecialName) continue;
            var arguments = request.GetParameters().ToDictionary(parameter => parameter.Name!, Value);
            Frames.Clear();
            request.Invoke(Requests, [.. arguments.Values]);

            var message = Assert.Single(Messages);
            var record = Read(records[message.cmd], message);
            problems.AddRange(Differences(request.Name, arguments, record));
            if (!twins.Contains(request.Name) && !senders.TryAdd(message.cmd, request.Name))
                problems.Add($"{request.Name} sends {message.cmd} as {senders[message.cmd]} does");
        }
        problems.AddRange(records.Keys.Except(senders.Keys).Except(unused).Select(cmd => $"{cmd} {records[cmd].Name} is never sent"));

        Assert.True(problems.Count == 0, string.Join(Environment.NewLine, problems));
    }

    static IEnumerable<string> Differences(string name, Dictionary<string, object> arguments, object record)
    {
        var sent = Leaves(record).ToList();
        foreach (var (parameter, value) in arguments)
        {
            if (unsent.Contains($"{name}.{parameter}")) continue;
            foreach (var leaf in Leaves(value).Where(leaf => !sent.Contains(leaf)))
                yield return $"{name}: {parameter} {leaf} doesn't arrive";
            // A field of the same name gets this argument and no other.
            if (value is int or string && record.GetType().GetProperty(parameter) is { } field && $"{field.GetValue(record)}" != $"{value}")
                yield return $"{name}: {parameter} goes elsewhere";
        }
    }

    object Value(ParameterInfo parameter)
    {
        var side = parameter.Name!.Contains("nemy") ? "Enemy" : "Mine";
        return parameter.ParameterType switch
        {
            var type when type == typeof(IEnumerable<IFightUnit>) => new[] { new Unit(Next(), Next()), new Unit(Next(), Next()) },
            var type when type == typeof(Dictionary<string, long>) => new Dictionary<string, long> { [$"{side}{Next()}"] = Next(), [$"{side}{Next()}"] = Next() },
            var type => Make(type),
        };
    }

    object Make(Type type)
    {
        if (type == typeof(string)) return $"{Next()}";
        if (type == typeof(byte[])) return new byte[] { 1, 2, 3 };
        if (type.IsEnum) return Enum.ToObject(type, Next());
        if (type.IsValueType) return Convert.ChangeType(Next(), type, CultureInfo.InvariantCulture);
        var made = Activator.CreateInstance(type)!;
        if (made is IList list)
            for (var i = 0; i < 2; i++) list.Add(Make(type.GetGenericArguments()[0]));
        else
            foreach (var field in type.GetProperties()) field.SetValue(made, Make(field.PropertyType));
        return made;
    }

    int Next() => ++last;

    static object Read(Type record, PBMessage message) =>
        typeof(NetTest).GetMethod(nameof(Content), BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(record).Invoke(null, [message])!;

    /// <summary>All numbers and texts inside a value.</summary>
    static IEnumerable<string> Leaves(object value) => value switch
    {
        string text => [text.Replace("Mine", "").Replace("Enemy", "")],
        byte[] bytes => [Convert.ToHexString(bytes)],
        Unit unit => [$"{unit.RoleData.mID}", $"{unit.NowHP}"],
        Enum item => [item.ToString("D")],
        ValueType and IFormattable => [$"{value}"],
        IEnumerable items => items.Cast<object>().SelectMany(Leaves),
        _ => value.GetType().GetProperties().Where(field => field.Name != "cmd").SelectMany(field => Leaves(field.GetValue(value)!)),
    };
}
