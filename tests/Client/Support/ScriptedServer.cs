using protobuf;
using Veloria.Client;
using Veloria.Protocol;

namespace Veloria.Tests.Client.Support;

/// <summary>
/// The other end of the connection. It answers the requests that a test has given it an answer for and keeps silent on
/// all others. What an answer pushes arrives before it.
/// </summary>
public sealed class ScriptedServer
{
    readonly Dictionary<int, Action<byte[]>> answers = [];
    readonly List<PBMessage> requests = [];
    IWireConnection? line;

    /// <summary>The ids of all requests since the last <see cref="Forget"/>.</summary>
    public List<int> Commands => requests.ConvertAll(request => request.cmd);

    public void Forget() => requests.Clear();

    /// <summary>The requests of one kind, oldest first.</summary>
    public List<TRequest> Sent<TRequest>() where TRequest : new()
    {
        var cmd = IdOf<TRequest>();
        return [.. requests.Where(request => request.cmd == cmd).Select(request => Program.GetInfo<TRequest>(request.content))];
    }

    /// <summary>Says how to answer one kind of request from now on.</summary>
    public void Answer<TRequest, TReply>(Func<TRequest, TReply> answer) where TRequest : new() where TReply : new() =>
        answers[IdOf<TRequest>()] = content => Push(answer(Program.GetInfo<TRequest>(content)));

    /// <summary>Sends a record by itself.</summary>
    public void Push<TRecord>(TRecord record) where TRecord : new()
    {
        var cmd = IdOf<TRecord>();
        var content = Program.SetInfo(record);
        Send(cmd, AESSecurity.Covers(cmd) ? Global.Cipher.AesEncrypt(content, GameClient.Instance.AdeKey!) : content);
    }

    /// <summary>Sends any bytes as the content of a message.</summary>
    public void Send(int cmd, params byte[] content) =>
        line!.Send(Frame.Write(FrameDirection.ToClient, new PBMessage { cmd = cmd, UID = "session", content = content }));

    public void HangUp() => line!.Close();

    /// <summary>The client's end of a new connection.</summary>
    public IWireConnection Open()
    {
        var (client, server) = MemoryConnection.Pair();
        line = server;
        server.Listen(new FrameReader(FrameDirection.ToServer, Take).Read, _ => { });
        return client;
    }

    void Take(byte[] frame)
    {
        var request = Program.GetInfo<PBMessage>(frame);
        if (AESSecurity.Covers(request.cmd)) request.content = Global.Cipher.AesDecrypt(request.content, GameClient.Instance.AdeKey!);
        requests.Add(request);
        if (answers.TryGetValue(request.cmd, out var answer)) answer(request.content);
    }

    public static int IdOf<TRecord>() where TRecord : new() => TestPlayer.IdOf(new TRecord());
}
