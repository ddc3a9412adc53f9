using System.Reflection;

namespace Veloria.Server;

/// <summary>
/// Which method of <see cref="Session"/> answers which request. Every method named Answer that takes a request joins by
/// itself, so that a feature is one more file.
/// </summary>
static class Answers
{
    // Made by the first request: what is wrong with a method is then logged as the reason why that one failed.
    static readonly Lazy<Dictionary<int, Action<Session, byte[]>>> methods = new(Methods);

    // Looked at only when a refusal needs one of them.
    static readonly Lazy<Dictionary<int, Type>> records = new(() => typeof(PBMessage).Assembly.GetTypes()
        .Where(type => type.Namespace == nameof(protobuf) && Commands.Of(type) > 0)
        .ToDictionary(Commands.Of));

    /// <summary>Replies whose result tells of a success. They are refused as if they had none.</summary>
    static readonly HashSet<Type> successTexts = [typeof(PBBuyPowerResponse)];

    public static Action<Session, byte[]>? Find(int command) => methods.Value.GetValueOrDefault(command);

    /// <summary>The reply that carries nothing but the reason of a refusal; null where the reply has no place for it.</summary>
    public static object? Refuse(int command, string reason)
    {
        if (!records.Value.TryGetValue(command + Commands.ToReply, out var type) || successTexts.Contains(type)
            || type.GetProperty("result") is not { } result) return null;
        var reply = Activator.CreateInstance(type)!;
        result.SetValue(reply, reason);
        return reply;
    }

    /// <summary>A request's id and name, for the log.</summary>
    public static string Describe(int command) =>
        records.Value.TryGetValue(command, out var type) ? $"Request {command} ({type.Name})" : $"Request {command}";

    static Dictionary<int, Action<Session, byte[]>> Methods()
    {
        var found = new Dictionary<int, Action<Session, byte[]>>();
        foreach (var method in typeof(Session).GetMethods(BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
        {
            if (method.Name != "Answer" || method.GetParameters() is not [var request]) continue;
            var bind = method.ReturnType == typeof(void)
                ? Binder(nameof(Silent)).MakeGenericMethod(request.ParameterType)
                : Binder(nameof(Replying)).MakeGenericMethod(request.ParameterType, method.ReturnType);
            var command = Commands.Of(request.ParameterType);
            if (command == 0) throw new InvalidOperationException($"{request.ParameterType.Name} is answered, but its record has no cmd.");
            found.Add(command, (Action<Session, byte[]>)bind.Invoke(null, [method])!);
        }
        return found;

        static MethodInfo Binder(string name) => typeof(Answers).GetMethod(name, BindingFlags.Static | BindingFlags.NonPublic)!;
    }

    static Action<Session, byte[]> Silent<TRequest>(MethodInfo method)
    {
        var answer = method.CreateDelegate<Action<Session, TRequest>>();
        return (session, content) =>
        {
            answer(session, Program.GetInfo<TRequest>(content));
            session.PushChanges();
        };
    }

    static Action<Session, byte[]> Replying<TRequest, TReply>(MethodInfo method)
    {
        var answer = method.CreateDelegate<Func<Session, TRequest, TReply>>();
        return (session, content) => session.Reply(answer(session, Program.GetInfo<TRequest>(content)));
    }
}
