using System.Numerics;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Play;

partial class MinigamesRoad
{
    const string WallWindow = "sGame_KnockWallUI";

    static readonly int[] strikeOrder = [7, 8, 6, 4, 5, 3, 1, 2, 0];

    [Leg]
    void Wall()
    {
        Prepare(MiniGame.Wall, progress => progress.Wall.Stage = 3);
        Enter(sGame_EntranceUI.WallEntry, WallWindow);
        Strip("build", every: 0.3f);
        Picture("standing");
        Tap("Wall_7");
        Strip("strike", every: 0.1f);
        var strikes = 1;
        for (; Progress(MiniGame.Wall).Wall.Life() > 0; strikes++)
        {
            if (strikes == 4) Picture("holes");
            Tap("Wall_" + strikeOrder[strikes]);
            Wait(0.4f);
        }
        Picture("fallen", 1.2f);
        CheckEqual($"{20 - strikes}", TextOf("HammerNum"));
        List<ActiveTaskReward> held = [.. MiniGameRules.StageRewards(3), .. Progress(MiniGame.Wall).Wall.Drops];
        var expected = held.GroupBy(reward => reward.mId)
            .ToDictionary(same => same.First(), same => Holds(same.First()) + same.Sum(reward => reward.mNum));
        Tap("GetRewardBox");
        Picture("box");
        CheckEqual(held.Count, RowsOf("GetRewardItems").Length);
        PressKey(Key.Enter);
        WaitFor("Wall_8");
        CheckEqual("4", TextOf("ScreenNum"));
        foreach (var (reward, count) in expected) CheckEqual(count, Holds(reward));

        VisitRecords(MiniGame.Wall, "AchieveItem_");
        ReadRules("Btn_RuleHelp");
        GoHome(WallWindow);
    }

    [Leg]
    void Hammers()
    {
        EditPlayer(player => player.Hammers.Count = 0);
        Enter(sGame_EntranceUI.WallEntry, WallWindow);
        Tap("Wall_4");
        Picture("none-left");
        TapShortOfDiamonds("BuyBtn_10");
        var (before, price) = (Spent, TextOf("Price10"));
        Tap("BuyBtn_10");
        WaitUntil(() => TextOf("HammerNum") == "10");
        CheckEqual(price, $"{Spent - before}");
        Tap("CloseBtn_Buy");
        MoveClock(TimeSpan.FromMinutes(21));
        WaitUntil(() => TextOf("HammerNum") == "11", 120);

        LoseReplyTo(() => Tap("Wall_4"));
        WaitUntil(() => TextOf("WallBloodLabel") == $"{Progress(MiniGame.Wall).Wall.Life()}/3000" && TextOf("HammerNum") == "10");
        GoHome(WallWindow);
    }

    [Leg]
    void WallEnds()
    {
        EditPlayer(player => player.Name = LongestName);
        PassDays(8);
        Prepare(MiniGame.Wall, progress =>
        {
            (progress.Score, progress.Wall.Stage) = (12_345_678, 4115);
            progress.Wall.Drops.AddRange(Enumerable.Repeat(new ActiveTaskReward(8001, (int)RewardItemType.Item, 2), 7));
        });
        Enter(sGame_EntranceUI.WallEntry, WallWindow);
        Picture("late-wall", 3);
        Drag("RewardParent/OtherItem", new Vector2(0, 120));
        Check(Find("RewardParent").Position.Y > 50);
        Tap("Btn_Ranking");
        Picture("first-place");
        PlayTheEnd(WallWindow, "finalRanking", "The Wall", leftBehind: true);
    }
}
