using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

sealed class HomeRoad : Road
{
    bool photographLogin;

    protected override void LoginPicture(string name, float after = 0.8f)
    {
        if (photographLogin) Picture(name, after);
        else Wait(after);
    }

    [Leg(Start.Title)]
    void Arrival()
    {
        photographLogin = true;
        LogIn();
        ChooseName();
        WaitForHome();
        Picture("home");
        Tap("4Relive");
        Picture("rebirth");
        Tap("ReliveTagUI/CloseUI");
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

    [Leg]
    void Settings()
    {
        Picture("home");
        Tap("HeadIconBtn");
        WaitFor("RoleSettingUI");
        Picture("player");
        Tap("RoleSettingUI/SystemSettingBtn");
        Picture("sound");
        Tap("RoleSettingUI/CloseSystemBtn");
        Tap("RoleSettingUI/CloseBtn");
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
        Strip("dusk", count: 6, every: 0.6f);
        CutConnection();
        Wait(1);
        WaitForHome();
        MoveClock(TimeSpan.FromHours(10));
        LogInAgain(restartServer: true);
        CheckEqual("Robin", Client.PlayerInfo.nick_name);
        Picture("morning");
    }
}
