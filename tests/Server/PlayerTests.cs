using protobuf;
using Veloria.Tables;

namespace Veloria.Tests.Server;

public sealed class PlayerTests : ServerTest
{
    const int Soup = 8040;

    readonly TestPlayer ann;
    readonly PBPlayerInfo start;

    public PlayerTests()
    {
        ann = Player();
        start = ann.LogIn().info;
    }

    int Diamonds => ann.Received<PBRefreshPlayer>()?.money.Find(money => money.key == (int)mMoneyType.MONEY_DIAMOND)?.value ?? -1;

    [Fact]
    public void The_first_name_and_its_first_change_are_free_and_nobody_else_gets_it()
    {
        Assert.Equal((0, "Wren"), Name(" Wren\n"));
        var bob = Player("bob");
        bob.LogIn();
        Assert.Equal("Somebody else goes by this name.", bob.ResultOf(new PBEditNickNameRequest { nickname = "wren" }));
        Assert.Equal((0, "Wren"), Name("Wren"));
        Assert.Equal((1, "Finch"), Name("Finch"));
        Assert.Equal(-1, Diamonds);
        Assert.Equal((1, "Robin"), Name("Robin"));
        Assert.Equal(start.money[(int)mMoneyType.MONEY_DIAMOND] - 100, Diamonds);
        Assert.Equal(1, Player().LogIn().editNameCD);

        (long, string) Name(string wish)
        {
            var reply = ann.Ask<PBEditNickNameResponse>(new PBEditNickNameRequest { nickname = wish });
            return (reply.editNameCD, reply.nickname);
        }
    }

    [Theory]
    [InlineData("", "A name needs at least one letter.")]
    [InlineData(" \u200b ", "A name needs at least one letter.")]
    [InlineData("A name that is far too long", "A name has at most 15 letters.")]
    public void Invalid_player_names_are_refused(string name, string refusal) =>
        Assert.Equal(refusal, ann.ResultOf(new PBEditNickNameRequest { nickname = name }));

    [Fact]
    public void Portrait_and_frame_must_be_owned()
    {
        Assert.Equal("", ann.ResultOf(new PBEditIconRequest { icon = 103, frame = 1000 }));
        Assert.Equal("Only your own heroes lend you their face.", ann.ResultOf(new PBEditIconRequest { icon = 513, frame = 1000 }));
        Assert.Equal("You haven't earned this frame yet.", ann.ResultOf(new PBEditIconRequest { icon = 103, frame = 1005 }));
        Assert.Equal((103, 1000), (Player().LogIn().info.icon, start.frame));
    }

    [Fact]
    public void Stamina_comes_back_with_the_clock_and_stops_when_full()
    {
        Server.Edit("ann", player => player.Stamina.Count = 50);
        var tired = Player();
        Assert.Equal(50, tired.LogIn().info.curPower);
        var next = tired.Ask<PBAddPointResponse>(new PBAddPointRequest());
        Assert.True(next.nextTime > Clock.GetUtcNow().ToUnixTimeMilliseconds());
        Clock.Now += TimeSpan.FromMilliseconds(next.interval * 2.5);
        var later = tired.Ask<PBAddPointResponse>(new PBAddPointRequest());
        Assert.Equal(52, Stamina(tired));
        Assert.Equal(next.nextTime + 2 * next.interval, later.nextTime);
        Clock.Now += TimeSpan.FromDays(3);
        tired.Ask<PBPingResponse>(new PBPingRequest());
        Assert.Equal(start.maxPower, Stamina(tired));
    }

    static int Stamina(TestPlayer player) => player.Received<PBRefreshPlayer>()!.other.Find(value => value.key == 1)!.value;

    [Fact]
    public void Stamina_costs_what_the_offer_says_and_only_so_often_a_day()
    {
        var offer = ann.Ask<PBBuyPowerHomeResponse>(new PBBuyPowerHomeRequest());
        var diamonds = start.money[(int)mMoneyType.MONEY_DIAMOND];
        const string Bought = "+120 stamina. Enjoy!";
        Assert.Equal(Bought, ann.ResultOf(new PBBuyPowerRequest()));
        Assert.Equal(diamonds - offer.diamond, Diamonds);
        Assert.Equal(20017, ann.ReceivedIds[^1]); // the new state comes before the reply
        for (var i = 1; i < offer.max_buy; i++) Assert.Equal(Bought, ann.ResultOf(new PBBuyPowerRequest()));
        Assert.Equal("That is enough stamina for today.", ann.ResultOf(new PBBuyPowerRequest()));
        Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal(0, ann.Ask<PBBuyPowerHomeResponse>(new PBBuyPowerHomeRequest()).cur_buy);
        Assert.NotNull(ann.Received<PBRefreshNotice>());
    }

    [Fact]
    public void Gold_is_exchanged_as_a_whole_or_not_at_all()
    {
        var offer = ann.Ask<PBBuyGoldHomeResponse>(new PBBuyGoldHomeRequest());
        Assert.Equal("That is enough gold for today.", ann.ResultOf(new PBBuyGoldRequest { num = offer.max_buy + 1 }));
        Assert.Equal("That is enough gold for today.", ann.ResultOf(new PBBuyGoldRequest { num = -1 }));
        var three = ann.Ask<PBBuyGoldResponse>(new PBBuyGoldRequest { num = 3 });
        Assert.Equal(3, three.infos.Count);
        Assert.Equal(offer.diamond, three.infos[0].diamond);
        Assert.Equal(start.money[(int)mMoneyType.MONEY_DIAMOND] - three.infos.Sum(part => part.diamond), Diamonds);
        Assert.Equal(start.money[(int)mMoneyType.MONEY_GOLD] + three.infos.Sum(part => part.gold),
            ann.Received<PBRefreshPlayer>()!.money.Find(money => money.key == (int)mMoneyType.MONEY_GOLD)!.value);
    }

    [Fact]
    public void Quick_buying_finds_its_goods_in_the_market_and_they_can_be_used()
    {
        var shop = ann.Ask<PBShopHomeResponse>(new PBShopHomeRequest { shop = 1 }).items;
        Assert.Empty(((int[])[8040, 9001, 8041, 8080, 8081, 8042]).Except(shop.Select(ware => ware.iid)));
        var soup = shop.FindIndex(ware => ware.iid == Soup);
        Assert.Equal("", ann.ResultOf(new PBBuyItemRequest { shop = 1, index = soup, sid = Soup, num = 1, buynum = 1 }));
        var owned = ann.Received<PBRefreshItem>()!.infos.Find(item => item.bid == Soup)!.num;
        Assert.Equal("", ann.ResultOf(new PBItemUseRequest { iid = "8040", num = owned }));
        Assert.Equal(start.curPower + 30 * owned, Stamina(ann));
        Assert.Equal(0, ann.Received<PBRefreshItem>()!.infos.Find(item => item.bid == Soup)!.num);
        Assert.Equal("You don't have that many.", ann.ResultOf(new PBItemUseRequest { iid = "8040", num = 1 }));
    }

    [Fact]
    public void A_dot_that_was_looked_at_stays_dark_after_a_reconnect()
    {
        const int shown = 0, hidden = -1;
        ann.Connect();
        ann.LogIn();
        var dots = ann.Received<PBRedPointNotice>()!;
        Assert.Equal((shown, true), (dots.type, dots.index.Count > 0));
        foreach (var dot in dots.index) ann.Send(new PBRedPointErase { index = dot });
        ann.Connect();
        ann.Ask<PBReLoginResponse>(new PBReLoginRequest { pid = ann.Pid, token = ann.Token });
        // The client may still have it on: the word that put it out can be lost.
        var told = ann.Received<PBRedPointNotice>()!;
        Assert.Equal(hidden, told.type);
        Assert.Empty(dots.index.Except(told.index));
    }

    [Fact]
    public void A_daily_task_done_first_thing_in_the_morning_shows_its_dot()
    {
        const int dailyTasks = 3;
        EatSoup();
        ann.Send(new PBRedPointErase { index = dailyTasks });
        Clock.Now += TimeSpan.FromDays(1);
        EatSoup();

        void EatSoup()
        {
            Assert.Equal("", ann.ResultOf(new PBItemUseRequest { iid = "8040", num = 1 }));
            Assert.Contains(dailyTasks, ann.Received<PBRedPointNotice>()!.index);
        }
    }

    [Fact]
    public void The_gifts_of_a_mail_are_given_once()
    {
        var mail = Assert.Single(ann.Ask<PBMailListResponse>(new PBMailListRequest()).mails);
        Assert.Equal("", ann.ResultOf(new PBMailReceiveRequest { eid = mail.id }));
        Assert.Equal(start.money[(int)mMoneyType.MONEY_DIAMOND] + 100, Diamonds);
        Assert.Equal((-1, 0), (ann.Received<PBRedPointNotice>()!.type, ann.Received<PBRedPointNotice>()!.index[0]));
        Assert.Equal("This mail is gone.", ann.ResultOf(new PBMailReceiveRequest { eid = mail.id }));
    }
}
