using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

// The friend boss, and the lists of rewards that it shares with the dragon.
partial class TcpReceiveBuf
{
    [Receives(S2C_WorldBossHomeResponse)]
    void ReceiveWorldBossHomeResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBWBossHomeResponse>(content);
        if (IsRefused(reply.result)) return;
        Cache.mWBossHomeResponse = reply;
        BossUI.Opened?.ReceiveWorldBoss(reply);
    }

    [Receives(S2C_WorldBossListResponse)]
    void ReceiveWorldBossListResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBWBossListResponse>(content);
        if (!IsRefused(reply.result)) BossUI.Opened?.ReceiveWorldBoss(reply);
    }

    [Receives(S2C_WorldBossShareResponse)]
    void ReceiveWorldBossShareResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBWBossShareResponse>(content);
        if (!IsRefused(reply.result)) WorldBOSSInfoUI.Existing?.ReceiveWorldBossShare(reply);
    }

    [Receives(S2C_WorldBossStartResponse)]
    void ReceiveWorldBossStartResponse(byte[] content)
    {
        CloseWaiting();
        var reply = Program.GetInfo<PBWBossStartResponse>(content);
        if (IsRefused(reply.result)) return;
        if (Client.mRunFightType == RunFightType.RunFightType_Normal)
        {
            StartFight(reply.infos);
            return;
        }
        QuickFightManager.Instance.TakeTeam(reply.infos);
        QuickFightManager.Instance.startWorldBoss(Client.SelDungeonID);
    }

    [Receives(S2C_WorldBossEndResponse)]
    void ReceiveWorldBossEndResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBWBossEndResponse>(content);
        if (Client.mRunFightType == RunFightType.RunFightType_Quick)
        {
            CloseWaiting();
            if (!QuickFightManager.Instance.TakeAnswer() || EndsFight(reply.result)) return;
            AttackBossWinUI.Instance.ReceiveWBossEndResponse(reply);
            UIManager.Instance.OpenUI(AttackBossWinUI.WindowName);
        }
        else if (FightRender.Instance.AwaitsResult && !EndsFight(reply.result))
        {
            FightRender.Instance.ReceiveWBossEndResult(reply);
            AttackBossWinUI.Instance.ReceiveWBossEndResponse(reply);
        }
    }

    [Receives(S2C_WBossSweepEndResponse)]
    void ReceiveWBossSweepEndResponse(byte[] content)
    {
        CloseWaiting();
        var reply = Program.GetInfo<PBWBossSweepResponse>(content);
        if (IsRefused(reply.result)) return;
        UIManager.Instance.OpenUI(AttackBossWinUI.WindowName);
        AttackBossWinUI.Instance.ReceiveWBossSweepEndResponse(reply);
    }

    [Receives(S2C_BossAwardHomeResponse)]
    void ReceiveBossAwardHomeResponse(byte[] content)
    {
        CloseWaiting();
        var reply = Program.GetInfo<PBBossAwardHomeResponse>(content);
        var list = (BOSS_REWARD_TYPE)reply.type;
        if (IsRefused(reply.result) || BossLists.StatesOf(list) is not { } states) return;
        states.Clear();
        states.AddRange(reply.info.OrderBy(static state => state.key));
        switch (list)
        {
            case BOSS_REWARD_TYPE.BOSS_MARK:
                Client.bossPointReset = true;
                BossUI.Opened?.RefreshRewards();
                break;
            case BOSS_REWARD_TYPE.DRAGON_MARK:
                Client.dragonPointReset = true;
                WorldBossUI.Opened?.MarkAwardListResponse();
                break;
            case BOSS_REWARD_TYPE.DRAGON_KILLS:
                Client.dragonKillsReset = true;
                WorldBossUI.Opened?.KillAwardListResponse();
                break;
        }
    }

    [Receives(S2C_WBossAwardResponse)]
    void ReceiveWBossAwardResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBWBossAwardResponse>(content);
        if (IsRefused(reply.result)) return;
        // Also when the window has been closed since: the reward would stay on offer, and its dot lit.
        BossLists.StatesOf((BOSS_REWARD_TYPE)reply.category)?.Find(state => state.key == reply.awardId)?.value = BossRules.Claimed;
        if (reply.category == (int)BOSS_REWARD_TYPE.BOSS_MARK) BossUI.Opened?.WBossAwardResponse(reply);
        else WorldBossUI.Opened?.WBossAwardResponse(reply);
    }
}
