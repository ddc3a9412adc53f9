using protobuf;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Server;

public class BagTests : ServerTest
{
    const int Spoon = 8302, Ingot = 8111, Soup = 8040, LuckyDip = 8501, Crate = 8505, Trunk = 8506, Costume = 10101, Cloth = 101010;

    T Read<T>(Func<Veloria.Server.Player, T> read) => Server.Read("ann", read);

    static PBItemSellRequest Sale(params (int Item, int Count)[] goods) =>
        new() { items = [.. goods.Select(good => new PBStringShortIntEntry { key = $"{good.Item}", value = good.Count })] };

    [Fact]
    public void Each_item_is_paid_in_its_own_currency()
    {
        var ann = VeteranPlayer();
        ann.Ask<PBItemSellResponse>(Sale((Spoon, 3), (Ingot, 500)));
        Restart();
        Assert.Equal((497, 0, Veteran.Gold + 6000, Veteran.OtherCurrencies + 1000), Read(player =>
            (player.Owns(Spoon), player.Owns(Ingot), player.Owns(mMoneyType.MONEY_GOLD), player.Owns(mMoneyType.MONEY_TOWER))));
    }

    [Theory]
    [InlineData(Ingot, 501, "You don't have that many.")]
    [InlineData(Ingot, -5, "You don't have that many.")]
    [InlineData(Spoon, 500, "Choose what to sell.")] // twice in one request
    [InlineData(Soup, 1, "Nobody buys this.")]
    [InlineData(77, 1, "Nobody knows what this is.")]
    public void One_bad_entry_refuses_the_whole_sale(int item, int count, string refusal)
    {
        Assert.Equal(refusal, VeteranPlayer().ResultOf(Sale((Spoon, 1), (item, count))));
        Assert.Equal((500, Veteran.Gold), Read(player => (player.Owns(Spoon), player.Owns(mMoneyType.MONEY_GOLD))));
    }

    [Fact]
    public void Jewel_can_be_sold_only_once()
    {
        var ann = VeteranPlayer();
        var uid = Read(player => player.NextJewel);
        Server.Edit("ann", player => player.Give(RewardItemType.Jewel, 3210, 1));
        Assert.Equal("You don't have these jewels.", ann.ResultOf(new PBJewelSellRequest { jewels = [uid, uid] }));
        Assert.Equal(400, ann.Ask<PBJewelSellResponse>(new PBJewelSellRequest { jewels = [uid] }).sellmoney);
        Assert.Equal("You don't have these jewels.", ann.ResultOf(new PBJewelSellRequest { jewels = [uid] }));
        Assert.Equal(Veteran.Gold + 400, Read(player => player.Owns(mMoneyType.MONEY_GOLD)));
    }

    [Theory]
    [InlineData(-1, 1, "That isn't in the box.")]
    [InlineData(4, 1, "That isn't in the box.")]
    [InlineData(3, 0, "You don't have that many.")]
    [InlineData(3, 2, "")]
    public void A_choice_box_gives_the_chosen_entry_or_stays(int choice, int count, string result)
    {
        Assert.Equal(result, VeteranPlayer().ResultOf(new PBItemUseRequest { iid = $"{LuckyDip}", num = count, sel = choice }));
        var opened = result == "" ? count : 0;
        Assert.Equal((500 - opened, Veteran.Gold + 100_000 * opened), Read(player => (player.Owns(LuckyDip), player.Owns(mMoneyType.MONEY_GOLD))));
    }

    [Theory]
    [InlineData(499, 1, 529)]
    [InlineData(500, 1, 500)]
    [InlineData(409, 3, 499)]
    [InlineData(410, 3, 410)]
    public void Only_a_single_soup_may_go_beyond_the_stamina_limit(int before, int soups, int after)
    {
        var ann = VeteranPlayer();
        Server.Edit("ann", player => player.Stamina.Count = before);
        ann.ResultOf(new PBItemUseRequest { iid = $"{Soup}", num = soups });
        Assert.Equal((after, after == before ? 500 : 500 - soups), Read(player => (player.Stamina.Count, player.Owns(Soup))));
    }

    [Theory]
    [InlineData(78, 1, "")]
    [InlineData(78, 2, "You can't hold any more tickets.")]
    public void Boss_tickets_stay_below_their_limit(int before, int used, string result)
    {
        var ann = VeteranPlayer();
        Server.Edit("ann", player => player.BossTickets.Count = before);
        Assert.Equal(result, ann.ResultOf(new PBItemUseRequest { iid = $"{Supplies.BossTicket}", num = used }));
        Assert.Equal(result == "" ? before + used : before, Read(player => player.BossTickets.Count));
    }

    [Fact]
    public void Each_crate_gives_one_thing_from_each_of_its_places()
    {
        var ann = VeteranPlayer();
        Assert.Equal("You don't have that many.", ann.ResultOf(new PBItemUseRequest { iid = $"{Crate}", num = 501 }));
        var contents = Read(_ => SurpriseBoxTable.Instance.ContentsOf(1));
        for (var crate = 1; crate <= 20; crate++)
        {
            var got = ann.Ask<PBItemUseResponse>(new PBItemUseRequest { iid = $"{Crate}", num = 2 }).getItem;
            Assert.Equal([1, 2, 3, 1, 2, 3], got.Select(gain => contents.Single(thing => (thing.gain.mId, thing.gain.mNum) == (gain.key, gain.value)).place));
        }
        Assert.Equal(460, Read(player => player.Owns(Crate)));
    }

    [Fact]
    public void Out_of_several_trunks_comes_one_hero_and_from_then_on_souls()
    {
        var ann = VeteranPlayer();
        var heroes = Read(_ => SurpriseBoxTable.Instance.ContentsOf(2).Select(thing => thing.gain.mId).ToHashSet());
        Server.Edit("ann", player => { foreach (var hero in heroes) player.Heroes.Remove(hero); });
        var came = Assert.Single(ann.Ask<PBItemUseResponse>(new PBItemUseRequest { iid = $"{Trunk}", num = 3 }).getItem);
        Assert.Equal((1, true, 499), (came.value, Read(player => player.Heroes.ContainsKey(came.key)), Read(player => player.Owns(Trunk))));

        Server.Edit("ann", player => { foreach (var hero in heroes) player.AddHero(hero); });
        var soulsBefore = Read(player => heroes.ToDictionary(hero => hero, hero => player.Owns(hero + 1000)));
        var again = Assert.Single(ann.Ask<PBItemUseResponse>(new PBItemUseRequest { iid = $"{Trunk}", num = 1 }).getItem);
        Assert.True(again.value >= 20);
        Assert.Equal(soulsBefore[again.key] + again.value, Read(player => player.Owns(again.key + 1000)));
    }

    [Fact]
    public void Costume_is_composed_once_and_a_second_one_comes_as_pieces()
    {
        var ann = VeteranPlayer();
        var needed = Read(_ => Composing.PiecesOfCostume(Costume)!.Value);
        Server.Edit("ann", player => player.Items[Cloth] = needed - 1);
        Assert.Equal("You don't have that many.", ann.ResultOf(new PBSuitsComRequest { id = Costume }));
        Server.Edit("ann", player => player.Items[Cloth] = needed);
        Assert.Equal("", ann.ResultOf(new PBSuitsComRequest { id = Costume }));
        Server.Edit("ann", player => player.Give(RewardItemType.Fashion, Costume, 1));
        Assert.Equal("You own this costume already.", ann.ResultOf(new PBSuitsComRequest { id = Costume }));
        Assert.Contains(ann.Ask<PBSuitsResponse>(new PBSuitsRequest()).suits, costume => costume.id == Costume);
        Assert.Equal(needed, Read(player => player.Owns(Cloth)));
    }

    [Theory]
    [InlineData(0), InlineData(-1), InlineData(int.MaxValue)]
    public void Composing_pet_charms_without_pieces_is_refused(int count) =>
        Assert.Equal("You don't have that many.", VeteranPlayer().ResultOf(new PBPetKeyComRequest { id = 6001, num = count }));
}
