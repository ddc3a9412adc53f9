using protobuf;
using Veloria.Client;

namespace Veloria.Tests.Client.Handlers;

public sealed class DispatchTests : IDisposable
{
    const int MailList = 20601, ReLogin = 20021, HeroList = 20002;

    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    public void Dispose() => game.Dispose();

    /// <summary>Whether messages still arrive.</summary>
    bool Works()
    {
        HeadlessGame.Client.mSysTime = 0;
        game.Server.Push(new PBPingResponse { system_time = 77 });
        game.Step();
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
        for (var i = 0; i < 3; i++) game.Server.Send(cmd, 0x12, 0x7f, 0x01);
        game.Step(3);
        Assert.Single(game.Problems, line => line.StartsWith(name, StringComparison.Ordinal));
        Assert.True(Works());
    }

    [Fact]
    public void A_handler_that_fails_is_logged_by_name_and_the_next_message_is_answered()
    {
        HeadlessGame.Client.m_PlayerInfo = null;
        game.Server.Push(new PBHeroesResponse());
        game.Step();
        Assert.Contains(game.Problems, line => line.StartsWith("S2C_HeroList, ReceiveHeroList", StringComparison.Ordinal));
        Assert.True(Works());
    }

    [Fact]
    public void Only_an_id_that_nobody_knows_is_told_to_the_developer()
    {
        game.Problems.Clear();
        foreach (var cmd in (int[])[20003, 20010, 21202, 30000, 30000]) game.Server.Send(cmd);
        game.Step(5);
        Assert.Contains("30000", Assert.Single(game.Problems));
        Assert.True(Works());
    }
}
