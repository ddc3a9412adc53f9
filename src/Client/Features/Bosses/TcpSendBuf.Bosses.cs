namespace Veloria.Client;

partial class TcpSendBuf
{
    public void RequestWBossHome() => Send<PBWBossHomeRequest>();

    public void RequestWBossHomeSave() => RequestWBossHome();

    public void RequestWorldBossListSave() => Send<PBWBossListRequest>();

    public void RequestWBossShareSave(int level) => Send(new PBWBossShareRequest { level = level });

    public void RequestWorldBossStart(int bid, string pid, int level, int type) =>
        Send(new PBWBossStartRequest { bid = bid, pid = pid, level = level, type = type });

    public void RequestWBossEnd(long damage, int maxDam, Dictionary<string, long> MyDps, int usetime) =>
        Send(new PBWBossEndRequest { damage = damage, maxdam = maxDam, usetime = usetime, dps = Damages(MyDps, Mine) });

    public void RequestWBossSweep(string pid, int level) => Buy(new PBWBossSweepRequest { pid = pid, level = level });

    public void RequestBossAwardHome(BOSS_REWARD_TYPE type) => Send(new PBBossAwardHomeRequest { type = (int)type });

    public void WBossAwardRequest(int awardId, BOSS_REWARD_TYPE type) =>
        Buy(new PBWBossAwardRequest { awardId = awardId, type = (int)type });
}
