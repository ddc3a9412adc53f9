namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveSPResult(PBHeroSPResponse reply)
    {
        Refill(Client.mSPlist, reply.infos);
        RoleListUI.Opened?.ReceiveSPResult();
    }

    // With the list closed the hero still arrives, by its push.
    [Receives]
    void ReceiveHeroBornResponse(PBHeroBornResponse reply) => RoleListUI.Opened?.ReceiveHeroBornResponse(reply);
}
