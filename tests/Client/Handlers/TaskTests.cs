/*
 * Checks how task lists, point boxes and the daily signing are kept in TcpMessageManage and which
 * dots they light. A list built by List() replaces the cached one, and refresh, delete and submit
 * messages then change single tasks in it. Common tasks are held in mTaskList; daily ones are in
 * mActivityTaskList, with their points in mActivityTask. The signing test fills the cache with a
 * push and then calls SetSignStateInfo itself.
 */
using protobuf;
using Veloria.Client;
using Veloria.Tables;

namespace Veloria.Tests.Client.Handlers;

public sealed class TaskTests : IDisposable
{
    /// <summary>
    /// Two separate scales that share the numbers 1 and 2: the first pair is the type of a list,
    /// the second the stat of a task.
    /// </summary>
    const int Common = 1, Daily = 2, Done = 1, Taken = 2;

    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    static TcpMessageManage Cache => TcpMessageManage.Instance;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Task ids count from 1 in the order of the stats: List(Daily, 0, Done) gives task 1 with stat
    /// 0 and task 2 ready to claim.
    /// </summary>
    static PBTaskListResponse List(int type, params int[] stats) =>
        new() { type = type, tasks = [.. stats.Select((stat, i) => new PBTaskInfo { tid = i + 1, stat = stat })] };

    [Theory]
    [InlineData(Common, 2, true, 0)] // one of the tasks can still be claimed
    [InlineData(Common, 2, false, 1)]
    [InlineData(Daily, 3, false, 1)]
    [InlineData(Daily, 2, false, 0)] // the other list's dot
    public void The_servers_dot_is_erased_when_no_task_is_left_to_claim(int type, int dot, bool claimable, int erased)
    {
        RedPointManager.Instance.RedPointList[dot] = true;
        game.Push(List(type, 0, claimable ? Done : 0));
        // Repeat with 0 gives an empty sequence, so those rows demand that no erase request was
        // sent. Dot 2 goes with the common list and dot 3 with the daily one.
        Assert.Equal(Enumerable.Repeat(dot, erased), game.Server.Sent<PBRedPointErase>().Select(request => request.index));
    }

    [Theory]
    [InlineData("1100", 60, true)]
    [InlineData("1110", 60, false)]
    [InlineData("1110", 80, true)]
    [InlineData("", 20, true)]
    [InlineData("", 19, false)]
    public void A_point_box_that_is_due_and_closed_has_a_dot(string opened, int points, bool dot)
    {
        // The boxes are due at 20, 40, 60 and 80 points, and receive has one digit for each. With
        // 1100 and 60 points the third box is due and closed; with 1110 the next one is due only
        // at 80.
        for (var box = 1; box <= 4; box++) HeadlessGame.AddRows(ActiveTaskIntegralTable.Instance, $"id={box} mIntegral={box * 20}");
        var list = List(Daily);
        (list.receive, list.mark) = (opened, points);
        game.Push(list);
        Assert.Equal(dot, RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.TASK_SCORE]);
    }

    [Fact]
    public void Lists_follow_what_the_server_tells_of_single_tasks()
    {
        game.Push(List(Common, 0, 0, 0));
        // Task 2 is known and gets a new stat, while 9 is unknown and is added.
        game.Push(new PBTaskRefreshResponse { type = Common, tasks = { new PBTaskInfo { tid = 2, stat = Done }, new PBTaskInfo { tid = 9 } } });
        game.Push(new PBTaskDelResponse { type = Common, tid = 1 });
        // Claiming a common task removes it from the list, unlike a daily one, which stays as
        // taken.
        game.Push(new PBTaskSubmitResponse { type = Common, tid = 3 });
        Assert.Equal([(2, Done), (9, 0)], Cache.mTaskList!.Values.Select(task => (task.tid, task.stat)).Order());
        game.Push(List(Common, Taken));
        Assert.Equal([1], Cache.mTaskList!.Keys);
    }

    [Fact]
    public void A_claimed_daily_task_stays_as_taken_and_brings_its_points()
    {
        game.Push(List(Daily, Done));
        game.Push(new PBTaskSubmitResponse { type = Daily, tid = 1, curMark = 10 });
        // Task 77 is not in the list, yet its points count. curMark is an addition and not a
        // total: 10 and 5 make 15.
        game.Push(new PBTaskSubmitResponse { type = Daily, tid = 77, curMark = 5 });
        Assert.Equal((Taken, 15), (Cache.mActivityTaskList![1].stat, Cache.mActivityTask!.mark));
    }

    [Theory]
    [InlineData(Common)]
    [InlineData(Daily)]
    public void A_refused_claim_leaves_the_task_to_be_claimed(int type)
    {
        game.Push(List(type, Done));
        MessageBoxManager.Instance.OpenWaiting("Wait");
        // Carries points although it is a refusal, to show that a result text keeps them from
        // being added.
        game.Push(new PBTaskSubmitResponse { type = type, tid = 1, curMark = 10, result = "Not yet." });
        game.Step();
        var tasks = type == Common ? Cache.mTaskList! : Cache.mActivityTaskList!;
        // In the common case no daily list was pushed, so mActivityTask may be null and counts as
        // 0 points.
        Assert.Equal((Done, 0), (tasks[1].stat, Cache.mActivityTask?.mark ?? 0));
        Assert.Equal(("Not yet.", false), (game.TextOf("ShowTipsUI/mTips"), game.Exists("WaitingUI")));
    }

    [Theory]
    [InlineData(0, 0, 0, 1, 4)]  // nothing for VIP players today
    [InlineData(5, 0, 4, 1, 4)]  // only the plain part
    [InlineData(5, 0, 5, 2, 4)]  // both at once
    [InlineData(5, 1, 5, 2, 3)]  // the rest, later that day
    [InlineData(5, 2, 5, 2, 3)]
    public void Signing_counts_a_day_once(int vipOfDay, int state, int vip, int after, int days)
    {
        game.Push(new PBSignHomeResponse { stat = state, num = 3 });
        GameClient.Instance.PlayerInfo.vip = vip;
        HeadlessGame.AddRows(SignTable.Instance, $"mID=99901 mVipLevelReward={vipOfDay}");
        TcpReceiveBuf.Instance.SetSignStateInfo(SignTable.Instance.GetSignInfoById(99901)!);
        // num starts at 3 and grows only when stat leaves 0. Going from 0 straight to 2 still adds
        // one day, giving 4, while taking the VIP part later moves stat from 1 to 2 and leaves num
        // at 3. A vip level equal to the required one is enough.
        Assert.Equal((after, days), (Cache.mSignHome!.stat, Cache.mSignHome.num));
    }
}
