using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives(S2C_ItemUseResponse)]
    void ReceiveUseItem(byte[] content)
    {
        var reply = Program.GetInfo<PBItemUseResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) QuickBuyUI.Opened?.UseItemResponse();
    }
}
