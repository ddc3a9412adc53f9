using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    const int GuildBossAlive = 0, GuildBossFallen = 1, GuildDungeonFinished = 2, GuildFightOver = 1526;

    [Receives(S2C_GuildTaskHomeResponse)]
    void ReceiveGuildTaskHomeResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBGuildTaskHomeResponse>(content);
        CloseWaiting();
        if (reply.result != "")
        {
            // That a young guild has no tasks yet is no news.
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

    [Receives(S2C_GuildTaskFightResponse)]
    void ReceiveGuildTaskFightResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBGuildTaskFightResponse>(content);
        if (!IsRefused(reply.result) && Client.mRunFightType == RunFightType.RunFightType_Quick)
        {
            if (reply is { state: GuildBossAlive, boss: { } boss }
                && GuildTaskInfoTable.Instance.GetGuildTaskInfo(Client.FightTarget.GuildTask) is { } task)
            {
                QuickFightManager.Instance.TakeTeam(reply.heroes, boss);
                QuickFightManager.Instance.startGuildTask(eFightType.FightType_Guild, task.mDungeonID);
                return;
            }
            if (reply.state == GuildBossFallen) Dialogs.Tip(GuildTaskUI2.AlreadyFallen);
        }
        // Left open, it would time out and drop a good connection.
        CloseWaiting();
    }

    [Receives(S2C_GuildTaskFightEndResponse)]
    void ReceiveGuildTaskFightEndResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBGuildTaskFightEndResponse>(content);
        if (!IsRefused(reply.result) && Client.mRunFightType == RunFightType.RunFightType_Quick)
            QuickFightManager.Instance.ReceiveGuildTaskResult(reply);
        CloseWaiting();
    }

    [Receives(S2C_GuildTaskCountResponse)]
    void ReceiveGuildTaskCountResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBGuildTaskCountResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) GuildTaskUI2.Instance.ReceiveGuildTaskCountResponse(reply);
    }

    [Receives(S2C_GuildRankResponse)]
    void ReceiveGuildRankResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBGuildRankResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) GuildTaskUI2.Opened?.ReceiveGuildRankResponse(reply);
    }

    [Receives(S2C_GuildBoxResponse)]
    void ReceiveGuildBoxResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBGuildBoxResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Cache.mGuildBoxResponse = reply;
        GuildTaskUI2.Opened?.ReceiveGuildBoxResponse(reply);
    }

    [Receives(S2C_GuildBoxRewardResponse)]
    void ReceiveGuildBoxRewardResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBGuildBoxRewardResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) GuildTaskUI2.Instance.ReceiveGuildBoxRewardResponse(reply);
    }

    // --- the guild dungeon: it has no windows, so its answers only refuse, set dots and steer a real-time fight ---

    [Receives(S2C_GuildTaskListReponse)]
    void ReceiveGuildTaskListResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBGTaskListResponse>(content);
        if (IsRefused(reply.result)) return;
        RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.GUILD_TASK_NUM] = reply.tasks.Exists(static task => task.count > 0);
        RedPointManager.Instance.SetGuildSpr();
    }

    [Receives(S2C_GFightStartResponse)]
    void ReceiveGFightStartResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBGFightStartResponse>(content);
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

    [Receives(S2C_GFightEndResponse)]
    void ReceiveGFightEndResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBGFightEndResponse>(content);
        CloseWaiting();
        if (!EndsFight(reply.result)) FightRender.Instance.ReceiveGuildTaskResult(reply);
    }

    [Receives(S2C_GRewardListResponse)]
    void ReceiveGRewardListResponse(byte[] content) => IsRefused(Program.GetInfo<PBGRewardListResponse>(content).result);

    [Receives(S2C_GRewardQueueResponse)]
    void ReceieGRewardQueueResponse(byte[] content) => IsRefused(Program.GetInfo<PBGRewardQueueResponse>(content).result);

    [Receives(S2C_GTaskStageResponse)]
    void ReceiveGTaskStageResponse(byte[] content) => IsRefused(Program.GetInfo<PBGTaskStageResponse>(content).result);

    [Receives(S2C_GStageListResponse)]
    void ReceiveGuildStageListResponse(byte[] content)
    {
        CloseWaiting();
        IsRefused(Program.GetInfo<PBGStageListResponse>(content).result);
    }

    [Receives(S2C_GTaskOpenResponse)]
    void ReceiveGTaskOpenResponse(byte[] content) => IsRefused(Program.GetInfo<PBGTaskOpenResponse>(content).result);

    [Receives(S2C_GRewardBoxResponse)]
    void ReceiveGRewardBoxResponse(byte[] content) => IsRefused(Program.GetInfo<PBGRewardBoxResponse>(content).result);
}
