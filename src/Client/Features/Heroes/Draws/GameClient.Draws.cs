namespace Veloria.Client;

partial class GameClient
{
    [AsksAtStart(Order = 270)]
    [On(SessionEvent.DayBegan)]
    void AskForDraws() => TcpSendBuf.Instance.BoxHomeRequest();

    [On(SessionEvent.LoggedOut)]
    void ForgetPreview() => PlayerGuideInfoUI.openType = 0;

    [OnValue(PlayerValue.NormalDrawCooldown)]
    void ChangeNormalDrawCooldown(int milliseconds)
    {
        mTcpMes.mBoxHome?.com_chou_cd = GetNowTime(false) + milliseconds;
        RewardUI.Existing?.SetMoneyRedCDTime(false);
    }

    [OnValue(PlayerValue.LuxuryDrawCooldown)]
    void ChangeLuxuryDrawCooldown(int milliseconds)
    {
        mTcpMes.mBoxHome?.top_chou_cd = GetNowTime(false) + milliseconds;
        RewardUI.Existing?.SetGoldRedCDTime(false);
    }
}
