using Veloria.Client;

namespace Veloria.Tests.Client.Login;

/// <summary>From the account to the home screen, with the server that comes with the game.</summary>
public sealed class LoginEndToEndTests : IDisposable
{
    static readonly string[] trouble = ["No answer from the server. Please try again.", "Reconnecting...", "The connection is gone. Shall we try again?"];

    readonly HeadlessGame game = HeadlessGame.BeforeServer();
    readonly HashSet<string> read = [];

    static GameClient Client => GameClient.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Login_succeeds_after_a_notice_wherever_the_connection_breaks()
    {
        LogWatch.Expect("dropped", "The gateway has not answered", "can't be fetched");
        UIManager.Instance.OpenUI("LoginUI");
        for (var arrived = 0; ; arrived++)
        {
            game.Network.MessagesLeft = arrived;
            GoHome($"ann{arrived}");
            if (game.Network.MessagesLeft != null)
            {
                // The whole road was shorter than that: no step of it is left.
                Assert.True(arrived > 50, $"A login of {arrived} messages can't be all of it.");
                return;
            }
            Client.LogOut();
        }
    }

    [Fact]
    public void Login_obstacles_are_shown_and_the_next_attempt_succeeds()
    {
        LogWatch.Expect("dropped", "The gateway has not answered");
        UIManager.Instance.OpenUI("LoginUI");
        GoHome("ann");
        Client.LogOut();
        GoHome("ann", "wrong", until: "This isn't ann's password. Forgotten? See README.");
        GoHome("bob", called: "ann", until: "Somebody else goes by this name.");
        GoHome("bob");

        game.StopServer();
        game.Network.CutConnections();
        GoHome("bob", until: "The connection is gone. Shall we try again?");
        game.Press("1NOBtn");
        GoHome("bob", until: "No answer from the server. Please try again.");
        game.StartServer();
        GoHome("bob");
    }

    /// <summary>Its keys are new, so it can't read what the client sends to renew the session.</summary>
    [Fact]
    public void Server_that_was_started_again_sends_its_players_to_the_login_and_lets_them_in()
    {
        LogWatch.Expect("dropped: broken");
        UIManager.Instance.OpenUI("LoginUI");
        GoHome("ann");
        game.Network.CutConnections();
        game.StopServer();
        game.StartServer();
        GoHome("ann", until: "Your login has run out. Please log in again.");
        GoHome("ann");
    }

    [Theory]
    [InlineData(false, "The saved game was damaged. You go on from its last good copy")]
    [InlineData(true, "The saved game was damaged, and no copy of it can be read")]
    public void Damaged_saved_game_is_reported_and_the_game_goes_on(bool copiesToo, string told)
    {
        LogWatch.Expect("is damaged");
        UIManager.Instance.OpenUI("LoginUI");
        GoHome("ann");
        Client.LogOut();
        game.StopServer();
        game.StartServer();
        GoHome("ann");
        // Another save leaves the last one as its copy.
        TcpSendBuf.Instance.ChangeSignRequest("Tea!");
        game.Step(2);
        Client.LogOut();
        game.StopServer();
        foreach (var file in game.SavedFiles(copiesToo)) File.WriteAllText(file, "{");
        game.StartServer();
        GoHome("ann");
        Assert.Contains(read, text => text.StartsWith(told, StringComparison.Ordinal));
        Assert.Equal(copiesToo, read.Contains("That's me!"));
    }

    /// <summary>Presses what anybody would press who wants to get home, and notes what there is to read on the way.</summary>
    /// <param name="until">Stops where this can be read, before the next button.</param>
    void GoHome(string name, string password = "secret", string? called = null, string? until = null)
    {
        read.Clear();
        for (int looks = 0, home = 0; home < 10; looks++)
        {
            Assert.True(looks < 500, $"{name} doesn't come home. On screen: {string.Join(" | ", game.Texts)}. Log: {string.Join('\n', game.Problems)}");
            game.Step(4);
            read.UnionWith(game.Texts);
            // It stays broken until the player knows.
            if (read.Overlaps(trouble)) game.Network.IsDown = false;
            home = IsHome ? home + 1 : 0;
            if (until != null && read.Contains(until)) return;
            if (Next(name, password, called ?? name) is { } button) game.Press(button);
        }
        Assert.Equal(name, Client.PlayerInfo.nick_name);
    }

    bool IsHome => game.Exists("MainBtnUI") && !game.Exists("WaitingUI") && !Client.mReLogin && TcpConnect.Instance.CurNetState == eNetState.net_working;

    static string? Next(string name, string password, string called)
    {
        var button = Array.Find(["OKBtn", "ClostNoteBtn", "LoginBtn", "StartBtn", "ReqName", "NextBG"], static name => Screen.Reachable(name) != null);
        if (button == "LoginBtn") (LoginUI.Instance.AccountInput.text, LoginUI.Instance.PasswordInput.text) = (name, password);
        if (button == "ReqName") CreateNameUI.Instance.nickNameInput.text = called;
        return button;
    }
}
