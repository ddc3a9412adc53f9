namespace Veloria.Client;

partial class TcpReceiveBuf
{
    /// <summary>For a refusal that may lead to more diamonds.</summary>
    static bool IsGameRefused(string result) => IMiniGameWindow.Opened?.IsRefused(result) ?? IsRefused(result);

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
