using protobuf;
using Veloria.Client;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Play;

partial class ArenaRoad
{
    static List<PBSpanTargetInfo> WarRivals => Client.TcpMessage.mSpanPlayersResponse!.infos;

    static int NextWarRival => WarRivals.FindIndex(rival => rival.pid == Client.PlayerInfo.pid) - 1;

    [Leg]
    void ContestRound()
    {
        EditPlayer(player => player.Name = LongestName);
        LogInAgain();
        TapAtHome("2Daily");
        Tap("cosBtn");
        Picture("before");
        Tap("pointGo");
        Check(!Sees("COSPointPVPUI"));
        GoToMinute(2);
        WaitUntil(() => !Sees("pointLock"));
        Picture("points-open");
        Tap("pointGo");
        FightForPoints();

        // The end of the phase closes the window, and the box over it.
        Tap("addNum");
        GoToMinute(30);
        WaitUntil(() => Reads("Opens in") && !Sees("BuyNumUI"));
        GoToMinute(32);
        WaitUntil(() => !Sees("warLock"));
        Picture("war-open");
        Tap("battlefieldGo");
        FightInWar();

        // The last fight outlasts the war.
        var last = $"fightBtn_{NextWarRival}";
        ScrollTo(last);
        GoToMinute(55);
        Tap(last);
        WatchDuel();
        WaitFor("NPCObj");
        Check(!Reads("isn't open now"));
        var rank = Contest.Home!.rank;
        Picture("final-ranking");
        Tap("COSRankUI/CloseBtn");
        Tap("battlefieldGo");
        Tap("COSRankUI/CloseBtn");
        Tap("COSHomeUI/helpBtn");
        Picture("help");
        PressKey(Engine.Key.Escape);
        Tap("COSHomeUI/shopBtn");
        Tap("ShopUI/CloseUI");
        Leave("COSHomeUI");
        CollectMail("Contest: battlefield", mMoneyType.MONEY_COMBAT_SERVER,
            COSWarRewardTable.Instance.mData.Values.First(row => row.mlastRank >= rank).mRewardList[0].mNum);
    }

    void FightForPoints()
    {
        Picture("point-rivals");
        Tap("refreshBtn");
        WaitUntil(() => TextOf("freeCountLab") == "9");
        // The rivals are drawn to the team's power. Its heroes grow now, so that no defeat can end the leg.
        EditPlayer(static player =>
        {
            foreach (var hero in player.Team) player.Heroes[hero].Foster = [1000, 1000, 1000];
        });
        var before = Owns(mMoneyType.MONEY_COMBAT_SERVER);
        Tap("fightBtn_0");
        WatchDuel("point-fight");
        CheckEqual($"+ {Owns(mMoneyType.MONEY_COMBAT_SERVER) - before}", COSPointPVPUI.Instance.COSChangeLabel.text);
        Picture("one-beaten");
        Check(Sees("beatenMark") && COSPointPVPUI.Instance.taskRedPoint.Enabled);
        Check(Contest.Home!.rank is > 0 and < 1000, "the first win passes the lowest bots");
        CheckEqual(($"{Contest.Home.rank}", $"{Contest.Home.score}"), (TextOf("myPointRank"), TextOf("myPointScore")));

        var coins = Owns(mMoneyType.MONEY_COMBAT_SERVER);
        Tap("rewardBtn");
        Picture("tasks");
        PressScrolled("COSPointTaskUI/ItemGrid", () =>
        {
            Tap("item_1");
            WaitFor("ShowRewardUI");
        });
        Picture("task-reward");
        Tap("CloseRewardPanel");
        CheckEqual((coins + 20, "Item_1"), (Owns(mMoneyType.MONEY_COMBAT_SERVER), RowsOf("COSPointTaskUI/ItemGrid")[^1]));
        ScrollTo("Item_1");
        Picture("task-claimed");
        Tap("COSPointTaskUI/CloseUI");

        var left = Contest.Home.fightCount;
        Tap("addNum");
        Picture("more-fights");
        TapShortOfDiamonds("BuyNumUI/okBtn");
        var perDay = AttemptPrices.PerDay(NumUIType.COSPointUI, Client.PlayerInfo.vip);
        Check(Contest.Home.buyCount == perDay && Reads($"Left to buy today: {perDay}."), "a new VIP level brings more fights to buy");
        Tap("BuyNumUI/okBtn");
        WaitUntil(() => TextOf("fightCount") == $"Fights left: {left + 1}");
        Tap("rankBtn");
        Picture("point-ranking");
        Tap("Btn_2");
        Picture("point-rewards");
        Tap("Btn_1");
        Tap("COSRankUI/CloseBtn");
    }

    void FightInWar()
    {
        Picture("war-rivals");
        var (rivals, next) = (WarRivals, NextWarRival);
        ScrollTo($"fightBtn_{next}");
        Tap($"fightBtn_{next}");
        WatchDuel();
        WaitUntil(() => TextOf("myPointRank") == $"{rivals[next].rank}");
        CheckEqual($"Fights left: {ContestRules.WarFightsPerDay - 1}", TextOf("fightCount"));
        Tap("addNum");
        Tap("BuyNumUI/okBtn");
        WaitUntil(() => TextOf("fightCount") == $"Fights left: {ContestRules.WarFightsPerDay}");
        Tap("refreshBtn");
        Tap("rankBtn");
        Picture("war-ranking");
        Tap("COSRankUI/CloseBtn");
        Tap("rewardBtn");
        Picture("war-rewards");
        Tap("Btn_2");
        Picture("server-rewards");
        Tap("COSRankUI/CloseBtn");
    }

    /// <summary>To a moment before the minute, so that the window's own clock runs into it.</summary>
    void GoToMinute(int minute) => MoveClockPastHour(TimeSpan.FromSeconds(60 * minute - 2));
}
