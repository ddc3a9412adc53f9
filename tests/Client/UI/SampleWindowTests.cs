using protobuf;
using Veloria.Client;
using Veloria.Tables;
using Veloria.Tests.Client.UI.Sample;

namespace Veloria.Tests.Client.UI;

public sealed class SampleWindowTests : WindowTest
{
    TeaShopUI Open()
    {
        GameClient.Instance.MoneyData[mMoneyType.MONEY_GOLD] = 500;
        TeaShopUI.Instance.Stock = [new(4001, "Fennel", 40), new(4002, "Nettle", 90), new(4003, "Moonleaf", 700)];
        TeaShopUI.Instance.ClosesAt = GameClient.Instance.GetSynNowTime() + 3_600_000;
        Windows.OpenUI("TeaShopUI");
        Step(8);
        return TeaShopUI.Opened!;
    }

    [Fact]
    public void Layout_of_the_sample_window_passes_the_layout_check() => Assert.Empty(Veloria.Engine.LayoutCheck.Problems("TeaShopUI.xml"));

    [Fact]
    public void Values_set_before_opening_are_shown_by_the_sample_window()
    {
        Open();
        Assert.Equal(["Ware_4001", "Ware_4002", "Ware_4003"], RowsOf("TeaShopUI", "wares"));
        Assert.Equal("[FF0000]700[-]", Windows.GetUIBase("TeaShopUI")!.Owner.FindDeep("Ware_4003")!.FindDeep("price")!.Get<Veloria.Engine.UILabel>()!.text);
        Assert.Equal("01:00:00", TextOf("TeaShopUI", "closes"));
        Assert.Empty(Warnings);
    }

    [Fact]
    public void Unknown_text_ids_and_names_in_a_cell_are_logged()
    {
        LogWatch.Expect("no text 999999", "Ware_4001 has no UILabel 'nmae'; nearest: 'name'", "Ware_4001 has no UISprite 'bakc'; nearest: 'back'");
        var row = Open().Owner.FindDeep("Ware_4001")!;
        row.SetText("nmae", Dialogs.Text(999_999));
        row.SetSprite("bakc", "row-on");
        Assert.Equal(3, Warnings.Count);
    }

    [Fact]
    public void A_purchase_is_asked_for_sent_once_and_refused_in_the_servers_words()
    {
        var window = Open();
        Connect();
        Press("Ware_4002");
        Press("upBtn");
        Press("BuyBtn");
        Assert.Equal("2 x Nettle?", TextOf("MessageBoxUI", "mTips"));
        Press("OKBtn");
        var request = Content<PBBuyItemRequest>(Assert.Single(Messages));
        Assert.Equal((4002, 2), (request.sid, request.buynum));

        // The box holds off a second press from the first moment, although it can't be seen yet.
        Assert.True(Windows.isOpenWindow("WaitingUI"));
        Assert.False(WaitingUI.Instance.ShowObj.Active);
        Press("BuyBtn");
        Assert.False(Windows.isOpenWindow("MessageBoxUI"));

        Windows.CloseUI("WaitingUI");
        window.Bought("The last box is gone.");
        Step();
        Assert.Equal("The last box is gone.", TextOf("ShowTipsUI", "mTips"));
    }

    [Fact]
    public void A_held_button_counts_on_until_it_is_released_or_its_window_closes()
    {
        var window = Open();
        Press("up10Btn");
        Assert.Equal("11", TextOf("TeaShopUI", "count"));
        Press("up10Btn", steps: 13);
        Assert.Equal("51", TextOf("TeaShopUI", "count"));

        Finger(PlaceOf("up10Btn"), true);
        Step();
        window.CloseSelf();
        Step(40);
        Windows.OpenUI("TeaShopUI");
        Step(30);
        Assert.Equal("1", TextOf("TeaShopUI", "count"));
    }

    [Fact]
    public void A_closed_feature_names_the_level_that_opens_it()
    {
        GameClient.Instance.PlayerInfo.level = 1;
        Open();
        Press("GuildBtn");
        var level = OpenUILevelTable.Instance.GetOpenUILevel(OpenUILevel.GUILD, 0);
        Assert.Equal(Dialogs.Text(115, ("_Level", level)), TextOf("ShowTipsUI", "mTips"));
    }

    [Fact]
    public void Closing_leads_back_to_the_window_before()
    {
        Windows.OpenUI("HelpUI");
        Step(8);
        HelpUI.Instance.Record(false);
        Windows.CloseUI("HelpUI");
        Open();
        Press("CloseUI");
        Step(8);
        Assert.Equal((false, true), (Windows.isOpenWindow("TeaShopUI"), Windows.isOpenWindow("HelpUI")));
    }
}
