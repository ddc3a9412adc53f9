namespace Veloria.Client;

partial class TcpSendBuf
{
    public void RequestWBossHome() => Send<PBWBossHomeRequest>();

    public void RequestWBossHomeSave() => RequestWBossHome();

    public void RequestWBossRankSave(int type) => Send(new PBWBossRankRequest { type = type });

    public void RequestWorldBossListSave() => Send<PBWBossListRequest>();

    public void RequestWBossShareSave(int level) => Send(new PBWBossShareRequest { level = level });

    public void RequestWorldBossStart(int bid, string pid, int level, int type) =>
        Send(new PBWBossStartRequest { bid = bid, pid = pid, level = level, type = type });

    public void RequestWBossEnd(long damage, int maxDam, Dictionary<string, long> MyDps, int usetime) =>
        Send(new PBWBossEndRequest { damage = damage, maxdam = maxDam, usetime = usetime, dps = Damages(MyDps, Mine) });

    public void RequestWBossSweep(string pid, int level) => Send(new PBWBossSweepRequest { pid = pid, level = level });

    public void RequestBossAwardHome(BOSS_REWARD_TYPE type) => Send(new PBBossAwardHomeRequest { type = (int)type });

    public void WBossAwardRequest(int awardId, BOSS_REWARD_TYPE type) =>
        Send(new PBWBossAwardRequest { awardId = awardId, type = (int)type });

    public void DragonHomeRequest() => Send<PBDragonHomeRequest>();

    public void DragonFightRequest() => Send<PBDragonFightRequest>();

    public void DragonFightEndRequest(long damage, int maxDamage, int usetime, Dictionary<string, long> MyDps) =>
        Send(new PBDragonFightEndRequest { damage = damage, maxdam = maxDamage, usetime = usetime, dps = Damages(MyDps, Mine) });

    public void DragonBuyCountRequest(int num) => Send(new PBDragonBuyCountRequest { num = num });
}
