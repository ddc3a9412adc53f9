namespace Veloria.Client;

partial class TcpSendBuf
{
    public void TeamBuyHomeRequest() => Send<PBTeamBuyHomeRequest>();

    public void TeamBuyListRequest() => Send<PBTeamBuyListRequest>();

    public void TeamBuyingRequest(int wid, int iid) => Buy(new PBTeamBuyingRequest { wid = wid, iid = iid });

    public void TeamBuyAwardRequest(int award) => Send(new PBTeamBuyAwardRequest { award = award });
}
