using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;
using static Veloria.Client.PlatformType;
using static Veloria.Tables.ActivityType;

namespace Veloria.Tests.Client.Activities;

// What the editions show differently, and the launch week's task row.
public sealed partial class HubTests
{
    [Theory]
    [InlineData(Dravik, 6, "activity_3 activity_7 activity_50")]
    [InlineData(Dravik, 2, "activity_3 activity_50")] // the server takes no codes
    [InlineData(RukoCard, 6, "activity_7 activity_50")]
    [InlineData(SalbIOS, 6, "activity_7 activity_50")]
    public void Cards_and_codes_have_a_tab_only_where_they_are_offered(PlatformType edition, int flags, string tabs)
    {
        (Client.Platform, Client.mOpenCliendFunc) = (edition, flags);
        listed =
        [
            new() { aid = 3, type = (int)TYPE_MONTHCARD }, new() { aid = 7, type = (int)TYPE_GIFTNUMBER }, new() { aid = Aid, type = (int)TYPE_DOUBLEPVP },
        ];
        game.Press("ActiveBtn");
        game.Step(8);
        Assert.Equal(tabs.Split(' '), game.RowsOf("button_grid"));
    }

    [Theory]
    [InlineData(Dravik, "", 3)]
    [InlineData(Dravik, "173", 3)] // its card isn't marked as closed
    [InlineData(Morvane, "", 2)]
    [InlineData(KaravIOS, "173", 2)]
    [InlineData(KaravIOS, "", 3)]
    public void A_closed_permanent_card_is_hidden_on_its_channel_and_edition(PlatformType edition, string channel, int cards)
    {
        HeadlessGame.AddRows(RechargeTable.Instance, "mID=1103 mAppleClose=1", "mID=1303 mAppleClose=1");
        (Client.Platform, Client.mPlatFrom) = (edition, channel);
        Open(TYPE_MONTHCARD, normal: true, new PBActivityList());
        Assert.Equal(cards, game.RowsOf("monthCard_grid").Length);
    }

    [Theory]
    [InlineData(LomenIOS, "Top up 4.99THB", "So far: 5/300")]
    [InlineData(MirshAndroid, "Top up 4.99USD", "So far: 5/300")]
    [InlineData(MirshCard, "Top up 4.99NT$", "So far: 5/300")]
    [InlineData(NevaIOS, "Top up 4.99k", "5/300")]
    public void Top_up_goals_are_worded_for_the_edition(PlatformType edition, string price, string total)
    {
        Client.Platform = edition;
        Open(TYPE_SUMRECHARGE, normal: true, Page(new() { id = 1, extstr = "300" }, status: 0, times: 5));
        var row = ActiveUI3.Instance.common_rewardList.Owner.GetBelow<RechargeRewardItemInfo>()!;
        Assert.Equal(total, row.l_numOfRecharge.text);
        row.InitRewardItemInfo(TYPE_SINGLERECHARGENUM, new() { extstr = "300:3" }, 3, RowStatus.Pending);
        Assert.Equal(price, row.l_rechargeNum.text);
    }

    [Theory]
    [InlineData(LomenAndroid, 45, 45)]
    [InlineData(NevaIOS, 24, 0)] // the permanent card keeps its size
    public void Card_titles_are_smaller_in_the_Lomen_editions(PlatformType edition, float month, float forever)
    {
        var hub = ActiveUI3.Instance;
        var usual = hub.monthCard_foreverCard.l_title.Owner.Scale.Y;
        Client.Platform = edition;
        hub.InitUI();
        hub.monthCard_leftCard.InitMonthCard(RechargeTable.Instance.getRechargeData(1001)!, 0);
        hub.monthCard_foreverCard.InitForeverCardInfo(RechargeTable.Instance.getRechargeData(1003)!, 0);
        Assert.Equal((month, forever > 0 ? forever : usual),
            (hub.monthCard_leftCard.l_title.Owner.Scale.Y, hub.monthCard_foreverCard.l_title.Owner.Scale.Y));
    }

    [Theory]
    [InlineData(0, 3, 1, 1, "3/5", "GoToDungeon")]
    [InlineData(2, 3, 1, 1, "(3/5)", "GoToDungeon")] // the player's level
    [InlineData(3, 3, 1, 1, "(3/5)", "GoToHeroInfo")]
    [InlineData(1, 5, 1, 1, "Done!", "getReward_startGameTask_9")]
    [InlineData(1, 5, 1, 2, "Done!", "getReward_startGameTask_9")] // the days for claims only
    [InlineData(1, 3, 1, 2, "Time is up", "mark")]
    [InlineData(1, 5, 2, 2, "Done!", "claimed")]
    [InlineData(1, 3, 2, 2, "Done!", "claimed")]
    [InlineData(1, 5, 2, 3, "Time is up", "mark")]
    [InlineData(4, 0, 1, 1, "Unranked so far", "GoToPVP")]
    [InlineData(4, 12, 1, 1, "Your rank: 12", "GoToPVP")] // a place has to be 5 or better
    [InlineData(9, 5, 1, 1, "Done!", "getReward_startGameTask_9")]
    public void A_launch_task_shows_its_progress_and_one_button(int condition, int progress, int status, int week, string text, string button)
    {
        Client.TcpMessage.mLaunchResponse = new() { state = week };
        var row = StartGameActiveUI.Instance.Owner.GetBelow<TextItemInfo>(inactive: true)!;
        row.InitTextItem(new(RowReader.Blank) { mID = 9, mConditionType = condition, mCondition = 5 }, progress, status);
        Assert.Equal((text, button), (row.l_taskProcess.text, ShownButton(row.buttons)));
    }

    [Theory]
    [InlineData(19, true)]
    [InlineData(20, false)]
    public void The_way_to_a_feature_that_is_closed_is_grey(int level, bool isGrey)
    {
        Client.PlayerInfo.level = level;
        Client.TcpMessage.mLaunchResponse = new() { state = 1 };
        var row = StartGameActiveUI.Instance.Owner.GetBelow<TextItemInfo>(inactive: true)!;
        row.InitTextItem(new(RowReader.Blank) { mID = 9, mConditionType = 9, mCondition = 5 }, 3, 1);
        var way = row.buttons.Owner.FindDeep("GoToTower")!.Get<MobUIClickButton>()!;
        Assert.Equal(isGrey, way.mSprite!.color != way.mOrgColor);
    }
}
