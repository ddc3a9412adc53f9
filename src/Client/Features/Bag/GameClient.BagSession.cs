namespace Veloria.Client;

partial class GameClient
{
    [On(SessionEvent.LoggedOut)]
    void ForgetNewItems()
    {
        getItemInfo = null;
        mItemRedList.Clear();
    }

    /// <summary>What was asked on the lost connection will never be answered.</summary>
    [On(SessionEvent.Renewed)]
    void ForgetBagRequests()
    {
        DetailsUI.Existing?.IsCompOver = true;
        PackUI.Opened?.RefreshAfterReconnect();
    }

    [AsksAtStart(Order = 200)]
    void AskForMissingBag()
    {
        if (mTcpMes.mPackHome == null) TcpSendBuf.Instance.ReqPack();
    }
}
