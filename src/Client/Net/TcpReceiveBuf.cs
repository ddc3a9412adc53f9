using System.Reflection;

namespace Veloria.Client;

/// <summary>Marks a handler. It takes the record of the message that it answers, or names one whose content nobody reads.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ReceivesAttribute(S2CProtocol id = 0) : Attribute
{
    public S2CProtocol Id => id;
}

/// <summary>
/// Brings each message of the server to its handler. Every feature keeps its handlers in a file of its own;
/// docs/add-a-message.md walks through one.
/// </summary>
public sealed partial class TcpReceiveBuf
{
    /// <param name="content">The message's record, deciphered.</param>
    public delegate void ReceiveBuf(byte[] content);

    readonly Dictionary<S2CProtocol, Handler> mReceiveBufs = [];

    /// <summary>The request that the current message answers.</summary>
    int answered;

    public TcpReceiveBuf() => setEvent(this);

    public static TcpReceiveBuf Instance => Registry.Current.Get<TcpReceiveBuf>();

    static GameClient Client => GameClient.Instance;
    static TcpMessageManage Cache => GameClient.Instance.TcpMessage;

    /// <summary>Takes in all handlers that an object has. One that can't be used is logged by name and costs only its own message.</summary>
    public void setEvent(object handlers)
    {
        foreach (var method in handlers.GetType().GetMethods(BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
        {
            if (method.GetCustomAttribute<ReceivesAttribute>() is not { } message) continue;
            var id = method.GetParameters() switch
            {
                _ when method.IsStatic || method.ReturnType != typeof(void) => default,
                [var record] => (S2CProtocol)Commands.Of(record.ParameterType),
                [] => message.Id,
                _ => default,
            };
            if (id == 0)
                Log.Error($"{method.Name} can't answer a message: a handler isn't static, returns nothing, and takes a record with a cmd or names its message.");
            else if (!mReceiveBufs.TryAdd(id, new(handlers, method)))
                Log.Error($"{method.Name} can't answer {id}: {mReceiveBufs[id].Name} does.");
        }
    }

    public bool Handles(S2CProtocol id) => mReceiveBufs.ContainsKey(id);

    /// <summary>
    /// Has one message answered. One that has no handler, is damaged, or whose handler fails is logged and costs nothing
    /// but itself.
    /// </summary>
    public void AnalyzeProtocol(PBMessage message)
    {
        var id = (S2CProtocol)message.cmd;
        // A login has many answers, which a slow machine takes longer to handle than one may be late.
        if (Client.mGameState == GameState.GameState_Login) WaitingUI.Opened?.StartAgain();
        if (!mReceiveBufs.TryGetValue(id, out var handler))
        {
            Log.WarnOnce(Enum.IsDefined(id) ? $"Reply {id} has no handler." : $"The server has sent message {message.cmd}, which nobody knows.");
            return;
        }
        // The UID of a refused login counts as well, since the server expects the one that it sent last.
        if (id == S2CProtocol.S2C_Login) TcpSendBuf.Instance.m_SendPB.UID = message.UID;
        // A request whose reply has no result is refused with a tip that names it. Other messages may have any responseId.
        var isRefusal = id == S2CProtocol.S2C_IcoFrame && message.responseId != 0;
        answered = isRefusal ? message.responseId : message.cmd - Commands.ToReply;
        if (isRefusal) CloseWaiting();
        try
        {
            handler.Receive(AESSecurity.Covers(message.cmd) ? Global.Cipher.AesDecrypt(message.content, Client.AdeKey ?? []) : message.content);
        }
        catch (Exception fault)
        {
            Log.Fault($"{id}, {handler.Name}", fault);
            // The content couldn't be read, so the handler that would have closed the waiting box never ran.
            if (fault is WireException) CloseWaiting();
        }
    }

    /// <summary>
    /// Closes the waiting box if it waits for the answer that is being handled. During the login it stays until the game is entered, since
    /// its timeout is what notices a silent server.
    /// </summary>
    void CloseWaiting()
    {
        if (Client.mGameState != GameState.GameState_Login && MessageBoxManager.Instance.IsAwaited(answered)) UIManager.Instance.CloseUI(UIName.WAITING_UI);
    }

    /// <summary>Shows why the server refused; false when it didn't.</summary>
    static bool IsRefused(string result) => Dialogs.IsRefused(result);

    /// <summary>Binds its method when its first message comes: most kinds of messages never occur in one run of the program.</summary>
    sealed class Handler(object owner, MethodInfo method)
    {
        static readonly MethodInfo decoding = typeof(Handler).GetMethod(nameof(Decoding), BindingFlags.Static | BindingFlags.NonPublic)!;

        ReceiveBuf? receive;

        public string Name => method.Name;

        public ReceiveBuf Receive => receive ??= Bind();

        ReceiveBuf Bind()
        {
            if (method.GetParameters() is [var record])
                return (ReceiveBuf)decoding.MakeGenericMethod(record.ParameterType).Invoke(null, [method, owner])!;
            var handle = method.CreateDelegate<Action>(owner);
            return _ => handle();
        }

        static ReceiveBuf Decoding<T>(MethodInfo method, object owner)
        {
            var handle = method.CreateDelegate<Action<T>>(owner);
            return content => handle(Program.GetInfo<T>(content));
        }
    }
}
