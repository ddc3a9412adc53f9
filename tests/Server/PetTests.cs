using protobuf;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Tests.Server;

/// <summary>A player of level 30 with Wren, who stands in the front row, in the team and Barley on the bench.</summary>
public sealed class PetTests : ServerTest
{
    const int Wren = 101, Barley = 102, Button = 6001, Soot = 6003, Thimble = 6006, ButtonCharm = 7001, Gold = 1_000_000;

    readonly TestPlayer ann;

    public PetTests()
    {
        ann = Player();
        ann.LogIn();
        Edit(player => (player.Level, player.Money[mMoneyType.MONEY_GOLD]) = (30, Gold));
    }

    void Edit(Action<Player> change) => Server.Edit("ann", change);

    T Read<T>(Func<Player, T> question) => Server.Read("ann", question);

    void Own(int pet, int level = 1, int step = 0) => Edit(player => player.Pets[pet] = new() { Level = level, Step = step });

    string Guard(int pet, int hero, int slot) => ann.ResultOf(new PBPetEquipRequest { petid = pet, Heroid = hero, index = slot });

    List<int> Attributes(int hero) => ann.Ask<PBHeroFullResponse>(new PBHeroFullRequest { hid = hero }).info.attrs;

    [Fact]
    public void A_call_takes_one_charm_once()
    {
        var call = new PBPetGetRequest { id = Button };
        Assert.Equal("You need this pet's charm.", ann.ResultOf(call));
        Edit(player => (player.Items[ButtonCharm], player.Level) = (2, 14));
        Assert.Equal("Pets don't follow you yet.", ann.ResultOf(call));
        Edit(player => player.Level = 15);
        Assert.Equal("", ann.ResultOf(call));
        Assert.Equal([1, 0], Assert.Single(ann.Received<PBRefreshPet>()!.petInfo).bases);
        Assert.Equal("This pet already lives with you.", ann.ResultOf(call));
        Assert.Equal("This pet hasn't come to Veloria yet.", ann.ResultOf(new PBPetGetRequest { id = -1 }));
        Assert.Equal(1, Read(player => player.Owns(ButtonCharm)));
    }

    [Fact]
    public void A_pet_that_is_given_again_comes_as_its_charm()
    {
        Edit(player => player.Give(RewardItemType.Pet, Button, 3));
        Edit(player => player.Give(RewardItemType.Pet, ButtonCharm, 1));
        Assert.Equal((Button, 3), Read(player => (player.Pets.Keys.Single(), player.Owns(ButtonCharm))));
    }

    [Theory]
    [InlineData(1, 5, 1000, 6, 978, "")] // 3 + 4 + 4 + 5 + 6 biscuits
    [InlineData(1, 5, 8, 3, 1, "")]
    [InlineData(28, int.MaxValue, 1000, 30, 951, "")]
    [InlineData(1, 1, 2, 1, 2, "Your pet wants more food than you have.")]
    [InlineData(30, 1, 1000, 30, 1000, "Your pets can't outgrow you.")]
    [InlineData(1, -1, 1000, 1, 1000, "Your pet waits for at least one meal.")]
    public void Feeding_gives_the_levels_that_food_and_limits_allow(int level, int asked, int food, int reached, int left, string refusal)
    {
        Own(Button, level);
        Edit(player => player.Items[PetGrowth.Food] = food);
        Assert.Equal(refusal, ann.ResultOf(new PBPetLevelUpRequest { id = Button, num = asked }));
        Assert.Equal((reached, left), Read(player => (player.Pets[Button].Level, player.Owns(PetGrowth.Food))));
        Assert.Equal(reached == level, Read(player => player.Holds(Currencies.Gold)) == Gold);
    }

    [Theory]
    [InlineData(15, 1, 8, 1, "Your pet's level is too low for this step.")]
    [InlineData(16, 1, 7, 1, "You need more clay paws.")]
    [InlineData(16, 1, 8, 0, "You need this pet's charm.")]
    [InlineData(80, 5, 99, 9, "Your pet stands on its highest step.")] // of its quality
    public void A_refused_step_takes_nothing(int level, int step, int paws, int charms, string refusal)
    {
        Own(Button, level, step);
        Edit(player => (player.Items[PetGrowth.StepItem], player.Items[ButtonCharm]) = (paws, charms));
        Assert.Equal(refusal, ann.ResultOf(new PBPetStepUpRequest { id = Button }));
        Assert.Equal((step, paws, Gold), Read(player => (player.Pets[Button].Step, player.Owns(PetGrowth.StepItem), player.Holds(Currencies.Gold))));
    }

    [Fact]
    public void A_rebirth_returns_all_that_levels_and_steps_took()
    {
        Own(Button);
        Edit(player => (player.Items[PetGrowth.Food], player.Items[PetGrowth.StepItem], player.Items[ButtonCharm]) = (500, 50, 1));
        Edit(player => player.Money[mMoneyType.MONEY_DIAMOND] = PetGrowth.RebirthPrice - 1);
        var before = Read(player => player.Items.ToDictionary());
        ann.ResultOf(new PBPetLevelUpRequest { id = Button, num = 15 });
        Assert.Equal("", ann.ResultOf(new PBPetStepUpRequest { id = Button }) + ann.ResultOf(new PBPetStepUpRequest { id = Button }));
        var rebirth = new PBPetReliveSaveRequest { pid = Button };
        Assert.Equal("You are short of diamonds.", ann.ResultOf(rebirth));
        Edit(player => player.Money[mMoneyType.MONEY_DIAMOND] = 2 * PetGrowth.RebirthPrice);
        Assert.Equal("", ann.ResultOf(rebirth));
        Assert.Equal("This pet has only just begun.", ann.ResultOf(rebirth));
        Assert.Equal(before, Read(player => player.Items.ToDictionary()));
        Assert.Equal((Gold, Read(_ => PetGrowth.RebirthPrice)), Read(player => (player.Holds(Currencies.Gold), player.Holds(Currencies.Diamonds))));
    }

    [Fact]
    public void A_pet_guards_one_slot_and_a_slot_holds_one_pet()
    {
        Own(Button);
        Own(Soot);
        Assert.Equal("This guard place isn't open yet.", Guard(Button, Wren, 2));
        Assert.Equal("This guard place isn't open yet.", Guard(Button, Wren, -1));
        Assert.Equal("This pet doesn't live with you.", Guard(Thimble, Wren, 0));
        Assert.NotEmpty(Guard(Button, 999, 0));
        Assert.Equal("", Guard(Button, Wren, 0) + Guard(Soot, Barley, 1) + Guard(Button, Barley, 1));
        Restart();
        Assert.Empty(Read(player => player.HeroRecord(Wren)!.pets));
        Assert.Equal([(1, Button)], Read(player => player.HeroRecord(Barley)!.pets).Select(guard => (guard.key, guard.value)));
        Assert.Equal(0, Read(player => player.Pets[Soot].Master));
    }

    [Fact]
    public void A_guard_adds_its_values_skills_and_active_fates_to_its_hero()
    {
        var bare = Attributes(Wren);
        int[] Gains() => [.. Attributes(Wren).Zip(bare, (now, before) => now - before).Take(4)];
        Own(Button, level: 11, step: 1);
        Guard(Button, Wren, 0);
        // Life: 220 + 10 × 34 + 260, and 300 of its first skill. Defence: 7 + 10 + 9, and 30 for a hero of the front row.
        Assert.Equal([1120, 74, 56, 140], Gains());
        Own(Thimble);
        Assert.Equal([1120 + 336, 74, 56, 140], Gains());
        Guard(Thimble, Barley, 0);
        Assert.Equal([1120 + 336, 74, 56, 140], Gains());
        Edit(player => player.Team = [Wren, Barley]);
        Assert.Equal([1120 + 336 + 112, 74, 76, 140], Gains());
    }

    [Fact]
    public void Opponents_meet_the_pet_that_follows_the_team()
    {
        Own(Button);
        Guard(Button, Wren, 0);
        ann.ResultOf(new PBPetInTeamRequest { id = Button });
        (int?, int?) Met() => Read(player => Server.Population.Of(player).FightPet() is { } pet ? (pet.key, pet.value) : ((int?)null, (int?)null));
        Assert.Equal((Button, Wren), Met());
        Guard(Button, Wren, 1);
        Assert.Equal((null, null), Met());
        Assert.NotNull(Read(_ => Server.Population.Bot(1).FightPet()));
    }
}
