using protobuf;
using Veloria.Tables;

namespace Veloria.Tests.Client.Core;

public sealed class LaunchDotTests : CoreTest
{
    readonly PBLaunchResponse launch = new() { day = 3, recharge = 60 };
    static Dictionary<int, PBLaunchTask> tasks => Client.TcpMessage.mLaunchTaskDic;

    public LaunchDotTests()
    {
        AddRows(StartGameDailyTable.Instance, "mID=305 mActivityType=0", "mID=306 mActivityType=1 mNumOfRecharge=60", "mID=307 mActivityType=1 mNumOfRecharge=61");
        AddRows(StartGameTaskTable.Instance, "mID=2150 mConditionType=1 mCondition=5", "mID=2250 mConditionType=4 mCondition=5", "mID=2050 mConditionType=1", "mID=2350 mConditionType=1");
        AddRows(StartGameHalfTable.Instance, "mID=2 mMaxPerson=10");
        Client.TcpMessage.mLaunchResponse = launch;
        Client.InitlaunchRedDic();
    }

    string Dots(int day)
    {
        Client.CheckLaunchRedPoint();
        return string.Concat(Client.LaunchRedPointDic[day].Select(dot => dot ? '1' : '0'));
    }

    [Theory]
    [InlineData(305, 1, "1000")]
    [InlineData(305, 2, "0000")]
    [InlineData(306, 1, "1000")]
    [InlineData(307, 1, "0000")]
    [InlineData(308, 1, "0000")] // the table has no such reward
    [InlineData(405, 1, "0000")]
    public void Launch_login_reward_has_a_red_dot_while_it_can_be_claimed(int reward, int state, string dots)
    {
        launch.reward.Add(new() { key = reward, value = state });
        Assert.Equal(dots, Dots(3));
    }

    [Theory]
    [InlineData(2150, 1, 5, "0100")]
    [InlineData(2150, 1, 4, "0000")]
    [InlineData(2150, 2, 5, "0000")]
    [InlineData(2250, 1, 5, "0010")] // a rank: the lower the better
    [InlineData(2250, 1, 6, "0000")]
    [InlineData(2250, 1, 0, "0000")]
    [InlineData(2050, 1, 9, "0000")]
    [InlineData(2350, 1, 9, "0000")]
    public void Finished_launch_task_has_a_red_dot_on_its_page(int id, int state, int value, string dots)
    {
        tasks[id] = new() { id = id, state = state, value = value };
        Assert.Equal(dots, Dots(2));
    }

    [Fact]
    public void Launch_offer_keeps_its_red_dot_until_it_is_sold_out_or_bought()
    {
        Client.CheckLaunchHalfRed(new() { day = 2, buynum = 9 });
        Client.CheckLaunchHalfRed(new() { day = 9, buynum = 0 });
        Assert.Equal("0001", Dots(2));
        Client.CheckLaunchHalfRed(new() { day = 2, buynum = 10 });
        Assert.Equal("0000", Dots(2));
        Client.CheckLaunchHalfRed(new() { day = 2, buynum = 9, mybuy = 1 });
        Assert.Equal("0000", Dots(2));
    }
}
