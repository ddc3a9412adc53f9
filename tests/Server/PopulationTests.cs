using protobuf;
using Veloria.Rules;
using Veloria.Server;

namespace Veloria.Tests.Server;

public class PopulationTests : ServerTest
{
    [Fact]
    public void Bots_are_the_same_after_a_restart_and_stay_out_of_the_save()
    {
        List<string> Describe() => Server.Run(() => Server.Population.Bots.Take(40)
            .Select(bot => $"{bot.Pid} {bot.Name} {bot.Power} {string.Join(',', bot.Team)}").ToList());
        Player().LogIn();
        Server.Run(() => Server.Realm.Seed = 77); // not the seed of the next start
        Restart();
        var before = Describe();
        Restart();
        Assert.Equal(before, Describe());
        Assert.Equal(77, Server.Realm.Seed);
        Assert.Single(Server.Realm.Players());
        Server.Run(() => Server.Realm.Seed = 78);
        Restart();
        Assert.NotEqual(before, Describe());
    }

    [Fact]
    public void Every_bot_is_found_and_shows_one_team_with_its_true_power() => Server.Run(() =>
    {
        var population = Server.Population;
        Assert.Equal((100, 8), (population.Bot(1).Level, population.Bot(Population.BotCount).Level));
        foreach (var bot in population.Bots)
        {
            Assert.Same(bot, population.Find(bot.Pid));
            Assert.Same(bot, population.FindByName(bot.Name.ToUpperInvariant()));
            Assert.InRange(bot.Id / 100_000, 2, 5);
            Assert.InRange(bot.Team.Distinct().Count(), 3, 4);
            Assert.Contains(bot.Icon, bot.Team);
        }
        var sample = population.Bot(500);
        Assert.Equal(HeroAttributes.Power(sample.State.Roster()), sample.Profile().power);
        Assert.Equal(sample.Fighters().Select(hero => (hero.hid, hero.attrs[0])), sample.Profile().team.Select(hero => (hero.hid, hero.life)));
        Assert.Equal(sample.Team, sample.ArenaInfo(1).heros.Select(hero => hero.hid));
    });

    [Fact]
    public void A_bot_that_is_away_stays_so_until_it_looks_in_again()
    {
        List<long> Seen() => Server.Run(() => Server.Population.Bots.Select(bot => bot.LastSeen).ToList());
        var (before, then) = (Seen(), Clock.Now.ToUnixTimeMilliseconds());
        Clock.Now += TimeSpan.FromHours(2);
        var after = Seen();
        Assert.All(before.Zip(after), bot => Assert.True(bot.Second == bot.First || bot.Second > then));
        Assert.InRange(before.Zip(after).Count(bot => bot.Second > then), 150, 250);
    }

    [Theory]
    [InlineData("")]
    [InlineData("200000")]
    [InlineData("200251")]
    [InlineData("600001")]
    [InlineData("0200001")]
    [InlineData("-200001")]
    [InlineData("99999999999")]
    public void Unknown_player_ids_find_no_player(string pid) => Assert.Null(Server.Run(() => Server.Population.Find(pid)));

    [Fact]
    public void A_veteran_has_rivals_within_a_few_percent()
    {
        VeteranPlayer();
        Server.Run(() =>
        {
            var power = Server.Population.FindByName("ann")!.Power;
            Assert.All(Server.Population.BotsNearPower(power, 12), rival => Assert.InRange(rival.Power, power * 0.95, power * 1.05));
        });
    }

    [Fact]
    public void A_bots_name_is_taken()
    {
        var ann = VeteranPlayer();
        var name = Server.Run(() => Server.Population.Bot(7).Name);
        Assert.Equal("Somebody else goes by this name.", ann.ResultOf(new PBEditNickNameRequest { nickname = name.ToLowerInvariant() }));
    }
}
