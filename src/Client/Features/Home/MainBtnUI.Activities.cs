namespace Veloria.Client;

// The ways into the activity hub, and the countdown to the next online reward.
partial class MainBtnUI
{
    const int OnlineReady = 576;

    [FromLayout] SceneObject onlineRewardBtn = null!;
    public UILabel onlineRewardTimeLab = null!;
    [FromLayout] UISprite onlineRewardTipSpr = null!;

    bool onlineRewardCanGet;
    int onlineSecondsShown = -1;

    public void SetOnlineRewardInfoOnMainBtnUI()
    {
        var due = ActiveUI3.Existing is { online_curRewardInfo: not null } hub ? hub.online_curTime : 0;
        if (onlineRewardBtn.Active != due > 0)
        {
            onlineRewardBtn.Active = due > 0;
            topBtnGrid.Reposition();
        }
        var seconds = Math.Max(Client.SecondsUntil(due), 0);
        onlineRewardTipSpr.Enabled = onlineRewardCanGet = due > 0 && seconds == 0;
        if (seconds == onlineSecondsShown) return;
        onlineSecondsShown = seconds;
        onlineRewardTimeLab.text = seconds == 0 ? Dialogs.Text(OnlineReady) : UIManager.Instance.GetHourCountDownTime(seconds);
    }

    void PressOnlineReward()
    {
        if (onlineRewardCanGet) ActiveUI3.Instance.ClaimOnlineReward();
        else OpenActivity(ActiveUI3.Instance.OnlineReward_aid);
    }

    void OpenHub(bool normal)
    {
        ActiveUI3.Instance.PrepareHub(normal);
        Leave(UIName.ACTIVE_UI);
    }

    void OpenActivity(int aid)
    {
        ActiveUI3.Instance.PrepareFor(aid);
        Leave(UIName.ACTIVE_UI);
    }

    void OpenGiftCode()
    {
        OpenActivity(ActiveUI3.Instance.GiftNum_aid);
        openSmallBtnGroupObj = true;
    }
}
