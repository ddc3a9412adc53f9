using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;
using static Veloria.Client.PlatformType;

namespace Veloria.Tests.Client.Shops;

public sealed class OrderTextTests : IDisposable
{
    sealed class RecordingPlatform : IPlatform
    {
        public List<string> Calls { get; } = [];

        public void Call(string operation, params object[] arguments) => Calls.Add(FormattableString.Invariant($"{operation} {arguments[0]}"));
    }

    readonly HeadlessGame game = HeadlessGame.LoggedIn();
    readonly RecordingPlatform platform = new();

    public OrderTextTests()
    {
        game.World.SetService<IPlatform>(platform);
        (Client.IsMob, Client.qelModule) = (true, new SceneObject("QelModule").Add<QelModule>());
        Client.mLoginGameInfo = new() { host_id = 7, name = "Road,1" };
        var player = Client.PlayerInfo;
        (player.pid, player.nick_name, player.guild, player.vip, player.level, player.recharge) = ("42", "A;n", "G", 2, 30, 0);
        Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 5;
    }

    static GameClient Client => GameClient.Instance;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(Dravik, 1003, "1.5;N;N;7,1003,o;5;2;30;G;5;7;Road 1;42;A n;1003")]
    [InlineData(Dravik, 1001, "1.5;N;N;7,1001,o;5;2;30;G;1;7;Road 1;42;A n;1001")]
    [InlineData(Morvane, 5, "veloria.morvane.4;7,5,o;o;N;1.5;1")]
    [InlineData(Morvane, 3, ";7,3,o;o;N;1.5;1")]
    [InlineData(KaravAndroid, 1, "7;42;veloria.karav.android.8;7,1,o;1.5;NR_Subscription")]
    [InlineData(KaravIOS, 10, "veloria.karav.ios.7;7,10,o;1.5;NR_Subscription")]
    [InlineData(LomenAndroid, 1403, "veloria.lomen.9;N;N;1.5;USD;7;7,1403,o")]
    [InlineData(LomenAndroidCard, 1604, "0;N;N;1.5;USD;7;7,1604,o")]
    [InlineData(LomenIOS, 1504, "veloria.lomen.1;N;N;1.5;USD;7;7,1504,o")]
    [InlineData(MirshCard, 1909, "veloria.mirsh.6;N;N;1.5;USD;7;7,1909,o")]
    [InlineData(NevaIOS, 2110, "veloria.neva.7;N;N;7.5;USD;7;7,2110,o")]
    [InlineData(RukoAndroid, 2303, "4;N;N;1.5;USD;7;Road 1;42;A n;7,2303,o")]
    [InlineData(RukoIOS, 2402, "11;N;N;1.5;USD;7;Road 1;42;A n;7,2402,o;60")]
    [InlineData(SalbIOS, 1003, "1.5;N;N;7,1003,o;5;2;30;G;1;7;Road 1;42;A n;1003;o;60")]
    public void An_order_reaches_the_store_in_the_editions_layout(PlatformType edition, int card, string text)
    {
        Client.Platform = edition;
        HeadlessGame.AddRows(RechargeTable.Instance, $"mID={card} mRechargeName=N mRechargePrice=1.5 mRechargeType=4 mBasicReward=60");
        game.Push(new PBOrderIdResponse { card = card, order = "o" });
        Assert.Equal(["iapBuyProduct " + text], platform.Calls);
    }

    [Fact]
    public void An_unknown_pack_starts_no_payment_and_an_order_id_alone_confirms_nothing()
    {
        game.Push(new PBOrderIdResponse { card = 77, order = "o" });
        Client.IsMob = false;
        game.Push(new PBOrderIdResponse { card = 1004, order = "o" });
        game.Step(5);
        Assert.Empty(platform.Calls);
        Assert.Empty(game.Server.Sent<PBVIPRechargeRequest>());
    }

    [Fact]
    public void The_card_edition_pays_only_on_the_web()
    {
        Client.Platform = RukoCard;
        Client.CheckOrRechVIP(true);
        Assert.Equal(["WebRecharge"], game.RowsOf("RechargeGrid"));
        Assert.False(game.Exists("playMoney"));
        game.Press("WebRecharge");
        Assert.Equal(["iapWebBuyProduct mobile/pay/request_direct_order;7;Road 1;42;A n;"], platform.Calls);
    }

    [Fact]
    public void The_Salb_editions_report_the_price_of_a_paid_pack()
    {
        Client.Platform = SalbAndroid;
        game.Push(new PBVIPRechargeResponse { vip = 2, recharge = 1380 });
        Assert.Equal(["purchase 19.99"], platform.Calls);
    }
}
