namespace Veloria.Client;

// The friend boss, and the lists of rewards that it shares with the dragon.
partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveWorldBossHomeResponse(PBWBossHomeResponse reply)
    {
        if (IsRefused(reply.result)) return;
        Cache.mWBossHomeResponse = reply;
        BossUI.Opened?.ReceiveWorldBoss(reply);
    }

    [Receives]
    void ReceiveWorldBossListResponse(PBWBossListResponse reply)
    {
        if (!IsRefused(reply.result)) BossUI.Opened?.ReceiveWorldBoss(reply);
    }

    [Receives]
    void ReceiveWorldBossShareResponse(PBWBossShareResponse reply)
    {
        if (!IsRefused(reply.result)) WorldBOSSInfoUI.Existing?.ReceiveWorldBossShare(reply);
    }

    [Receives]
    void ReceiveWorldBossStartResponse(PBWBossStartResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        if (Client.mRunFightType == RunFightType.RunFightType_Normal)
        {
            StartFight(reply.infos);
            return;
        }
        QuickFightManager.Instance.TakeTeam(reply.infos);
        QuickFightManager.Instance.startWorldBoss(Client.SelDungeonID);
    }

    [Receives]
    void ReceiveWorldBossEndResponse(PBWBossEndResponse reply)
    {
        if (Client.mRunFightType == RunFightType.RunFightType_Quick)
        {
            CloseWaiting();
            if (!QuickFightManager.Instance.TakeAnswer() || EndsFight(reply.result)) return;
            AttackBossWinUI.Instance.ReceiveWBossEndResponse(reply);
            UIManager.Instance.OpenUI(UIName.ATTACK_BOSS_WIN_UI);
        }
        else if (FightRender.Instance.AwaitsResult && !EndsFight(reply.result))
        {
            FightRender.Instance.ReceiveWBossEndResult(reply);
            AttackBossWinUI.Instance.ReceiveWBossEndResponse(reply);
        }
    }

    [Receives]
    void ReceiveWBossSweepEndResponse(PBWBossSweepResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        UIManager.Instance.OpenUI(UIName.ATTACK_BOSS_WIN_UI);
        AttackBossWinUI.Instance.ReceiveWBossSweepEndResponse(reply);
    }

    [Receives]
    void ReceiveBossAwardHomeResponse(PBBossAwardHomeResponse reply)
    {
        CloseWaiting();
        var list = (BOSS_REWARD_TYPE)reply.type;
        if (IsRefused(reply.result) || BossLists.StatesOf(list) is not { } states) return;
        states.Clear();
        states.AddRange(reply.info.OrderBy(static state => state.key));
        switch (list)
        {
            case BOSS_REWARD_TYPE.BOSS_MARK:
                Client.bossPointReset = true;
                BossUI.Opened?.RefreshRewards();
                ChallengeDots.CheckBossRedPoint();
                break;
            case BOSS_REWARD_TYPE.DRAGON_MARK:
                Client.dragonPointReset = true;
                WorldBossUI.Opened?.MarkAwardListResponse();
                ChallengeDots.CheckDragonRedpoint();
                break;
            case BOSS_REWARD_TYPE.DRAGON_KILLS:
                Client.dragonKillsReset = true;
                WorldBossUI.Opened?.KillAwardListResponse();
                break;
        }
    }

    [Receives]
    void ReceiveWBossAwardResponse(PBWBossAwardResponse reply)
    {
        if (IsRefused(reply.result)) return;
        // Also when the window has been closed since: the reward would stay on offer, and its dot lit.
        BossLists.StatesOf((BOSS_REWARD_TYPE)reply.category)?.Find(state => state.key == reply.awardId)?.value = BossRules.Claimed;
        ChallengeDots.CheckBossRewards();
        if (reply.category == (int)BOSS_REWARD_TYPE.BOSS_MARK) BossUI.Opened?.WBossAwardResponse(reply);
        else WorldBossUI.Opened?.WBossAwardResponse(reply);
    }
}
