using protobuf;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Tests.Server;

/// <summary>A player of level 30 with Wren and Barley, and both of Wren's costumes.</summary>
public sealed class CostumeTests : ServerTest
{
    const int Wren = 101, Barley = 102, BarnDance = 10101, SnowballTruce = 10102, FirstSheaf = 10301, Silk = 8074, Gold = 1_000_000;

    readonly TestPlayer ann;

    public CostumeTests()
    {
        ann = Player();
        ann.LogIn();
        Edit(player =>
        {
            (player.Level, player.Money[mMoneyType.MONEY_GOLD], player.Money[mMoneyType.MONEY_DIAMOND]) = (30, Gold, 1000);
            player.Costumes = new() { [BarnDance] = new(), [SnowballTruce] = new() };
        });
    }

    void Edit(Action<Player> change) => Server.Edit("ann", change);

    T Read<T>(Func<Player, T> question) => Server.Read("ann", question);

    string Wear(int costume, int hero) => ann.ResultOf(new PBSuitsEquipRequest { id = costume, hid = hero });

    string Strengthen() => ann.ResultOf(new PBSuitsStrRequest { id = BarnDance });

    int Attribute(int hero, RoleATTR attribute) => ann.Ask<PBHeroFullResponse>(new PBHeroFullRequest { hid = hero }).info.attrs[(int)attribute];

    [Fact]
    public void A_hero_wears_one_of_its_own_costumes_also_in_fights_and_after_its_rebirth()
    {
        Assert.Equal("This costume was sewn for somebody else.", Wear(BarnDance, Barley));
        Assert.Equal("This costume isn't in your wardrobe.", Wear(FirstSheaf, Wren));
        Assert.Equal("", Wear(BarnDance, Wren) + Wear(SnowballTruce, Wren));
        Edit(player =>
        {
            player.Heroes[Wren].Level = 2;
            player.BeReborn(Wren);
        });
        Restart();
        Assert.Equal(SnowballTruce, Read(player => player.Fighters([Wren]).Single().suits));
    }

    [Fact]
    public void A_worn_costume_counts_for_its_hero_and_a_suit_for_all()
    {
        var (defence, life) = (Attribute(Wren, RoleATTR.ATTR_DEFEND), Attribute(Barley, RoleATTR.ATTR_LIFE));
        Edit(player => player.Costumes[BarnDance].Level = 10);
        Assert.Equal(defence, Attribute(Wren, RoleATTR.ATTR_DEFEND));
        Wear(BarnDance, Wren);
        Assert.Equal(defence + 18, Attribute(Wren, RoleATTR.ATTR_DEFEND));
        Assert.Contains(new IntKeyValue((int)RoleATTR.ATTR_LIFE_PERCENT, 50 + 100),
            Read(_ => CostumeMath.Worn(FashionTable.Instance.GetFashionById(BarnDance)!, 10)));
        Assert.Equal(life, Attribute(Barley, RoleATTR.ATTR_LIFE));
        Edit(player => player.Give(RewardItemType.Fashion, FirstSheaf, 1));
        Assert.Equal(life * 101 / 100, Attribute(Barley, RoleATTR.ATTR_LIFE));
    }

    [Fact]
    public void A_suit_that_is_listed_twice_counts_once()
    {
        var suit = Read(_ => FashionSuitTable.Instance.SuitList[0]);
        Assert.Equal(CostumeMath.SuitBonuses([suit], _ => true), CostumeMath.SuitBonuses([suit, suit], _ => true));
    }

    [Fact]
    public void Each_level_costs_its_own_row_and_a_rebirth_returns_them_once()
    {
        // The first three levels take 7, 9 and 10.
        Edit(player => player.Items[Silk] = 25);
        Assert.Equal("", Strengthen() + Strengthen());
        var gold = Read(player => player.Holds(Currencies.Gold));
        Assert.Equal("You need more silk for this.", Strengthen());
        Assert.Equal((2, 9, gold), Read(player => (player.Costumes[BarnDance].Level, player.Owns(Silk), player.Holds(Currencies.Gold))));
        var rebirth = new PBSuitsReliveRequest { id = BarnDance };
        Assert.Equal("", ann.ResultOf(rebirth));
        Assert.Equal("This costume is as good as new.", ann.ResultOf(rebirth));
        Assert.Equal((25, Gold, 1000 - Read(_ => CostumeMath.RebirthPrice)),
            Read(player => (player.Owns(Silk), player.Holds(Currencies.Gold), player.Holds(Currencies.Diamonds))));
    }

    [Theory]
    [InlineData(18, 0, Gold, "The tailor can't strengthen costumes yet.")]
    [InlineData(30, 40, Gold, "This costume can't get any stronger.")]
    [InlineData(30, 0, 0, "You are short of gold.")]
    public void A_refused_level_takes_no_silk(int playerLevel, int level, int gold, string refusal)
    {
        Edit(player => (player.Level, player.Costumes[BarnDance].Level, player.Money[mMoneyType.MONEY_GOLD], player.Items[Silk]) = (playerLevel, level, gold, 999));
        Assert.Equal(refusal, Strengthen());
        Assert.Equal(999, Read(player => player.Owns(Silk)));
    }
}
