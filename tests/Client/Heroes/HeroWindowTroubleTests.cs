using System.Globalization;
using System.Numerics;
using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.Heroes;

public sealed class HeroWindowTroubleTests : HeroWindowTest
{
    [Fact]
    public void A_late_rebirth_preview_of_another_hero_is_not_drawn()
    {
        Own(Wren, level: 5);
        game.Open("ReliveTagUI");
        game.Press("HeadObj");
        game.Press($"Role{Wren}");
        game.Push(new PBReliveHomeResponse { hid = Pim, items = { 70 } });
        Assert.Empty(game.RowsOf("rewardGrid1"));
        game.Push(new PBReliveHomeResponse { hid = Wren, items = { 70 }, info = { new PBItemInfo { bid = 9001, num = 5 } } });
        Assert.Equal(" X 75", game.TextOf("rewardGrid1/des"));
    }

    [Fact]
    public void Clearing_the_rebirth_choice_removes_the_heros_figure()
    {
        Own(Wren, level: 5);
        game.Open("ReliveTagUI");
        game.Press("HeadObj");
        game.Press($"Role{Wren}");
        Assert.Equal((Wren, false), (ReliveTagUI.Instance.figure.mAddID, game.Exists("emptyPage")));
        ReliveTagUI.Instance.ForgetChoice();
        Assert.Equal((0, true), (ReliveTagUI.Instance.figure.mAddID, game.Exists("emptyPage")));
    }

    [Fact]
    public void A_refused_draw_can_be_tried_again()
    {
        game.Server.Answer((PBBoxOpenRequest _) => new PBBoxOpenResponse { result = "No wind today." });
        game.Open("RewardUI");
        game.Press("LuxurylOnceBtn");
        AssertTip("No wind today.");
        game.Press("LuxurylOnceBtn");
        game.Step(2);
        Assert.Equal(2, game.Server.Sent<PBBoxOpenRequest>().Count);
    }

    [Fact]
    public void Quick_presses_that_lead_to_the_lanterns_light_none()
    {
        Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 10_000;
        Client.TcpMessage.mBoxHome = new() { top_chou_10_money = 2520 };
        game.Open("RewardUI");
        var button = Screen.PlaceOf(Screen.Shown("LuxuryTenBtn").Single());
        RewardUI.Instance.CloseSelf();
        game.Step(10);
        game.Tap(button);
        UIManager.Instance.OpenUI(UIName.REWARD_UI);
        for (var press = 0; press < 10; press++)
        {
            game.Step(3);
            game.Tap(button);
        }
        Assert.Empty(game.Server.Sent<PBBoxOpenRequest>());
        game.Step(10);
        game.Tap(button);
        Assert.Single(game.Server.Sent<PBBoxOpenRequest>());
    }

    [Fact]
    public void A_press_during_the_results_shows_the_rest_and_a_double_click_neither_closes_them_nor_pays_for_more()
    {
        game.Server.Answer((PBBoxOpenRequest _) => new PBBoxOpenResponse
        {
            type = 2, free = 1, boxes = [.. Enumerable.Range(0, 10).Select(_ => new PBBox { type = 3, iid = 8001, num = 2 })],
        });
        Client.TcpMessage.mBoxHome = new() { top_chou_10_money = 0 };
        game.Open("RewardUI");
        game.Press("LuxuryTenBtn");
        game.StepUntil(() => game.RowsOf("GainItemGrid").Length == 2);
        game.Press("RewardUI/OKBtn");
        game.Step(2);
        Assert.Equal(10, game.RowsOf("GainItemGrid").Length);
        game.Press("RewardUI/OKBtn");
        game.Press("RewardUI/ContinueTenBtn");
        Assert.Equal((true, 1), (game.Exists("GainItemGrid"), game.Server.Sent<PBBoxOpenRequest>().Count));
        game.Step(10);
        var more = Screen.PlaceOf(Screen.Shown("RewardUI/ContinueTenBtn").Single());
        for (var press = 0; press < 20; press++)
        {
            game.Tap(more);
            game.Step(3);
        }
        Assert.Equal(2, game.Server.Sent<PBBoxOpenRequest>().Count);
        game.Press("RewardUI/OKBtn");
        Assert.False(game.Exists("GainItemGrid"));
    }

    [Fact]
    public void Hurried_results_still_present_every_hero_and_show_the_soul_stones()
    {
        static PBBox Again(int hero) => new() { type = 1, iid = hero, hero_sp = 1000 + hero, hero_sp_num = 10 };
        PBBox item = new() { type = 3, iid = 8001, num = 2 };
        game.Server.Answer((PBBoxOpenRequest _) => new PBBoxOpenResponse
        {
            type = 2, free = 1, boxes = [item, Again(Wren), Again(Pim), item, item, item, item, item, item, Again(Clover)],
        });
        Client.TcpMessage.mBoxHome = new() { top_chou_10_money = 0 };
        game.Open("RewardUI");
        game.Press("LuxuryTenBtn");
        game.StepUntil(() => game.RowsOf("GainItemGrid").Length == 1);
        game.Press("RewardUI/OKBtn");
        foreach (var hero in (string[])["Wren", "Pim", "Clover"])
        {
            game.StepUntil(() => GetRoleUI.Opened != null && game.TextOf("GetRoleUI/NameLab") == hero);
            game.Press("CloseUIBtn"); // then come the stones
            game.Step(10);
            game.Press("CloseUIBtn");
        }
        Assert.Equal([8001, 1000 + Wren, 1000 + Pim, 8001, 8001, 8001, 8001, 8001, 8001, 1000 + Clover],
            game.RowsOf("GainItemGrid").Select(static row => int.Parse(row["ItemObj_".Length..], CultureInfo.InvariantCulture)));
    }

    [Theory]
    [InlineData("LuxurylOnceBtn", 0, "ContinueOneBtn", 12)]
    [InlineData("LuxuryTenBtn", 9, "ContinueTenBtn", 25)]
    public void Presses_that_lead_a_heros_entrance_on_pay_for_no_other_draw(string draw, int items, string again, int pause)
    {
        Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 10_000;
        Client.TcpMessage.mBoxHome = new() { top_chou_1_money = 280, top_chou_10_money = 2520, top_chou_cd = long.MaxValue };
        game.Server.Answer((PBBoxOpenRequest _) => new PBBoxOpenResponse
        {
            type = 2, free = 1, boxes = [.. Enumerable.Repeat(new PBBox { type = 3, iid = 8001, num = 2 }, items), new PBBox { type = 1, iid = Wren }],
        });
        game.Open("RewardUI");
        game.Press(draw);
        game.StepUntil(static () => GetRoleUI.Opened != null, 100);
        game.Step(20);
        game.Press("CloseUIBtn");
        game.Step(pause);
        game.Press(again);
        Assert.Single(game.Server.Sent<PBBoxOpenRequest>());
        game.Step(12);
        game.Press(again);
        Assert.Equal(2, game.Server.Sent<PBBoxOpenRequest>().Count);
    }

    [Fact]
    public void Quick_presses_that_close_what_the_chest_gave_light_no_golden_lantern()
    {
        Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 10_000;
        Client.TcpMessage.mBoxHome = new() { top_chou_1_money = 280, top_chou_10_money = 2520, top_chou_cd = long.MaxValue };
        game.Open("RewardUI");
        game.Push(new PBBoxSRANKResponse { boxes = [new PBBox { type = 3, iid = 8001, num = 2 }] });
        game.Step(30);
        var overTheLanterns = Screen.PlaceOf(Screen.Shown("RewardUI/OKBtn").Single()) + new Vector2(40, 0);
        for (var press = 0; press < 4; press++)
        {
            game.Tap(overTheLanterns);
            game.Step(6);
        }
        Assert.False(game.Exists("GainItemGrid"));
        Assert.Empty(game.Server.Sent<PBBoxOpenRequest>());
    }

    [Fact]
    public void Steady_presses_light_one_paper_lantern_after_another()
    {
        Client.mItemList[Global.normalLotteryItemId] = new() { bid = Global.normalLotteryItemId, num = 100 };
        game.Server.Answer((PBBoxOpenRequest _) => new PBBoxOpenResponse { type = 1, free = 1, boxes = [new PBBox { type = 3, iid = 8001, num = 2 }] });
        game.Open("RewardUI");
        game.Press("NormalOnceBtn");
        game.Step(20);
        var more = Screen.PlaceOf(Screen.Shown("RewardUI/ContinueOneBtn").Single());
        for (var press = 0; press < 10; press++)
        {
            game.Tap(more);
            game.Step(7);
        }
        Assert.InRange(game.Server.Sent<PBBoxOpenRequest>().Count, 6, 11);
    }

    [Fact]
    public void Quick_presses_that_lead_a_hero_on_light_no_other_paper_lantern()
    {
        Client.mItemList[Global.normalLotteryItemId] = new() { bid = Global.normalLotteryItemId, num = 100 };
        game.Server.Answer((PBBoxOpenRequest _) => new PBBoxOpenResponse { type = 1, free = 1, boxes = [new PBBox { type = 1, iid = Wren }] });
        game.Open("RewardUI");
        game.Press("NormalOnceBtn");
        game.Step(2);
        var more = Screen.PlaceOf(Screen.Shown("RewardUI/ContinueOneBtn").Single());
        for (var press = 0; press < 20; press++)
        {
            game.Tap(more);
            game.Step(6);
        }
        Assert.Null(GetRoleUI.Opened);
        Assert.Single(game.Server.Sent<PBBoxOpenRequest>());
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void A_golden_lantern_that_was_free_or_in_the_bag_asks_before_it_takes_diamonds(bool free, int lanterns)
    {
        Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 1000;
        Client.mItemList[Global.luxuryLotteryItemId] = new() { bid = Global.luxuryLotteryItemId, num = lanterns };
        Client.TcpMessage.mBoxHome = new() { top_chou_1_money = 280, top_chou_cd = free ? 0 : long.MaxValue };
        game.Server.Answer((PBBoxOpenRequest _) =>
        {
            Client.mItemList[Global.luxuryLotteryItemId].num = 0;
            return new PBBoxOpenResponse { type = 2, free = 1, boxes = [new PBBox { type = 3, iid = 8001, num = 2 }] };
        });
        game.Open("RewardUI");
        game.Press("LuxurylOnceBtn");
        LightAnother();
        Assert.Contains("280 diamonds", game.TextOf("MessageBoxUI/mTips"));
        game.Press("MessageBoxUI/1NOBtn");
        LightAnother();
        Assert.Single(game.Server.Sent<PBBoxOpenRequest>());
        game.Press("MessageBoxUI/OKBtn");
        LightAnother();
        game.Step(2);
        Assert.Equal((3, false), (game.Server.Sent<PBBoxOpenRequest>().Count, game.Exists("MessageBoxUI")));

        void LightAnother()
        {
            game.StepUntil(static () => RewardUI.Instance is { isRewardOK: true, isPalyGainItemOver: true }, 60);
            game.Press("ContinueOneBtn");
        }
    }

    [Fact]
    public void Short_of_diamonds_the_draws_lead_to_the_diamond_shop_and_back()
    {
        Client.TcpMessage.mBoxHome = new() { top_chou_10_money = 1000 };
        MarketUI.Instance.CurrentPage = MarketType.Reward;
        game.Open("MarketUI");
        game.Press("LuxuryTenBtn");
        game.Press("MessageBoxUI/OKBtn");
        game.Press("RechargeUI/CloseBtn");
        // Without the market the draws have no way out.
        Assert.Equal((false, true, true), (game.Exists("RechargeUI"), game.Exists("MarketUI"), game.Exists("LuxuryTenBtn")));
    }

    [Theory]
    [InlineData(1, 0, false, true)] // the free draw
    [InlineData(0, 0, true, true)]
    [InlineData(0, 9, false, true)]
    [InlineData(0, 10, false, false)]
    public void Draws_that_lack_paper_lanterns_are_grey(int free, int lanterns, bool oneIsGrey, bool tenAreGrey)
    {
        Client.TcpMessage.mBoxHome = new() { com_chou_num = free };
        Client.mItemList[Global.normalLotteryItemId] = new() { bid = Global.normalLotteryItemId, num = lanterns };
        game.Open("RewardUI");
        Assert.Equal((oneIsGrey, tenAreGrey), (IsGrey("NormalOnceBtn"), IsGrey("NormalTenBtn")));

        static bool IsGrey(string name) => RewardUI.Instance.Owner.FindDeep(name)!.Get<MobUIClickButton>() is var button && button!.mSprite!.color == button.mUnEnableColor;
    }

    [Theory]
    [InlineData(6)]
    [InlineData(9)]
    [InlineData(14)]
    public void Steady_presses_lead_a_new_hero_on_once_the_name_can_be_read(int pause)
    {
        var middle = Vector2.Zero;
        game.Tap(middle);
        GetRoleUI.Present(Clover);
        Press();
        Assert.True(game.Exists("GetRoleUI"));
        for (var more = 0; more < 3; more++) Press();
        Assert.False(game.Exists("GetRoleUI"));

        void Press()
        {
            game.Step(pause - 2);
            game.Tap(middle);
        }
    }

    [Fact]
    public void Presenting_an_already_owned_hero_takes_two_presses_and_calls_back_once()
    {
        var calls = 0;
        GetRoleUI.Present(Clover, 1103, 30, () => calls++);
        game.Press("CloseUIBtn");
        Assert.Contains("30", game.TextOf("SwitchItemObj"));
        Assert.Equal(0, calls);
        game.Press("CloseUIBtn");
        GetRoleUI.Instance.CloseWindow();
        Assert.Equal((1, false), (calls, game.Exists("GetRoleUI")));
    }
}
