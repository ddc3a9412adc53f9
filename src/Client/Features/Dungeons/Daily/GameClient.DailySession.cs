namespace Veloria.Client;

partial class GameClient
{
    [On(SessionEvent.DayBegan)]
    void RenewDailyAttempts()
    {
        TcpMessageManage.Instance.mSpecialFightDic.Clear();
        if (TryTrainUI.Opened != null) CheckSFightType(FightTarget.Trial);
        if (Gates.IsOpen(OpenUILevel.DAILY_CHALLENGE)) AskForDailyDungeons();
        if (Gates.IsOpen(OpenUILevel.DIAMOND_DUNGEON)) AskForBook();
    }

    [AsksAtStart(OpenUILevel.DIAMOND_DUNGEON, Order = 40)]
    void AskForMissingBook()
    {
        if (mTcpMes.mBookHomeRespnse == null) AskForBook();
    }

    [OnLevelUp(OpenUILevel.DIAMOND_DUNGEON, Order = 60)]
    void AskForBook() => TcpSendBuf.Instance.BookHomeRequest();

    [AsksAtStart(OpenUILevel.DAILY_CHALLENGE, Order = 50)]
    [OnLevelUp(OpenUILevel.DAILY_CHALLENGE, Order = 70)]
    void AskForDailyDungeons() => TcpSendBuf.Instance.ReqDailyDunHome();

    [ReturnsFrom(eFightType.FightType_Daily, RunFightType.RunFightType_Normal)]
    void ReturnToDailyDungeons() => UIManager.Instance.OpenUI(UIName.DAILY_CHALLENGE_UI);
}
