using Veloria.Client;
using Veloria.Tables;

namespace Veloria.Tests.Client.Core;

/// <summary>What the player is asked when something runs short, and where the answer leads.</summary>
public sealed class PurchaseTests : CoreTest
{
    const int BuyPower = 10017, GoldOffer = 10908;

    static MessageBoxManager Boxes => MessageBoxManager.Instance;

    public PurchaseTests()
    {
        AddTexts((127, "_Tili for _Money after _PayNum"), (338, "_TiliNum is all"), (339, "VIP"), (374, "No diamonds"), (380, "No gold"), (1198, "Buy"), (5083, "Later"));
        Connect();
    }

    [Theory]
    [InlineData(2, 3, 50, "120 for 50 after 2", "", BuyPower)]
    [InlineData(2, 3, 49, "120 for 50 after 2", "No diamonds", 0)]
    public void Stamina_is_sold_up_to_the_daily_limit_and_for_enough_diamonds(int bought, int most, int diamonds, string question, string next, int sent)
    {
        Client.ChangeMoneyData(mMoneyType.MONEY_DIAMOND, diamonds);
        Client.TcpMessage.mBuyPowerHome = new() { cur_buy = bought, max_buy = most, diamond = 50 };
        Client.BuyTiLi();
        Assert.Equal(question, Boxes.mMessageInfo);
        if (sent != 0) Boxes.mMessageInfo = "";

        Boxes.mMessageCallBack!(true);
        Run(1);
        Assert.Equal((next, sent), (Boxes.mMessageInfo, Sent.SingleOrDefault()));
    }

    [Fact]
    public void Exact_amount_of_diamonds_or_gold_is_accepted_and_one_less_offers_a_purchase()
    {
        Assert.True(Client.CostDiamondValidate(0));
        Client.ChangeMoneyData(mMoneyType.MONEY_DIAMOND, 20);
        Client.ChangeMoneyData(mMoneyType.MONEY_GOLD, 20);
        Assert.True(Client.CostDiamondValidate(20) && Client.CostMoneyValidate(20));
        Assert.Equal("", Boxes.mMessageInfo);

        Assert.False(Client.CostDiamondValidate(21));
        Assert.Equal(("No diamonds", "Buy", "Later"), (Boxes.mMessageInfo, Boxes.mMessageOKInfo, Boxes.mMessageCancelInfo));
        Assert.False(Client.CostMoneyValidate(21));
        Boxes.mMessageCallBack!(false);
        Assert.Empty(Sent);
        Boxes.mMessageCallBack!(true);
        Assert.Equal([GoldOffer], Sent);
    }
}
