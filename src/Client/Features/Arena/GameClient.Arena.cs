namespace Veloria.Client;

partial class GameClient
{
    public void OpenPVPUI(PVPUIOpenState pvpuiOpenType)
    {
        if (!Enum.IsDefined(pvpuiOpenType)) return;
        PVPUI.Instance.P_PVPUIOpenState = pvpuiOpenType;
        UIManager.Instance.OpenUI(UIName.PVP_UI);
    }

    [OnValue(PlayerValue.ArenaPlace)]
    void ChangeArenaPlace(int place)
    {
        mTcpMes.mPVPHome?.self?.index = place;
        // The arena asks for both when it opens after the replay.
        if (QuickFightManager.Instance.ReplayIsDue) return;
        PVPUI.Existing?.ShowPlace(place);
        if (PVPUI.Opened != null) TcpSendBuf.Instance.PVPPlayersRequest();
    }

    [On(SessionEvent.Renewed)]
    void UnlockArena()
    {
        PVPUI.Existing?.DropPendingRequests();
        // A fight whose answer was lost has no replay, and may have used an attempt. During a replay all windows are closed.
        if (PVPUI.Opened != null || COSPointPVPUI.Opened != null || COSWarPVPUI.Opened != null) PlayerInfoUI.Existing?.ShowHeldCoins();
        RenewArenaAttempts();
        if (COSWarPVPUI.Opened != null) TcpSendBuf.Instance.SpanPlayersRequest();
    }

    [On(SessionEvent.DayBegan)]
    void RenewArenaAttempts()
    {
        if (PVPUI.Opened != null) TcpSendBuf.Instance.PVPHomeRequest();
    }

    [AsksAtStart(OpenUILevel.PVP, Order = 80)]
    void AskForMissingArena()
    {
        if (mTcpMes.mPVPHome == null) TcpSendBuf.Instance.PVPHomeRequest();
    }

    [OnLevelUp(OpenUILevel.PVP, Order = 20)]
    void OpenArena()
    {
        TcpSendBuf.Instance.PVPHomeRequest();
        TcpSendBuf.Instance.AchievementShopRequest((int)ShopType.pvp_shop);
    }

    [OnValue(PlayerValue.ArenaAwards)]
    void ChangeArenaAwards(int value)
    {
        mTcpMes.mPVPHome?.awards = value;
        PVPUI.Existing?.RefrenshAward();
    }

    [ReturnsFrom(eFightType.FightType_PVP, RunFightType.RunFightType_Normal)]
    [ReturnsFrom(eFightType.FightType_PVP, RunFightType.RunFightType_Quick)]
    void ReturnToArena() => UIManager.Instance.OpenUI(UIName.PVP_UI);
}
