using System.Numerics;
using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

sealed partial class HomeRoad : Road
{
    bool photographLogin;

    protected override void LoginPicture(string name, float after = 0.8f)
    {
        if (photographLogin) Picture(name, after);
        else Wait(after);
    }

    // The own server asks for no check before the start, so the road opens that screen itself.
    [Leg(Start.Title)]
    void Update()
    {
        WaitUntil(() => World.Current.Roots.Any(root => root.Name.StartsWith("StartUI")));
        Picture("start", after: 0.1f);
        WaitFor("LoginBtn");
        LogWatch.Allow("update");
        Simulation.Network.IsDown = true;
        var screen = AssetStore.Find<SceneObject>("UI/UpdateUI")!.Copy();
        screen.Position = new(0, 0, -2000);
        WaitUntil(() => UpdateUI.Instance?.failObj.Active == true);
        Picture("no-update");
        var update = UpdateUI.Instance!;
        update.failObj.Active = false;
        (update.updateLab.text, update.updateFill.fillAmount) = ("Fetching Table/fontinfoTable.txt", 0.6f);
        Picture("fetching");
        screen.Destroy();
        Simulation.Network.IsDown = false;
        Enter(Start.Veteran);
    }

    [Leg(Start.Title)]
    void Arrival()
    {
        photographLogin = true;
        LogIn();
        WaitFor("LoadingUI");
        Picture("loading", after: 0.1f);
        ChooseName();
        WaitForHome();
        Picture("home");
        Tap("4Relive");
        Picture("rebirth");
        Tap("ReliveTagUI/CloseUI");
    }

    [Leg(Start.Title)]
    void SavedByAnEarlierVersion()
    {
        Simulation.RestartServer(Path.Combine(AppContext.BaseDirectory, "Saves", "ca4c60f8.json"));
        LogIn();
        WaitForHome();
        CheckEqual(40, Client.PlayerInfo.level);
        Picture("home-again");
    }

    // The stand-in gateway lists one server and never keeps anybody waiting: the others and the queue are put in here.
    [Leg(Start.Title)]
    void Servers()
    {
        string[] names = ["Goose Green", "Mossfen", "The Very Long Lantern Road", "Kettle Peak", "Glasslake"];
        WaitUntil(() => LoginUI.Opened?.AccountInput.selected == true);
        LoginUI.Instance.AccountInput.text = Account;
        Wait(1.5f);
        Check(LoginUI.Instance.AccountInput.selected, "the caret stays where the player types");
        Write("PasswordInput", Password);
        Tap("LoginBtn");
        Tap("LoginNoteUI/ClostNoteBtn");
        Tap("SpriteBG");
        Picture("one-server");
        Tap("LastServer");
        WaitFor("StartBtn");
        Client.mServerList.AddRange(Enumerable.Range(2, 62).Select(area => new PBGameInfo { area = area, name = names[area % 5], stat = area % 3 }));
        Tap("SpriteBG");
        Picture("many-servers");
        PressKey(Key.Escape);
        WaitFor("StartBtn");
        Tap("SpriteBG");
        Wait(1);
        Tap("ServerObj_1");
        WaitFor("StartBtn");
        Picture("closed-server");
        Tap("StartBtn");
        WaitFor("MessageBoxUI");
        Picture("closed-notice");
        Tap("MessageBoxUI/OKBtn");
        LoginUI.Instance.SetPreTeamInfo(1234);
        Picture("queue");
        Tap(new Vector2(-400, 200));
        MessageBoxManager.Instance.OpenWaiting(Dialogs.Text(119));
        Picture("waiting");
        UIManager.Instance.CloseUI(UIName.WAITING_UI);
        Tap("SpriteBG");
        Wait(1);
        Tap("ServerObj_0");
        Tap("StartBtn");
        ChooseName(WidestName);
        WaitForHome();
        Picture("widest-name");
    }

    [Leg]
    void Menu()
    {
        Tap("smallMenuBtn");
        Escape("friendsBtn");
        Tap("smallMenuBtn");
        WaitFor("friendsBtn");
        Wait(0.5f);
        Tap("MailBtnObj");
        Tap("MailNewUI/CloseBtn");
        Check(!Sees("friendsBtn"), "a press on another button closes the menu and does its work");
    }

    [Leg]
    void Festival()
    {
        // The scene reads the date when it opens; all else stays in the present.
        var back = Client.GetSynNowTime() - new DateTimeOffset(2016, 4, 15, 12, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds();
        Client.TimeVal -= back;
        MainUI.Instance.IsChangeBG();
        Client.TimeVal += back;
        WaitFor("FestivealObj");
        Picture("garlands");
    }

    [Leg(Start.Newcomer)]
    void Tasks()
    {
        TapAtHome("2ActivityBtn");
        WaitFor("ActivityTaskUI");
        Picture("today");
        Tap("taskBtn");
        WaitUntil(() => FinishedTask() != null);
        Picture("journey");
        var (task, before) = (FinishedTask()!, Client.MoneyData[mMoneyType.MONEY_DIAMOND]);
        Tap(task);
        WaitFor("TaskUI/mRewardPanel/CloseRewardPanel");
        Picture("reward");
        Tap("TaskUI/CloseRewardPanel");
        WaitUntil(() => Client.MoneyData[mMoneyType.MONEY_DIAMOND] > before);
        CheckEqual(ReadPlayer(player => player.Owns(mMoneyType.MONEY_DIAMOND)), Client.MoneyData[mMoneyType.MONEY_DIAMOND]);
        Tap("TaskTagUI/CloseUI");

        static string? FinishedTask() =>
            Screen.Shown("TaskUI/mTaskGrid").SelectMany(list => list.Children).FirstOrDefault(row => Sees($"{row.Name}/TaskComplete"))?.Name;
    }

    // The stand-in server names no advert, and nothing asks for a text by the input box.
    [Leg]
    void RareBoxes()
    {
        Client.AdUrl = "http://127.0.0.1:17640/veloria/affiche";
        Open("LoginAdUI");
        WaitUntil(() => Reads("Welcome, Lampwarden"));
        Tap("closeTips");
        Picture("advert");
        Tap("CloseAdBtn");

        var answer = "";
        MessageBoxManager.Instance.OpenMessageInput("How many geese?", MessageInputType.MessageInput_Num, (_, text) => answer = text);
        Write("MessageInputUI/mInput", "12 geese");
        Picture("input");
        Tap("MessageInputUI/OKBtn");
        CheckEqual("12", answer);
    }

    [Leg]
    void NextDay()
    {
        TapAtHome("2ActivityBtn");
        Tap("taskBtn");
        WaitUntil(() => Sees("TaskUI/mTaskGrid") && RowsOf("TaskUI/mTaskGrid").Length > 0);
        var last = "TaskUI/" + RowsOf("TaskUI/mTaskGrid")[^1];
        ScrollTo(last);
        Picture("last-task");
        Tap("TaskTagUI/CloseUI");
        MoveClock(TimeSpan.FromHours(10));
        // The scene looks at the clock when it opens, which this window makes it do.
        Tap("VIPObj");
        Tap("MarketUI/CloseUI");
        Check(!MainUI.Instance.IsDay || MainUI.Instance.ChangeAlp);
        Picture("evening", after: 1.5f);
        CutConnection();
        Wait(1);
        WaitForHome();
        MoveClock(TimeSpan.FromHours(10));
        LogInAgain(restartServer: true);
        CheckEqual("Robin", Client.PlayerInfo.nick_name);
        Picture("morning");
    }
}
