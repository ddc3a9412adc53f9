using Veloria.Client;
using Veloria.Tests;

namespace Veloria.Play;

// From the title to the home screen.
partial class GameDriver
{
    protected const string Password = "a long road home";

    /// <summary>Who has logged in last, or will.</summary>
    public string Account { get; private set; } = "robin";

    protected virtual bool FollowsGuides => false;

    public static bool IsHome => Screen.Reachable("MainBtnUI/6PVE") != null;

    public void WaitForHome() => WaitUntil(() => IsHome, what: "the home screen");

    /// <summary>From the title up to the press on "Play".</summary>
    public void LogIn(string? account = null)
    {
        Account = account ?? Account;
        WaitFor("LoginBtn");
        LoginPicture("title");
        Write("AccountInput", Account);
        Write("PasswordInput", Password);
        Tap("LoginBtn");
        WaitFor("LoginNoteUI/NoteObj");
        LoginPicture("news");
        Tap("LoginNoteUI/ClostNoteBtn");
        WaitFor("StartBtn");
        LoginPicture("server");
        Tap("StartBtn");
    }

    public void ChooseName(string name = "Robin")
    {
        WaitUntil(() => CreateNameUI.Opened != null || Sees("ControlUI/Skip"));
        if (CreateNameUI.Opened == null) Tap("ControlUI/Skip");
        WaitUntil(() => CreateNameUI.Opened is { moveState: 1 });
        LoginPicture("arrival", after: 0.2f);
        WaitFor("CreateNameUI/SayObj");
        LoginPicture("welcome");
        Tap("NextBG");
        Tap("NextBG");
        Write("nickNameInput", name);
        LoginPicture("name");
        Tap("ReqName");
        WaitUntil(() => !Sees("ReqName"));
        if (!FollowsGuides) GuidManager.SetPoint(Veteran.PastAllGuides);
        Tap("NextBG");
        Tap("NextBG");
    }

    /// <summary>Every road passes these screens, but only one is about them.</summary>
    protected virtual void LoginPicture(string name, float after = 0.8f) => Wait(after);
}
