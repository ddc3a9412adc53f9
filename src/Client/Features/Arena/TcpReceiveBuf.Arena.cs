using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives]
    void ReceivePVPHomeResponse(PBPVPHomeResponse reply)
    {
        CloseWaiting();
        Cache.mPVPHome = reply;
        PVPUI.Opened?.SetInitialInfo();
    }

    [Receives]
    void ReceivePVPPlayersResponse(PBPVPPlayersResponse reply)
    {
        PVPUI.Existing?.isRefreshEnemyLit = true;
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Cache.mPVPEnemyInfo = reply;
        PVPUI.Opened?.SetEnemyInfo();
    }

    [Receives]
    void ReceivePVPRefreshResponse(PBPVPRefreshResponse reply)
    {
        if (Cache.mPVPHome?.self is not { } self) return;
        self.index = reply.index;
        PVPUI.Existing?.ShowPlace(self.index);
    }

    [Receives]
    void ReceivePVPFightLogResponse(PBPVPFightLogResponse reply)
    {
        Cache.mPVPFightLog = reply;
        PVPUI.Opened?.SetFightLogInfo(Cache.mPVPFightLog);
    }

    [Receives]
    void ReceivePVPPointResponse(PBPVPPointResponse reply)
    {
        const int YouReceive = 1558;
        if (IsRefused(reply.result)) return;
        var name = ItemInfoTable.Instance.getItemData(reply.iid)?.mItemName ?? "";
        var text = Dialogs.Text(YouReceive, ("$", name));
        MessageBoxManager.Instance.AddShowTips(reply.num > 1 ? WithAmount(text, reply.num) : text);
    }

    [Receives(S2C_PVPSetHeroResponse)]
    void ReceivePVPSetHeroResponse()
    {
        Client.OpenPVPUI(PVPUIOpenState.PVP_OpenNormal);
        UIManager.Instance.CloseUI(UIName.DUNGEON_READY_UI);
    }

    [Receives]
    void ReceivePVPStartFightResponse(PBStartPVPFightResponse reply)
    {
        Cache.mStartFightResponse = reply;
        if (IsRefused(reply.result))
        {
            PVPUI.Existing?.AbortFight();
            CloseWaiting();
            return;
        }
        PlayerInfoUI.Existing?.IsShowPVP = false;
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

    [Receives]
    void ReceivePVPEndFightResponse(PBEndPVPFightResponse reply)
    {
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

    [Receives]
    void ReceiveBuyPVPResponse(PBBuyPVPResponse reply)
    {
        PVPUI.Existing?.isResetPVPNum = true;
        if (IsRefused(reply.result)) return;
        Cache.mBuyPVPTime = reply;
        if (Cache.mPVPHome is { } home) home.pvp_times = home.pvp_max_times;
        PVPUI.Existing?.ShowAttempts();
    }

    [Receives]
    void ReceiveBuyPVPCDResponse(PBBuyPVPCDResponse reply) => IsRefused(reply.result);
}
