using protobuf;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Server;

public sealed class GuildTaskTests : ServerTest
{
    const string Over = "This fight is over.";

    TestPlayer ann;

    public GuildTaskTests()
    {
        ann = VeteranPlayer();
        Server.JoinGuild();
    }

    PBGuildTaskHomeResponse Home => ann.Ask<PBGuildTaskHomeResponse>(new PBGuildTaskHomeRequest());

    List<PBGuildRank> Ranking => ann.Ask<PBGuildRankResponse>(new PBGuildRankRequest()).ranks;

    List<PBGuildBoxList> Boxes => ann.Ask<PBGuildBoxResponse>(new PBGuildBoxRequest()).info;

    static PBGuildTaskFightResponse Start(TestPlayer player, int task) => player.Ask<PBGuildTaskFightResponse>(new PBGuildTaskFightRequest { tid = task });

    static PBGuildTaskFightEndResponse End(TestPlayer player, int task, long damage) =>
        player.Ask<PBGuildTaskFightEndResponse>(new PBGuildTaskFightEndRequest { task = task, damage = damage });

    PBGuildTaskFightEndResponse Fight(int task, long damage = long.MaxValue)
    {
        Assert.Equal("", Start(ann, task).result);
        return End(ann, task, damage);
    }

    [Fact]
    public void An_end_counts_once_and_only_for_the_fight_that_began()
    {
        var (first, second) = (Home.info[0], Home.info[1]);
        Assert.Equal(Over, End(ann, first.id, 1).result);
        var boss = Start(ann, first.id).boss;
        Assert.Equal((first.life, first.total), (boss.attrs[0], boss.maxLife));
        Assert.Equal(Over, End(ann, second.id, 1).result);
        Assert.Equal("", End(ann, first.id, -5).result);
        Assert.Equal(Over, End(ann, first.id, 1).result);
        Assert.Equal(9, Home.fightCount);
        Assert.InRange(Home.info[0].life, first.total / 20, first.total - 1);
    }

    [Fact]
    public void Bots_leave_the_last_blow_and_a_boss_falls_once()
    {
        var (task, bob) = (Home.info[0], VeteranPlayer("bob"));
        Server.JoinGuild("bob");
        Fight(task.id, task.life - 5);
        Assert.Equal(5, Home.info[0].life);
        Start(bob, task.id);
        Assert.True(Fight(task.id).moneyex > 0);
        var late = End(bob, task.id, 1000);
        Assert.True(late is { result: "", money: > 0, moneyex: 0 });
        Assert.Single(Boxes);
        Assert.Equal(1, Start(ann, task.id).state);
        Assert.Equal(Home.info.Sum(boss => boss.total - boss.life), Ranking.Sum(rank => rank.damage));
    }

    [Fact]
    public void Members_were_last_seen_when_they_struck_a_boss_or_opened_its_box()
    {
        Clock.Now += TimeSpan.FromMinutes(1);
        var before = Clock.Now.ToUnixTimeMilliseconds();
        Fight(Home.info[0].id);
        var seen = ann.Ask<PBGuildHomeResponse>(new PBGuildHomeRequest()).member.ToDictionary(member => member.name, member => member.login);
        List<string> active = [.. Ranking.Select(rank => rank.name), .. Boxes[0].box.Select(box => box.pid).Where(name => name != "")];
        Assert.True(active.Count > 2);
        Assert.All(active, name => Assert.True(seen[name] >= before, $"{name} fought while away"));
    }

    [Theory]
    [InlineData(2, 3)]
    [InlineData(4, 4)]
    [InlineData(6, 5)]
    public void A_days_attempts_empty_the_board_and_win_the_chest_but_one_fight_does_neither(int guildLevel, int bosses)
    {
        const int Days = 20, Attempts = 12;
        var (early, late, emptied) = (0, 0, 0);
        for (var day = 0; day < Days; day++)
        {
            Server.EditGuild(guild => guild.Level = guildLevel);
            Clock.Now += TimeSpan.FromDays(1);
            Server.Edit("ann", player => player.GuildAttempts.Count = Attempts);
            Assert.Equal(bosses, Home.info.Count);
            var damage = Home.info[0].total / 5; // as much as a team of the boss's level deals
            for (var fight = 0; fight < Attempts && Home.info.Find(boss => boss.life > 0) is { } next; fight++)
            {
                Fight(next.id, damage);
                if (fight == 0 && WinsChest()) early++;
            }
            if (WinsChest()) late++;
            if (Home.info.TrueForAll(boss => boss.life == 0)) emptied++;
        }
        Assert.True(early <= Days / 10 && late >= Days * 9 / 10 && emptied >= Days * 9 / 10,
            $"Of {Days} days, one fight won the chest on {early} and all fights on {late}; the board was emptied on {emptied}.");

        bool WinsChest() => Ranking.FindIndex(rank => rank.name == "ann") is >= 0 and < 3;
    }

    [Fact]
    public void Each_member_of_that_time_opens_one_box_which_tells_nothing_before()
    {
        Fight(Home.info[0].id);
        var (list, bob) = (Boxes[0], VeteranPlayer("bob"));
        Server.JoinGuild("bob");
        var closed = list.box.Index().Where(box => box.Item.pid == "").ToList();
        Assert.Equal((48, closed.Count, 1), (list.box.Count, list.left, Home.point));
        Assert.All(closed, box => Assert.Equal(0, box.Item.id));
        PBGuildBoxRewardRequest Box(int index) => new() { did = list.id, index = index + 1 };

        Assert.Equal("Only members when the boss fell get a box.", bob.ResultOf(Box(closed[0].Index)));
        Assert.Equal("There is no such box.", ann.ResultOf(Box(48)));
        Assert.Equal("Somebody was faster. Take another one.", ann.ResultOf(Box(list.box.FindIndex(box => box.pid != ""))));
        var prize = ann.Ask<PBGuildBoxRewardResponse>(Box(closed[0].Index));
        Assert.Equal(Veteran.ItemsOfEachKind + prize.num, Server.Read("ann", player => player.Owns(prize.iid)));
        Restart();
        (ann = Player()).LogIn();
        ann.Ask<PBEditNickNameResponse>(new PBEditNickNameRequest { nickname = "Anne" });
        Assert.Equal("You have opened your box already.", ann.ResultOf(Box(closed[1].Index)));
        Assert.Equal(("ann", 0), (Boxes[0].box[closed[0].Index].pid, Home.point));
        Clock.Now += TimeSpan.FromDays(1);
        Assert.Empty(Boxes);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Boxes_of_fallen_bosses_that_were_left_closed_come_by_mail_after_a_day_or_when_the_player_leaves(bool leaves)
    {
        foreach (var task in Home.info.Take(2)) Fight(task.id);
        var opened = Boxes[0];
        Assert.Equal("", ann.ResultOf(new PBGuildBoxRewardRequest { did = opened.id, index = opened.box.FindIndex(box => box.pid == "") + 1 }));
        if (leaves) ann.ResultOf(new PBGuildExitRequest());
        else Restart(() => Clock.Now += TimeSpan.FromDays(1));
        (ann = Player()).LogIn();
        ann.Send(new PBGuildTaskHomeRequest());
        Assert.Single(Server.Read("ann", player => player.Mails.Single(mail => mail.Title == "Guild boxes: left behind").Gifts));
        if (leaves) Server.JoinGuild();
        Assert.Equal(0, Home.point);
    }

    [Fact]
    public void Fallen_bosses_come_back_three_times_a_day_and_at_midnight()
    {
        var fallen = 0;
        Server.Edit("ann", player => player.GuildAttempts.Count = 20);
        for (var left = 3; left >= 0; left--)
        {
            Assert.Equal(left, Home.refreshCount);
            fallen += Home.info.Count;
            Assert.All(Home.info, task => Assert.True(Fight(task.id).moneyex > 0));
            Clock.Now += TimeSpan.FromMinutes(10);
        }
        Assert.All(Home.info, task => Assert.Equal(0, task.life));
        for (; Boxes.Find(list => list.point == 1) is { } list; fallen--)
        {
            Assert.Equal(GuildRules.MaxBoxLists, Boxes.Count);
            Assert.Equal("", ann.ResultOf(new PBGuildBoxRewardRequest { did = list.id, index = list.box.FindIndex(box => box.pid == "") + 1 }));
        }
        Assert.Equal(0, fallen);

        Clock.Now = DateTimeOffset.FromUnixTimeMilliseconds(Home.refresh);
        Assert.All(Home.info, task => Assert.Equal(task.total, task.life));
        Assert.Equal(3, Home.refreshCount);
        Assert.Empty(Ranking);
        Assert.Single(Server.Read("ann", player => player.Mails.FindAll(mail => mail.Title == "With thanks from the guild")));
    }

    [Fact]
    public void Attempts_are_needed_and_are_bought_at_rising_prices_up_to_the_days_limit()
    {
        Server.Edit("ann", player => player.GuildAttempts.Count = 0);
        Assert.Equal("You have no attempts left.", Start(ann, Home.info[0].id).result);
        string Buy(int count) => ann.ResultOf(new PBGuildTaskCountRequest { num = count });
        Assert.Equal([false, false, true, true, true, false], ((int[])[-1, 3, 0, 1, 1, 1]).Select(count => Buy(count) == ""));
        Assert.Equal((2, Veteran.Diamonds - 60), (Home.fightCount, Server.Read("ann", player => player.Owns(mMoneyType.MONEY_DIAMOND))));
    }

    [Fact]
    public void A_guild_of_level_1_has_no_tasks()
    {
        Server.EditGuild(guild => guild.Level = 1);
        Assert.Equal("Tasks open at guild level 2.", Home.result);
    }
}
