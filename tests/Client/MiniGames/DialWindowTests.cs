using protobuf;
using Veloria.Client;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Client.MiniGames;

public sealed class DialWindowTests : MiniGameWindowTest
{
    const string Window = "sGame_DialLotteryUI";

    static sGame_DialLotteryUI Dials => sGame_DialLotteryUI.Instance;

    void OpenDials(string refusal = "", params MiniGame[] live)
    {
        game.Server.Answer((PBDialHomeRequest _) => new PBDialHomeResponse { result = refusal, time = Now + Hour });
        Dials.ChooseDials([.. live.Select(dial => Status(dial))]);
        Open(Window, 0.4);
    }

    [Fact]
    public void The_dial_slows_down_onto_each_sector_without_a_jump()
    {
        OpenDials(live: MiniGame.LuckyDial);
        var dial = Dials.dials[0];
        foreach (var sector in (int[])[1, 12, 5, 5, 7])
        {
            dial.Spin(sector);
            var (steps, before) = (1, 0f);
            for (; !dial.Step(); steps++) before = dial.Angle;
            Assert.Equal((59, 375 - 30f * sector), (steps, dial.Angle));
            Assert.Equal(0, Math.IEEERemainder(before - dial.Angle, 360), 0.1);
        }
    }

    [Fact]
    public void Ten_prizes_have_landed_before_a_press_can_put_them_away()
    {
        OpenDials(live: MiniGame.LuckyDial);
        var prize = new PBAwards { id = 3, type = 3, iid = 8001, num = 30 };
        game.Server.Answer((PBDialAwardRequest _) => new PBDialAwardResponse { awards = [.. Enumerable.Repeat(prize, 10)] });
        game.Press("LotteryBtn_10");
        game.StepUntil(() => Dials.CanDownBtn, 400);
        var landed = Places();
        Wait(0.2);
        Assert.Equal(10, landed.Distinct().Count());
        Assert.Equal(landed, Places());

        static string[] Places() => [.. Dials.Owner.FindDeep("tenGrid")!.Children.Select(static icon => $"{icon.Position}")];
    }

    [Fact]
    public void Quick_presses_that_go_on_through_a_spin_pay_for_no_other()
    {
        HeadlessGame.Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 10_000;
        OpenDials(live: MiniGame.LuxuryDial);
        var prize = new PBAwards { id = 3, type = 3, iid = 8001, num = 30 };
        game.Server.Answer((PBDialAwardRequest _) => new PBDialAwardResponse { awards = [.. Enumerable.Repeat(prize, 10)] });
        TapQuickly("LotteryBtn_10", presses: 30);
        Assert.Equal((true, 1), (Dials.CanDownBtn, game.Server.Sent<PBDialAwardRequest>().Count));
    }

    [Fact]
    public void The_prize_is_shown_when_the_dial_has_stopped_and_nobody_leaves_before()
    {
        OpenDials(live: MiniGame.LuxuryDial);
        game.Server.Answer((PBDialAwardRequest _) => new PBDialAwardResponse { awards = [new() { id = 3, type = 3, iid = 8001, num = 30 }] });
        game.Press("LotteryBtn_1");
        game.Press(Window + "/CloseUI");
        game.Press(Window + "/AddDiamond");
        Assert.Equal((2, false), (game.Server.Sent<PBDialAwardRequest>().Single().type, game.Texts.Contains("Rough Whetstone")));
        game.StepUntil(() => Dials.CanDownBtn, 400);
        Wait(0.5);
        Assert.Equal((true, 3, true), (game.Exists(Window), Dials.dials[1].SectorOnTop, game.Texts.Contains("Rough Whetstone")));
    }

    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(0, 1, false)]
    [InlineData(1_000_000, 0, false)]
    public void A_refused_spin_offers_diamonds_only_if_they_were_too_few(int diamonds, int free, bool offered)
    {
        HeadlessGame.Client.MoneyData[mMoneyType.MONEY_DIAMOND] = diamonds;
        OpenDials(live: MiniGame.LuckyDial);
        game.Push(new PBDialHomeResponse { time = Now + Hour, free = free });
        game.Server.Answer((PBDialAwardRequest _) => new PBDialAwardResponse { result = "No." });
        game.Press("LotteryBtn_1");
        Wait(0.3);
        Assert.Equal((true, offered), (Dials.CanDownBtn, game.Exists("MessageBoxUI")));
    }

    [Theory]
    [InlineData("LuckyDialBtn", true)]
    [InlineData("LuxuryDialBtn", false)]
    public void After_a_free_spin_only_the_same_dial_asks_before_it_takes_diamonds(string next, bool asks)
    {
        HeadlessGame.Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 1000;
        OpenDials("", MiniGame.LuckyDial, MiniGame.LuxuryDial);
        game.Push(new PBDialHomeResponse { time = Now + Hour, free = 1 });
        game.Server.Answer((PBDialAwardRequest _) => new PBDialAwardResponse { result = "No." });
        foreach (var button in (string[])["LotteryBtn_1", next, "LotteryBtn_1"])
        {
            game.Press(button);
            Wait(0.3);
        }
        Assert.Equal((asks, asks ? 1 : 2), (game.Exists("MessageBoxUI"), game.Server.Sent<PBDialAwardRequest>().Count));
    }

    [Fact]
    public void Diamonds_won_show_only_when_the_dial_has_stopped_but_its_price_at_once()
    {
        const int Diamond = (int)mMoneyType.MONEY_DIAMOND;
        GameClient.Instance.MoneyData[mMoneyType.MONEY_DIAMOND] = 500;
        OpenDials(live: MiniGame.LuckyDial);
        game.Server.Answer((PBDialAwardRequest _) =>
        {
            game.Server.Push(new PBRefreshPlayer { money = { new() { key = Diamond, value = 580 } } });
            return new PBDialAwardResponse { awards = [new() { id = 3, type = (int)RewardItemType.Diamond, iid = 9002, num = 100 }] };
        });
        game.Press("LotteryBtn_1");
        Wait(1);
        Assert.Equal(("480", "- 20"), (game.TextOf(Window + "/DiamondLabel"), game.TextOf(Window + "/DiamondChange")));
        game.StepUntil(() => Dials.CanDownBtn, 400);
        Wait(1);
        Assert.Equal(("580", "+ 100"), (game.TextOf(Window + "/DiamondLabel"), game.TextOf(Window + "/DiamondChange")));
    }

    [Fact]
    public void The_buttons_come_back_when_no_reply_does()
    {
        OpenDials(live: MiniGame.LuckyDial);
        game.Press("LotteryBtn_10");
        Wait(4);
        Assert.False(Dials.CanDownBtn);
        Wait(1.2);
        Assert.True(Dials.CanDownBtn);
    }

    [Fact]
    public void Tabs_that_were_hidden_or_refused_work_at_the_next_opening()
    {
        OpenDials("Over.", MiniGame.LuckyDial);
        Assert.Equal((true, false), (game.Exists("rankingPanel"), game.Exists("LuxuryRank")));
        game.Press("rankingPanel/CloseBtn");
        UIManager.Instance.CloseUI("sGame_EntranceUI");
        OpenDials("", MiniGame.LuckyDial, MiniGame.LuxuryDial);
        game.Press("LuxuryDialBtn");
        Wait(0.3);
        Assert.Equal((1, true), (Dials.DialSelectNum, game.Exists("LotteryBtn_1")));
    }

    [Fact]
    public void Without_a_dial_the_window_leads_back_to_the_entrance()
    {
        Dials.ChooseDials([]);
        UIManager.Instance.OpenUI(Window);
        Wait(0.3);
        Assert.Equal((false, true), (game.Exists(Window), game.Exists("sGame_EntranceUI")));
    }

    [Fact]
    public void The_end_of_both_dials_asks_for_one_final_ranking()
    {
        OpenDials("", MiniGame.LuckyDial, MiniGame.LuxuryDial);
        Push(Status(MiniGame.LuckyDial, -1));
        Assert.False(Dials.IsOver);
        Push(Status(MiniGame.LuckyDial, -1), Status(MiniGame.LuxuryDial, -1));
        Wait(0.3);
        Assert.Equal((1, false), (game.Server.Sent<PBDialRankRequest>().Single().type, game.Exists("LotteryBtn_1")));
    }

    [Fact]
    public void An_upcoming_dial_leaves_the_running_one_open()
    {
        OpenDials("", MiniGame.LuckyDial, MiniGame.LuxuryDial);
        Push(Status(MiniGame.LuckyDial), Status(MiniGame.LuxuryDial, type: MiniGameRules.Upcoming));
        Assert.True(game.Exists(Window));
    }
}
