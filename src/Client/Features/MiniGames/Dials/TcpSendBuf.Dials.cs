namespace Veloria.Client;

partial class TcpSendBuf
{
    public void RequestDialHome(int Type) => Send(new PBDialHomeRequest { type = Type });

    public void RequestDialLottery(int Type, int Num) => Send(new PBDialAwardRequest { type = Type, num = Num });

    public void RequestDialRank(int Type) => Send(new PBDialRankRequest { type = Type });
}
