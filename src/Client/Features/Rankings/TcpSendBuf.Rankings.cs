namespace Veloria.Client;

partial class TcpSendBuf
{
    public void CommonRankRequest(int rankType) => Send(new PBCommonRankRequest { type = rankType });

    public void TopTenPraiseRequest(int rank) => Send(new PBTopTenPraiseRequest { index = rank });
}
