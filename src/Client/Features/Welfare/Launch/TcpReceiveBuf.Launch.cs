namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveLaunchResponse(PBLaunchResponse reply)
    {
        if (IsRefused(reply.result)) return;
        Cache.mLaunchResponse = reply;
        MainBtnUI.Existing?.CheckStartGameActiveBtn();
        if (reply.state == LaunchRules.Over)
        {
            StartGameActiveUI.Opened?.End();
            return;
        }
        Client.InitlaunchRedDic();
        TakeLaunchTasks(reply.task);
        StartGameActiveUI.Opened?.Redraw();
        for (var day = 1; day <= reply.day; day++) TcpSendBuf.Instance.LaunchHalfRequest(day);
    }

    [Receives]
    void ReceiveLaunchRewardResonse(PBLaunchRewardResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        switch ((LaunchClaim)reply.type)
        {
            case LaunchClaim.Daily: Cache.mLaunchResponse?.reward.Find(reward => reward.key == reply.id)?.value = LaunchRules.Taken; break;
            case LaunchClaim.Task: Cache.mLaunchTaskDic.GetValueOrDefault(reply.id)?.state = LaunchRules.Taken; break;
            case LaunchClaim.HalfPrice: TcpSendBuf.Instance.LaunchHalfRequest(reply.day); break;
        }
        StartGameActiveUI.Opened?.LaunchRewardResponse(reply);
        ShowLaunchDots();
    }

    [Receives]
    void ReceiveLaunchHalfResponse(PBLaunchHalfResponse reply)
    {
        if (IsRefused(reply.result)) return;
        Client.CheckLaunchHalfRed(reply);
        StartGameActiveUI.Opened?.LaunchHaftResponse(reply);
        ShowLaunchDots();
    }

    [Receives]
    void ReceiveLaunchUpdateResponse(PBLaunchUpdataResponse push)
    {
        if (IsRefused(push.result)) return;
        if (push.money > 0) Cache.mLaunchResponse?.recharge = push.money;
        TakeLaunchTasks(push.task);
        StartGameActiveUI.Opened?.ShowProgress();
    }

    void TakeLaunchTasks(List<PBLaunchTask> tasks)
    {
        foreach (var task in tasks) Cache.mLaunchTaskDic[task.id] = task;
        ShowLaunchDots();
    }

    void ShowLaunchDots()
    {
        Client.CheckLaunchRedPoint();
        StartGameActiveUI.Opened?.CheckTopRed();
        StartGameActiveUI.Opened?.CheckLeftRed();
        MainBtnUI.Existing?.CheckLaunchRedPoint();
    }
}
