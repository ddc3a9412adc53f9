using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Protocol;

namespace Veloria.Tests.Client.Login;

/// <summary>A player before the login window, with a gateway and a game server that answer well until a test spoils it.</summary>
public abstract class LoginGame : IDisposable
{
    readonly TempFolder folder = new();

    protected LoginGame()
    {
        Files = new(folder.Path);
        Kept = new(Files);
        Game.World.SetService(Files);
        Game.World.SetService(Kept);
        Game.World.SetService<IWeb>(Web);
        Web.Files["http://127.0.0.1:17640/veloria/affiche?pfid=RuduDI"] = "Good evening"u8.ToArray();
        Web.Answer((PBPreLoginRequest _) => new PBPreLoginResponse { token = "t1" });
        Web.Answer((PBPreVerifyRequest _) => Verified);
        Web.Answer((PBGameListRequest _) => new PBGameListResponse { list = Verified.list, note = Verified.note });
    }

    private protected ScriptedWeb Web { get; } = new();
    protected HeadlessGame Game { get; } = new();
    protected UserFiles Files { get; }
    protected Settings Kept { get; }
    protected static GameClient Client => GameClient.Instance;

    protected PBPreVerifyResponse Verified { get; } = new()
    {
        info = "game token", account = "ann", note = "Back at noon", stat = [.. Enumerable.Range(1, SessionKey.SourceLength).Select(i => (byte)i)],
        list = { Server(1) },
    };

    protected static PBGameInfo Server(int area, int stat = 0) => new() { name = "Road", host = "game", port = 1, area = area, stat = stat };

    protected string Tip => Game.Exists("ShowTipsUI") ? Game.TextOf("ShowTipsUI/mTips") : "";

    /// <summary>Opens the window and waits until its buttons answer.</summary>
    protected void Open()
    {
        Game.Open("LoginUI");
        Game.Step(25);
    }

    protected void Submit(string account = "Ann", string password = "secret")
    {
        (LoginUI.Instance.AccountInput.text, LoginUI.Instance.PasswordInput.text) = (account, password);
        Game.Press("LoginBtn");
        Game.Step(3);
    }

    /// <summary>Goes as far as the chosen server, past the news.</summary>
    protected void Arrive()
    {
        Open();
        Submit();
        CloseNews();
    }

    protected void CloseNews()
    {
        Game.Press("LoginNoteUI/ClostNoteBtn");
        Game.StepUntil(() => !Game.Exists("LoginNoteUI/NoteObj"));
    }

    public void Dispose()
    {
        Game.Dispose();
        folder.Dispose();
        GC.SuppressFinalize(this);
    }
}
