using protobuf;
using Veloria.Client;
using Veloria.Protocol;

namespace Veloria.Tests.Client.Handlers;

public sealed class HandlerTableTests : IDisposable
{
    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Every_message_has_a_handler_except_the_three_that_are_never_sent() => Assert.Equal(
        [S2CProtocol.S2C_SetHeroFightResponse, S2CProtocol.S2C_ExitResponse, S2CProtocol.S2C_PracticeHomeResponse],
        Enum.GetValues<S2CProtocol>().Where(static id => !TcpReceiveBuf.Instance.Handles(id)));

    /// <summary>As after a connection that broke while the result was on its way, or after the player has left the fight.</summary>
    [Fact]
    public void A_fights_end_that_nobody_waits_for_leaves_the_player_in_peace()
    {
        var daily = TcpMessageManage.Instance.mDailyDunHomeResponse = new() { last = 3 };
        var before = OpenWindows();
        End<PBEndFightResponse>();
        End<PBDailyDunEndResponse>();
        End<PBBookEndFightResponse>();
        End<PBTowerFightEndResponse>();
        End<PBMysticalEndFightResponse>();
        End<PBIslandEndResponse>();
        End<PBWBossEndResponse>();
        End<PBSpiritEndFightResponse>();
        End<PBJewelEndFightResponse>();
        End<PBEndPVPFightResponse>();
        Assert.Equal(3, daily.last);

        void End<T>() where T : new()
        {
            game.Push(new T());
            game.Step(2);
            Assert.Equal((typeof(T), before, GameState.GameState_Room), (typeof(T), OpenWindows(), HeadlessGame.Client.mGameState));
        }

        static string OpenWindows() => string.Join(' ', Screen.OpenWindows.Order());
    }

    /// <summary>All other fields of a refusal are empty: a handler that reads on logs a fault.</summary>
    [Fact]
    public void Every_handler_survives_a_refusal_that_finds_its_window_closed()
    {
        var windows = new LoadList();
        UIManager.Instance.addDownloadInfo(windows);
        var loaded = false;
        DownloadManager.Instance.StartDownload(windows, () => loaded = true);
        game.StepUntil(() => loaded);
        var replies = typeof(PBMessage).Assembly.GetExportedTypes()
            .Where(static type => type.GetProperty("cmd") != null && type.GetProperty("result")?.PropertyType == typeof(string))
            .Select(static type => Activator.CreateInstance(type)!)
            // These two end the session.
            .Where(static reply => reply is not (PBLoginResponse or PBReLoginResponse))
            .Where(static reply => TcpReceiveBuf.Instance.Handles((S2CProtocol)TestPlayer.IdOf(reply))).ToList();
        Assert.True(replies.Count > 200, $"Only {replies.Count} replies were found.");

        foreach (var reply in replies)
        {
            reply.GetType().GetProperty("result")!.SetValue(reply, "Not today.");
            typeof(HeadlessGame).GetMethod(nameof(game.Push))!.MakeGenericMethod(reply.GetType()).Invoke(game, [reply]);
        }

        Assert.Empty(game.Problems);
    }
}
