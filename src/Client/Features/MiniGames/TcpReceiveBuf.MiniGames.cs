using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives(S2C_SmallGameUpdateResponse)]
    void ReceiveSmallGameUpdate(byte[] content)
    {
        var reply = Program.GetInfo<PBSmallGameUpdateResponse>(content);
        MainBtnUI.Opened?.UpdateSGOverTime(reply.info);
        sGame_KnockWallUI.Opened?.ReceiveWallSGUpdateResponse(reply);
        sGame_MonopolyUI.Opened?.ReceiveMonoSGUpdateResponse(reply);
        sGame_DialLotteryUI.Opened?.ResponseActiveUpdate(reply);
        sGame_EntranceUI.Existing?.CarnivalHomeRequest(reply);
    }
}
