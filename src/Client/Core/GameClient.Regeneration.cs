namespace Veloria.Client;

// Stamina, energy and boss tickets come back with time.
partial class GameClient
{
    const int StepsAfterRefusal = 100;

    Regeneration power = new(0), vim = new(1), boss = new(2);

    /// <summary>Fixed steps during which a further refusal sends no new requests.</summary>
    int quietSteps;

    public long power_renewNext => power.RenewNext;
    public long power_renewAll => power.RenewAll;
    public int power_reNewStep => power.StepMinutes;
    public long vim_renewNext => vim.RenewNext;
    public long vim_renewAll => vim.RenewAll;
    public int vim_reNewStep => vim.StepMinutes;
    public long boss_renewNext => boss.RenewNext;
    public long boss_renewAll => boss.RenewAll;
    public int boss_reNewStep => boss.StepMinutes;

    int MissingPower => PlayerInfo.maxPower - PlayerInfo.curPower;
    int MissingVim => Global.MaxNumOfVim - PlayerInfo.vim;
    int MissingBoss => Global.BOSS_MAX_NUM - PlayerInfo.bosscount;

    void UpdatePowerAndVimNum()
    {
        if (quietSteps > 0) quietSteps--;
        var now = GetSynNowTime();
        power.Step(now, MissingPower);
        vim.Step(now, MissingVim);
        boss.Step(now, MissingBoss);
    }

    /// <summary>Asks the server when the next points are due.</summary>
    [AsksAtStart(Order = 300)]
    public void RequestPowerAndVim()
    {
        for (var type = 0; type < 3; type++) TcpSendBuf.Instance.AddPointRequest(type, 1);
    }

    public void AddPointResponse(PBAddPointResponse reply)
    {
        // A refusal names no type, so it may be meant for the dragon window, which must then be able to ask again.
        if (reply.type == BossRules.DragonAttemptType || reply.result != "") WorldBossUI.Opened?.AddCountResponse(reply);
        if (reply.result != "")
        {
            // Each refusal leads to three new requests. If the server refuses those too, their number would grow without end.
            if (quietSteps > 0) return;
            quietSteps = StepsAfterRefusal;
            RequestPowerAndVim();
            return;
        }
        switch (reply.type)
        {
            case 0: power.Take(reply, GetSynNowTime(), MissingPower); break;
            case 1: vim.Take(reply, GetSynNowTime(), MissingVim); break;
            case 2: boss.Take(reply, GetSynNowTime(), MissingBoss); break;
            case MiniGameRules.HammerPoint: sGame_KnockWallUI.Opened?.ReceiveWallHammerAutoAddResponse(reply); break;
            case MiniGameRules.TicketPoint: sGame_MonopolyUI.Opened?.MonopolyTicketAutoAdd(reply); break;
            case GuildRules.TaskAttemptsPoint: GuildTaskUI2.Existing?.ReceiveGuildTaskCountAddResponse(reply); break;
        }
    }

    void ForgetRegeneration()
    {
        power = new(0);
        vim = new(1);
        boss = new(2);
        quietSteps = 0;
    }
}
