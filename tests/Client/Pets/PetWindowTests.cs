using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;
using Veloria.Tests.Client.Heroes;

namespace Veloria.Tests.Client.Pets;

public sealed class PetWindowTests : HeroWindowTest
{
    const int Button = 6001, Drizzle = 6002, Soot = 6003, Marble = 6004, Thimble = 6006, Comet = 6010;

    public PetWindowTests()
    {
        (Client.PlayerInfo.level, Client.MoneyData[mMoneyType.MONEY_GOLD]) = (90, 100_000_000);
        foreach (var hero in Client.HeroData.Values) hero.levels.Add(new() { level = 1, maxExp = 100 });
    }

    static void Adopt(int pet, int level = 1, int step = 0, int master = 0, int slot = 0)
    {
        Client.PetData[pet] = new() { id = pet, bases = [level, step], masterid = master };
        if (master > 0) Client.HeroData[master].pets.Add(new() { key = slot, value = pet });
    }

    static void Hold(int item, int count) => Client.mItemList[item] = new() { bid = item, num = count };

    [Fact]
    public void The_list_has_callable_pets_then_guards_then_the_rest_by_level_and_quality()
    {
        Adopt(Button, master: Wren);
        Adopt(Soot, level: 50);
        Adopt(Marble, level: 50);
        Adopt(Comet, level: 49);
        Hold(7002, 1);
        Hold(7206, 30);
        Hold(7205, 29);
        Assert.Equal([Thimble, Drizzle, Button, Marble, Soot, Comet, 6011, 6012, 6007], PetOrder.ForList().Select(pet => pet.mId).Take(9));
    }

    [Fact]
    public void A_slot_offers_free_pets_first_and_among_them_those_that_would_gain_a_fate()
    {
        Adopt(Button);
        Adopt(Comet, level: 50);
        Adopt(Thimble, master: Wren);
        Adopt(Marble, level: 60, master: Pim);
        // Button and Marble like the front row.
        Assert.Equal([Button, Comet, Marble], PetOrder.ForSlot(Wren, present: Thimble).Select(pet => pet.mId));
        // On the back row Button has only its fate with Thimble, which fails if it takes Thimble's place.
        Assert.True(Client.PetFates.WouldActivate(Button, Pim, replaced: 0));
        Assert.False(Client.PetFates.WouldActivate(Button, Pim, replaced: Thimble));
    }

    [Fact]
    public void Five_levels_are_cut_to_the_cap_and_sent_once_until_the_reply()
    {
        Adopt(Button, level: PetGrowth.MaxLevel - 1);
        Hold(PetGrowth.Food, 999);
        game.Open("PetUI");
        game.Press("up5Btn");
        game.Push(new PBRefreshPet());
        Assert.True(UIManager.Instance.isOpenWindow("WaitingUI"));
        Assert.Equal(1, Assert.Single(game.Server.Sent<PBPetLevelUpRequest>()).num);
        game.Push(new PBPetLevelUpResponse { result = "Not hungry." });
        AssertTip("Not hungry.");
        Assert.False(UIManager.Instance.isOpenWindow("WaitingUI"));
    }

    [Theory]
    [InlineData(15, 8, 1, 2812)]
    [InlineData(16, 7, 1, 2819)]
    [InlineData(16, 8, 0, 2813)]
    public void A_step_that_cannot_be_taken_says_why_and_sends_nothing(int level, int paws, int charms, int tip)
    {
        Adopt(Button, level, step: 1);
        Hold(PetGrowth.StepItem, paws);
        Hold(7001, charms);
        PackUI.Instance.PetId = Button;
        game.Open("PetUI");
        Assert.False(PetUI.Instance.Owner.FindDeep("stepUpBtn")!.Get<MobUIClickButton>()!.clickEnabled);
        game.Press("stepUpBtn");
        AssertTip(tip);
        Assert.Empty(game.Server.Sent<PBPetStepUpRequest>());
    }

    [Theory]
    [InlineData(Pim, 0, false)]
    [InlineData(Pim, 1, true)]
    [InlineData(Barley, 0, true)]
    public void The_teams_pet_is_dropped_when_it_is_no_first_guard_in_the_team(int hero, int slot, bool dropped)
    {
        Adopt(Button, master: hero, slot: slot);
        Client.formationPetId = Button;
        game.Push(new PBPetEquipResponse());
        game.Step(2);
        Assert.Equal(dropped ? [0] : [], game.Server.Sent<PBPetInTeamRequest>().Select(request => request.id));
    }

    [Fact]
    public void A_costumes_level_rises_also_when_the_reply_finds_the_window_closed()
    {
        Client.TcpMessage.fashionDic[10101] = new() { id = 10101 };
        (Client.SelRoleID, Client.HeroData[Wren].suits) = (Wren, 10101);
        Hold(8074, 99);
        game.Open("RoleInfoUI");
        game.Press("fashionBtn");
        game.Press("strongTagBtn");
        game.Press("strongBtn");
        FashionUI.Instance.CloseSelf();
        game.Push(new PBSuitsStrResponse());
        Assert.Equal(1, Client.TcpMessage.fashionDic[10101].level);
    }

    [Fact]
    public void What_all_heroes_gain_also_counts_the_suits_that_a_heros_own_list_leaves_out()
    {
        var suits = FashionSuitTable.Instance;
        foreach (var id in suits.SuitList.Except(suits.GetSuitListByHeroId(Wren)).First().mFashionIds)
            Client.TcpMessage.fashionDic[id] = new() { id = id };
        FashionMapUI.Instance.HeroId = Wren;
        game.Open("FashionMapUI");
        game.Press("activateBtn");
        Assert.Contains("+", game.TextOf("suitAppendLabel"));
    }

    [Theory]
    [InlineData(0, 5, -300, 45, 1.0f)]
    [InlineData(2, 5, 0, 0, 1.2f)]
    [InlineData(3, 4, 225, 25.3125f, 1.1f)]
    public void The_figures_of_a_suit_stand_on_an_arc(int place, int count, float x, float y, float size)
    {
        var stand = FashionMapUI.PlaceOnStage(place, count, gap: 150, parabola: 0.0005f);
        Assert.Equal(x, stand.Position.X, 0.01f);
        Assert.Equal(y, stand.Position.Y, 0.01f);
        Assert.Equal(size, stand.Size, 0.01f);
    }
}
