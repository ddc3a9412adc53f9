namespace Veloria.Client;

partial class TcpReceiveBuf
{
    const int GuildBossAlive = 0, GuildBossFallen = 1, GuildDungeonFinished = 2, GuildFightOver = 1526;

    [Receives]
    void ReceiveGuildTaskHomeResponse(PBGuildTaskHomeResponse reply)
    {
        CloseWaiting();
        if (reply.result != "")
        {
            // The server also refuses while the guild's level is too low for tasks. That refusal isn't shown.
            if (GuildUI.Existing is { } hall && hall.GuildHomeInfo?.info?.level >= hall.openGuildTaskLevel) IsRefused(reply.result);
            return;
        }
        Cache.mGuildTaskHomeResponse = reply;
        var dots = RedPointManager.Instance;
        dots.ClientRedPointList[(int)ClientRedPointType.GUILD_TASK_OK] = !GuildTaskUI2.CheckTaskIsFinished(reply.info);
        dots.ClientRedPointList[(int)ClientRedPointType.GUILD_TASK_NUM] = reply.fightCount > 0;
        if (GuildTaskUI2.Opened != null || GuildUI.Opened != null) GuildTaskUI2.Instance.ReceiveGuildTaskHomeResponse(reply);
        dots.SetGuildSpr();
    }

    [Receives]
    void ReceiveGuildTaskFightResponse(PBGuildTaskFightResponse reply)
    {
        if (!IsRefused(reply.result) && Client.mRunFightType == RunFightType.RunFightType_Quick)
        {
            if (reply is { state: GuildBossAlive, boss: { } boss }
                && GuildTaskInfoTable.Instance.GetGuildTaskInfo(Client.FightTarget.GuildTask) is { } task)
            {
                QuickFightManager.Instance.TakeTeam(reply.heroes, boss);
                QuickFightManager.Instance.startGuildTask(eFightType.FightType_Guild, task.mDungeonID);
                return;
            }
            if (reply.state == GuildBossFallen) Dialogs.Tip(Texts.AlreadyFallen);
        }
        // Left open, it would time out and drop a good connection.
        CloseWaiting();
        GuildTaskUI2.Opened?.RenewTasks();
    }

    [Receives]
    void ReceiveGuildTaskFightEndResponse(PBGuildTaskFightEndResponse reply)
    {
        if (!IsRefused(reply.result) && Client.mRunFightType == RunFightType.RunFightType_Quick)
            QuickFightManager.Instance.ReceiveGuildTaskResult(reply);
        CloseWaiting();
    }

    [Receives]
    void ReceiveGuildTaskCountResponse(PBGuildTaskCountResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) GuildTaskUI2.Instance.ReceiveGuildTaskCountResponse(reply);
    }

    [Receives]
    void ReceiveGuildRankResponse(PBGuildRankResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) GuildTaskUI2.Opened?.ReceiveGuildRankResponse(reply);
    }

    [Receives]
    void ReceiveGuildBoxResponse(PBGuildBoxResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Cache.mGuildBoxResponse = reply;
        GuildTaskUI2.Opened?.ReceiveGuildBoxResponse(reply);
    }

    [Receives]
    void ReceiveGuildBoxRewardResponse(PBGuildBoxRewardResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) GuildTaskUI2.Opened?.RenewBoxes();
        else GuildTaskUI2.Instance.ReceiveGuildBoxRewardResponse(reply);
    }

    // --- the guild dungeon: it has no windows, so its answers only refuse, set dots and steer a real-time fight ---

    [Receives]
    void ReceiveGuildTaskListResponse(PBGTaskListResponse reply)
    {
        if (IsRefused(reply.result)) return;
        RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.GUILD_TASK_NUM] = reply.tasks.Exists(static task => task.count > 0);
        RedPointManager.Instance.SetGuildSpr();
    }

    [Receives]
    void ReceiveGFightStartResponse(PBGFightStartResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        switch (reply.state)
        {
            case GuildBossAlive:
                FightRender.Instance.FightEnemyData.Clear();
                if (reply.boss is { } boss) FightRender.Instance.FightEnemyData[boss.hid] = boss;
                StartFight(reply.heroes);
                break;
            case GuildBossFallen:
                MessageBoxManager.Instance.OpenMessageBox(Dialogs.Text(GuildFightOver), MessageBoxType.MessageBox_Ok,
                    static _ => SetRoleReadyUI.Opened?.CloseUI());
                break;
            case GuildDungeonFinished: SetRoleReadyUI.Opened?.CloseUI(); break;
        }
    }

    [Receives]
    void ReceiveGFightEndResponse(PBGFightEndResponse reply)
    {
        CloseWaiting();
        if (FightRender.Instance.AwaitsResult && !EndsFight(reply.result)) FightRender.Instance.ReceiveGuildTaskResult(reply);
    }

    [Receives]
    void ReceiveGRewardListResponse(PBGRewardListResponse reply) => IsRefused(reply.result);

    [Receives]
    void ReceieGRewardQueueResponse(PBGRewardQueueResponse reply) => IsRefused(reply.result);

    [Receives]
    void ReceiveGTaskStageResponse(PBGTaskStageResponse reply) => IsRefused(reply.result);

    [Receives]
    void ReceiveGuildStageListResponse(PBGStageListResponse reply)
    {
        CloseWaiting();
        IsRefused(reply.result);
    }

    [Receives]
    void ReceiveGTaskOpenResponse(PBGTaskOpenResponse reply) => IsRefused(reply.result);

    [Receives]
    void ReceiveGRewardBoxResponse(PBGRewardBoxResponse reply) => IsRefused(reply.result);
}
