namespace Veloria.Server;

partial class Session
{
    const int Ordinary = 1, Daily = 2;

    PBTaskListResponse Answer(PBTaskListRequest request) => request.type switch
    {
        Ordinary => new() { type = Ordinary, tasks = [.. Player.Tasks()] },
        Daily => new() { type = Daily, tasks = [.. Player.DailyTasks()], mark = Player.DailyPoints(), receive = Player.DailyBoxes() },
        _ => throw new Refusal("There are no such tasks."),
    };

    PBTaskSubmitResponse Answer(PBTaskSubmitRequest request)
    {
        var (rewards, points) = request.type == Daily ? Player.TakeDailyTask(request.tid) : (Player.TakeTask(request.tid), 0);
        // The client marks a daily task as taken by itself. Told before, its row would jump there instead of sliding away.
        if (request.type == Daily) told.DailyTasks([.. Player.DailyTasks()]);
        return new() { type = request.type, tid = request.tid, rewards = Rewards(rewards), curMark = points, allMark = Player.DailyPoints() };
    }

    PBTaskMarkBoxResponse Answer(PBTaskMarkBoxRequest request)
    {
        var rewards = Player.OpenDailyBox(request.index);
        return new() { index = request.index, rewards = Rewards(rewards), receive = Player.DailyBoxes() };
    }

    static List<PBTaskReward> Rewards(List<ActiveTaskReward> rewards) =>
        [.. rewards.Select(reward => new PBTaskReward { type = reward.mType, iid = reward.mId, num = reward.mNum })];
}
