namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveSmallGameUpdate(PBSmallGameUpdateResponse reply)
    {
        MainBtnUI.Opened?.UpdateSGOverTime(reply.info);
        sGame_KnockWallUI.Opened?.ReceiveWallSGUpdateResponse(reply);
        sGame_MonopolyUI.Opened?.ReceiveMonoSGUpdateResponse(reply);
        sGame_DialLotteryUI.Opened?.ResponseActiveUpdate(reply);
        sGame_EntranceUI.Existing?.CarnivalHomeRequest(reply);
    }
}
