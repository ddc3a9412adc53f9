using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives(S2C_PVPRefreshResponse)]
    void ReceivePVPRefreshResponse(byte[] content) => Cache.mPVPHome?.self?.index = Program.GetInfo<PBPVPRefreshResponse>(content).index;
}
