using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tests.Client.Heroes;

namespace Veloria.Tests.Client.Jewels;

public class ChipContestWindowTests : HeroWindowTest
{
    const int Chip = 3002;

    PBJewelChipResponse chips = new() { info = [new() { chipId = 3001, num = 1 }] };
    readonly List<PBRival> rivals =
    [
        new() { pid = "bot7", name = "Moss", head = Wren, frame = 1000, pro = 6000 },
        new() { pid = "100002", name = "Bea", head = Pim, frame = 1000, pro = 99, data = 1 },
    ];

    public ChipContestWindowTests()
    {
        (Client.PlayerInfo.level, Client.PlayerInfo.vim, Client.PlayerInfo.guide_point) = (30, 20, 1000);
        game.Server.Answer((PBJewelChipRequest _) => chips);
        game.Server.Answer((PBJewelRivalRequest _) => new PBJewelRivalResponse { info = rivals });
    }

    int Grabs => game.Server.Sent<PBJewelEndFightRequest>().Count();

    static bool HasDot => RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.JEWEL_GRAB];

    void OpenWindow()
    {
        JewelComponentUI.Prepare(PageTypeOfGrab.GrabJewelPage, needSlideBtn: false);
        game.Open("JewelComponentUI");
    }

    void OpenRivals()
    {
        OpenWindow();
        game.Press($"component{Chip}");
        game.StepUntil(() => game.Exists("plaerItem0"));
    }

    [Fact]
    public void Pushed_chips_light_the_red_dot_and_are_forgotten_at_logout()
    {
        game.Push(new PBJewelChipResponse { info = [.. ((int[])[3001, 3002, 3003]).Select(chip => new PBChip { chipId = chip, num = 2 })] });
        Assert.True(HasDot);
        OpenRivals();
        Assert.False(HasDot);
        Client.BackLogin(0);
        Assert.Empty(TcpMessageManage.Instance.jewelChipDic);
    }

    [Theory]
    [InlineData(25, 0)]
    [InlineData(26, 1)]
    public void The_lessons_show_their_own_chips_without_asking_the_server(int guidePoint, int combined)
    {
        Client.PlayerInfo.guide_point = guidePoint;
        OpenWindow();
        Assert.Equal(["jewel3000", "jewel3100"], game.RowsOf("jewelGrid"));
        Assert.Equal(combined == 0, game.Exists("component3003/grabSign"));
        Assert.Empty(game.Server.Sent<PBJewelChipRequest>());
        game.Press("compositionBtn");
        Assert.Equal(combined, game.Server.Sent<PBJewelCombineRequest>().Count());
    }

    [Fact]
    public void Combine_turns_grey_when_the_lesson_has_used_up_its_chips()
    {
        Client.PlayerInfo.guide_point = 26;
        OpenWindow();
        var button = JewelComponentUI.Instance.Owner.FindDeep("compositionBtn")!.Get<MobUIClickButton>()!;
        Assert.NotEqual(button.mUnEnableColor, button.mSprite!.color);
        game.Push(chips);
        Assert.Equal(button.mUnEnableColor, button.mSprite!.color);
    }

    [Fact]
    public void Rival_rows_show_the_chance_and_only_bots_offer_five_grabs()
    {
        OpenRivals();
        Assert.Equal(("good", "tiny"), (game.TextOf("plaerItem0/probabilityLab"), game.TextOf("plaerItem1/probabilityLab")));
        Assert.Equal((true, false), (game.Exists("grab5Btnbot7"), game.Exists("grab5Btn100002")));
        // Energy would be of no use for a rival who has been beaten today.
        Client.PlayerInfo.vim = 0;
        game.Press("grabBtn100002");
        Assert.Empty(game.Server.Sent<PBJewelFightRequest>());
        Assert.False(game.Exists("QuickBuyUI"));
    }

    [Fact]
    public void A_refused_grab_leaves_the_game_in_the_room_and_the_button_alive()
    {
        game.Server.Answer((PBJewelFightRequest _) => new PBJewelFightResponse { result = "Gone." });
        OpenRivals();
        game.Press("grabBtnbot7");
        game.Press("grabBtnbot7");
        game.Step(3);
        Assert.Equal((2, GameState.GameState_Room), (game.Server.Sent<PBJewelFightRequest>().Count(), Client.mGameState));
    }

    [Theory]
    [InlineData("grabBtnbot7")]
    [InlineData("grab5Btnbot7")]
    public void A_truce_outlasts_a_refused_grab(string button)
    {
        chips.time = Client.GetSynNowTime() + (long)TimeSpan.FromHours(2).TotalMilliseconds;
        game.Server.Answer((PBJewelFightRequest _) => new PBJewelFightResponse { result = "Gone." });
        game.Server.Answer((PBJewelEndFightRequest _) => new PBJewelEndFightResponse { result = "Gone." });
        game.Server.Answer((PBJewelRivalRequest _) => new PBJewelRivalResponse { info = rivals, status = 1 });
        OpenRivals();
        for (var grabs = 0; grabs < 2; grabs++)
        {
            game.Press(button);
            game.Press("MessageBoxUI/OKBtn");
            game.Step(5);
            Assert.Equal((true, false), (game.Exists("truceTimeLabel"), game.Exists("truceBtn")));
        }
    }

    [Theory]
    [InlineData(0, 20, 5)]
    [InlineData(2, 20, 2)]
    [InlineData(0, 7, 3)]
    public void Five_times_ends_with_the_fifth_result_the_chip_or_the_energy(int luckyGrab, int energy, int grabs)
    {
        var player = Client.PlayerInfo;
        var answered = 0;
        player.vim = energy;
        game.Server.Answer((PBJewelEndFightRequest _) =>
        {
            player.vim -= 2;
            return new PBJewelEndFightResponse { rewardItem = ++answered == luckyGrab ? [new() { bid = Chip, num = 1 }] : [] };
        });
        OpenRivals();
        game.Press("grab5Btnbot7");
        game.Step(150);
        Assert.Equal((grabs, grabs), (Grabs, game.RowsOf("sweepRewardGird").Length));
        Assert.Equal((energy == 7, energy != 7), (game.Exists("QuickBuyUI"), game.Exists("sweepCompleteGo")));
    }

    [Fact]
    public void The_second_half_of_a_double_press_does_not_close_hurried_results()
    {
        game.Server.Answer((PBJewelEndFightRequest _) => new PBJewelEndFightResponse { rewardItem = [new() { bid = Chip, num = 1 }] });
        OpenRivals();
        game.Press("grab5Btnbot7");
        game.HurryAndCloseSeries();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_results_can_be_closed_after_a_refusal_or_a_lost_connection(bool refused)
    {
        OpenRivals();
        game.Press("grab5Btnbot7");
        game.Push(new PBJewelEndFightResponse());
        game.Press("Hurry");
        game.StepUntil(() => Grabs == 2);
        Assert.True(game.Exists("sweepPanel"));
        if (refused) game.Push(new PBJewelEndFightResponse { result = "Gone." });
        else game.Push(new PBReLoginResponse { token = "new" });
        game.StepUntil(() => JewelComponentUI.Instance.Owner.FindDeep("sweepDragPanel")!.Get<BoxCollider>()!.Enabled);
        game.Press("CloseSweepBtn");
        game.Press("grab5Btnbot7");
        game.StepUntil(() => Grabs == 3);
    }

    [Fact]
    public void The_refresh_button_rests_five_seconds()
    {
        OpenRivals();
        game.Press("refreshBtn");
        game.Step(2);
        Assert.Equal("Refresh(4)", game.TextOf("refreshCDLabel"));
        game.Step(100);
        Assert.Equal("Refresh", game.TextOf("refreshCDLabel"));
    }

    [Fact]
    public void A_truce_counts_whole_days_as_hours_and_asks_once_when_it_is_over()
    {
        chips.time = Client.GetSynNowTime() + (long)TimeSpan.FromHours(30.5).TotalMilliseconds;
        OpenWindow();
        game.Step(5);
        Assert.StartsWith("Truce: 30:29:", game.TextOf("truceTimeLabel"));
        chips = new();
        game.Clock.Now += TimeSpan.FromHours(31);
        game.Step(20);
        Assert.Equal((2, true), (game.Server.Sent<PBJewelChipRequest>().Count(), game.Exists("truceBtn")));
    }
}
