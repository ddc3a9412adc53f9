using protobuf;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Tests.Server;

public sealed class GearTests : ServerTest
{
    const int Wren = 101, Ingot = 8111;

    T Read<T>(Func<Player, T> read) => Server.Read("ann", read);

    void Prepare(Action<GearPiece> edit) => Server.Edit("ann", player => edit(player.Heroes[Wren].Gear[0]));

    PBPropsInfo Weapon => Read(player => player.HeroRecord(Wren)!.props[0]);

    [Fact]
    public void Five_blows_stop_when_the_gold_ends_and_count_for_tasks()
    {
        var ann = VeteranPlayer();
        Server.Edit("ann", player => player.PayAll((Currencies.Gold, player.Holds(Currencies.Gold) - GearGrowth.PriceOfLevel(Wren, Veteran.GearLevel) - 1)));
        var request = new PBPropsStrengthRequest { hid = Wren, num = 5 };
        var level = Veteran.GearLevel + Assert.Single(ann.Ask<PBPropsStrengthResponse>(request).levels);
        Assert.NotEqual("", ann.ResultOf(request));
        Assert.Equal((level, 1), (Weapon.strLevel, Read(player => player.Holds(Currencies.Gold))));
        Assert.Equal((level, Veteran.GearLevel), Read(player => (player.Standing(StandingKind.BestGearLevel), player.Standing(StandingKind.FullGearLevel))));
    }

    [Fact]
    public void A_lucky_blow_gives_two_levels_but_never_passes_the_limit()
    {
        var ann = VeteranPlayer();
        Prepare(piece => piece.Level = 2 * Veteran.Level - 3);
        Server.Edit("ann", player => Assert.Equal([2, 1], player.StrengthenGear(Wren, 0, 5, _ => 0)));
        Assert.Equal("Gear can't go past twice your own level.", ann.ResultOf(new PBPropsStrengthRequest { hid = Wren, num = 1 }));
    }

    [Theory]
    [InlineData(Wren, 4, 1, "Nobody wears that.")]
    [InlineData(Wren, -1, 1, "Nobody wears that.")]
    [InlineData(7, 0, 1, "This hero hasn't joined you yet.")]
    [InlineData(Wren, 0, 0, "The smith strikes once or five times.")]
    public void A_bad_request_to_strengthen_is_refused(int hero, int slot, int tries, string refusal) =>
        Assert.Equal(refusal, VeteranPlayer().ResultOf(new PBPropsStrengthRequest { hid = hero, pos = slot, num = tries }));

    [Theory]
    [InlineData(4, 1)]
    [InlineData(1, -1)]
    [InlineData(0, int.MaxValue)]
    [InlineData(1, int.MaxValue)]
    public void A_bad_choice_of_whetstones_takes_none(int place, int count)
    {
        var ann = VeteranPlayer();
        Assert.NotEqual("", ann.ResultOf(new PBPropsRefineRequest { hid = Wren, mate = [new() { value = 1 }, new() { key = place, value = count }] }));
        Assert.Equal((Veteran.ItemsOfEachKind, 0), (Read(player => player.Owns(8001)), Weapon.refineExp));
    }

    [Fact]
    public void Refining_carries_experience_over_several_levels_and_ends_on_the_last()
    {
        var ann = VeteranPlayer();
        var reply = ann.Ask<PBPropsRefineResponse>(new PBPropsRefineRequest { hid = Wren, mate = [new(), new() { key = 3, value = 1 }] });
        Assert.Equal([3], reply.mate);
        Assert.Equal((4, 1000 - Read(_ => GearGrowth.RefineExperienceOf(2) + GearGrowth.RefineExperienceOf(3))), (reply.level, reply.exp));
        var all = new PBPropsRefineRequest { hid = Wren, mate = [new() { key = 3, value = 200 }] };
        ann.Ask<PBPropsRefineResponse>(all);
        Assert.Equal((0, 0), (Weapon.refineExp, Weapon.refineMax));
        Assert.Equal("This piece can't be refined any further.", ann.ResultOf(all));
    }

    [Fact]
    public void Failed_tries_bring_luck_and_a_new_star_clears_it()
    {
        var ann = VeteranPlayer();
        Assert.Equal("Stars need a piece on the red step.", ann.ResultOf(new PBEquipStarRequest { hid = Wren }));
        Prepare(piece => piece.Step = 5);
        Assert.Equal("Stars can't be paid for that way.", ann.ResultOf(new PBEquipStarRequest { hid = Wren, type = 3 }));
        Server.Edit("ann", player =>
        {
            var star = GearStars.Target(0)!;
            Assert.Equal((UpStarType.Fail, false), player.TryGearStar(Wren, 0, 0, _ => star.mInitialRate));
            Assert.Equal((UpStarType.Normal, false), player.TryGearStar(Wren, 0, 0, _ => star.mInitialRate));
            Assert.Equal((UpStarType.Critical, false), player.TryGearStar(Wren, 0, 0, _ => star.m2Rate));
            Assert.Equal((UpStarType.Critical2, true), player.TryGearStar(Wren, 0, 0, _ => 0));
        });
        Assert.Equal((1, 0, 0), (Weapon.star, Weapon.starExp, Weapon.starNum));
    }

    [Fact]
    public void Gear_survives_a_restart_and_a_rebirth_gives_its_materials_back_once()
    {
        var ann = VeteranPlayer();
        ann.Ask<PBPropsStepUpResponse>(new PBPropsStepUpRequest { hid = Wren });
        ann.Ask<PBPropsRefineResponse>(new PBPropsRefineRequest { hid = Wren, mate = [new() { value = 3 }] });
        Restart();
        Assert.Equal((1, 30), (Weapon.step, Weapon.refineExp));
        Assert.True(Read(player => player.Owns(Ingot)) < Veteran.ItemsOfEachKind);
        Server.Edit("ann", player => player.BeReborn(Wren));
        Assert.Equal((Veteran.ItemsOfEachKind, Veteran.ItemsOfEachKind, 0), Read(player => (player.Owns(Ingot), player.Owns(8001), player.Heroes[Wren].Gear[0].Step)));
    }
}
