using System.Diagnostics.CodeAnalysis;

namespace Veloria.Server;

/// <summary>
/// One connection, and after its login the player behind it. A request is answered by the method Answer that takes it.
/// What it changes is pushed before the reply; a <see cref="Refusal"/> becomes the reply's text.
/// </summary>
sealed partial class Session(GameServer server, IWireConnection connection)
{
    const int Login = 10001, Renewal = 10021;

    readonly string id = Guid.NewGuid().ToString("N");
    readonly AESSecurity cipher = new(source => SessionKey.Derive(source, FontInfoTable.Instance.getFont(SessionKey.TextId)));
    Player? player;
    string token = "";

    /// <summary>Only requests of those who have logged in are answered.</summary>
    Player Player => player ?? throw new InvalidOperationException("Nobody has logged in here.");

    [MemberNotNullWhen(true, nameof(player))]
    bool IsLoggedIn => player != null;

    public bool Serves(Player other) => player == other;

    public void Listen() => connection.Listen(new FrameReader(FrameDirection.ToServer, Take).Read, fault =>
    {
        if (fault is WireException) server.Options.Log($"A connection was dropped: {fault.Message}");
        server.Forget(this);
    });

    public void Close()
    {
        connection.Close();
        server.Forget(this);
    }

    void Take(byte[] frame)
    {
        var message = Program.GetInfo<PBMessage>(frame);
        server.Run(() => Take(message));
    }

    // Bytes that make no sense go on as a WireException and end the connection; a fault of ours ends only the request.
    void Take(PBMessage message)
    {
        if (!connection.IsOpen) return; // closed while this message waited
        if (!IsLoggedIn && message.cmd is not (Login or Renewal)) throw new WireException($"Message {message.cmd} came before the login");
        var content = AESSecurity.Covers(message.cmd) ? cipher.AesDecrypt(message.content, server.KeySource) : message.content;
        try
        {
            if (IsLoggedIn) Wake();
            if (Answers.Find(message.cmd) is { } answer) answer(this, content);
            else Refuse(message.cmd, "This part of Veloria is still being built. Come back later!");
        }
        catch (Refusal refusal)
        {
            Refuse(message.cmd, refusal.Message);
        }
        catch (Exception fault) when (fault is not WireException)
        {
            server.Options.Log($"Message {message.cmd} failed: {fault}");
            Refuse(message.cmd, "The server has stumbled over this. Its log says why.");
        }
    }

    /// <summary>What the clock has brought since the last request.</summary>
    void Wake()
    {
        Player.Rest(server.Now);
        if (!Player.BeginDay(server.Today)) return;
        Send(new PBRefreshNotice { time = server.Now });
    }

    void Refuse(int command, string reason)
    {
        if (IsLoggedIn) Tell();
        if (Answers.Refuse(command, reason) is { } reply) Send(command + Answers.ToReply, Program.SetInfo(reply));
    }

    public void Send<T>(T record) => Send(Answers.CommandOf<T>(), Program.SetInfo(record));

    void Send(int command, byte[] content)
    {
        if (AESSecurity.Covers(command)) content = cipher.AesEncrypt(content, server.KeySource);
        connection.Send(Frame.Write(FrameDirection.ToClient, new() { cmd = command, UID = id, content = content }));
    }
}
