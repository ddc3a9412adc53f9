using Veloria.Client;

namespace Veloria.Tests.Client.Login;

/// <summary>From the account to the home screen, with the server that comes with the game.</summary>
public sealed class WholeRoadTests : IDisposable
{
    static readonly string[] trouble = ["No answer from the server. Please try again.", "Reconnecting...", "The connection is gone. Shall we try again?"];

    readonly HeadlessGame game = HeadlessGame.BeforeServer();
    readonly HashSet<string> read = [];

    static GameClient Client => GameClient.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Wherever_the_line_breaks_the_player_reads_of_it_and_comes_home()
    {
        UIManager.Instance.OpenUI("LoginUI");
        for (var arrived = 0; ; arrived++)
        {
            game.Road.Left = arrived;
            GoHome($"ann{arrived}");
            if (game.Road.Left != null)
            {
                // The whole road was shorter than that: no step of it is left.
                Assert.True(arrived > 50, $"A login of {arrived} messages can't be all of it.");
                return;
            }
            Client.LogOut();
        }
    }

    /// <summary>Presses what anybody would press who wants to get home, and notes what there is to read on the way.</summary>
    void GoHome(string name, string password = "secret")
    {
        read.Clear();
        for (int looks = 0, home = 0; home < 10; looks++)
        {
            Assert.True(looks < 500, $"{name} doesn't come home. On screen: {string.Join(" | ", game.Texts)}. Log: {string.Join('\n', game.Problems)}");
            game.Step(4);
            read.UnionWith(game.Texts);
            // It stays broken until the player knows.
            if (read.Overlaps(trouble)) game.Road.IsDown = false;
            home = IsHome ? home + 1 : 0;
            if (Next(name, password) is { } button) game.Press(button);
        }
        Assert.Equal(name, Client.PlayerInfo.nick_name);
    }

    bool IsHome => game.Exists("MainBtnUI") && !game.Exists("WaitingUI") && !Client.mReLogin && TcpConnect.Instance.CurNetState == eNetState.net_working;

    static string? Next(string name, string password)
    {
        var button = Array.Find(["OKBtn", "ClostNoteBtn", "LoginBtn", "StartBtn", "ReqName", "NextBG"], static name => Screen.Reachable(name) != null);
        if (button == "LoginBtn") (LoginUI.Instance.AccountInput.text, LoginUI.Instance.PasswordInput.text) = (name, password);
        if (button == "ReqName") CreateNameUI.Instance.nickNameInput.text = name;
        return button;
    }
}
