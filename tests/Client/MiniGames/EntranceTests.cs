using Veloria.Client;
using Veloria.Rules;

namespace Veloria.Tests.Client.MiniGames;

public sealed class EntranceTests : MiniGameWindowTest
{
    static sGame_EntranceUI Entrance => sGame_EntranceUI.Instance;

    public EntranceTests() => Open("sGame_EntranceUI", 0.2);

    static bool Dot(int entry) => Entrance.AllList[entry].FindDeep("RedPoint")!.Get<Engine.UISprite>()!.Enabled;

    [Fact]
    public void Only_the_first_list_of_a_login_selects_its_last_running_game()
    {
        Push(Status(MiniGame.LuckyDial), Status(MiniGame.Board), Status(MiniGame.Wall, -1));
        Push(Status(MiniGame.Wall));
        Assert.Equal(1, Entrance.DifferentNum);
        HeadlessGame.Client.LogOut();
        game.Step();
        Entrance.CarnivalHomeRequest(new() { info = [Status(MiniGame.LuxuryDial)] });
        Assert.Equal(2, Entrance.DifferentNum);
    }

    [Theory]
    [InlineData(75, 0)]
    [InlineData(76, 2)]
    [InlineData(-76, 1)]
    public void A_swipe_selects_the_neighbour(int way, int selected)
    {
        Entrance.OnPress(true);
        Entrance.OnDrag(new(way, 0));
        Entrance.OnPress(false);
        Wait(1);
        Assert.Equal((selected, Entrance.EntrancePosition[0]), (Entrance.DifferentNum, Entrance.AllList[selected].Position));
    }

    [Theory]
    [InlineData(MiniGameRules.Open, 1, true)]
    [InlineData(MiniGameRules.Open, -1, true)] // ended today
    [InlineData(MiniGameRules.Open, -14, false)]
    [InlineData(MiniGameRules.Upcoming, 1, false)]
    public void A_game_can_be_entered_until_its_last_day_is_over(int type, int hoursLeft, bool lit)
    {
        Push(Status(MiniGame.Wall, hoursLeft * Hour, type: type));
        Assert.Equal(lit, Entrance.Btn_Enter.clickEnabled);
    }

    [Fact]
    public void Dots_follow_the_flags_while_a_game_runs()
    {
        var (board, dials) = (sGame_MonopolyUI.Instance, sGame_DialLotteryUI.Instance);
        Push(Status(MiniGame.Board, flag: 2), Status(MiniGame.LuckyDial, num: 1), Status(MiniGame.LuxuryDial));
        Assert.Equal([false, true, true], [Dot(0), Dot(1), Dot(2)]);
        Assert.Equal([false, true, true, false],
            [board.AchieveRedPoint.Enabled, board.LottoryRedPoint.Enabled, dials.LuckyRedPoint.Enabled, dials.LuxuryRedPoint.Enabled]);
        Push(Status(MiniGame.Wall, -1, num: 1), Status(MiniGame.Board, -1, num: 1, flag: 3));
        Assert.Equal([true, false, false, false], [Dot(0), Dot(1), Dot(2), board.LottoryRedPoint.Enabled]);
    }
}
