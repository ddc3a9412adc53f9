namespace Veloria.Client;

partial class TcpSendBuf
{
    public void ReqHeroSP() => Send(new PBHeroSPRequest { pid = OwnId });

    public void HeroBornRequest(int bid) => Send(new PBHeroBornRequest { pid = OwnId, bid = bid });
}
