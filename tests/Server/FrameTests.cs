using protobuf;
using Veloria.Tables;

namespace Veloria.Tests.Server;

public sealed class FrameTests : ServerTest
{
    readonly TestPlayer ann;

    public FrameTests() => ann = VeteranPlayer();

    bool MayWear(int frame) => ann.ResultOf(new PBEditIconRequest { icon = Server.Read("ann", player => player.Icon), frame = frame }) == "";

    [Theory]
    [InlineData(1006, 20)]
    [InlineData(1007, 60)]
    [InlineData(1010, 30)]
    [InlineData(1011, 100)]
    [InlineData(1012, 1)]
    public void A_frame_can_be_worn_once_its_goal_is_reached(int frame, int goal)
    {
        Reach(goal - 1);
        Assert.False(MayWear(frame));
        Reach(goal);
        Assert.True(MayWear(frame));

        void Reach(int amount) => Server.Edit("ann", player =>
        {
            if (frame <= 1007) player.Tower.Best = amount;
            else if (frame <= 1011) player.Draws.LuxuryDraws = amount;
            else player.Recharged = amount;
        });
    }

    [Fact]
    public void Only_a_purchase_from_the_trader_earns_his_frame()
    {
        BuyFirstWare(ShopType.market_shop);
        Assert.False(MayWear(1018));
        BuyFirstWare(ShopType.mystical_shop);
        Assert.True(MayWear(1018));

        void BuyFirstWare(ShopType shop)
        {
            var ware = ann.Ask<PBShopHomeResponse>(new PBShopHomeRequest { shop = (int)shop }).items[0];
            Assert.Equal("", ann.ResultOf(new PBBuyItemRequest { shop = (int)shop, sid = ware.iid, buynum = 1 }));
        }
    }
}
