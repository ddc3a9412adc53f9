using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Play;

sealed class DailyRoad : Road
{
    int Gold => ReadPlayer(player => player.Owns(mMoneyType.MONEY_GOLD));

    int Diamonds => ReadPlayer(player => player.Owns(mMoneyType.MONEY_DIAMOND));

    [Leg(Start.Newcomer)]
    void Locked()
    {
        TapAtHome("2Daily");
        Picture("hub");
        foreach (var entry in (string[])["dailyBtn", "bookBtn", "trialBtn0"]) Tap(entry);
        Check(Sees("selectTypeObj") && DailyChallengeUI.Instance.Lock.Concat(DailyChallengeUI.Instance.trialLocks).All(padlock => padlock.Active));
        LeaveHub();

        // The daily dungeons open before the easiest trial can be fought.
        EditPlayer(player => player.Level = Trials.OpeningLevel(0) - 1);
        LogInAgain();
        TapAtHome("2Daily");
        Tap("trialBtn0");
        Wait(1);
        Check(Sees("selectTypeObj") && !Sees("TryTrainUI") && Reads($"Opens at level {Trials.OpeningLevel(0)}."));
        Picture("trials-to-come");
        LeaveHub();
    }

    [Leg]
    void Dungeons()
    {
        GoToWeekday(7);
        OpenHub();
        Picture("hub");
        Tap("dailyBtn");
        Picture("sunday");
        var gold = Gold;
        foreach (var challenge in (int[])[1, 2, 3, 4, 5, 1]) WinChallenge(challenge);
        CheckEqual(gold + 2 * DailyDungeons.Difficulty(1, 1)!.RewardNum, Gold);
        WaitUntil(() => TextOf("chanllenge1/NumtipsLabel") == "Done for today");
        CheckEqual("4", TextOf("surplusNumLabel"));

        var diamonds = Diamonds;
        EditPlayer(static player => player.Money[mMoneyType.MONEY_DIAMOND] = 0);
        Wait(1);
        Tap("addNumBtn");
        Tap("buyNumObj/OKBtn");
        Tap("MessageBoxUI/OKBtn");
        WaitFor("MarketUI");
        Wait(1);
        EditPlayer(player => player.Money[mMoneyType.MONEY_DIAMOND] = diamonds);
        Tap("MarketUI/CloseUI");
        WaitFor("buyNumObj");
        Picture("purchase");
        Sounds.Clear();
        Tap("buyNumObj/OKBtn");
        WaitUntil(() => TextOf("chanllenge1/NumtipsLabel") == "Attempts left: 1");
        CheckEqual((diamonds - 200, "5"), (Diamonds, TextOf("surplusNumLabel")));
        Check(Sounds.Contains("coin"));
        Picture("bought");
        Tap("buyNumObj/1NOBtn");
        Tap("chanllenge1");
        var levels = Find("DetailsDP");
        Picture("hardest-in-sight");
        var start = levels.Position;
        ScrollTo("DetailsItem101/ChallengeBtn");
        Wait(1);
        var place = levels.Position;
        Check(place != start);
        Tap("DetailsItem101/ChallengeBtn");
        Picture("team-after-the-shop");
        Check(!Sees("MainBtnUI"), "the home screen's buttons are behind no team");
        Tap("SetRoleReadyUI/CloseUI");
        WaitFor("DetailsItem101");
        Wait(1);
        CheckEqual(place, levels.Position);
        Picture("levels-scrolled");
        Tap("ComeBack");

        GoToWeekday(1);
        WaitUntil(() => TextOf("surplusNumLabel") == "6");
        CheckEqual("chanllenge1 chanllenge3 chanllenge5 chanllenge2 chanllenge4", string.Join(' ', RowsOf("challengeGrid")));
        Picture("monday");
        Tap("DailyChallengeUI/CloseUI");
        LeaveHub();
    }

    /// <summary>Who leaves has lost, and a lost fight costs an attempt as a won one does.</summary>
    [Leg]
    void Leaving()
    {
        GoToWeekday(1);
        OpenHub();
        Tap("dailyBtn");
        Tap("chanllenge1");
        ScrollTo("DetailsItem101/ChallengeBtn");
        Tap("DetailsItem101/ChallengeBtn");
        LeaveFight("leaving-a-challenge");
        CheckEqual("Attempts left: 1", TextOf("chanllenge1/NumtipsLabel"));
        Tap("DailyChallengeUI/CloseUI");

        Tap("trialBtn0");
        Tap("TryObj1");
        Tap("BtnObj_22101");
        Tap("DungeonInfoUI/StartDungeon");
        LeaveFight();
        if (Sees("DungeonInfoUI/CloseUI")) Tap("DungeonInfoUI/CloseUI");
        Tap("TryObj1");
        CheckEqual("Attempts left: 1", TextOf("HaveTimeLab"));
        Tap("SelectDifficultyObj/CloseBtn");
        Tap("TryTrainUI/CloseUI");

        Tap("bookBtn");
        Tap("rightEnemy1");
        Tap("DiamondDungeonUI/StartDungeon");
        LeaveFight();
        CheckEqual("4", TextOf("lastPlayNum"));
        if (Sees("CloseReadyFightUI")) Tap("CloseReadyFightUI");
        Tap("DiamondDungeonUI/CloseUI");
        LeaveHub();
    }

    void LeaveFight(string? picture = null)
    {
        Tap("SetRoleReadyUI/StartFight");
        WaitForFight();
        Tap("ControlUI/PauseBtn");
        if (picture != null) Picture(picture);
        Tap("ControlUI/ExitBtn");
        WaitForRoom();
        Wait(2);
    }

    [Leg]
    void Book()
    {
        EditPlayer(player => player.BookStages = 3);
        OpenHub();
        Tap("bookBtn");
        WaitFor("RightPage");
        Picture("first-page");
        Tap("nextPageBtn");
        Tap("BOSSModel_right");
        Check(!Sees("readyToFight") && Sees("homePage"), "an unfinished page neither turns nor lets its boss be fought");
        var diamonds = Diamonds;
        WinVerse("rightEnemy4");
        WinVerse("BOSSModel_right");
        CheckEqual((diamonds + 2 * BookDungeon.FirstClearDiamonds, "3"), (Diamonds, TextOf("lastPlayNum")));

        diamonds = Diamonds;
        Tap("awardShowBtn_right");
        Picture("page-reward");
        PressKey(Key.Enter);
        WaitFor("dungeonID_1/completeShowObj");
        CheckEqual(diamonds + 40, Diamonds);
        Wait(3);
        Tap("nextPageBtn");
        Wait(1);
        Picture("second-spread");
        Drag("leftEnemy2", new System.Numerics.Vector2(200, 0));
        Check(Sees("homePage") && !Sees("readyToFight"), "a swipe turns back");
        Tap("dungeonID_2");
        Tap("backToHomeBtn");
        Tap("DiamondDungeonUI/CloseUI");

        EditPlayer(player => player.BookStages = 37);
        LogInAgain();
        OpenHub();
        Tap("bookBtn");
        WaitFor("lastBlankPage");
        Picture("last-page");
        Tap("backToHomeBtn");
        Picture("contents");
        Tap("DiamondDungeonUI/CloseUI");
        LeaveHub();
    }

    [Leg]
    void Trial()
    {
        GoToWeekday(1);
        OpenHub();
        foreach (var kind in (int[])[2, 1])
        {
            Tap($"trialBtn{kind}");
            WaitFor("TryTrainUI");
            Picture($"kind-{kind}");
            Tap("TryTrainUI/CloseUI");
        }
        Tap("trialBtn0");
        WaitFor("TryTrainUI");
        Picture("kind-0");
        Tap("TryObj2");
        Picture("closed");
        Tap("TryTrainUI/Tips");
        var (gold, stages) = (Gold, Client.DungeonData.Count);
        Tap("TryObj1");
        Picture("difficulties");
        Tap("BtnObj_22101");
        Picture("details");
        Tap("DungeonInfoUI/StartDungeon");
        Tap("SetRoleReadyUI/CloseUI");
        Tap("DungeonInfoUI/CloseUI");
        Tap("BtnObj_22101");
        Tap("DungeonInfoUI/StartDungeon");
        Tap("SetRoleReadyUI/StartFight");
        Check(FightToResult());
        WaitForResult();
        WaitUntil(() => TextOf("FightResultUI/MoneyLab") == "30000");
        Picture("result");
        LeaveResult();
        Check(Sees("TryTrainUI") && !Sees("DungeonMapUI"));
        Tap("TryObj1");
        CheckEqual((gold + 30_000, stages, "Attempts left: 1"), (Gold, Client.DungeonData.Count, TextOf("HaveTimeLab")));

        GoToWeekday(2);
        WaitUntil(() => TextOf("TryObj1/state") == "Closed today" && TextOf("TryObj2/state") == "Ready");
        Tap("TryTrainUI/Tips");

        Tap("TryObj2");
        Tap("BtnObj_22111");
        Tap("DungeonInfoUI/StartDungeon");
        GoToWeekday(3);
        Tap("SetRoleReadyUI/StartFight");
        WaitUntil(() => Reads("This trial is closed today."));
        Picture("closed-meanwhile");
        Tap("SetRoleReadyUI/CloseUI");
        Tap("DungeonInfoUI/CloseUI");
        Tap("TryTrainUI/CloseUI");
        LeaveHub();
    }

    void GoToWeekday(int weekday)
    {
        while (UIManager.Instance.NowWeek() != weekday)
        {
            MoveClock(TimeSpan.FromDays(1));
            Wait(3);
        }
    }

    void OpenHub()
    {
        TapAtHome("2Daily");
        WaitFor("DailyChallengeUI");
    }

    void LeaveHub()
    {
        Tap("DailyChallengeUI/CloseUI");
        WaitForHome();
    }

    void WinChallenge(int challenge)
    {
        Tap($"chanllenge{challenge}");
        if (challenge == 5) Picture("difficulties");
        ScrollTo($"DetailsItem{challenge}01/ChallengeBtn");
        Tap($"DetailsItem{challenge}01/ChallengeBtn");
        if (challenge == 5) Picture("team");
        Tap("SetRoleReadyUI/StartFight");
        Check(FightToResult());
        WaitForResult();
        if (challenge == 5) Picture("result");
        LeaveResult();
    }

    void WinVerse(string verse)
    {
        Tap(verse);
        Picture("ready");
        Tap("DiamondDungeonUI/StartDungeon");
        Tap("SetRoleReadyUI/StartFight");
        Check(PlayFight());
        WaitFor("firstRewardpanel");
        Picture("first-win");
        Tap("CloseFirstRewardPanel");
    }
}
