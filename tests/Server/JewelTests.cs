using protobuf;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Tests.Server;

public class JewelTests : ServerTest
{
    const int Wren = 101, AttackTome = 3000, LifeCrystal = 3110, RedTome = 3900, GreenMarble = 3210, Files = JewelMath.RefineItem;

    readonly TestPlayer ann;

    public JewelTests()
    {
        ann = VeteranPlayer();
        Server.Edit("ann", player => player.Jewels.Clear());
    }

    T Read<T>(Func<Player, T> read) => Server.Read("ann", read);

    int Gold => Read(player => player.Owns(mMoneyType.MONEY_GOLD));

    int Add(int kind, int strength = 1, int experience = 0, int refinement = 0)
    {
        Server.Edit("ann", player =>
            player.Jewels[player.NextJewel++] = new() { Kind = kind, Strength = strength, Experience = experience, Refinement = refinement });
        return Read(player => player.NextJewel - 1);
    }

    string Wear(int uid, int slot, int hero = Wren) => ann.ResultOf(new PBEquipJewelRequest { hid = hero, eid = uid, pos = slot });

    long Attribute(RoleATTR attribute) => Read(player => HeroAttributes.Bonuses(player.HeroRecord(Wren)!, player.Roster()).Total(attribute));

    [Fact]
    public void Levels_unlocks_and_suits_reach_the_attributes_and_go_with_the_jewel()
    {
        var (attack, percent) = (Attribute(RoleATTR.ATTR_ATTACK), Attribute(RoleATTR.ATTR_ATTACK_PERCENT));
        Wear(Add(AttackTome, strength: 25), 0);
        Assert.Equal((attack + 25 * 8, percent), (Attribute(RoleATTR.ATTR_ATTACK), Attribute(RoleATTR.ATTR_ATTACK_PERCENT)));
        Wear(Add(RedTome, strength: 25, refinement: 3), 0);
        Wear(Add(LifeCrystal, strength: 10, refinement: 2), 1);
        Restart();
        // Three refinings of the tome, the strength suit of level 10 and the refining suit of level 2.
        Assert.Equal(percent + 3 * 150 + 100 + 150, Attribute(RoleATTR.ATTR_ATTACK_PERCENT));
        // The levels and the first unlock, and 7 percent of the grown attack at most.
        Assert.InRange(Attribute(RoleATTR.ATTR_ATTACK) - attack - 25 * 16 - 800, 1, attack * 7 / 100 + 1);
        Server.Edit("ann", player => player.BeReborn(Wren));
        Assert.All(Read(player => player.Jewels.Keys.Select(player.OwnedJewel).ToList()), jewel => Assert.Equal(0, jewel.stat));
    }

    [Fact]
    public void A_jewel_fits_its_own_slot_of_one_hero()
    {
        var (tome, other) = (Add(AttackTome), Read(player => player.Heroes.Keys.First(id => id != Wren)));
        Assert.Equal("This jewel doesn't fit there.", Wear(tome, 1));
        Assert.Equal("Heroes have two places for jewels.", Wear(Add(GreenMarble), 2));
        Assert.Equal("You don't have this jewel.", Wear(-4, 0));
        Assert.Equal("", Wear(tome, 0));
        Assert.Equal("Another hero wears this jewel.", Wear(tome, 0, other));
        Assert.Equal(("", ""), (Wear(0, 0), Wear(tome, 0, other)));
    }

    [Fact]
    public void A_fed_jewel_passes_on_all_that_it_was_fed()
    {
        var (tome, mate) = (Add(AttackTome), Add(LifeCrystal, strength: 3, experience: 40));
        var request = new PBJewelStrthRequest { jid = tome, mates = [mate] };
        // Levels 1 and 2 took 60 and 195; the crystal itself is worth 120.
        var fed = ann.Ask<PBJewelStrthResponse>(request).info;
        Assert.Equal((3, 160, Veteran.Gold - 415 / 5), (fed.strth, fed.exp, Gold));
        Assert.Equal("You don't have this jewel.", ann.ResultOf(request));
    }

    [Fact]
    public void Bad_feed_costs_nothing()
    {
        var (tome, marble, worn, refined) = (Add(AttackTome), Add(GreenMarble), Add(LifeCrystal), Add(LifeCrystal, refinement: 1));
        Wear(worn, 1);
        foreach (var mates in (List<int>[])[[], [tome], [marble, marble], [marble, worn], [marble, refined], [marble, 999]])
            Assert.NotEqual("", ann.ResultOf(new PBJewelStrthRequest { jid = tome, mates = mates }));
        Assert.Equal("This jewel is only good as feed.", ann.ResultOf(new PBJewelStrthRequest { jid = marble, mates = [tome] }));
        Assert.Equal((4, Veteran.Gold), (Read(player => player.Jewels.Count), Gold));
    }

    [Fact]
    public void Growth_ends_at_the_highest_levels()
    {
        var tome = Add(AttackTome, strength: 79, experience: 100_000, refinement: 15);
        var fed = ann.Ask<PBJewelStrthResponse>(new PBJewelStrthRequest { jid = tome, mates = [Add(3250), Add(3250)] }).info;
        Assert.Equal((80, 0, 2), (fed.strth, fed.exp, Read(player => player.Jewels.Count)));
        Assert.Equal("It can't grow any further.", ann.ResultOf(new PBJewelStrthRequest { jid = tome, mates = [Add(GreenMarble)] }));
        Assert.Equal("It can't grow any further.", ann.ResultOf(new PBJewelRefineRequest { jid = tome }));
    }

    [Fact]
    public void Refining_takes_only_untouched_free_spares()
    {
        var request = new PBJewelRefineRequest { jid = Add(AttackTome, refinement: 3) };
        Add(AttackTome, experience: 1);
        Wear(Add(AttackTome), 0);
        Assert.Equal("You need more untouched jewels of this kind.", ann.ResultOf(request));
        var spare = Add(AttackTome);
        Assert.Equal(4, ann.Ask<PBJewelRefineResponse>(request).info.refine);
        Assert.Equal((false, 480, Veteran.Gold - 32000), (Read(player => player.Jewels.ContainsKey(spare)), Read(player => player.Owns(Files)), Gold));
    }

    [Fact]
    public void Rebirth_returns_what_was_spent_once()
    {
        var request = new PBJewelReliveRequest { uid = Add(AttackTome, strength: 4, experience: 7, refinement: 4) };
        ann.Ask<PBJewelReliveResponse>(request);
        // 60 + 195 + 388 + 7 experience: a green and two plain marbles, and 50 that fill none.
        Assert.Equal([AttackTome, AttackTome, 3200, 3200, GreenMarble], Read(player => player.Jewels.Values.Select(jewel => jewel.Kind).Order().ToList()));
        Assert.Equal((Veteran.Gold + 650 / 5 + 60000, 550), (Gold, Read(player => player.Owns(Files))));
        Assert.Equal("This jewel is as good as new.", ann.ResultOf(request));
        Assert.Equal(Veteran.Diamonds - 100, Read(player => player.Owns(mMoneyType.MONEY_DIAMOND)));
    }

    [Fact]
    public void Combining_takes_a_full_set_and_room_but_for_the_one_lesson()
    {
        var request = new PBJewelCombineRequest { baseId = AttackTome };
        Assert.Equal("You don't have all the chips yet.", ann.ResultOf(request));
        Assert.Equal("No chips make this jewel.", ann.ResultOf(new PBJewelCombineRequest { baseId = 3250 }));
        Server.Edit("ann", player => player.GuidePoint = JewelChips.CombineLesson);
        Assert.Equal(("", "You don't have all the chips yet."), (ann.ResultOf(request), ann.ResultOf(request)));
        Server.Edit("ann", player => player.Give(RewardItemType.Jewel, GreenMarble, 199));
        Assert.StartsWith("The jewel case lacks room.", ann.ResultOf(new PBJewelCombineRequest { baseId = 3010 }));
    }

    [Fact]
    public void A_choice_box_stays_shut_when_its_jewels_would_not_fit()
    {
        const int Box = 8503;
        Server.Edit("ann", player => (player.Items[Box], player.Jewels) = (3, []));
        Server.Edit("ann", player => player.Give(RewardItemType.Jewel, GreenMarble, JewelMath.MostOwned - 10));
        Assert.StartsWith("The jewel case lacks room.", ann.ResultOf(new PBItemUseRequest { iid = $"{Box}", num = 3 }));
        Assert.Equal("", ann.ResultOf(new PBItemUseRequest { iid = $"{Box}", num = 2 }));
        Assert.Equal((JewelMath.MostOwned, 1), Read(player => (player.Jewels.Count, player.Owns(Box))));
    }

    [Fact]
    public void The_shop_sells_no_jewel_into_a_full_case()
    {
        const int JewelShop = 13;
        ann.Send(new PBShopHomeRequest { shop = JewelShop });
        var request = new PBBuyItemRequest { shop = JewelShop, sid = 3300, buynum = 1 };
        request.index = Read(player => Spending.PositionInShop(player, (ShopType)JewelShop, request.sid))!.Value;
        Server.Edit("ann", player => player.Give(RewardItemType.Jewel, GreenMarble, JewelMath.MostOwned - 1));
        Assert.Equal("", ann.ResultOf(request));
        var diamonds = Read(player => player.Owns(mMoneyType.MONEY_DIAMOND));
        Assert.StartsWith("The jewel case lacks room.", ann.ResultOf(request));
        Assert.Equal(diamonds, Read(player => player.Owns(mMoneyType.MONEY_DIAMOND)));
    }

    [Fact]
    public void Melting_takes_a_spare_of_the_right_kind_and_its_chip_stays_out_of_the_bag()
    {
        foreach (var uid in (int[])[Add(AttackTome), Add(3030, strength: 2)])
            Assert.Equal("This jewel won't do.", ann.ResultOf(new PBJewelMeltingRequest { needJewel = uid, bid = 2 }));
        Assert.Equal(1, ann.Ask<PBJewelMeltingResponse>(new PBJewelMeltingRequest { needJewel = Add(3030), bid = 2 }).num);
        Assert.Equal(Veteran.Gold - 40000, Gold);
        Assert.Contains(ann.Ask<PBJewelChipResponse>(new PBJewelChipRequest()).info, chip => chip.chipId == 3902);
        Assert.DoesNotContain(ann.Ask<PBItemListResponse>(new PBItemListRequest()).infos, item => item.bid == 3902);
    }
}
