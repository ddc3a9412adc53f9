using protobuf;
using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client.Login;

/// <summary>With a publisher's platform, accounts are its business.</summary>
public sealed class PlatformTests : LoginGame
{
    sealed class Platform : IPlatform
    {
        public List<string> Calls { get; } = [];
        public void Call(string operation, params object[] arguments) => Calls.Add(string.Join(' ', [operation, .. arguments]));
    }

    readonly Platform platform = new();
    readonly SceneObject bridge;

    public PlatformTests()
    {
        Game.World.SetService<IPlatform>(platform);
        // As the start does it, which these tests leave out.
        Client.IsMob = true;
        bridge = new("QelModule");
        var module = Client.qelModule = bridge.Add<QelModule>();
        module.OnLogin += account => LoginUI.Instance.LoginOver(account);
        module.OnStartGame = () => LoginUI.Instance.StartGame();
        module.OnLogout = Client.BackToLogin;
    }

    [Fact]
    public void Platform_login_reaches_the_gateway_and_enters_the_game()
    {
        LogWatch.Allow("pfid=Store can't be fetched");
        PBPreVerifyRequest? asked = null;
        Web.Answer((PBPreVerifyRequest request) => { asked = request; return Verified; });
        Open();
        Assert.Equal(["authLogin  _OnLogin"], platform.Calls);
        Assert.Equal((false, true), (Game.Exists("LoginObj"), Game.Exists("SDKLoginBtn")));
        bridge.Send("_OnLogin", "nonsense");
        bridge.Send("_OnLogin", "u7:t7;Store;extra");
        Game.Step(2);
        Assert.Equal(("Store", "u7", "t7", "extra"), (asked!.platform, asked.uid, asked.token, asked.other));

        CloseNews();
        Game.Press("StartBtn");
        Assert.Equal(("authStartGame", 0), (platform.Calls[^1], Game.Server.Commands.Count));
        bridge.Send("_OnStartGame", "");
        bridge.Send("_OnStartGame", "");
        Game.StepUntil(() => Game.Server.Commands.Count > 0);
        Assert.Single(Game.Server.Sent<PBLoginRequest>());
    }

    [Fact]
    public void After_a_logout_the_platform_login_starts_only_at_a_press()
    {
        Open();
        platform.Calls.Clear();
        Client.LogOut();
        Assert.Equal(["authLoginOut"], platform.Calls);
        bridge.Send("_OnLogout", "");
        Game.Step(30);
        Assert.Single(platform.Calls);
        Game.Press("SDKLoginBtn");
        Assert.Equal("authLogin  _OnLogin", platform.Calls[^1]);
    }

    [Fact]
    public void Without_the_platforms_login_the_games_own_form_opens()
    {
        Client.qelModule!.localLogin = true;
        Client.qelModule.OnOpenLogin += Client.onOpenLogin;
        Open();
        Assert.Equal((true, 0), (Game.Exists("LoginObj"), platform.Calls.Count));
    }
}
