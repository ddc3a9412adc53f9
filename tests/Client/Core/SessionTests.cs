using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Protocol;

namespace Veloria.Tests.Client.Core;

/// <summary>What keeps a session alive, brings it back and ends it.</summary>
public sealed class SessionTests : CoreTest
{
    const int Ping = 10011, Reward = 10606, ReLogin = 10021;

    static MessageBoxManager Boxes => MessageBoxManager.Instance;

    public SessionTests()
    {
        AddTexts((143, "Lost"), (144, "Again"));
        Client.mLoginGameInfo = new() { host = "game", port = 7 };
        // Nothing is missing, so that nothing is asked for.
        Client.PlayerInfo.vim = 30;
        Client.PlayerInfo.bosscount = 10;
    }

    [Fact]
    public void A_ping_goes_out_every_1201_steps_while_the_connection_works()
    {
        Connect();
        Steps(1200);
        Assert.Empty(Sent);
        Steps(1);
        Assert.Equal([Ping], Sent);
        Connection.CurNetState = eNetState.net_none;
        Steps(500);
        Connection.CurNetState = eNetState.net_working;
        Steps(1200);
        Assert.Empty(Sent);
        Steps(1);
        Assert.Equal([Ping], Sent);
    }

    [Fact]
    public void Rewards_are_asked_for_every_100_steps_until_they_are_given()
    {
        Connect();
        Client.FBShare = Client.FBLike = Client.BindAccount = true;
        Steps(99);
        Assert.Empty(Sent);
        Steps(1);
        Assert.Equal([0, 1, 2], Messages.Select(message => Content<PBShareGetAwardRequest>(message).type));
        Frames.Clear();
        Client.FBShare = Client.BindAccount = false;
        Steps(100);
        Assert.Equal([Reward], Sent);
    }

    [Fact]
    public void After_a_drop_the_session_is_renewed_before_anything_else()
    {
        LogWatch.Expect("dropped");
        Connect().Close();
        var (client, server) = MemoryConnection.Pair();
        server.Listen(new FrameReader(FrameDirection.ToServer, Frames.Add).Read, _ => { });
        var address = "";
        Connection.Connector = (host, port) =>
        {
            address = $"{host}:{port}";
            return Task.FromResult(client);
        };
        Client.mSendPingTime = 1200;
        Client.mSysTime = 5;

        Connection.AnalyzeProtocol();
        Steps(1);
        Assert.Equal(("game:7", KeyText, 0L), (address, Boxes.mWaitingInfo, Client.mSysTime));

        Connection.AnalyzeProtocol();
        TcpSendBuf.Instance.SendPing(); // a window needn't wait for the next step
        Steps(2);
        Assert.Equal([ReLogin, Ping], Sent);
        Assert.False(Client.mReLogin);
    }

    [Fact]
    public void After_a_failed_session_renewal_the_player_is_asked_before_the_next_attempt()
    {
        Connect();
        Client.FBShare = true;
        Client.mReLogin = true;
        Steps(200);
        Assert.Equal([ReLogin], Sent); // before the answer it would take nothing else
        Connection.NetDrop();
        Steps(5);
        Assert.Equal((eNetState.net_none, "Lost"), (Connection.CurNetState, Boxes.mMessageInfo));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_second_drop_asks_the_player_once(bool again)
    {
        LogWatch.Expect("dropped");
        Connect();
        var attempts = 0;
        Connection.Connector = (_, _) =>
        {
            attempts++;
            return Task.FromException<IWireConnection>(new TimeoutException());
        };
        Connection.NetDrop();
        Steps(1);
        Connection.AnalyzeProtocol();
        Steps(1);
        Assert.Equal(("Lost", "Again", MessageBoxType.MessageBox_SystemOkNO), (Boxes.mMessageInfo, Boxes.mMessageOKInfo, Boxes.mMessageBoxType));
        Run(1);
        Boxes.mMessageInfo = "";
        Steps(5);
        Assert.Equal(("", 1), (Boxes.mMessageInfo, attempts));

        Boxes.mMessageCallBack!(again);
        Steps(1);
        Assert.Equal((again ? GameState.GameState_Room : GameState.GameState_Login, again ? 2 : 1), (Client.mGameState, attempts));
    }

    [Theory]
    [InlineData(true, "Closing")]
    [InlineData(false, "Lost")]
    public void What_the_session_hangs_on_comes_back_until_it_is_answered(bool isOver, string text)
    {
        Connect();
        if (isOver) Client.LeaveWith(text);
        else
        {
            Client.mReLogin = true;
            Connection.NetDrop();
            Steps(1);
        }
        Dialogs.Confirm("Buy?", () => { });
        Steps(1);
        Assert.Equal(text, Boxes.mMessageInfo);
        Run(1);
        UIManager.Instance.CloseAllUI();
        Steps(1);
        Assert.True(UIManager.Instance.isOpenWindow("MessageBoxUI"));
        Boxes.mMessageCallBack!(false);
        Steps(1);
        Assert.Equal((GameState.GameState_Login, false), (Client.mGameState, UIManager.Instance.isOpenWindow("MessageBoxUI")));
    }

    [Fact]
    public void Connection_dropped_at_the_login_window_is_not_renewed()
    {
        Connect();
        Client.mGameState = GameState.GameState_Login;
        Connection.NetDrop();
        Steps(2);
        Assert.Equal((eNetState.net_none, false), (Connection.CurNetState, Client.mReLogin));
    }

    [Fact]
    public void Back_at_the_login_nothing_of_the_last_player_is_left()
    {
        var server = Connect();
        new SceneObject("Start").Add<DownloadManager>();
        UIManager.Instance.OpenUI("MainUI");
        Run(1);
        Client.mItemRedList.Add(1);
        Client.friendsList.Add(new());
        Client.mReLogin = Client.bSweep = true;
        Client.TcpMessage.mMailList = new();
        Client.AddPointResponse(new() { type = 0, nextTime = Client.GetSynNowTime() + 60_000, interval = 60_000 });
        World.Time.Scale = 2;

        Client.BackToLogin();
        Run(1);

        Assert.False(server.IsOpen);
        Assert.Equal((false, true), (UIManager.Instance.isOpenWindow("MainUI"), UIManager.Instance.isOpenWindow("LoginUI")));
        Assert.Equal((0, 0, 0L, 1f), (Client.mItemRedList.Count, Client.friendsList.Count, Client.power_renewNext, World.Time.Scale));
        Assert.False(Client.mReLogin || Client.bSweep);
        Assert.Null(Client.TcpMessage.mMailList);
    }
}
