using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Protocol;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Client.MiniGames;

public sealed class BoardWindowTests : MiniGameWindowTest
{
    const string Window = "sGame_MonopolyUI";

    static sGame_MonopolyUI Board => sGame_MonopolyUI.Instance;

    PBBigWealthHomeResponse OpenBoard(int cell = 2, int tickets = 3, long left = Hour)
    {
        var home = new PBBigWealthHomeResponse { time = Now + left, step = cell, count = tickets, itemNum = 1, lottery = 1, recover = Now + Hour };
        game.Server.Answer((PBBigWealthHomeRequest _) => home);
        Open(Window, 2);
        return home;
    }

    static PBBigWealthStep Step(int cell, BoardEvent kind) => new() { guan = cell, guanType = (int)kind, type = 3, iid = 8001, num = 1 };

    (string Amount, string Change) ShownDiamonds =>
        (game.TextOf(Window + "/DiamondLabel"), game.TextOf(Window + "/DiamondChange"));

    void PushDiamonds(int amount) =>
        game.Server.Push(new PBRefreshPlayer { money = { new() { key = (int)mMoneyType.MONEY_DIAMOND, value = amount } } });

    void AnswerRolls(params PBBigWealthStep[] line) =>
        game.Server.Answer((PBBigWealthRandomRequest _) => new PBBigWealthRandomResponse { line = [.. line] });

    [Theory]
    [InlineData(2, 4, BoardEvent.MoveAgain, 9, 9, false)]
    [InlineData(12, 13, BoardEvent.MoveAgain, 9, 9, false)]
    [InlineData(9, 10, BoardEvent.Jump, 23, 23, false)]
    [InlineData(29, 30, BoardEvent.MoveAgain, 35, 3, true)]
    [InlineData(29, 30, BoardEvent.MoveAgain, 33, 1, true)]
    [InlineData(9, 10, BoardEvent.Jump, 1, 1, false)]
    public void Rolling_stays_locked_until_the_piece_stands_on_the_last_cell(int from, int first, BoardEvent kind, int then, int end, bool round)
    {
        OpenBoard(from);
        AnswerRolls(Step(first, kind), Step(then, BoardEvent.Reward));
        game.Press("RunBtn_1");
        var (celebrated, paid) = (false, false);
        game.StepUntil(() =>
        {
            celebrated |= Board.celebration.Active;
            paid |= Board.MonoDiceRewardGrid.Owner.Children.Count > 0;
            return Board.CanDice;
        }, 2000);
        Assert.Equal((end, Board.MapItems[end].Position, round, true), (Board.StepNumber, Board.Player.Position, celebrated, paid));
        Assert.Equal(("Dice_" + (first - from), true), (Board.DiceOneSprite.spriteName, game.Exists("Btn_Again")));
    }

    [Fact]
    public void The_dice_that_come_back_after_a_roll_tell_what_it_has_met()
    {
        OpenBoard(cell: 12);
        AnswerRolls(Step(13, BoardEvent.MoveAgain), Step(11, BoardEvent.Reward));
        game.Press("RunBtn_1");
        Wait(1);
        Assert.Equal("", game.TextOf("oneDie/found"));
        game.StepUntil(() => Board.CanDice, 2000);
        Assert.Equal("A goose chases you 2 cells back. Rough Whetstone X 1", game.TextOf("oneDie/found"));
        game.Press("DiceOKBtn");
        game.Press("LuckyDice");
        Assert.Equal("", game.TextOf("luckyPopup/found"));
    }

    [Fact]
    public void Quick_presses_that_hurry_a_roll_pay_for_no_other()
    {
        HeadlessGame.Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 1000;
        OpenBoard(tickets: 0);
        game.Server.Answer((PBBigWealthRandomRequest _) => new PBBigWealthRandomResponse { line = [Step(Board.StepNumber + 1, BoardEvent.Reward)] });
        game.Press("RunBtn_1");
        game.StepUntil(() => Board.CanDice, 400);
        Wait(0.5);
        TapQuickly("Btn_Again", presses: 60);
        Assert.Equal((true, 2), (Board.CanDice, game.Server.Sent<PBBigWealthRandomRequest>().Count));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(10)]
    public void Diamonds_found_by_dice_show_only_once_their_cell_is_seen_but_the_price_at_once(int dice)
    {
        HeadlessGame.Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 500;
        OpenBoard();
        game.Server.Answer((PBBigWealthRandomRequest _) =>
        {
            PushDiamonds(590);
            var step = Step(5, BoardEvent.Reward);
            (step.type, step.iid, step.num) = ((int)RewardItemType.Diamond, 9002, 100 / dice);
            return new PBBigWealthRandomResponse
            {
                flag = dice / 10, line = [.. Enumerable.Repeat(step, dice)], count = [.. Enumerable.Repeat(3, dice)],
            };
        });
        game.Press($"RunBtn_{dice}");
        Wait(1);
        Assert.Equal(("490", "- 10"), ShownDiamonds);
        game.StepUntil(() => ShownDiamonds.Amount != "490", 400);
        Assert.Equal(5, Board.StepNumber);
        Wait(1);
        Assert.Equal(("590", "+ 100"), ShownDiamonds);
    }

    [Fact]
    public void Diamonds_won_on_the_wheel_show_only_when_it_has_stopped()
    {
        HeadlessGame.Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 500;
        OpenBoard();
        game.Server.Answer((PBBigWealthRewardRequest _) =>
        {
            PushDiamonds(600);
            return new PBBigWealthRewardResponse { baseid = 1 };
        });
        game.Press("Btn_RewardLottery");
        game.Press("wheelPopup/OKBtn");
        Wait(1);
        Assert.Equal((true, ("500", "")), (Board.wheel.IsRotate, ShownDiamonds));
        game.StepUntil(() => !Board.wheel.IsRotate, 400);
        Wait(1);
        Assert.Equal(("600", "+ 100"), ShownDiamonds);
    }

    [Fact]
    public void A_refused_lucky_die_comes_back_and_frees_the_board()
    {
        OpenBoard();
        game.Server.Answer((PBBigWealthRandomRequest _) => new PBBigWealthRandomResponse { result = "No." });
        game.Press("LuckyDice");
        game.Press("LuckyDice_4");
        Wait(0.3);
        Assert.Equal((4, 2), game.Server.Sent<PBBigWealthRandomRequest>().Select(roll => (roll.num, roll.type)).Single());
        Assert.Equal((true, true, "1"), (Board.CanDice, Board.MapBox.Enabled, game.TextOf("LuckyDiceNumLabel")));
    }

    [Theory]
    [InlineData(0, 9, true)]
    [InlineData(0, 10, false)]
    [InlineData(1, 0, false)]
    public void A_refused_roll_offers_diamonds_only_if_they_were_too_few(int tickets, int diamonds, bool offered)
    {
        HeadlessGame.Client.MoneyData[mMoneyType.MONEY_DIAMOND] = diamonds;
        OpenBoard(tickets: tickets);
        game.Server.Answer((PBBigWealthRandomRequest _) => new PBBigWealthRandomResponse { result = "No." });
        game.Press("RunBtn_1");
        Wait(0.3);
        Assert.Equal((true, offered), (Board.CanDice, game.Exists("MessageBoxUI")));
    }

    [Fact]
    public void The_open_shop_is_warned_of_until_a_roll_has_been_made()
    {
        OpenBoard().shop = 1;
        Board.Resynchronise();
        Wait(2);
        game.Server.Answer((PBBigWealthRandomRequest _) => new PBBigWealthRandomResponse { result = "No." });
        foreach (var _ in (int[])[1, 2])
        {
            game.Press("RunBtn_1");
            game.Press("NextGo");
            Wait(0.3);
        }
        AnswerRolls(Step(3, BoardEvent.Reward));
        game.Press("RunBtn_1");
        game.Press("NextGo");
        Wait(0.3);
        game.StepUntil(() => Board.CanDice, 2000);
        game.Press("Btn_Again");
        Assert.False(game.Exists("NextGo"));
        Assert.Equal(4, game.Server.Sent<PBBigWealthRandomRequest>().Count);
    }

    [Fact]
    public void A_roll_without_a_reply_is_given_up_and_the_piece_goes_where_the_server_has_it()
    {
        var home = OpenBoard();
        game.Press("RunBtn_1");
        Assert.Throws<ArgumentException>(() => game.Press("RunBtn_1"));
        game.Press(Window + "/CloseUI");
        Assert.Single(game.Server.Sent<PBBigWealthRandomRequest>());
        home.step = 5;
        Wait(7.5);
        Assert.Equal((true, true, 5), (game.Exists(Window), Board.CanDice, Board.StepNumber));
    }

    [Fact]
    public void A_roll_that_began_elsewhere_fetches_the_board_anew()
    {
        var home = OpenBoard(cell: 16);
        AnswerRolls(Step(3, BoardEvent.Reward));
        home.step = 3;
        game.Press("RunBtn_1");
        Wait(3);
        Assert.Equal((true, 3), (Board.CanDice, Board.StepNumber));
    }

    [Fact]
    public void Closing_in_mid_walk_leaves_nothing_for_the_next_opening()
    {
        OpenBoard();
        AnswerRolls(Step(7, BoardEvent.Reward));
        game.Press("RunBtn_1");
        Wait(3);
        UIManager.Instance.CloseUI(Window);
        game.Server.Push(new PBBigWealthRandomResponse { line = [Step(9, BoardEvent.Reward)] });
        Wait(0.3);
        OpenBoard(cell: 7);
        Wait(3);
        Assert.Equal((true, Board.MapItems[7].Position, false), (Board.CanDice, Board.Player.Position, game.Exists("BlackBG")));
    }

    [Fact]
    public void A_counter_flashes_when_its_number_changes()
    {
        OpenBoard().mark = 5;
        Board.Resynchronise();
        Wait(0.1);
        Assert.True(Screen.Shown("IntegralNumChangeLabel").Single().Get<Animation>()!.IsPlaying());
    }

    [Theory]
    [InlineData(0, "100")]
    [InlineData(3, "3 70")]
    [InlineData(12, "10")]
    public void Ten_dice_show_the_tickets_they_take_and_the_price_of_the_rest(int tickets, string shown)
    {
        OpenBoard(tickets: tickets);
        Assert.Equal(shown, string.Join(' ', ((string[])["tenCost/tickets", "tenCost/diamonds"]).Where(game.Exists).Select(game.TextOf)));
    }

    [Fact]
    public void Without_a_spin_the_wheels_button_is_grey_and_says_how_to_earn_one()
    {
        OpenBoard().lottery = 0;
        Board.Resynchronise();
        game.Press("Btn_RewardLottery");
        Assert.Equal(Board.OKBtn.mUnEnableColor, Board.OKBtn.mSprite!.color);
        game.Press("wheelPopup/OKBtn");
        game.StepUntil(() => game.Texts.Count(text => text == "Each round of the board earns a spin.") == 2);
        Assert.Empty(game.Server.Sent<PBBigWealthRewardRequest>());
        game.Push(new PBBigWealthHomeResponse { time = Now + Hour, lottery = 1 });
        Assert.Equal(Color.White, Board.OKBtn.mSprite.color);
    }

    [Fact]
    public void The_board_can_be_pulled_while_its_piece_is_placed()
    {
        OpenBoard();
        Board.Resynchronise();
        Wait(0.2);
        Assert.Equal((false, true), (Board.CanDice, Board.MapBox.Enabled));
    }

    [Fact]
    public void Midnight_leaves_open_what_lies_over_the_board()
    {
        OpenBoard();
        game.Press("Btn_RewardLottery");
        game.Push(new PBRefreshNotice { type = (int)RefreshNotice.NOTICE_0AM });
        Wait(2);
        Assert.Equal((2, true), (game.Server.Sent<PBBigWealthHomeRequest>().Count, game.Exists("wheelPopup")));
    }

    [Fact]
    public void A_refused_wheel_spin_frees_its_button()
    {
        OpenBoard();
        game.Server.Answer((PBBigWealthRewardRequest _) => new PBBigWealthRewardResponse { result = "No." });
        game.Press("Btn_RewardLottery");
        game.Press("wheelPopup/OKBtn");
        Wait(0.3);
        Assert.Equal((true, true), (Board.OKBtn.clickEnabled, Board.wheelCloseBox.Enabled));
    }

    [Fact]
    public void A_quick_second_press_on_a_goal_claims_nothing()
    {
        OpenBoard();
        game.Push(new PBBigWealthAchievementResponse { info = [new() { id = 1, state = 1 }] });
        game.Press("GetRewardBtn");
        game.Push(new PBBigWealthAchievementGetResponse());
        game.Tap(Screen.PlaceOf(Screen.Shown("GetRewardBtn").First()));
        Assert.Single(game.Server.Sent<PBBigWealthAchievementGetRequest>());
    }

    [Fact]
    public void The_ranking_opens_again_in_the_season_after_an_ended_one()
    {
        game.Server.Answer((PBBigWealthRankRequest _) => new PBBigWealthRankResponse { self = 150, num = 1200 });
        OpenBoard(left: -1000);
        Assert.Equal((true, false), (game.Exists("finalRanking"), game.Exists("records")));
        game.Press(Window + "/CloseUI");
        UIManager.Instance.CloseUI("sGame_EntranceUI");
        OpenBoard();
        game.Press("Btn_Ranking");
        Wait(0.3);
        Assert.Equal("You need 1200 points to be ranked.", game.TextOf("RankSelfLabel"));
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void A_roll_is_warned_of_while_the_shop_has_something_left(int left, bool warned)
    {
        OpenBoard();
        Board.MonopolyHome(new() { time = Now + Hour, step = 2, count = 3, shop = 1 });
        game.StepUntil(() => Board.CanDice, limit: 40);
        var goods = MonoShopTable.Instance.mData.Keys.Take(2).ToArray();
        game.Server.Answer((PBBigWealthShopRequest _) =>
            new PBBigWealthShopResponse { info = { new() { id = goods[0] }, new() { id = goods[1], num = left } } });
        AnswerRolls(Step(4, BoardEvent.Reward));
        game.Press(Window + "/Shop");
        game.StepUntil(() => game.Exists("CloseBtn_Shop"), limit: 40);
        game.Press("CloseBtn_Shop");
        game.StepUntil(() => !game.Exists("CloseBtn_Shop"), limit: 40);
        game.Press("RunBtn_1");
        Assert.Equal((warned, warned), (game.Exists("NextGo"), game.Exists(Window + "/Shop")));
    }

    [Theory]
    [InlineData(PlatformType.LomenAndroid, "20%off")]
    [InlineData(PlatformType.NevaIOS, " of the price")]
    [InlineData(PlatformType.RukoAndroid, "80% of the price")]
    public void A_discount_is_worded_by_the_edition(PlatformType edition, string text) =>
        Assert.Equal(text, SGShopItem.DiscountText(100, 80, edition));
}
