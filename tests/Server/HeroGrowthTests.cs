using protobuf;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Tests.Server;

public sealed class HeroGrowthTests : ServerTest
{
    const int Wren = 101;

    T Read<T>(Func<Player, T> read)
    {
        T value = default!;
        Server.Edit("ann", player => value = read(player));
        return value;
    }

    [Fact]
    public void Potions_stop_at_a_full_bar_on_the_players_level()
    {
        var ann = VeteranPlayer();
        var request = new PBHeroExpUpRequest { hid = Wren, nums = [0, 0, 0, 200] };
        var reply = ann.Ask<PBHeroExpUpResponse>(request);
        Assert.Equal((Veteran.Level, Read(_ => HeroGrowth.ExperienceOf(Wren, Veteran.Level))), (reply.level, reply.curexp));
        Assert.Equal("This hero can't outgrow you.", ann.ResultOf(request));
        Assert.Equal(Veteran.ItemsOfEachKind - 200, Read(player => player.Owns(4004)));
    }

    [Theory]
    [InlineData("Choose a drink first.", 1, 0, 0, -1)]
    [InlineData("Choose a drink first.", 1)]
    [InlineData("You don't have that many.", 1, 0, 0, int.MaxValue)]
    public void A_bad_choice_of_potions_takes_none(string refusal, params int[] counts)
    {
        Assert.Equal(refusal, VeteranPlayer().ResultOf(new PBHeroExpUpRequest { hid = Wren, nums = [.. counts] }));
        Assert.Equal(Veteran.ItemsOfEachKind, Read(player => player.Owns(4001)));
    }

    [Fact]
    public void A_step_takes_all_of_its_price_or_nothing_and_is_booked()
    {
        var ann = VeteranPlayer();
        var (price, request) = (Read(_ => HeroGrowth.PriceOfStep(Wren, 0)), new PBStepUpRequest { hid = Wren });
        Server.Edit("ann", player => player.Money[mMoneyType.MONEY_GOLD] = price.Gold - 1);
        Assert.Equal("You are short of gold.", ann.ResultOf(request));
        Assert.Equal(Veteran.ItemsOfEachKind, Read(player => player.Owns(HeroGrowth.StepItem)));

        Server.Edit("ann", player => player.Money[mMoneyType.MONEY_GOLD] = price.Gold);
        Assert.Equal("", ann.ResultOf(request));
        Restart();
        var hero = Read(player => player.Heroes[Wren]);
        Assert.Equal((1, price.Material, price.Gold), (hero.Step, hero.Spent[HeroGrowth.StepItem], hero.Spent[Currencies.Gold]));
    }

    [Theory]
    [InlineData(4, 0, "This hero needs a higher level first.")]
    [InlineData(100, 12, "This hero stands on the highest step.")]
    public void Hero_step_beyond_level_or_maximum_is_refused(int level, int step, string refusal)
    {
        var ann = VeteranPlayer();
        Server.Edit("ann", player => (player.Heroes[Wren].Level, player.Heroes[Wren].Step) = (level, step));
        Assert.Equal(refusal, ann.ResultOf(new PBStepUpRequest { hid = Wren }));
    }

    [Theory]
    [InlineData(0, 0, false)] // an empty bar has no chance
    [InlineData(50, 4, true)]
    [InlineData(50, 5, false)]
    [InlineData(99, 99, true)] // the try fills the bar
    public void Training_rises_by_the_bar_before_the_try(int percent, int draw, bool rises)
    {
        Player().LogIn();
        var row = Read(_ => RolePracticeTable.Instance.GetRolePractice(10)!);
        var done = row.mMaxExp * percent / 100;
        var result = HeroGrowth.Train(row, done, draw);
        Assert.Equal(rises ? (11, 0) : (10, done + result.Added), (result.Level, result.Done));
    }

    [Fact]
    public void A_foster_roll_stays_within_the_cap_and_is_kept_once()
    {
        var ann = VeteranPlayer();
        var cap = Fostering.MaxLevel(Veteran.Level);
        Server.Edit("ann", player => player.Heroes[Wren].Foster = [cap - 1, cap, 0]);
        var roll = ann.Ask<PBEducateUpResponse>(new PBEducateUpRequest { hid = Wren, type = 2, num = 10 }).attrs;
        var keep = new PBEducateSaveRequest { hid = Wren, save = 1 };
        Assert.Equal("", ann.ResultOf(keep));
        Assert.Equal("There is nothing to keep.", ann.ResultOf(keep));
        var hero = Read(player => player.Heroes[Wren]);
        Assert.Equal([cap, cap, roll[2]], hero.Foster);
        Assert.Equal([Fostering.Item], hero.Spent.Keys);
        Assert.Equal(10, Read(player => player.DoneToday(Deed.HeroFostered)));
    }

    [Fact]
    public void Fostering_takes_no_more_tries_than_lead_to_the_cap()
    {
        var ann = VeteranPlayer();
        var cap = Fostering.MaxLevel(Veteran.Level);
        var request = new PBEducateUpRequest { hid = Wren, type = 2, num = 10 };
        Server.Edit("ann", player =>
        {
            player.Heroes[Wren].Foster = [cap - 1, cap, cap - 1];
            player.Items[Fostering.Item] = 29;
        });
        Assert.Equal("You can't pay for this.", ann.ResultOf(request)); // as the client says, whatever the roll would have taken
        Server.Edit("ann", player => player.Items[Fostering.Item] = 30);
        Assert.Equal([1, 0, 1], ann.Ask<PBEducateUpResponse>(request).attrs);
        var tries = Read(player => player.DoneToday(Deed.HeroFostered));
        Assert.InRange(tries, 1, 9);
        Assert.Equal("", ann.ResultOf(new PBEducateSaveRequest { hid = Wren, save = 1 }));
        Assert.Equal("At your level, fostering goes no further.", ann.ResultOf(request));
        Assert.Equal(Veteran.Diamonds - 50 * tries, Read(player => player.Owns(mMoneyType.MONEY_DIAMOND)));
    }

    [Theory]
    [InlineData(3, 1)]
    [InlineData(-1, 1)]
    [InlineData(0, -5)]
    public void Unknown_ways_of_fostering_are_refused(int mode, int count) =>
        Assert.Equal("Nobody fosters that way.", VeteranPlayer().ResultOf(new PBEducateUpRequest { hid = Wren, type = mode, num = count }));
}
