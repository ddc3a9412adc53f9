using System.Diagnostics;
using Veloria.Client;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

/// <summary>Plays the real program as a new player would: from the title to the home screen and a look around there.</summary>
static class HomeRoad
{
    public static int Run(string pictures, (int Width, int Height)? size)
    {
        var start = Stopwatch.GetTimestamp();
        var folder = Directory.CreateTempSubdirectory("veloria-home").FullName;
        try
        {
            var arrived = Launch.Run(folder, new(), (game, window) => Walk(new(game, window, pictures)), size);
            Console.WriteLine($"{(arrived ? "Arrived" : "Stuck")} after {Stopwatch.GetElapsedTime(start).TotalSeconds:F1} s.");
            return arrived ? 0 : 1;
        }
        finally { Directory.Delete(folder, recursive: true); }
    }

    static bool Walk(Person person)
    {
        try
        {
            LogIn(person);
            ChooseName(person);
            LookAround(person);
            return true;
        }
        catch (StuckException stuck)
        {
            Console.Error.WriteLine(stuck.Message);
            person.Photograph("stuck");
            return false;
        }
    }

    public static void LogIn(Person person)
    {
        person.WaitFor("the login", () => Person.Sees("LoginBtn"));
        person.Photograph("title");
        person.Write("AccountInput", "robin");
        person.Write("PasswordInput", "a long road home");
        person.Tap("LoginBtn");
        person.WaitFor("the news", () => Person.Sees("LoginNoteUI/NoteObj"));
        person.Photograph("news");
        person.Tap("LoginNoteUI/ClostNoteBtn");
        person.WaitFor("the server", () => Person.Sees("StartBtn"));
        person.Photograph("server");
        person.Tap("StartBtn");
    }

    public static void ChooseName(Person person)
    {
        person.WaitFor("somebody who comes down from the sky", () => CreateNameUI.Opened is { moveState: 1 });
        person.Photograph("arrival", after: 0.2f);
        person.WaitFor("somebody who asks for a name", () => Person.Sees("CreateNameUI/SayObj"));
        person.Photograph("welcome");
        person.Tap("NextBG");
        person.Tap("NextBG");
        person.Write("nickNameInput", "Robin");
        person.Photograph("name");
        person.Tap("ReqName");
        person.WaitFor("the name to be taken", () => !Person.Sees("ReqName"));
        person.Tap("NextBG");
        person.Tap("NextBG");
    }

    public static void ComeHome(Person person) => person.WaitFor("home", () => Screen.Reachable("6PVE") != null);

    static void LookAround(Person person)
    {
        ComeHome(person);
        person.Photograph("home");
        ClaimTask(person);

        person.Tap("4Relive");
        person.WaitFor("word of a feature that isn't open yet", () => Person.Sees("ShowTipsUI"));
        // Before the line fades.
        person.Photograph("not-open-yet", after: 0.3f);
        person.WaitFor("the line to go", () => !Person.Sees("ShowTipsUI"));

        person.Tap("HeadIconBtn");
        person.WaitFor("the player's settings", () => Person.Sees("RoleSettingUI"));
        person.Photograph("player");
        person.Tap("RoleSettingUI/SystemSettingBtn");
        person.Photograph("sound");
        person.Tap("RoleSettingUI/CloseSystemBtn");
        person.Tap("RoleSettingUI/CloseBtn");
        ComeHome(person);
    }

    static void ClaimTask(Person person)
    {
        person.Tap("SwitchRightBtn");
        person.Tap("2ActivityBtn");
        person.WaitFor("the tasks of the day", () => Person.Sees("ActivityTaskUI"));
        person.Photograph("today");
        person.Tap("taskBtn");
        string? Done() => Screen.Shown("TaskUI/mTaskGrid").SelectMany(list => list.Children).FirstOrDefault(row => Person.Sees($"{row.Name}/TaskComplete"))?.Name;
        person.WaitFor("a task that is done", () => Done() != null);
        person.Photograph("journey");
        var before = GameClient.Instance.MoneyData[mMoneyType.MONEY_DIAMOND];
        person.Tap(Done()!);
        person.WaitFor("its reward", () => Person.Sees("TaskUI/mRewardPanel/CloseRewardPanel"));
        person.Photograph("reward");
        person.Tap("TaskUI/CloseRewardPanel");
        person.WaitFor("the reward to arrive", () => GameClient.Instance.MoneyData[mMoneyType.MONEY_DIAMOND] > before);
        person.Tap("TaskTagUI/CloseUI");
        ComeHome(person);
    }
}
