using System.Numerics;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

// The wall runs on the days 1 to 9, the board on 6 to 14, the dials on 1 to 5 and 10 to 14. A road begins at noon of day 1.
sealed partial class MinigamesRoad : Road
{
    const string Entrance = "sGame_EntranceUI", LongestName = "WWWWWWWWWWWW";

    static readonly Vector2 swipeLeft = new(-200, 0);

    int Spent => ReadPlayer(player => player.DoneToday(Deed.DiamondsSpent));

    MiniGameProgress Progress(MiniGame game) => Simulation.Server.ReadMiniGame(Account, game);

    void Prepare(MiniGame game, Action<MiniGameProgress> change) => Simulation.Server.EditMiniGame(Account, game, change);

    int Holds(ActiveTaskReward reward) =>
        ReadPlayer(player => Currencies.OfItem(reward.mId) is { } money ? player.Owns(money) : player.Owns(reward.mId));

    void PassDays(int days)
    {
        MoveClock(TimeSpan.FromDays(days));
        LogInAgain();
    }

    void Select(int entry)
    {
        WaitFor(Entrance);
        Wait(0.5f);
        while (sGame_EntranceUI.Instance.DifferentNum != entry) Drag("swipeArea", swipeLeft);
    }

    void Enter(int entry, string window)
    {
        if (!Sees(Entrance)) TapAtHome("CarnivalBtn");
        Select(entry);
        Tap("Btn_Enter");
        WaitFor(window);
    }

    void GoHome(string window)
    {
        Tap(window + "/CloseUI");
        Tap(Entrance + "/CloseUI");
    }

    void ReadRules(string button)
    {
        Tap(button);
        Picture("rules");
        PressKey(Key.Escape);
        WaitUntil(() => !Sees("HelpUI"));
    }

    /// <summary>The three tabs of the wall and the board; one goal has been reached.</summary>
    void VisitRecords(MiniGame game, string rowPrefix)
    {
        Tap("Btn_Ranking");
        Picture("ranking");
        Tap("RankRewardBtn");
        Picture("rank-rewards");
        Tap("AchieveRewardBtn");
        Picture("achievements");
        var first = MiniGameAchievement.All(game).First();
        var before = Holds(first.Reward);
        PressScrolled("AchieveGrid", () =>
        {
            Tap($"{rowPrefix}{first.Id}/GetRewardBtn");
            Picture("claimed", 0.5f);
        });
        CheckEqual(before + first.Reward.mNum, Holds(first.Reward));
        CheckEqual(rowPrefix + first.Id, RowsOf("AchieveGrid")[^1]);
        Wait(2.5f);
        Tap("records/CloseBtn");
    }

    /// <summary>Lets the game end while it is open, at 22:00, and close itself at midnight; then collects the first letter.</summary>
    /// <param name="leftBehind">The player has won something that was not collected.</param>
    void PlayTheEnd(string window, string endPanel, string title, bool leftBehind)
    {
        MoveClock(TimeSpan.FromHours(10));
        WaitFor(endPanel + "/Ranking_1", 120);
        Picture("end");
        Check(!Sees("AddTicket") && !Sees("AddHammer"));
        var mails = ReadPlayer(player => player.Mails.FindAll(mail => mail.Title.StartsWith(title, StringComparison.Ordinal)));
        CheckEqual(leftBehind ? 2 : 1, mails.Count);
        MoveClock(TimeSpan.FromHours(2));
        WaitFor(Entrance, 120);
        Check(!Sees(window));
        Picture("next-day");
        Tap(Entrance + "/CloseUI");
        var (mail, money) = (mails[0], leftBehind ? mMoneyType.MONEY_GOLD : mMoneyType.MONEY_DIAMOND);
        CollectMail(mail.Title, money, mail.Gifts.Single(gift => gift.mId == Currencies.Items[money]).mNum);
    }

    [Leg]
    void Carousel()
    {
        Check(!Sees("SGLock"));
        TapAtHome("CarnivalBtn");
        Picture("dials-in-front");
        CheckEqual(sGame_EntranceUI.DialEntry, sGame_EntranceUI.Instance.DifferentNum);
        Drag("swipeArea", -swipeLeft, () => Picture("dragged", 0.1f));
        Picture("board-upcoming");
        Check(TextOf("M__Entrance/Time").StartsWith("Opens in", StringComparison.Ordinal) && !Sees("BigLight"));
        Drag("swipeArea", new Vector2(40, 0));
        CheckEqual(sGame_EntranceUI.BoardEntry, sGame_EntranceUI.Instance.DifferentNum);
        PressKey(Key.Right);
        CheckEqual(sGame_EntranceUI.DialEntry, sGame_EntranceUI.Instance.DifferentNum);
        Tap("turnRight");
        CheckEqual(sGame_EntranceUI.WallEntry, sGame_EntranceUI.Instance.DifferentNum);
        Picture("pressed-forward");
        Drag("turnRight", swipeLeft);
        CheckEqual(sGame_EntranceUI.BoardEntry, sGame_EntranceUI.Instance.DifferentNum);
        Tap(Entrance + "/AddDiamond");
        WaitFor("MarketUI");
        Wait(1);
        PressKey(Key.Escape);
    }

    [Leg]
    void FromActivity()
    {
        TapAtHome("SpecialActiveBtn");
        Tap("activity_10005");
        Tap("GoToActiveText");
        WaitFor(Entrance);
        Wait(0.5f);
        Tap("Btn_Enter");
        WaitFor("Wall_8");
        GoHome(WallWindow);
        WaitFor("GoToActiveText");
        Wait(0.5f);
        PressKey(Key.Escape);
    }

    [Leg(Start.Newcomer)]
    void TooEarly()
    {
        Check(Sees("SGLock"));
        Picture("locked");
        TapAtHome("CarnivalBtn");
        Select(sGame_EntranceUI.WallEntry);
        WaitUntil(() => TextOf("enterLabel") == "Opens at level 12");
        Picture("too-early");
        Tap("Btn_Enter");
        WaitUntil(() => Reads("Opens at level 12."));
        Picture("refused", after: 0.1f);
        Tap(Entrance + "/CloseUI");
    }
}
