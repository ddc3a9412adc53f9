using Veloria.Client;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

partial class GuildRoad
{
    [Leg]
    void Tasks()
    {
        Simulation.Server.JoinGuild(Account);
        OpenHall();
        Tap("GuildTaskObj");
        WaitFor("NPCPopo");
        Picture("board");
        Tap("AwardBtn");
        WaitFor("lockBoxItem1");
        Picture("no boxes");
        Tap("previewRewardBtn");
        Picture("what boxes hold");
        Tap("ClosePreviewRewardUI");
        Tap("CloseGetAewardUI");
        Tap("rankObj");
        WaitFor("noDamage");
        Picture("no ranks");
        Tap("CloseRankUI");
        Tap("HelpBtn");
        Tap("HelpUI/CloseUI");

        var (coins, fights) = (Coins, 0);
        var task = GuildTaskInfoTable.Instance.GetGuildTaskInfo(ReadGuild(guild => guild.Tasks.Bosses[0].Task))!;
        while (ReadGuild(guild => guild.Tasks.Bosses[0].Life) > 0) FightBoss(first: fights++ == 0);
        Check(fights is >= 2 and <= 5, $"a boss lasts a few fights, not {fights}");
        CheckEqual(coins + fights * task.mSingleReward + task.mKillReward, Coins);
        CheckEqual($"{10 - fights}/10", TextOf("challengeLastNumLab"));
        Picture("one has fallen");

        Tap("AwardBtn");
        WaitFor("box_1");
        var closed = RowsOf("rewardRightList").First(name => name.StartsWith("boxItem"));
        Tap(closed);
        WaitFor("getB" + closed[1..]);
        Picture("box opened");
        PressScrolled("rewardRightList", () =>
        {
            Tap(RowsOf("rewardRightList").Where(static name => name.StartsWith("boxItem")).ElementAt(9));
            WaitUntil(() => Reads("You have opened your box already."));
        });
        Tap("CloseGetAewardUI");
        Check(!Sees("AwardBtn/redPoint"));
        Wait(3);
        Tap("rankObj");
        WaitFor("rank_1");
        Picture("ranking");
        Tap("rank_1/boxReward_1");
        Picture("first prize");
        Tap("CloseRewardPanel");
        Tap("CloseRankUI");

        var diamonds = Diamonds;
        Tap("GuildTaskUI2/addBtn");
        Tap("BuyNumUI/upBtn");
        Picture("more attempts");
        Tap("BuyNumUI/okBtn");
        WaitUntil(() => !Sees("BuyNumUI"));
        CheckEqual((diamonds - 60, $"{12 - fights}/10"), (Diamonds, TextOf("challengeLastNumLab")));

        OpenMoreBoxesThanTabs();

        var self = Client.PlayerInfo.pid;
        Simulation.Server.EditGuild(guild =>
        {
            guild.Level = 6;
            guild.Member(self)!.DamageToday *= 100; // the best of the day
        }, Account);
        MoveClock(TimeSpan.FromHours(13));
        WaitFor("task_4");
        Picture("five tasks the next day");
        Check(ReadPlayer(player => player.Mails.Exists(mail => mail.Title.Contains("guild"))));
        Tap("GuildTaskUI2/CloseUI");
        Tap("GuildUI/CloseUI");
    }

    void OpenMoreBoxesThanTabs()
    {
        var self = Client.PlayerInfo.pid;
        Simulation.Server.EditGuild(guild => guild.Tasks.BoxLists =
        [
            .. Enumerable.Range(guild.Tasks.NextBoxList, GuildRules.MaxBoxLists + 1).Select(id => new GuildBoxList
            {
                Id = id, Expires = guild.Tasks.BoxLists[0].Expires, Boxes = [.. guild.Tasks.BoxLists[0].Boxes], Entitled = [self],
            }),
        ], Account);
        Tap("AwardBtn");
        for (var tab = 1; tab <= GuildRules.MaxBoxLists; tab++) OpenBox(tab);
        WaitFor("box_1/redpoint");
        Picture("room for the fifth");
        OpenBox(1);
        Tap("CloseGetAewardUI");
        Check(!Sees("AwardBtn/redPoint"));

        void OpenBox(int tab)
        {
            Tap($"box_{tab}");
            Tap(RowsOf("rewardRightList").First(static name => name.StartsWith("boxItem")));
            WaitUntil(() => !Sees($"box_{tab}/redpoint"));
        }
    }

    void FightBoss(bool first)
    {
        Tap("task_0");
        if (first) Picture("ready");
        Tap("StartDungeon");
        WaitForReplay();
        if (first) Picture("fight", after: 8);
        SkipToResult();
        if (ReadGuild(guild => guild.Tasks.Bosses[0].Life) == 0)
        {
            WaitFor(Ok);
            Picture("last blow");
            Tap(Ok);
        }
        LeaveResult();
        WaitFor("NPCPopo");
    }
}
