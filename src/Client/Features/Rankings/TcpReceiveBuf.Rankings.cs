namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveCommonRankResponse(PBCommonRankResponse reply)
    {
        CloseWaiting();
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

    [Receives]
    void ReceiveTopTenPraise(PBTopTenPraiseResponse reply)
    {
        if (!IsRefused(reply.result)) RankUI.Opened?.Top10PraiseResponse(reply);
    }

    [Receives]
    void ReceivePVPListResponse(PBPVPListResponse reply)
    {
        CloseWaiting();
        RankUI.Opened?.SetPVPRankInfo(reply);
    }

    [Receives]
    void ReceiveWorldBossRankResponse(PBWBossRankResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        BossUI.Opened?.WorldBossRankResponse(reply);
        RankUI.Opened?.FriendBossRankResponse(reply);
        WorldBossUI.Opened?.DragonRankResponse(reply);
    }
}
