using protobuf;
using Veloria.Client;
using Veloria.Protocol;

namespace Veloria.Tests.Client.Support;

partial class HeadlessGame
{
    /// <summary>A player of level 20 with one hero, who has done all guides.</summary>
    public PBPlayerInfo Player { get; } = new()
    {
        pid = "p1", nick_name = "Ann", level = 20, curPower = 100, maxPower = 100, frame = 1000, vim = 30, bosscount = 10, guide_point = 1000, max_hero_level = 60,
        money = { 0, 5000, 300 },
    };

    public static HeadlessGame LoggedIn()
    {
        var game = new HeadlessGame();
        game.LogIn();
        return game;
    }

    /// <summary>Goes from the login to the home screen, with as many answers as that takes.</summary>
    public void LogIn()
    {
        Server.Answer((PBLoginRequest _) => new PBLoginResponse { info = Player, fight = [101], max_level = 60 });
        Server.Answer((PBHeroesRequest _) => new PBHeroesResponse { info = { new PBBaseHeroInfo { hid = 101, bases = { 1, 0 }, levels = { new PBLevelInfo { level = 20 } } } } });
        Server.Answer((PBItemListRequest _) => new PBItemListResponse());
        Server.Answer((PBFuBensRequest _) => new PBFuBensResponse());
        Server.Answer((PBPingRequest _) => new PBPingResponse { system_time = Client.GetSelfNowTime(false) });
        Connect();
        EnterHome();
        Server.Forget();
    }

    void EnterHome()
    {
        TcpSendBuf.Instance.SendLogin();
        StepUntil(() => Client.mGameState == GameState.GameState_Room && !Exists("LoadingUI"));
    }

    /// <summary>Connects with what the gateway would have handed out.</summary>
    public void Connect()
    {
        Client.mLoginGameInfo = new() { host = "game", port = 1, area = 1 };
        Client.mToken = "token";
        Client.AdeKey = [.. Enumerable.Range(1, SessionKey.SourceLength).Select(i => (byte)i)];
        TcpConnect.Instance.StartConnect("game", 1);
        StepUntil(() => TcpConnect.Instance.CurNetState == eNetState.net_working);
    }
}
