using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives(S2C_CommonRankResponse)]
    void ReceiveCommonRankResponse(byte[] content)
    {
        CloseWaiting();
        var reply = Program.GetInfo<PBCommonRankResponse>(content);
        if (IsRefused(reply.result)) return;
        if (reply.type == (int)RankType.RANK_TOPTEN)
        {
            var dots = RedPointManager.Instance;
            dots.ClientRedPointList[(int)ClientRedPointType.RANK] = reply.selfRank > 0;
            dots.SetRankSpr();
            dots.SetMoreSpr();
        }
        RankUI.Opened?.CommonRankResponse(reply);
    }

    [Receives(S2C_TopTenPraiseResponse)]
    void ReceiveTopTenPraise(byte[] content)
    {
        var reply = Program.GetInfo<PBTopTenPraiseResponse>(content);
        if (!IsRefused(reply.result)) RankUI.Opened?.Top10PraiseResponse(reply);
    }

    [Receives(S2C_PVPListResponse)]
    void ReceivePVPListResponse(byte[] content)
    {
        CloseWaiting();
        RankUI.Opened?.SetPVPRankInfo(Program.GetInfo<PBPVPListResponse>(content));
    }

    [Receives(S2C_WorldBossRankResponse)]
    void ReceiveWorldBossRankResponse(byte[] content)
    {
        CloseWaiting();
        var reply = Program.GetInfo<PBWBossRankResponse>(content);
        if (IsRefused(reply.result)) return;
        BossUI.Opened?.WorldBossRankResponse(reply);
        RankUI.Opened?.FriendBossRankResponse(reply);
        WorldBossUI.Opened?.DragonRankResponse(reply);
    }
}
