namespace Veloria.Client;

partial class TcpSendBuf
{
    public void GuildTaskHomeRequest() => Send<PBGuildTaskHomeRequest>();

    public void GuildTaskFightRequest(int taskId) => Send(new PBGuildTaskFightRequest { tid = taskId });

    public void GuildTaskFightEndRequest(int taskId, long damage, int maxDamage, int usetime, Dictionary<string, long> MyDps) =>
        Send(new PBGuildTaskFightEndRequest
        {
            task = taskId,
            damage = damage,
            maxdam = maxDamage,
            usetime = usetime,
            dps = Damages(MyDps, Mine),
        });

    public void GuildTaskCountRequest(int num) => Buy(new PBGuildTaskCountRequest { num = num });

    public void GuildBoxRequest(int gid) => Send(new PBGuildBoxRequest { gid = gid });

    public void GuildBoxRewardRequest(int id, int index, int did) =>
        Send(new PBGuildBoxRewardRequest { id = id, index = index, did = did });

    public void GFightEndRequest(int taskId, int stageId, long remain, long time) =>
        Send(new PBGFightEndRequest { task = taskId, stage = stageId, remain = Short(remain), time = Short(time) });

    public void GuildRankRequest() => Send<PBGuildRankRequest>();
}
