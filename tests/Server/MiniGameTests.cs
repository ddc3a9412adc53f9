using protobuf;
using Veloria.Protocol;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Tests.Server;

// Each test begins at noon of day 1. The wall runs on the days 1 to 9, the board on 6 to 14, the dials on 1 to 5 and 10 to 14.
public sealed class MiniGameTests : ServerTest
{
    const string Over = "This game is over.", Short = "You are short of diamonds.";

    int Spent => Server.Read("ann", player => player.DoneToday(Deed.DiamondsSpent));

    int Holds(int id) => Server.Read("ann", player => Currencies.OfItem(id) is { } money ? player.Owns(money) : player.Owns(id));

    void Prepare(MiniGame game, Action<MiniGameProgress> change) => Server.EditMiniGame("ann", game, change);

    static PBActivityWall Status(TestPlayer player, MiniGame game) =>
        player.Ask<PBSmallGameUpdateResponse>(new PBSmallGameUpdateRequest()).info.Single(status => status.id == (int)game);

    static PBWallHomeResponse Wall(TestPlayer player) => player.Ask<PBWallHomeResponse>(new PBWallHomeRequst());

    static PBBigWealthHomeResponse Board(TestPlayer player) => player.Ask<PBBigWealthHomeResponse>(new PBBigWealthHomeRequest());

    static PBBigWealthRandomResponse Roll(TestPlayer player, int num, int type = MiniGameRules.NormalRoll) =>
        player.Ask<PBBigWealthRandomResponse>(new PBBigWealthRandomRequest { num = num, type = type });

    static PBDialAwardResponse Spin(TestPlayer player, int dial, int num) =>
        player.Ask<PBDialAwardResponse>(new PBDialAwardRequest { type = dial, num = num });

    TestPlayer AtBoard(int cell = 0)
    {
        var ann = VeteranPlayer();
        Clock.Now += TimeSpan.FromDays(5);
        Prepare(MiniGame.Board, progress => (progress.Board.Cell, progress.Board.LuckyDice) = (cell, 1));
        return ann;
    }

    TestPlayer Restarted()
    {
        Restart();
        var ann = Player();
        ann.LogIn();
        return ann;
    }

    [Fact]
    public void A_game_is_upcoming_then_runs_then_can_only_be_looked_at_until_midnight()
    {
        var ann = VeteranPlayer();
        var upcoming = Status(ann, MiniGame.Board);
        Assert.Equal((MiniGameRules.Upcoming, Clock.Now.AddHours(108).ToUnixTimeMilliseconds(), 0),
            (upcoming.type, upcoming.time, upcoming.num));
        Assert.Equal(Over, Roll(ann, 1).result);

        var running = Status(ann, MiniGame.LuckyDial);
        Assert.Equal((MiniGameRules.Open, Clock.Now.AddHours(106).ToUnixTimeMilliseconds(), 3), (running.type, running.time, running.num));
        Clock.Now += TimeSpan.FromHours(106);
        Assert.Equal((MiniGameRules.Open, 0), (Status(ann, MiniGame.LuckyDial).type, Status(ann, MiniGame.LuckyDial).num));
        Assert.Equal(("", Over), (ann.ResultOf(new PBDialHomeRequest { type = 3 }), Spin(ann, 1, 1).result));
        Clock.Now += TimeSpan.FromHours(2);
        Assert.Equal(Over, ann.ResultOf(new PBDialHomeRequest { type = 3 }));
    }

    [Fact]
    public void Bad_requests_are_refused_and_cost_nothing()
    {
        var ann = AtBoard();
        (object Request, string Refusal)[] cases =
        [
            (new PBWallCountBuyRequest { num = -10 }, "It is one or ten."),
            (new PBWallRewardRequest(), "The wall is still standing."),
            (new PBWallAchievementRequst { id = 103 }, "You aren't there yet."),
            (new PBWallAchievementRequst { id = 100 }, "There is no such achievement."),
            (new PBBigWealthRandomRequest { num = 5, type = 1 }, "It is one or ten."),
            (new PBBigWealthRandomRequest { num = 7, type = 2 }, "No die shows that."),
            (new PBBigWealthRandomRequest { num = 1, type = 3 }, "No die shows that."),
            (new PBBigWealthRewardRequest(), "Finish a round to earn a spin."),
            (new PBBigWealthBuyRequest { id = 1 }, "The pedlar has moved on."),
            (new PBDialAwardRequest { type = 3, num = 1 }, "There is no such wheel."),
        ];
        foreach (var (request, refusal) in cases) Assert.Equal(refusal, ann.ResultOf(request));
        Assert.Equal((0, 10, 1), (Spent, Board(ann).count, Board(ann).itemNum));

        var bob = Player("bob");
        bob.LogIn();
        Assert.Equal(("The games open at level 12.", 0), (bob.ResultOf(new PBWallFightRequest()), Status(bob, MiniGame.Wall).num));
    }

    [Fact]
    public void Every_wall_is_down_by_its_ninth_piece()
    {
        using var tables = Registry.Enter(Tables);
        var random = new Random(1);
        var strikes = Enumerable.Range(0, 2000).Select(_ =>
        {
            var (wall, count) = (new WallProgress(), 0);
            for (; wall.Life() > 0; count++) wall.Strike(random);
            return count;
        }).ToList();
        Assert.InRange(strikes.Max(), 7, 9);
        Assert.InRange(strikes.Count(count => count == 1), 20, 120);
    }

    [Fact]
    public void A_fallen_wall_keeps_its_drops_over_a_restart_and_pays_them_once()
    {
        var ann = VeteranPlayer();
        Prepare(MiniGame.Wall, progress => progress.Wall.Drops.Add(new(8010, (int)RewardItemType.Item, 4)));
        while (ann.Ask<PBWallFightResponse>(new PBWallFightRequest()).life > 0) { }
        Assert.Equal("The wall is down. Open the box!", ann.ResultOf(new PBWallFightRequest()));
        var (stones, gold) = (Holds(8010), Holds(Currencies.Gold));

        ann = Restarted();
        Assert.Equal((0, 8010, MiniGameRules.PrizeFlag), (Wall(ann).life, Wall(ann).info[0].id, Status(ann, MiniGame.Wall).flag));
        Assert.Equal(["", "The wall is still standing."], [ann.ResultOf(new PBWallRewardRequest()), ann.ResultOf(new PBWallRewardRequest())]);
        Assert.Equal((stones + 4, gold + 5000), (Holds(8010), Holds(Currencies.Gold)));
        Assert.Equal((2, 0), (Wall(ann).guanqia, Wall(ann).info.Count));
        Assert.Equal(3000, ann.Ask<PBWallRankResponse>(new PBWallRankRequest()).selfdata);
    }

    [Fact]
    public void Hammers_come_back_with_time_and_their_price_starts_low_each_day()
    {
        var ann = VeteranPlayer();
        Server.Edit("ann", player => player.Hammers.Count = 0);
        Assert.Equal("You are out of hammers.", ann.ResultOf(new PBWallFightRequest()));
        Clock.Now = DateTimeOffset.FromUnixTimeMilliseconds(Wall(ann).countTime);
        Assert.Equal(1, Wall(ann).count);
        ann.ResultOf(new PBWallCountBuyRequest { num = 10 });
        var bought = ann.Ask<PBWallCountBuyResponse>(new PBWallCountBuyRequest { num = 1 });
        Assert.Equal((12, 11, 10 * 5 + 10), (bought.num, bought.buyNum, Spent));
        Clock.Now += TimeSpan.FromDays(1);
        ann.ResultOf(new PBWallCountBuyRequest { num = 1 });
        Assert.Equal(5, Spent);
    }

    [Fact]
    public void An_achievement_is_paid_once_a_season()
    {
        var ann = VeteranPlayer();
        Prepare(MiniGame.Wall, progress => progress.Wall.Stage = 4);
        var (claim, gold) = (new PBWallAchievementRequst { id = 103 }, Holds(Currencies.Gold));
        Assert.Equal(MiniGameRules.AchievementFlag, Status(ann, MiniGame.Wall).flag);
        Assert.Equal(["", "You have claimed this already."], [ann.ResultOf(claim), ann.ResultOf(claim)]);
        Assert.Equal((gold + 10_000, 0), (Holds(Currencies.Gold), Status(ann, MiniGame.Wall).flag));
        Clock.Now += TimeSpan.FromDays(14);
        Assert.Equal((1, "You aren't there yet."), (Wall(ann).guanqia, ann.ResultOf(claim)));
    }

    [Theory]
    [InlineData(0, 1, "1:4", 1, 0)] // leaving the start is no round
    [InlineData(2, 2, "4:2 7:4", 7, 0)]
    [InlineData(12, 1, "13:2 11:4", 11, 0)]
    [InlineData(9, 1, "10:3 23:4", 23, 0)]
    [InlineData(7, 1, "8:5", 8, 0)]
    [InlineData(31, 2, "33:4", 1, 1)]
    [InlineData(29, 1, "30:2 34:4", 2, 1)]
    [InlineData(32, 4, "36:2 7:4", 7, 1)] // the second leg counts from the wrapped cell
    public void A_die_gives_the_line_that_the_client_walks(int from, int face, string line, int end, int rounds)
    {
        var ann = AtBoard(from);
        var roll = Roll(ann, face, MiniGameRules.LuckyRoll);
        Assert.Equal(line, string.Join(' ', roll.line.Select(step => $"{step.guan}:{step.guanType}")));
        var home = Board(ann);
        Assert.Equal((end, rounds, rounds, face * 10, 10), (home.step, home.ring, home.lottery, home.mark, home.count));
    }

    [Fact]
    public void No_roll_ends_on_a_cell_that_sends_the_piece_on_and_every_gift_exists()
    {
        using var tables = Registry.Enter(Tables);
        for (var cell = 0; cell <= MonoMapTable.Instance.GetMonoMapInfoCount(); cell++)
        {
            for (var face = 1; face <= MiniGameRules.DieFaces; face++)
            {
                var last = new BoardProgress { Cell = cell }.Move(face, new(1))[^1];
                if ((BoardEvent)last.guanType is BoardEvent.Shop or BoardEvent.LuckyDie) continue;
                Assert.Equal((BoardEvent.Reward, true),
                    ((BoardEvent)last.guanType, last.num > 0 && ItemInfoTable.Instance.getItemData(last.iid) != null));
            }
        }
    }

    [Fact]
    public void Ten_dice_buy_the_missing_tickets_and_pay_what_they_list()
    {
        var ann = AtBoard(28);
        Server.Edit("ann", player => (player.BoardTickets, player.Money[mMoneyType.MONEY_DIAMOND]) = (new() { Count = 3 }, 69));
        Assert.Equal((Short, 3, 28), (Roll(ann, 10).result, Board(ann).count, Board(ann).step));
        Server.Edit("ann", player => player.Money[mMoneyType.MONEY_DIAMOND] = 70);
        var gold = Holds(Currencies.Gold);
        var roll = Roll(ann, 10);
        Assert.Equal((1, 10, 10, 7, 70), (roll.flag, roll.count.Count, roll.line.Count, roll.num, Spent));
        Assert.Equal((roll.line[^1].guan, 0), (Board(ann).step, Board(ann).count));
        Assert.All(roll.line, step => Assert.InRange(step.guan, 1, 32));
        Assert.Equal(gold + roll.line.Where(step => step.iid == Currencies.Gold).Sum(step => step.num), Holds(Currencies.Gold));
        Assert.Equal(10, Server.Read("ann", player => player.DoneToday(Deed.DieThrown)));
    }

    [Fact]
    public void The_shop_sells_its_stock_until_the_next_roll()
    {
        using var tables = Registry.Enter(Tables);
        var ann = AtBoard(5);
        Roll(ann, 1, MiniGameRules.LuckyRoll);
        var offers = ann.Ask<PBBigWealthShopResponse>(new PBBigWealthShopRequest()).info;
        var ware = MonoShopTable.Instance.GetMonoShopInfo(offers[0].id)!;
        var (buy, held) = (new PBBigWealthBuyRequest { id = ware.ShopID }, Holds(ware.RewardID));
        for (var count = 0; count < ware.BuyNum; count++) Assert.Equal("", ann.ResultOf(buy));
        Assert.Equal("This is sold out.", ann.ResultOf(buy));
        Assert.Equal((held + ware.BuyNum * ware.RewardNum, ware.BuyNum * ware.NewPrice, 10 + ware.BuyNum * ware.IntegralNum),
            (Holds(ware.RewardID), Spent, Board(ann).mark));
        Assert.Equal(offers.Count - 1, Board(ann).shop);
        var unlisted = MonoShopTable.Instance.mData.Keys.First(id => offers.All(offer => offer.id != id));
        Assert.Equal("This isn't for sale.", ann.ResultOf(new PBBigWealthBuyRequest { id = unlisted }));
        Roll(ann, 1);
        Assert.Equal("The pedlar has moved on.", ann.ResultOf(new PBBigWealthShopRequest()));
    }

    [Fact]
    public void Spins_use_the_days_free_ones_first_and_each_dial_counts_its_own()
    {
        var ann = VeteranPlayer();
        var ten = Spin(ann, 1, 10);
        Assert.Equal((10, 7, 0, 100, 140), (ten.awards.Count, ten.buyNum, ten.free, ten.mark, Spent));
        var luxury = ann.Ask<PBDialHomeResponse>(new PBDialHomeRequest { type = 4 });
        Assert.Equal((1, 0, 0), (luxury.free, luxury.count, luxury.mark));
        Clock.Now += TimeSpan.FromDays(1);
        var next = Spin(Restarted(), 1, 1);
        Assert.Equal((2, 0, 110), (next.free, next.buyNum, next.mark));
    }

    [Fact]
    public void A_share_of_the_pot_is_taken_out_of_it_and_paid_in_diamonds()
    {
        using var tables = Registry.Enter(Tables);
        var (season, random) = (new MiniGameSeason { Pot = 2000 }, new Random(1));
        var shares = 0;
        for (var spin = 0; spin < 1000; spin++)
        {
            var fed = season.Pot + 5;
            var award = Dial.Of(MiniGame.LuckyDial).Spin(season, random);
            var share = award.id switch { 4 => fed * 2 / 100, 10 => fed / 10, _ => 0 };
            Assert.Equal(fed - share, season.Pot);
            if (share == 0) continue;
            shares++;
            Assert.Equal((9002, share), (award.iid, award.num));
        }
        Assert.InRange(shares, 15, 60);
    }

    [Theory]
    [InlineData(1_000_000, 1)]
    [InlineData(149, 0)] // below the least ranked score
    public void A_rank_is_mailed_once_even_if_the_server_was_off_at_the_end(int score, int mails)
    {
        VeteranPlayer();
        Prepare(MiniGame.LuckyDial, progress => progress.Score = score);
        Clock.Now += TimeSpan.FromDays(10);
        var ann = Restarted();
        Assert.Equal(0, ann.Ask<PBDialHomeResponse>(new PBDialHomeRequest { type = 3 }).mark);

        // The clock is set back into the paid season, which ends a second time.
        Clock.Now -= TimeSpan.FromDays(10);
        Prepare(MiniGame.LuckyDial, progress => progress.Score = score);
        Clock.Now += TimeSpan.FromDays(5);
        Status(ann, MiniGame.LuckyDial);
        var prizes = Server.Read("ann", player => player.Mails.FindAll(mail => mail.Title == "Lucky wheel: your prize"));
        Assert.Equal(mails, prizes.Count);
        Assert.All(prizes, mail => Assert.Contains(mail.Gifts, gift => gift is { mId: 9002, mNum: 800 }));
    }

    List<Mail> LeftBehind() =>
        Server.Read("ann", player => player.Mails.FindAll(mail => mail.Title is "The Wall: left behind" or "Around Veloria: left behind"));

    static string Gifts(Mail mail) => string.Join(' ', mail.Gifts.OrderBy(gift => gift.mId).Select(gift => $"{gift.mId}x{gift.mNum}"));

    [Theory]
    [InlineData(3000, false, "8010x4 8020x2 9001x17500")] // the third wall's box and the goal of three walls
    [InlineData(3000, true, "8010x4 8020x2 9001x7500")]
    [InlineData(2999, false, "8010x4")] // a standing wall gives only what has dropped
    public void Uncollected_wall_rewards_are_mailed_once_when_the_game_ends(int damage, bool claimed, string gifts)
    {
        var ann = VeteranPlayer();
        Prepare(MiniGame.Wall, progress =>
            progress.Wall = new() { Stage = 3, Damage = damage, Drops = [new(8010, (int)RewardItemType.Item, 4)] });
        var claim = new PBWallAchievementRequst { id = 103 };
        if (claimed) Assert.Equal("", ann.ResultOf(claim));
        var end = DateTimeOffset.FromUnixTimeMilliseconds(Wall(ann).time);
        Clock.Now = end.AddSeconds(-1);
        Assert.Equal((1, 0), (Wall(ann).info.Count, LeftBehind().Count));
        Clock.Now = end;
        ann = Restarted();

        // With the clock set back the game runs again, and ends a second time.
        Clock.Now = end.AddHours(-1);
        Assert.Empty(Wall(ann).info);
        Assert.Equal("The wall is still standing.", ann.ResultOf(new PBWallRewardRequest()));
        Assert.NotEqual("", ann.ResultOf(claim));
        Clock.Now = end.AddDays(7);
        Assert.Equal(1, Wall(ann).guanqia);
        Assert.Equal(gifts, Gifts(Assert.Single(LeftBehind())));
    }

    [Theory]
    [InlineData(14)] // the server was off until the next season
    [InlineData(-14)] // the clock is set back into the season before
    public void Unused_wheel_spins_are_mailed_as_prizes_and_lucky_dice_wait_for_the_next_season(int days)
    {
        AtBoard();
        Prepare(MiniGame.Board, progress => (progress.Score, progress.Board.WheelSpins, progress.Board.LuckyDice) = (100, 200, 2));
        Clock.Now += TimeSpan.FromDays(days);
        var home = Board(Restarted());
        Assert.Equal((0, 0, 2), (home.mark, home.lottery, home.itemNum));
        var gifts = Assert.Single(LeftBehind()).Gifts;
        Assert.Distinct(gifts.Select(gift => gift.mId));
        // The first goal's 10,000, and 12,500 from about a quarter of the spins.
        Assert.InRange(gifts.Single(gift => gift.mId == Currencies.Gold).mNum, 10_000 + 30 * 12_500, 10_000 + 70 * 12_500);
    }

    [Fact]
    public void The_score_named_as_needed_puts_the_player_on_the_list()
    {
        var ann = VeteranPlayer();
        Clock.Now += TimeSpan.FromDays(8);
        var before = ann.Ask<PBWallRankResponse>(new PBWallRankRequest());
        Assert.Equal((100, 0), (before.infos.Count, before.self));
        Prepare(MiniGame.Wall, progress => progress.Score = before.num);
        var after = ann.Ask<PBWallRankResponse>(new PBWallRankRequest());
        Assert.Equal(ann.Pid, after.infos[after.self - 1].pid);
    }
}
