using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives(S2C_PVPHomeResponse)]
    void ReceivePVPHomeResponse(byte[] content)
    {
        CloseWaiting();
        Cache.mPVPHome = Program.GetInfo<PBPVPHomeResponse>(content);
        PVPUI.Opened?.SetInitialInfo();
    }

    [Receives(S2C_PVPPlayersResponse)]
    void ReceivePVPPlayersResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBPVPPlayersResponse>(content);
        PVPUI.Existing?.isRefreshEnemyLit = true;
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Cache.mPVPEnemyInfo = reply;
        PVPUI.Opened?.SetEnemyInfo();
    }

    [Receives(S2C_PVPRefreshResponse)]
    void ReceivePVPRefreshResponse(byte[] content)
    {
        if (Cache.mPVPHome?.self is not { } self) return;
        self.index = Program.GetInfo<PBPVPRefreshResponse>(content).index;
        PVPUI.Existing?.ShowPlace(self.index);
    }

    [Receives(S2C_EndPVPFightLogResponse)]
    void ReceivePVPFightLogResponse(byte[] content)
    {
        Cache.mPVPFightLog = Program.GetInfo<PBPVPFightLogResponse>(content);
        PVPUI.Opened?.SetFightLogInfo(Cache.mPVPFightLog);
    }

    [Receives(S2C_PVPPointResponse)]
    void ReceivePVPPointResponse(byte[] content)
    {
        const int YouReceive = 1558;
        var reply = Program.GetInfo<PBPVPPointResponse>(content);
        if (IsRefused(reply.result)) return;
        var name = ItemInfoTable.Instance.getItemData(reply.iid)?.mItemName ?? "";
        var text = Dialogs.Text(YouReceive, ("$", name));
        MessageBoxManager.Instance.AddShowTips(reply.num > 1 ? WithAmount(text, reply.num) : text);
    }

    [Receives(S2C_PVPSetHeroResponse)]
    void ReceivePVPSetHeroResponse(byte[] _)
    {
        Client.OpenPVPUI(PVPUIOpenState.PVP_OpenNormal);
        UIManager.Instance.CloseUI("DungeonReadyUI");
    }

    [Receives(S2C_PVPFightResponse)]
    void ReceivePVPStartFightResponse(byte[] content)
    {
        var reply = Cache.mStartFightResponse = Program.GetInfo<PBStartPVPFightResponse>(content);
        if (IsRefused(reply.result))
        {
            PVPUI.Existing?.AbortFight();
            CloseWaiting();
            return;
        }
        if (Client.mRunFightType == RunFightType.RunFightType_Quick)
        {
            var quick = QuickFightManager.Instance;
            Client.FightTarget.OpponentPower = reply.targetPower;
            quick.TakeTeams(reply.self_heroes, reply.target_heroes, reply.targetPet, reply.myPower);
            quick.startPK(eFightType.FightType_PVP, true, PVPUI.Existing is not { IsGrabing: true });
        }
        else
        {
            FightRender.Instance.m_FightEnemyData.Clear();
            foreach (var hero in reply.target_heroes) FightRender.Instance.m_FightEnemyData[hero.hid] = hero;
            StartFight(reply.self_heroes);
        }
        PVPUI.Instance.RefreshFreeTime();
    }

    [Receives(S2C_EndPVPFightResponse)]
    void ReceivePVPEndFightResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBEndPVPFightResponse>(content);
        PlayerInfoUI.Existing?.IsShowPVP = false;
        Cache.mPVPHome?.self?.total_num += 1;
        CloseWaiting();
        if (Client.mRunFightType != RunFightType.RunFightType_Quick)
        {
            if (!FightRender.Instance.AwaitsResult || EndsFight(reply.result)) return;
            FightRender.Instance.ReceivePVPResult(reply);
            if (reply.new_index < reply.old_index) PVPUI.Existing?.P_PVPUIOpenState = PVPUIOpenState.PVP_OpenRefresh;
        }
        else if (IsRefused(reply.result))
        {
            PVPUI.Existing?.AbortFight();
            return;
        }
        else if (PVPUI.Opened is { IsGrabing: true } run) run.PVPEndFightResponse(reply);
        else if (PVPUI.Opened != null) QuickFightManager.Instance.ReceivePVPResult(reply);
        PVPRewardUI.Instance.PVPFightResponse = reply;
    }

    [Receives(S2C_BuyPVPResponse)]
    void ReceiveBuyPVPResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBBuyPVPResponse>(content);
        PVPUI.Existing?.isResetPVPNum = true;
        if (IsRefused(reply.result)) return;
        Cache.mBuyPVPTime = reply;
        if (Cache.mPVPHome is { } home) home.pvp_times = home.pvp_max_times;
        PVPUI.Existing?.ShowAttempts();
    }

    [Receives(S2C_BuyPVPCDResponse)]
    void ReceiveBuyPVPCDResponse(byte[] content) => IsRefused(Program.GetInfo<PBBuyPVPCDResponse>(content).result);
}
