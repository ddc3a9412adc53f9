using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives(S2C_HeroSPResponse)]
    void ReceiveSPResult(byte[] content)
    {
        Refill(Client.mSPlist, Program.GetInfo<PBHeroSPResponse>(content).infos);
        RoleListUI.Opened?.ReceiveSPResult();
    }

    // With the list closed the hero still arrives, by its push.
    [Receives(S2C_HeroBornResponse)]
    void ReceiveHeroBornResponse(byte[] content) => RoleListUI.Opened?.ReceiveHeroBornResponse(Program.GetInfo<PBHeroBornResponse>(content));
}
