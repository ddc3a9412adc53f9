using System.ComponentModel;
using System.Reflection;
using protobuf;
using Veloria.Protocol;

namespace Veloria.Tests;

/// <summary>Speaks to the server as the client does: in bytes, over a connection.</summary>
public sealed class TestPlayer
{
    readonly GameServer server;
    readonly AESSecurity cipher;
    readonly List<PBMessage> inbox = [];
    IWireConnection? connection;

    public TestPlayer(GameServer server, Registry tables, string account, string password = "secret")
    {
        this.server = server;
        string text;
        using (Registry.Enter(tables)) text = FontInfoTable.Instance.getFont(SessionKey.TextId);
        cipher = new(source => SessionKey.Derive(source, text));
        var login = AskGateway<PBPreLoginResponse>(server, 102, new PBPreLoginRequest { account = account, pwd = password });
        if (login.result != "") throw new InvalidOperationException(login.result);
        Ticket = AskGateway<PBPreVerifyResponse>(server, 105, new PBPreVerifyRequest { uid = account, token = login.token });
        if (Ticket.error != 0) throw new InvalidOperationException(Ticket.info);
        Token = Ticket.info;
        Connect();
    }

    /// <summary>What the gateway has handed out for the game server.</summary>
    public PBPreVerifyResponse Ticket { get; }

    public string Token { get; set; }

    public bool IsConnected => connection!.IsOpen;

    public string Pid { get; private set; } = "";

    /// <summary>Everything that has come since the last request was sent.</summary>
    public IReadOnlyList<int> ReceivedIds => [.. inbox.Select(message => message.cmd)];

    /// <summary>Connects, in place of a connection that is then lost.</summary>
    public void Connect()
    {
        connection?.Close();
        (connection, var end) = MemoryConnection.Pair();
        connection.Listen(new FrameReader(FrameDirection.ToClient, frame => inbox.Add(Program.GetInfo<PBMessage>(frame))).Read, _ => { });
        server.Accept(end);
    }

    public PBLoginResponse LogIn()
    {
        var reply = Ask<PBLoginResponse>(new PBLoginRequest { token = Token, account = Ticket.account });
        Pid = reply.info?.pid ?? "";
        return reply;
    }

    /// <summary>Sends a request and hands over the one reply of this kind.</summary>
    public T Ask<T>(object request)
    {
        Send(request);
        return Received<T>() ?? throw new InvalidOperationException($"No {typeof(T).Name}, but {string.Join(", ", ReceivedIds)}");
    }

    /// <summary>Sends a request and gives the text of its refusal; empty when it was accepted.</summary>
    public string ResultOf(object request)
    {
        Send(request);
        if (inbox.Exists(message => message.responseId == IdOf(request))) return Received<PBIconFrame>()!.content;
        var reply = Reply(IdOf(request) + Commands.ToReply);
        return (string?)reply.GetType().GetProperty("result")?.GetValue(reply) ?? "";
    }

    public void Send(object request)
    {
        inbox.Clear();
        var command = IdOf(request);
        var content = Program.SetInfo(request);
        if (AESSecurity.Covers(command)) content = cipher.AesEncrypt(content, Ticket.stat);
        connection!.Send(Frame.Write(FrameDirection.ToServer, new() { cmd = command, content = content }));
    }

    /// <summary>What the server has said of this kind since the last request; null for nothing.</summary>
    public T? Received<T>()
    {
        var command = IdOf(Activator.CreateInstance<T>()!);
        if (inbox.Find(message => message.cmd == command) is not { } message) return default;
        return Program.GetInfo<T>(AESSecurity.Covers(command) ? cipher.AesDecrypt(message.content, Ticket.stat) : message.content);
    }

    /// <summary>The reply with this command id, whatever its record.</summary>
    public object Reply(int command)
    {
        var type = typeof(PBMessage).Assembly.GetTypes().Single(type =>
            type.Namespace == nameof(protobuf) && type.GetProperty("cmd")?.GetCustomAttribute<DefaultValueAttribute>()?.Value is int id && id == command);
        return typeof(TestPlayer).GetMethod(nameof(Received))!.MakeGenericMethod(type).Invoke(this, null)
            ?? throw new InvalidOperationException($"No {type.Name}, but {string.Join(", ", ReceivedIds)}");
    }

    public void SendBytes(byte[] bytes) => connection!.Send(bytes);

    /// <summary>A record's message id is the default of its cmd.</summary>
    public static int IdOf(object record) => (int)record.GetType().GetProperty("cmd")!.GetValue(record)!;

    public static T AskGateway<T>(GameServer server, int command, object request)
    {
        var reply = Program.GetInfo<PBMessage>(server.Exchange(Program.SetInfo(new PBMessage { cmd = command, content = Program.SetInfo(request) })));
        if (reply.cmd != command + 100) throw new InvalidOperationException($"Message {command} was answered with {reply.cmd}");
        return Program.GetInfo<T>(reply.content);
    }
}
