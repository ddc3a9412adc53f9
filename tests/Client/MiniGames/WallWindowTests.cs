using protobuf;
using Veloria.Client;
using Veloria.Protocol;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Client.MiniGames;

public sealed class WallWindowTests : MiniGameWindowTest
{
    const string Window = "sGame_KnockWallUI";

    void OpenWall(long left = Hour, long nextHammer = Hour, int hammers = 5)
    {
        var home = new PBWallHomeResponse { guanqia = 1, time = Now + left, count = hammers, life = 3000, countTime = Now + nextHammer, rankType = 1 };
        game.Server.Answer((PBWallHomeRequst _) => home);
        Open(Window, 3);
    }

    [Theory]
    [InlineData(2600, "-400")]
    [InlineData(0, "Crash!")]
    public void A_strike_takes_the_tapped_piece_and_names_the_damage(int life, string shown)
    {
        OpenWall();
        game.Server.Answer((PBWallFightRequest _) => new PBWallFightResponse { life = life, count = 4, iid = 8001, type = 3, num = 2 });
        game.Press("Wall_4");
        Wait(0.3);
        Assert.Equal((shown, false, life > 0), (game.TextOf("damage"), game.Exists("Wall_4"), game.Exists("Wall_5")));
        Assert.Equal((3, life == 0), (game.RowsOf("found/RewardGrid").Length, game.Exists("GetRewardBox")));
    }

    [Fact]
    public void An_ended_game_asks_once_and_closes_at_midnight_without_an_answer()
    {
        OpenWall(left: -1000);
        Wait(5);
        Assert.True(game.Exists("finalRanking"));
        Assert.Single(game.Server.Sent<PBSmallGameUpdateRequest>());
        Assert.Single(game.Server.Sent<PBWallRankRequest>());
        HeadlessGame.Client.TimeVal += 13 * Hour;
        Wait(0.5);
        Assert.Equal((false, true), (game.Exists(Window), game.Exists("sGame_EntranceUI")));
    }

    [Fact]
    public void Replies_that_arrive_after_leaving_change_nothing_at_the_next_opening()
    {
        OpenWall();
        game.Press("Wall_4");
        game.Press(Window + "/CloseUI");
        game.Server.Push(new PBWallFightResponse { life = 0, count = 4, iid = 8001, type = 3, num = 2 });
        game.Server.Push(new PBWallRewardResponse());
        Wait(0.5);
        Assert.Equal((false, 1), (game.Exists(Window), game.Server.Sent<PBWallHomeRequst>().Count));
        UIManager.Instance.CloseUI("sGame_EntranceUI");
        OpenWall();
        Assert.Equal((true, false, 2), (game.Exists("Wall_4"), game.Exists("GetRewardBox"), game.RowsOf("found/RewardGrid").Length));
    }

    [Theory]
    [InlineData("AddHammer", "quickBuy")]
    [InlineData("GetRewardBox", "boxList")]
    public void Midnight_leaves_open_what_lies_over_the_wall(string button, string panel)
    {
        OpenWall();
        if (panel == "boxList") game.Push(new PBWallFightResponse { life = 0, count = 4, iid = 8001, type = 3, num = 2 });
        Wait(3);
        game.Press(button);
        game.Push(new PBRefreshNotice { type = (int)RefreshNotice.NOTICE_0AM });
        Wait(2);
        Assert.Equal((2, true), (game.Server.Sent<PBWallHomeRequst>().Count, game.Exists(panel)));
    }

    [Fact]
    public void The_start_of_the_next_season_is_not_taken_for_a_new_end()
    {
        OpenWall();
        Push(Status(MiniGame.Wall, 100 * Hour, type: MiniGameRules.Upcoming));
        Assert.Equal((false, true), (game.Exists(Window), game.Exists("sGame_EntranceUI")));
    }

    [Fact]
    public void A_hammer_that_was_asked_for_too_early_is_asked_for_again_when_it_is_due()
    {
        var due = Now + Hour / 2;
        game.Server.Answer((PBAddPointRequest request) =>
            new PBAddPointResponse { type = request.type, nextTime = request.type == 4 ? due : Now + 9 * Hour });
        int Asked() => game.Server.Sent<PBAddPointRequest>().Count(request => request.type == 4);
        OpenWall(nextHammer: -1000);
        Assert.Equal(1, Asked());
        HeadlessGame.Client.TimeVal += Hour / 2;
        Wait(2);
        Assert.Equal(2, Asked());
    }

    [Theory]
    [InlineData(49, 0)]
    [InlineData(50, 1)]
    public void Exactly_enough_diamonds_buy_hammers_and_a_second_click_waits_for_the_answer(int diamonds, int sent)
    {
        HeadlessGame.Client.MoneyData[mMoneyType.MONEY_DIAMOND] = diamonds;
        OpenWall();
        game.Press("AddHammer");
        game.Press("BuyBtn_10");
        if (sent > 0) game.Press("BuyBtn_10");
        Wait(0.3);
        Assert.Equal((sent, sent == 0), (game.Server.Sent<PBWallCountBuyRequest>().Count, game.Exists("MessageBoxUI")));
    }

    [Fact]
    public void Quick_presses_pay_no_price_that_has_risen_under_them()
    {
        HeadlessGame.Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 1000;
        OpenWall();
        game.Server.Answer((PBWallCountBuyRequest request) => new PBWallCountBuyResponse { num = 15, buyNum = request.num });
        game.Press("AddHammer");
        Wait(0.5);
        TapQuickly("BuyBtn_10", presses: 10);
        Assert.Equal(("100", 1), (game.TextOf("Price10"), game.Server.Sent<PBWallCountBuyRequest>().Count));
    }

    [Fact]
    public void A_strike_too_many_buys_no_hammers()
    {
        const int Rhythm = 7;
        HeadlessGame.Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 1000;
        OpenWall(hammers: 0);
        var stone = Screen.PlaceOf(Screen.Shown("Wall_3").Single());
        for (var i = 0; i < 3; i++)
        {
            game.Step(Rhythm);
            game.Tap(stone);
        }
        Assert.Equal((true, 0), (game.Exists("BuyBtn_1"), game.Server.Sent<PBWallCountBuyRequest>().Count));
        Wait(1);
        game.Press("BuyBtn_1");
        Assert.Single(game.Server.Sent<PBWallCountBuyRequest>());
    }

    [Fact]
    public void Achievements_stand_claimable_first_and_claimed_last()
    {
        OpenWall();
        game.Server.Answer((PBWallAchievementHomeRequest _) => new PBWallAchievementHomeResponse
        {
            num = 7, info = [new() { id = 103, status = 2 }, new() { id = 120 }, new() { id = 105, status = 1 },
                new() { id = 110 }, new() { id = 999 }],
        });
        game.Press("Btn_AchieveReward");
        Wait(0.3);
        Assert.Equal(["AchieveItem_105", "AchieveItem_110", "AchieveItem_120", "AchieveItem_103"], game.RowsOf("AchieveGrid"));
        Assert.EndsWith(" 7/10", game.TextOf("AchieveItem_110/progressLabel"));
    }
}
