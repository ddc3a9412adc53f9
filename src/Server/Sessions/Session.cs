using System.Diagnostics.CodeAnalysis;

namespace Veloria.Server;

/// <summary>
/// One connection, and after its login the player behind it. A request is answered by the method Answer that takes it.
/// What it changes is pushed before the reply; a <see cref="Refusal"/> becomes the reply's text.
/// </summary>
sealed partial class Session(GameServer server, IWireConnection connection)
{
    const int LoginCommand = 10001, ReLoginCommand = 10021;

    /// <summary>A login is short, and a stranger's connection must not be able to take up memory.</summary>
    const int MaxFrameBeforeLogin = 4 << 10;

    static readonly Action<Session>[] dayOverHooks = Hooks<OnDayOverAttribute>.InOrder<Action<Session>>(typeof(Session));
    static readonly Action<Session>[] elapsedTimeHooks = Hooks<OnElapsedTimeAttribute>.InOrder<Action<Session>>(typeof(Session));
    static readonly Action<Session>[] leftHooks = Hooks<OnLeftAttribute>.InOrder<Action<Session>>(typeof(Session));

    readonly string id = Guid.NewGuid().ToString("N");
    readonly AESSecurity cipher = new(source => SessionKey.Derive(source, FontInfoTable.Instance.getFont(SessionKey.TextId)));
    FrameReader? reader;
    IDisposable? waitForLogin;
    Player? player;
    string token = "";

    /// <summary>Set by an answer whose reply the client needs before it hears of changed heroes and paid orders: they are pushed after it.</summary>
    bool replyGoesFirst;

    /// <summary>Only requests of those who have logged in are answered.</summary>
    Player Player => player ?? throw new InvalidOperationException("Nobody has logged in here.");

    [MemberNotNullWhen(true, nameof(player))]
    bool IsLoggedIn => player != null;

    public bool Serves(Player other) => player == other;

    public void Listen()
    {
        reader = new(FrameDirection.ToServer, Receive) { MaxBodyLength = MaxFrameBeforeLogin };
        waitForLogin = server.BeforeLogin.Add(Close);
        connection.Listen(reader.Read, fault =>
        {
            if (fault is WireException) server.PeerLog.Write("connection", $"A connection was dropped: {fault.Message}");
            End();
        });
    }

    public void Close()
    {
        connection.Close();
        End();
    }

    void End()
    {
        waitForLogin?.Dispose();
        server.Remove(this);
    }

    public void PlayerLeft()
    {
        if (IsLoggedIn) Array.ForEach(leftHooks, hook => hook(this));
    }

    void Receive(byte[] frame)
    {
        var message = Program.GetInfo<PBMessage>(frame);
        server.Run(() => Receive(message));
    }

    // Bytes that make no sense go on as a WireException and end the connection; a fault of ours ends only the request.
    void Receive(PBMessage message)
    {
        if (!connection.IsOpen) return; // closed while this message waited
        if (!IsLoggedIn && message.cmd is not (LoginCommand or ReLoginCommand))
            throw new WireException($"Message {message.cmd} came before the login");
        var content = message.content;
        try
        {
            if (AESSecurity.Covers(message.cmd)) content = cipher.AesDecrypt(content, server.KeySource);
            Dispatch(message.cmd, content);
        }
        // Enciphered for this server before it was started again. An enciphered answer couldn't be read there either.
        catch (WireException) when (message.cmd == ReLoginCommand)
        {
            Send(new PBMaintainNotice { info = LoginExpired, stop = 1 });
            Close();
        }
        catch (Exception fault) when (fault is not WireException)
        {
            server.PeerLog.Write(Answers.Describe(message.cmd), $"{Answers.Describe(message.cmd)} failed: {fault}");
            // Nothing is pushed here, since the fault may lie in a push.
            Refuse(message.cmd, "The server has stumbled over this. Its log says why.");
        }
        finally { replyGoesFirst = false; }
        server.PushChangesToOthers(this);
    }

    void Dispatch(int command, byte[] content)
    {
        try
        {
            if (IsLoggedIn && ApplyElapsedTime()) Send(new PBRefreshNotice { type = (int)RefreshNotice.NOTICE_0AM, time = server.Now });
            if (Answers.Find(command) is not { } answer)
            {
                server.PeerLog.Write("unknown request", $"{Answers.Describe(command)} has no answer.");
                throw new Refusal("This server does not know that request.");
            }
            answer(this, content);
        }
        catch (Refusal refusal)
        {
            replyGoesFirst = false;
            PushChanges();
            Refuse(command, refusal.Message);
        }
    }

    /// <summary>Catches up with the clock; true when a new day has begun.</summary>
    bool ApplyElapsedTime()
    {
        server.CatchUp();
        Player.Regenerate(server.Now);
        if (Player.Day.Date != server.Today) Array.ForEach(dayOverHooks, hook => hook(this));
        var isNewDay = Player.BeginDay(server.Today);
        if (Player.DoneToday(Deed.Login) == 0) Player.Did(Deed.Login);
        foreach (var hook in elapsedTimeHooks) hook(this);
        return isNewDay;
    }

    public void Reply<T>(T reply)
    {
        // A client can't take pushes before its login is answered.
        var isLogin = reply is PBLoginResponse;
        if (!isLogin) PushChanges();
        Send(reply);
        if (!isLogin && !replyGoesFirst) return;
        replyGoesFirst = false;
        PushChanges();
    }

    // An empty reply without a result would pass for a success. Then a tip goes in its place, marked as the end of the request.
    void Refuse(int command, string reason)
    {
        if (Answers.Refuse(command, reason) is { } reply) Send(command + Commands.ToReply, Program.SetInfo(reply));
        else Send(Commands.Of<PBIconFrame>(), Program.SetInfo(new PBIconFrame { content = reason }), refused: command);
    }

    /// <summary>Shows the player a line of text.</summary>
    void SendTip(string text) => Send(new PBIconFrame { content = text });

    public void Send<T>(T record) => Send(Commands.Of<T>(), Program.SetInfo(record));

    void Send(int command, byte[] content, int refused = 0)
    {
        if (muted) return;
        if (AESSecurity.Covers(command)) content = cipher.AesEncrypt(content, server.KeySource);
        connection.Send(Frame.Write(FrameDirection.ToClient, new() { cmd = command, UID = id, content = content, responseId = refused }));
    }
}
