using System.Reflection;

namespace Veloria.Client;

/// <summary>Names the message that a handler answers.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ReceivesAttribute(S2CProtocol id) : Attribute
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

    readonly Dictionary<S2CProtocol, ReceiveBuf> mReceiveBufs = [];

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
            if (Delegate.CreateDelegate(typeof(ReceiveBuf), handlers, method, throwOnBindFailure: false) is not ReceiveBuf handler)
                Log.Error($"{method.Name} can't answer {message.Id}: a handler isn't static and takes the content as byte[].");
            else if (!mReceiveBufs.TryAdd(message.Id, handler))
                Log.Error($"{method.Name} can't answer {message.Id}: {mReceiveBufs[message.Id].Method.Name} does.");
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
        if (!mReceiveBufs.TryGetValue(id, out var handler))
        {
            Log.WarnOnce(Enum.IsDefined(id) ? $"Reply {id} has no handler." : $"The server has sent message {message.cmd}, which nobody knows.");
            return;
        }
        // Also from a refused login: the server goes by what it said last.
        if (id == S2CProtocol.S2C_Login) TcpSendBuf.Instance.m_SendPB.UID = message.UID;
        // A request whose reply has no result is refused with a tip that names it.
        if (id == S2CProtocol.S2C_IcoFrame && message.responseId != 0) CloseWaiting();
        try
        {
            handler(AESSecurity.Covers(message.cmd) ? Global.Cipher.AesDecrypt(message.content, Client.AdeKey ?? []) : message.content);
        }
        catch (Exception fault) { Log.Fault($"{id}, {handler.Method.Name}", fault); }
    }

    /// <summary>The answer is there. On the way in the box stays until the game is entered: only it notices a server that falls silent.</summary>
    static void CloseWaiting()
    {
        if (Client.mGameState != GameState.GameState_Login) UIManager.Instance.CloseUI(UIName.WAITING_UI);
    }

    /// <summary>Shows why the server refused; false when it didn't.</summary>
    static bool IsRefused(string result) => Dialogs.IsRefused(result);
}
