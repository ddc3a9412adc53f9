using protobuf;
using Veloria.Client;
using Veloria.Protocol;

namespace Veloria.Tests.Client.Handlers;

public sealed class DispatchTests : IDisposable
{
    const int MailList = 20601, ReLogin = 20021;

    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    public void Dispose() => game.Dispose();

    /// <summary>Whether messages still arrive.</summary>
    bool Works()
    {
        HeadlessGame.Client.mSysTime = 0;
        game.Push(new PBPingResponse { system_time = 77 });
        return HeadlessGame.Client.mSysTime == 77;
    }

    [Fact]
    public void A_refusal_shows_the_servers_words_and_changes_nothing()
    {
        MessageBoxManager.Instance.OpenWaiting("Wait");
        game.Server.Push(new PBMailListResponse { result = "The post is [late]." });
        game.Step(2);
        Assert.Equal("The post is [late].", game.TextOf("ShowTipsUI/mTips"));
        Assert.False(game.Exists("WaitingUI"));
        Assert.Null(TcpMessageManage.Instance.mMailList);
    }

    [Theory]
    [InlineData(MailList, "S2C_MailListResponse, ReceiveMailListResponse")] // a record that breaks off
    [InlineData(ReLogin, "S2C_ReLoginResponse, ReceiveReLoginResponse")]    // not enciphered with the session's key
    public void A_damaged_message_is_logged_once_by_name_and_costs_only_itself(int cmd, string name)
    {
        LogWatch.Allow("WireException: 3");
        for (var i = 0; i < 3; i++) game.Server.Send(cmd, 0x12, 0x7f, 0x01);
        game.Step(3);
        Assert.Single(game.Problems, line => line.StartsWith(name, StringComparison.Ordinal));
        Assert.True(Works());
    }

    [Fact]
    public void A_handler_that_fails_is_logged_by_name_and_the_next_message_is_answered()
    {
        LogWatch.Expect("ReceiveVIPRechargeResponse: NullReferenceException", "GameClient.FixedStep: NullReferenceException");
        HeadlessGame.Client.m_PlayerInfo = null;
        game.Push(new PBVIPRechargeResponse());
        Assert.Contains(game.Problems, line => line.StartsWith("S2C_VIPRechargeResponse, ReceiveVIPRechargeResponse", StringComparison.Ordinal));
        Assert.True(Works());
    }

    [Fact]
    public void A_message_without_a_handler_is_logged_once()
    {
        game.Problems.Clear();
        LogWatch.Expect("Reply S2C_ExitResponse has no handler", "message 30000, which nobody knows");
        foreach (var cmd in (int[])[20010, 20010, 30000, 30000]) game.Server.Send(cmd);
        game.Step(5);
        Assert.Equal(2, game.Problems.Count);
        Assert.True(Works());
    }

    sealed class Handlers
    {
        public List<int> Heard { get; } = [];

        [Receives] public static void IsStatic(PBSetHeroFightResponse reply) => Assert.Null(reply);
        [Receives(S2CProtocol.S2C_ExitResponse)] public void TakesBytes(byte[] content) => Heard.Add(content.Length);
        [Receives] public void NamesNoMessage() => Heard.Add(0);
        [Receives] public void ComesSecond(PBLoginResponse reply) => Heard.Add(reply.cmd);
        [Receives(S2CProtocol.S2C_PracticeHomeResponse)] public void Fits() => Heard.Add(1);
    }

    [Fact]
    public void A_handler_that_cant_be_used_is_named_and_costs_no_other_message()
    {
        string[] useless = ["IsStatic", "TakesBytes", "NamesNoMessage", "ComesSecond"];
        LogWatch.Expect([.. useless.Select(static name => $"{name} can't answer")]);
        var handlers = new Handlers();
        TcpReceiveBuf.Instance.setEvent(handlers);
        foreach (var name in useless) Assert.Single(game.Problems, line => line.StartsWith(name, StringComparison.Ordinal));
        game.Server.Send((int)S2CProtocol.S2C_PracticeHomeResponse, 1, 2, 3);
        game.Step(2);
        Assert.Equal([1], handlers.Heard);
        Assert.True(Works());
    }
}
