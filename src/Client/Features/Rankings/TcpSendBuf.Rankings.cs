namespace Veloria.Client;

partial class TcpSendBuf
{
    public void CommonRankRequest(int rankType) => Send(new PBCommonRankRequest { type = rankType });

    public void TopTenPraiseRequest(int rank) => Send(new PBTopTenPraiseRequest { index = rank });

    public void PVPListRequest() => Send<PBPVPListRequest>();

    public void RequestWBossRankSave(int type) => Send(new PBWBossRankRequest { type = type });
}
