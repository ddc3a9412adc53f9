using protobuf;
using Veloria.Client;
using Veloria.Protocol;

namespace Veloria.Tests.Client.Login;

/// <summary>From the account to the door of the game, also where somebody on the way doesn't answer.</summary>
public sealed class LoginFlowTests : LoginGame
{
    const string NoAnswer = "No answer from the server. Please try again.";

    [Fact]
    public void A_player_enters_with_account_server_and_token_and_no_file_keeps_the_password()
    {
        PBPreLoginRequest? login = null;
        PBPreVerifyRequest? verify = null;
        Web.Answer((PBPreLoginRequest request) => { login = request; return new PBPreLoginResponse { token = "t1" }; });
        Web.Answer((PBPreVerifyRequest request) => { verify = request; return Verified; });
        Arrive();
        Assert.Equal(("Ann", "secret"), (login!.account, login.pwd));
        Assert.Equal((1, "RuduDI", "Ann", "t1", ""), (verify!.version, verify.platform, verify.uid, verify.token, verify.other));
        Assert.Equal("001  Road [72ff46]Open", Game.TextOf("ServerLab"));

        Game.Press("StartBtn");
        Game.StepUntil(() => Game.Server.Commands.Count > 0);
        var sent = Assert.Single(Game.Server.Sent<PBLoginRequest>());
        Assert.Equal(("game token", "ann", 1), (sent.token, sent.account, sent.area));
        Assert.Equal(("Ann", 1), (Kept.GetText("LastLogin"), Kept.GetInt("LastServer")));
        Assert.All(Directory.GetFiles(Files.Folder, "*", SearchOption.AllDirectories), file => Assert.DoesNotContain("secret", File.ReadAllText(file)));
        Assert.Equal("", LoginUI.Instance.PasswordInput.text);
    }

    [Theory]
    [InlineData("password", "Wrong password")]
    [InlineData("gateway gone", NoAnswer)]
    [InlineData("gateway talks nonsense", NoAnswer)]
    [InlineData("gone before the list", NoAnswer)]
    [InlineData("login run out", "Log in again")]
    public void Gateway_errors_are_shown_and_the_next_login_succeeds(string fault, string told)
    {
        LogWatch.Allow("The gateway has not answered");
        switch (fault)
        {
            case "password": Web.Answer((PBPreLoginRequest _) => new PBPreLoginResponse { result = "Wrong password" }); break;
            case "gateway gone": Web.Fail<PBPreLoginRequest>(); break;
            case "gateway talks nonsense": Web.Garble<PBPreLoginRequest>(); break;
            case "gone before the list": Web.Fail<PBPreVerifyRequest>(); break;
            case "login run out": Web.Answer((PBPreVerifyRequest _) => new PBPreVerifyResponse { error = 2, info = "Log in again" }); break;
        }
        Open();
        Submit();
        Assert.Equal((told, false, false), (Tip, Game.Exists("WaitingUI"), Game.Exists("StartBtn")));

        Web.Answer((PBPreLoginRequest _) => new PBPreLoginResponse { token = "t1" });
        Web.Answer((PBPreVerifyRequest _) => Verified);
        Game.Press("LoginBtn");
        Game.StepUntil(() => Game.Exists("StartBtn"));
    }

    [Theory]
    [InlineData("", "x", "Please enter your account.")]
    [InlineData("x", "", "Please enter your password.")]
    public void Empty_fields_ask_for_what_is_missing(string account, string password, string told)
    {
        Open();
        Submit(account, password);
        Assert.Equal(told, Tip);
        Assert.Empty(Web.Commands);
    }

    [Theory]
    [InlineData("closed door")]
    [InlineData("hangs up")]
    [InlineData("keeps silent")]
    [InlineData("hangs up after the login")]
    [InlineData("keeps silent after the bag")]
    public void A_game_server_that_fails_is_told_and_can_be_tried_again(string fault)
    {
        LogWatch.Allow("The waiting box has timed out", "dropped");
        var connector = TcpConnect.Instance.Connector;
        if (fault == "closed door") TcpConnect.Instance.Connector = (_, _) => Task.FromException<IWireConnection>(new IOException("refused"));
        else if (fault.Contains("after", StringComparison.Ordinal))
            Game.Server.Answer((PBLoginRequest _) => new PBLoginResponse { info = Game.Player, fight = [101] });
        if (fault == "keeps silent after the bag")
        {
            Game.Server.Answer((PBHeroesRequest _) => new PBHeroesResponse());
            Game.Server.Answer((PBItemListRequest _) => new PBItemListResponse());
        }
        Arrive();
        Game.Press("StartBtn");
        if (fault != "closed door") Game.StepUntil(() => Game.Server.Commands.Count > 0);
        if (fault.StartsWith("hangs up", StringComparison.Ordinal))
        {
            Game.Step(5);
            Game.Server.HangUp();
        }
        Game.StepUntil(() => Tip == NoAnswer, limit: 250);
        Assert.False(Game.Exists("WaitingUI"));

        TcpConnect.Instance.Connector = connector;
        Game.Server.Forget();
        Game.Press("StartBtn", limit: 100);
        Game.StepUntil(() => Game.Server.Commands.Count > 0);
        Assert.Single(Game.Server.Sent<PBLoginRequest>());
    }

    [Fact]
    public void A_login_that_goes_on_slowly_is_waited_for_but_not_for_ever()
    {
        Game.Server.Answer((PBLoginRequest _) => new PBLoginResponse { info = Game.Player, fight = [101] });
        Arrive();
        Game.Press("StartBtn");
        Game.StepUntil(() => Game.Server.Commands.Count > 1);
        for (var answer = 0; answer < 3; answer++)
        {
            Game.Step(150);
            Game.Push(new PBHeroesResponse());
        }
        Assert.True(Game.Exists("WaitingUI"));

        // The news go on, but the player's campaign never comes.
        LogWatch.Expect("The waiting box has timed out");
        var steps = 0;
        Game.StepUntil(() =>
        {
            if (steps++ % 150 == 0) Game.Push(new PBBroadcastResponse { content = "Lamp lit, kettle on." });
            return Tip == NoAnswer;
        }, limit: 1500);
        Assert.False(Game.Exists("WaitingUI"));
    }

    [Fact]
    public void A_refused_player_reads_why_and_can_log_in_again()
    {
        Game.Server.Answer((PBLoginRequest _) => new PBLoginResponse { result = "You are banned until Friday" });
        Arrive();
        Game.Press("StartBtn");
        Game.StepUntil(() => Tip != "");
        Game.Step(20);
        Assert.Equal(("You are banned until Friday", true), (Tip, Game.Exists("LoginBtn")));
        Submit();
        Game.StepUntil(() => Game.Exists("StartBtn"));
    }

    [Fact]
    public void Start_pressed_twice_connects_once()
    {
        Arrive();
        Game.Press("StartBtn");
        LoginUI.Instance.StartGame();
        Game.Step(5);
        Assert.Single(Game.Server.Sent<PBLoginRequest>());
    }

    [Fact]
    public void Late_gateway_answer_to_an_earlier_request_is_ignored()
    {
        Arrive();
        var late = Web.Gate = new();
        Web.Answer((PBPreVerifyRequest _) => new PBPreVerifyResponse { info = "old", stat = [1], list = { Server(9) } });
        LoginUI.Instance.LoginOver("u:t;RuduDI");
        Game.Step(2);
        UIManager.Instance.CloseUI("WaitingUI");
        Game.Press("StartBtn");
        late.SetResult();
        Game.Step(5);
        Assert.Equal(("game token", 24), (Client.mToken, Client.AdeKey!.Length));
        Assert.Single(Game.Server.Sent<PBLoginRequest>());
    }

    [Fact]
    public void Login_window_ignores_presses_while_it_opens()
    {
        Game.Open("LoginUI");
        Submit("", "");
        Assert.Equal("", Tip);
        Game.Step(15);
        Submit("", "");
        Assert.NotEqual("", Tip);
    }

    [Fact]
    public void The_account_is_remembered_and_what_was_typed_stays()
    {
        Kept.Set("LastLogin", "Bob");
        Game.Open("LoginUI");
        Assert.Equal("Bob", LoginUI.Instance.AccountInput.text);
        LoginUI.Instance.AccountInput.text = "Ann";
        Game.Step(25);
        Assert.Equal("Ann", LoginUI.Instance.AccountInput.text);
    }

    [Theory]
    [InlineData("https://veloria.example/new", true)]
    [InlineData("http://veloria.example/new", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("calc.exe", false)]
    [InlineData("", false)]
    public void Outdated_program_opens_the_download_address_only_if_it_is_a_web_page(string address, bool opens)
    {
        LogWatch.Allow("is no web page");
        var opened = new List<string>();
        Browser.Instance.Shown = page => opened.Add(page.AbsoluteUri);
        Web.Answer((PBPreVerifyRequest _) => new PBPreVerifyResponse { error = 1, info = address });
        Open();
        Submit();
        Game.Press("OKBtn");
        Assert.Equal(opens ? [address] : [], opened);
        Assert.True(Game.Exists("LoginBtn"));
    }

    [Theory]
    [InlineData("https://veloria.example/", true)]
    [InlineData("http://127.0.0.1:17640/", true)]
    [InlineData("http://localhost/", true)]
    [InlineData("http://veloria.example/", false)]
    [InlineData("http://127.0.0.1.veloria.example/", false)]
    [InlineData("ftp://127.0.0.1/", false)]
    [InlineData("", false)]
    public void Passwords_leave_this_machine_only_enciphered(string address, bool may) => Assert.Equal(may, Gateway.KeepsSecrets(address));
}
