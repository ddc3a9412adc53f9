using protobuf;
using Veloria.Protocol;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;
using static Veloria.Rules.FightOutcome;

namespace Veloria.Tests.Server;

public sealed class ArenaTests : ServerTest
{
    static PBPVPHomeResponse Home(TestPlayer player) => player.Ask<PBPVPHomeResponse>(new PBPVPHomeRequest());

    static List<PBPVPBaseInfo> Rivals(TestPlayer player) => player.Ask<PBPVPPlayersResponse>(new PBPVPPlayersRequest()).infos;

    static List<PBPVPLog> Log(TestPlayer player) => player.Ask<PBPVPFightLogResponse>(new PBPVPFightLogRequest()).logs;

    static PBEndPVPFightResponse Fight(TestPlayer player, string target, int outcome)
    {
        Assert.Equal("", player.ResultOf(new PBStartPVPFightRequest { target = target }));
        return player.Ask<PBEndPVPFightResponse>(new PBEndPVPFightRequest { target = target, win = outcome });
    }

    string Bot(int number) => Server.Run(() => Server.Population.Bot(number).Pid);

    int Owns(mMoneyType money) => Server.Read("ann", player => player.Owns(money));

    List<Mail> TierMails(string account) => Server.Read(account, player => player.Mails.FindAll(mail => mail.Title == "Arena reward"));

    TestPlayer Return(string account = "ann")
    {
        var player = Player(account);
        player.LogIn();
        return player;
    }

    [Theory]
    [InlineData(1, "1 2 3")]
    [InlineData(4, "1 2 3 4 5 6")]
    [InlineData(9, "1 2 3 4 5 6 7 8 9 10 11")]
    public void Rivals_on_offer_near_the_top_contain_no_place_twice(int place, string offer) => Assert.Equal(offer,
        string.Join(' ', new Ladder([.. Enumerable.Range(1, 20).Select(number => $"{number}")], []).Offer(place, 1, [], new(1))));

    [Fact]
    public void A_newcomer_stands_behind_the_bots_and_is_offered_rivals_within_reach()
    {
        var ann = VeteranPlayer();
        var self = Home(ann).self;
        var rivals = Rivals(ann);
        Assert.Equal((1001, 1001), (self.index, self.max_index));
        Assert.Equal([3, 2, 1], rivals[^3..].Select(rival => rival.index));
        Assert.Equal((9, ann.Pid), (rivals.Count, rivals[0].pid));
        Assert.All(rivals[..^3], rival => Assert.InRange(rival.fightPoint, 1, self.fightPoint * 1.2));
    }

    [Fact]
    public void Rivals_for_the_tutorial_begin_with_the_nearest_better_place()
    {
        var places = VeteranPlayer().Ask<PBPVPPlayersResponse>(new PBPVPPlayersRequest { state = 1 }).infos.ConvertAll(rival => rival.index);
        Assert.Equal(places.OrderDescending(), places);
        Assert.InRange(places[0], 4, 1000);
    }

    [Fact]
    public void The_same_rivals_wait_until_a_fight_a_new_place_or_the_wish_for_others()
    {
        var ann = VeteranPlayer();
        var first = Open();
        Assert.Equal(first, Open());
        var second = Next();
        Assert.NotEqual(first, second);
        Assert.Equal(second, Open());
        Fight(ann, Bot(1), Lost);
        Assert.NotEqual(second, Open());
        Server.TakeArenaPlace("ann", 500);
        Assert.Contains(500, Open());

        List<int> Next() => Rivals(ann).ConvertAll(static rival => rival.index);

        List<int> Open()
        {
            ann.Ask<PBPVPRefreshResponse>(new PBPVPRefreshRequest());
            return Next();
        }
    }

    [Fact]
    public void Both_teams_of_a_fight_gain_the_same_share_of_life()
    {
        var ann = VeteranPlayer();
        var rival = Server.Run(() => Server.Population.Bot(1));
        var fight = ann.Ask<PBStartPVPFightResponse>(new PBStartPVPFightRequest { target = rival.Pid });
        var own = Server.Read("ann", player => player.Fighters(player.Team));
        var gains = fight.self_heroes.Zip(own).Concat(fight.target_heroes.Zip(Server.Run(rival.Fighters)))
            .Select(static pair => Math.Round((double)pair.First.attrs[0] / pair.Second.attrs[0], 2)).Distinct().ToList();
        Assert.InRange(Assert.Single(gains), 1.1, 3);
    }

    [Fact]
    public void A_win_swaps_places_and_pays_the_diamonds_of_each_place_once()
    {
        var ann = VeteranPlayer();
        var diamonds = Owns(mMoneyType.MONEY_DIAMOND);
        var end = Fight(ann, Bot(900), Won);
        Assert.Equal((1001, 900), (end.old_index, end.new_index));
        Assert.Equal(2 * 101, end.rewardMoney.Single(money => money.key == (int)mMoneyType.MONEY_DIAMOND).value);
        Assert.Equal(end.record, ann.Ask<PBEndPVPFightResponse>(new PBEndPVPFightRequest { target = Bot(900) }).record);

        Server.Run(() => Server.Arena.Ladder.RecordWin(Bot(950), ann.Pid));
        Assert.Equal(900, Fight(ann, Bot(950), Won).new_index);
        Assert.Equal(900, Fight(ann, Bot(990), Won).new_index);
        Assert.Equal(900, Fight(ann, Bot(5), Lost).new_index);
        Assert.Equal(diamonds + 2 * 101, Owns(mMoneyType.MONEY_DIAMOND));
        Assert.Equal(Veteran.OtherCurrencies + 3 * ArenaRules.CoinsOfWin + ArenaRules.CoinsOfDefeat, Owns(mMoneyType.MONEY_PVP));

        Restart();
        Assert.Equal((900, 1001), (Home(Return()).self.index, Server.Run(() => Server.Arena.PlaceOf(Bot(900)))));
        Assert.Equal((900, 4), Server.Read("ann", player => (player.Standing(StandingKind.ArenaPlace), player.DoneToday(Deed.ArenaFight))));
    }

    [Fact]
    public void Fights_are_refused_with_their_reason()
    {
        var novice = Return("bob");
        Assert.Equal("The arena isn't open to you yet.", novice.ResultOf(new PBStartPVPFightRequest { target = Bot(1000) }));
        var ann = VeteranPlayer();
        Assert.Equal("Nobody knows this player.", ann.ResultOf(new PBStartPVPFightRequest { target = "bot_1" }));
        Assert.Equal("This player can't be challenged.", ann.ResultOf(new PBStartPVPFightRequest { target = ann.Pid }));
        Assert.Equal("This player can't be challenged.", ann.ResultOf(new PBStartPVPFightRequest { target = novice.Pid }));
        Assert.Equal("This fight is over.", ann.ResultOf(new PBEndPVPFightRequest { target = Bot(1) }));
        ann.Send(new PBStartPVPFightRequest { target = Bot(1000) });
        Assert.Equal("This fight is over.", ann.ResultOf(new PBEndPVPFightRequest { target = Bot(1) }));
        Server.Edit("ann", player => player.Energy.Count = 1);
        Assert.Equal("You are short of energy.", ann.ResultOf(new PBStartPVPFightRequest { target = Bot(1000) }));
    }

    [Fact]
    public void Attempts_run_out_are_sold_at_the_shown_price_and_return_at_midnight()
    {
        var ann = VeteranPlayer();
        for (var fight = 0; fight < ArenaRules.AttemptsPerDay; fight++) Fight(ann, Bot(1), Lost);
        Assert.StartsWith("No arena fights left", ann.ResultOf(new PBStartPVPFightRequest { target = Bot(1) }));
        var (price, diamonds) = (Home(ann).money, Owns(mMoneyType.MONEY_DIAMOND));
        Assert.Equal(1, ann.Ask<PBBuyNumResponse>(new PBBuyNumRequest { type = ArenaRules.PurchaseType, num = 1 }).curnum);
        Assert.Equal(diamonds - price, Owns(mMoneyType.MONEY_DIAMOND));
        Fight(ann, Bot(2), Lost);
        Assert.Equal((10, Bot(2)), (Log(ann).Count, Log(ann)[0].target));
        Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal((ArenaRules.AttemptsPerDay, price), (Home(ann).pvp_times, Home(ann).money));
    }

    [Fact]
    public void No_price_is_named_once_no_more_attempts_are_sold()
    {
        var ann = VeteranPlayer();
        for (var left = ArenaRules.PurchasesPerDay; left > 0; left--)
        {
            Assert.NotEqual(0, Home(ann).money);
            Assert.Equal(left == 1, ann.Ask<PBBuyNumResponse>(new PBBuyNumRequest { type = ArenaRules.PurchaseType, num = 1 }).money == 0);
        }
        Assert.Equal(0, Home(ann).money);
        Assert.StartsWith("No more arena fights", ann.ResultOf(new PBBuyNumRequest { type = ArenaRules.PurchaseType, num = 1 }));
    }

    [Fact]
    public void The_defender_hears_of_a_fight_at_once_and_places_swap_as_they_stand_at_its_end()
    {
        var (ann, bob) = (VeteranPlayer(), VeteranPlayer("bob"));
        Home(ann);
        Assert.Contains(Rivals(bob), rival => rival.pid == ann.Pid);
        bob.Send(new PBStartPVPFightRequest { target = ann.Pid, tarIndex = 1 });
        Fight(ann, Bot(800), Won);
        Home(ann);
        var end = bob.Ask<PBEndPVPFightResponse>(new PBEndPVPFightRequest { self = ann.Pid, target = ann.Pid, win = Won });
        Assert.Equal(800, end.new_index);
        Assert.Equal(1002, ann.Received<PBRefreshPlayer>()!.other.Single(value => value.key == (int)PlayerValue.ArenaPlace).value);
        Assert.Contains((int)RedPointType.PVP_RANK, ann.Received<PBRedPointNotice>()!.index);
        Assert.Equal((Lost, -202, "bob"), Log(ann).Select(row => (row.win, row.index, row.nick_name)).First());
        Assert.Equal((Won, 202, "ann"), Log(bob).Select(row => (row.win, row.index, row.nick_name)).Single());
    }

    [Fact]
    public void A_shared_fight_outlives_its_row_and_is_shown_to_others()
    {
        var (ann, bob) = (VeteranPlayer(), VeteranPlayer("bob"));
        var record = Fight(ann, Bot(900), Won).record;
        var share = new PBPVPShareRequest { id = record, pid = ann.Pid };
        Assert.Equal(0, Log(ann)[0].record);
        Assert.Equal("", ann.ResultOf(new PBRecordUploadRequest { rid = record, record = [1, 2, 3] }));
        Assert.Equal(record, Log(ann)[0].record);
        Assert.Equal("This fight has been forgotten.", bob.ResultOf(share));
        Assert.Null(Server.Read("bob", player => Server.Arena.Share(player, record)));

        Assert.Equal("", ann.ResultOf(new PBChatRequest { channel = 1, msg = new ReplayLink("x", "look", record, ann.Pid).ToString() }));
        Server.Edit("ann", player => player.ArenaLog.Clear());
        Restart();
        var shown = Return("bob").Ask<PBPVPShareResponse>(share);
        Assert.Equal(("ann", 1, 0), (shown.self.nick_name, shown.self.win, shown.target.win));
    }

    [Fact]
    public void The_tier_reward_is_mailed_once_for_the_last_day_fought()
    {
        var (ann, bob) = (VeteranPlayer(), VeteranPlayer("bob"));
        Home(bob);
        Fight(ann, Bot(40), Won);
        Assert.Empty(TierMails("ann"));

        var evening = Clock.Now;
        Restart(() => Clock.Now += TimeSpan.FromDays(30));
        // The place of midnight counts, not that of the player's return.
        Fight(Return("bob"), ann.Pid, Won);
        Assert.Equal(550, TierMails("ann").Single().Gifts.Single(gift => gift.mId == Currencies.Items[mMoneyType.MONEY_PVP]).mNum);
        Assert.Empty(TierMails("bob"));

        Restart(() => Clock.Now = evening);
        Fight(Return(), Bot(1), Lost);
        Clock.Now += TimeSpan.FromDays(1);
        Return();
        Assert.Single(TierMails("ann"));
    }
}
