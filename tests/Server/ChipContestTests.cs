using protobuf;
using Veloria.Protocol;
using Veloria.Server;
using Veloria.Tables;
using static Veloria.Rules.FightOutcome;

namespace Veloria.Tests.Server;

public class ChipContestTests : ServerTest
{
    const int Chip = 3042;

    const long FarFuture = 4_000_000_000_000;

    TestPlayer ann;

    public ChipContestTests() => ann = VeteranPlayer();

    T Read<T>(Func<Player, T> read) => Server.Read("ann", read);

    List<PBRival> Rivals() => ann.Ask<PBJewelRivalResponse>(new PBJewelRivalRequest { chipId = Chip }).info;

    static PBJewelFightRequest Start(string rival) => new() { target = rival, chipId = Chip };

    static PBJewelEndFightRequest End(string rival, int outcome) => new() { target = rival, chipId = Chip, win = outcome };

    void AddBea(int chips, long truce = 0)
    {
        Veteran.Create(Server, "bea", name: "Bea");
        Server.Edit("bea", bea => (bea.Items[Chip], bea.TruceUntil) = (chips, truce));
    }

    [Theory]
    [InlineData(3902, "No rival has it. Red chips come from melting.")]
    [InlineData(3009, "No rival has it. Red chips come from melting.")]
    [InlineData(3041, "You have this chip already.")]
    [InlineData(3061, "Find a first chip of this jewel on a card.")]
    public void Only_missing_chips_of_collected_jewels_have_rivals(int chip, string refusal) =>
        Assert.Equal(refusal, ann.ResultOf(new PBJewelRivalRequest { chipId = chip }));

    [Fact]
    public void A_lost_fight_costs_energy_and_the_truce_and_ends_once_even_across_a_restart()
    {
        Server.Edit("ann", player => (player.Energy.Count, player.TruceUntil) = (3, FarFuture));
        var rival = Rivals()[0].pid;
        Assert.Equal("This rival has moved on. Look for others.", ann.ResultOf(Start("bot200001")));
        Assert.NotEmpty(ann.Ask<PBJewelFightResponse>(Start(rival)).target_heroes);
        Restart();
        ann = Player();
        ann.LogIn();
        Assert.Empty(ann.Ask<PBJewelEndFightResponse>(End(rival, Lost)).boxReward);
        Assert.Empty(ann.Ask<PBJewelEndFightResponse>(End(rival, Won)).boxReward);
        ann.Send(new PBJewelChipRequest());
        Assert.Equal("This grab hasn't begun.", ann.ResultOf(End(rival, Lost)));
        Assert.Equal("You are short of energy.", ann.ResultOf(End(rival, Won)));
        Assert.Equal((1, 0L, Veteran.Gold), Read(player => (player.Energy.Count, player.TruceUntil, player.Owns(mMoneyType.MONEY_GOLD))));
    }

    [Fact]
    public void A_resent_end_gets_the_first_answer_and_is_no_five_times_grab()
    {
        var rival = Rivals()[0].pid;
        ann.Ask<PBJewelFightResponse>(Start(rival));
        var first = Program.SetInfo(ann.Ask<PBJewelEndFightResponse>(End(rival, Won)));
        var paid = Read(player => (player.Energy.Count, player.Owns(mMoneyType.MONEY_GOLD)));
        Restart();
        ann = Player();
        ann.LogIn();
        Assert.Equal(first, Program.SetInfo(ann.Ask<PBJewelEndFightResponse>(End(rival, Won))));
        Assert.Equal(paid, Read(player => (player.Energy.Count, player.Owns(mMoneyType.MONEY_GOLD))));
    }

    [Fact]
    public void Five_times_grabs_all_count_after_a_fight_that_never_ended()
    {
        var rival = Rivals()[0].pid;
        ann.Ask<PBJewelFightResponse>(Start(rival));
        ann.Send(new PBJewelChipRequest());
        for (var grab = 0; grab < 2; grab++)
        {
            Server.Edit("ann", player => player.Items.Remove(Chip));
            ann.Ask<PBJewelEndFightResponse>(End(rival, Won));
        }
        Assert.Equal(26, Read(player => player.Energy.Count));
    }

    [Fact]
    public void The_chip_comes_with_the_fourth_win_at_the_latest_and_every_win_pays_one_card()
    {
        var rival = Rivals()[0].pid;
        for (var round = 0; round < 12; round++)
        {
            Server.Edit("ann", player => (_, player.Energy.Count) = (player.Items.Remove(Chip), 8));
            while (Read(player => player.Owns(Chip)) == 0)
            {
                var before = Read(player => new Dictionary<int, int>(player.Items));
                var cards = ann.Ask<PBJewelEndFightResponse>(End(rival, Won)).boxReward;
                var prize = Assert.Single(cards, card => card.status == 1);
                Assert.Equal(3, cards.Count(card => card.bid != Chip));
                if (prize.bid != 9001) Assert.Equal(before.GetValueOrDefault(prize.bid) + prize.num, Read(player => player.Owns(prize.bid)));
            }
        }
    }

    [Fact]
    public void Grab_in_the_tutorial_always_succeeds()
    {
        Server.Edit("ann", player => player.GuidePoint = Rules.JewelChips.GrabLesson);
        Assert.All(Rivals(), rival => Assert.Equal(10000, rival.pro));
    }

    [Fact]
    public void Five_times_grab_is_refused_below_its_level()
    {
        Server.Edit("ann", player => player.Level = 13);
        Assert.Equal("This grab hasn't begun.", ann.ResultOf(End(Rivals()[0].pid, Won)));
    }

    [Theory]
    [InlineData(2, 0, true)]
    [InlineData(1, 0, false)]
    [InlineData(2, FarFuture, false)]
    public void A_real_player_is_a_rival_with_a_spare_and_no_truce(int chips, long truce, bool listed)
    {
        AddBea(chips, truce);
        Assert.Equal(listed, Rivals().Exists(rival => rival.name == "Bea"));
    }

    [Fact]
    public void A_real_player_has_to_be_fought_and_loses_one_chip_a_day_to_each()
    {
        AddBea(chips: 5);
        Server.Edit("ann", player => player.ChipContest.Misses = 3);
        var bea = Rivals()[0].pid;
        Assert.Equal("This grab hasn't begun.", ann.ResultOf(End(bea, Won)));
        ann.Ask<PBJewelFightResponse>(Start(bea));
        ann.Ask<PBJewelEndFightResponse>(End(bea, Won));
        Assert.Equal((1, 4), (Read(player => player.Owns(Chip)), Server.Read("bea", player => player.Owns(Chip))));
        Server.Edit("ann", player => player.Items.Remove(Chip));
        Assert.Equal((1, "You have grabbed from this rival already."), (Rivals()[0].data, ann.ResultOf(Start(bea))));
        Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal("", ann.ResultOf(Start(bea)));
    }

    [Theory]
    [InlineData(3, 0, 2)]
    [InlineData(1, 0, 1)] // never the last
    [InlineData(3, 11, 2)] // the truce ended before midnight
    [InlineData(3, 13, 3)]
    public void Overnight_one_spare_chip_is_taken_unless_a_truce_runs(int chips, int truceHours, int left)
    {
        Rivals();
        Server.Edit("ann", player => (player.Items[Chip], player.TruceUntil) = (chips, Clock.Now.AddHours(truceHours).ToUnixTimeMilliseconds()));
        Clock.Now += TimeSpan.FromDays(1);
        for (var asked = 0; asked < 2; asked++)
            Assert.Equal(left, ann.Ask<PBJewelChipResponse>(new PBJewelChipRequest()).info.Single(chip => chip.chipId == Chip).num);
    }
}
