/*
 * Checks which server messages have handlers and how those handlers behave when a message comes at
 * the wrong time or as a refusal. A logged-in headless game receives the messages, and the tests
 * look at open windows, logged problems and the waiting box. Refusals() builds its messages by
 * reflection over the protobuf assembly, so a new answer type joins the tests without a change
 * here. The two tests that use it call LoadWindows() first and send each record through
 * Push(object), which finds the record's type at run time.
 */
using protobuf;
using Veloria.Client;
using Veloria.Protocol;

namespace Veloria.Tests.Client.Handlers;

public sealed class HandlerTableTests : IDisposable
{
    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Every_message_has_a_handler_except_the_three_that_are_never_sent()
    {
        // Commands.Of is asked for every exported type, and only ids from 20,000 up stay. Joined
        // with the enum below, this also checks a record whose id has no name in S2CProtocol.
        var ofRecords = typeof(PBMessage).Assembly.GetExportedTypes().Select(static type => (S2CProtocol)Commands.Of(type)).Where(static id => (int)id >= 20_000);
        // The sequences are compared in order. Enum.GetValues sorts by number, so the expected
        // names have to stand in the order of their ids.
        Assert.Equal(
            [S2CProtocol.S2C_SetHeroFightResponse, S2CProtocol.S2C_ExitResponse, S2CProtocol.S2C_PracticeHomeResponse],
            Enum.GetValues<S2CProtocol>().Union(ofRecords).Where(static id => !TcpReceiveBuf.Instance.Handles(id)));
    }

    /// <summary>As after a connection that broke while the result was on its way, or after the player has left the fight.</summary>
    [Fact]
    public void Fight_results_without_a_running_fight_are_ignored()
    {
        // The variable and the cache share one object, so a handler that counts a daily fight in
        // place shows up in the last assertion.
        var daily = TcpMessageManage.Instance.mDailyDunHomeResponse = new() { last = 3 };
        var before = OpenWindows();
        End<PBEndFightResponse>();
        End<PBDailyDunEndResponse>();
        End<PBBookEndFightResponse>();
        End<PBTowerFightEndResponse>();
        End<PBMysticalEndFightResponse>();
        End<PBIslandEndResponse>();
        End<PBGFightEndResponse>();
        End<PBWBossEndResponse>();
        End<PBSpiritEndFightResponse>();
        End<PBJewelEndFightResponse>();
        End<PBEndPVPFightResponse>();
        Assert.Equal(3, daily.last);

        void End<T>() where T : new()
        {
            game.Push(new T());
            game.Step(2);
            // The type is the same on both sides and only serves to name the message in a failure.
            Assert.Equal((typeof(T), before, GameState.GameState_Room), (typeof(T), OpenWindows(), HeadlessGame.Client.mGameState));
        }

        static string OpenWindows() => string.Join(' ', Screen.OpenWindows.Order());
    }

    /// <summary>All other fields of a refusal are empty: a handler that reads on logs a fault.</summary>
    [Fact]
    public void Every_handler_survives_a_refusal_that_finds_its_window_closed()
    {
        LoadWindows();
        foreach (var refusal in Refusals())
        {
            Push(refusal);
            // Some ask for what they should know, and nobody here answers.
            UIManager.Instance.CloseUI(UIName.WAITING_UI);
        }
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void An_answer_closes_the_waiting_box_of_its_own_request_and_of_no_other()
    {
        const int OtherRequest = 1;
        LoadWindows();
        var closing = 0;
        List<string> leavesOwn = [], closesOther = [];
        foreach (var refusal in Refusals())
        {
            var name = refusal.GetType().Name;
            // Answers that leave even an unassigned box open are skipped. The others are tried
            // twice more: with a box that awaits their own request, whose id is the reply's id
            // minus Commands.ToReply, and with one that awaits a foreign id.
            if (!Closes(refusal)) continue;
            closing++;
            if (!Closes(refusal, TestPlayer.IdOf(refusal) - Commands.ToReply)) leavesOwn.Add(name);
            if (Closes(refusal, OtherRequest)) closesOther.Add(name);
        }
        Assert.Empty(leavesOwn);
        Assert.Equal([nameof(PBActivityAwardResponse)], closesOther); // it can answer the claims of every page
        // Without this bound the test would also pass if no answer closed a box at all, because
        // both lists would stay empty.
        Assert.True(closing > 80, $"Only {closing} answers close a box.");

        // Opens a new box for each call, since the push before may have closed the last one. With
        // null for awaited, the box is tied to no request.
        bool Closes(object refusal, int? awaited = null)
        {
            MessageBoxManager.Instance.OpenWaiting("Wait");
            if (awaited is { } request) MessageBoxManager.Instance.Await(request);
            Push(refusal);
            return !game.Exists("WaitingUI");
        }
    }

    /// <summary>Only in a tip does it say that a request was refused. Another server may number all its messages.</summary>
    [Fact]
    public void An_answer_with_a_responseId_closes_the_waiting_box_of_its_request()
    {
        Dialogs.Ask(static server => server.ReqMailListRequest(0));
        game.Step();
        Assert.True(game.Exists("WaitingUI"));
        // The message is built by hand instead of through game.Push, because responseId belongs to
        // the envelope and not to a record.
        TcpReceiveBuf.Instance.AnalyzeProtocol(new() { cmd = (int)S2CProtocol.S2C_MailListResponse, responseId = 7, content = [] });
        game.Step(2);
        Assert.False(game.Exists("WaitingUI"));
    }

    /// <summary>
    /// Loading reports its end through a callback, so the game has to be stepped until that has
    /// run.
    /// </summary>
    void LoadWindows()
    {
        var windows = new LoadList();
        UIManager.Instance.addDownloadInfo(windows);
        var loaded = false;
        DownloadManager.Instance.StartDownload(windows, () => loaded = true);
        game.StepUntil(() => loaded);
    }

    /// <summary>Every answer that can refuse and has a handler, except the two that end the session.</summary>
    static List<object> Refusals()
    {
        // ToList is needed: a lazy query would create new records on each pass, and the refusal
        // text set below would be lost.
        var replies = typeof(PBMessage).Assembly.GetExportedTypes()
            .Where(static type => type.GetProperty("cmd") != null && type.GetProperty("result")?.PropertyType == typeof(string))
            .Select(static type => Activator.CreateInstance(type)!)
            .Where(static reply => reply is not (PBLoginResponse or PBReLoginResponse))
            .Where(static reply => TcpReceiveBuf.Instance.Handles((S2CProtocol)TestPlayer.IdOf(reply))).ToList();
        Assert.True(replies.Count > 200, $"Only {replies.Count} replies were found.");
        foreach (var reply in replies) reply.GetType().GetProperty("result")!.SetValue(reply, "Not today.");
        return replies;
    }

    /// <summary>
    /// A direct call would take object as the type argument. GetMethod looks up by name alone, so a
    /// second public overload of Push would make it throw.
    /// </summary>
    void Push(object record) => typeof(HeadlessGame).GetMethod(nameof(game.Push))!.MakeGenericMethod(record.GetType()).Invoke(game, [record]);
}
