using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives]
    void ReceivePropStrengthResponse(PBPropsStrengthResponse reply)
    {
        CloseWaiting();
        TextAnimationManager.Existing?.ResetNeedControlObj();
        if (!IsRefused(reply.result)) EquipIntensifyUI.Existing?.PropsStrengthResponse(reply);
    }

    [Receives]
    void ReceivePropsStepResponse(PBPropsStepUpResponse reply)
    {
        CloseWaiting();
        TextAnimationManager.Existing?.ResetNeedControlObj();
        if (!IsRefused(reply.result)) EquipIntensifyUI.Existing?.PropsStepResponse(reply);
    }

    [Receives]
    void ReceivePropRefineResponse(PBPropsRefineResponse reply)
    {
        TextAnimationManager.Existing?.ResetNeedControlObj();
        EquipIntensifyUI.Existing?.PropsRefineResponse(reply);
    }

    [Receives]
    void ReceiveEquipStarResponse(PBEquipStarResponse reply)
    {
        CloseWaiting();
        var page = EquipIntensifyUI.Existing?.equipUpStarInfo;
        page?.hasServerReturn = true;
        if (!IsRefused(reply.result)) page?.receiveUpStar(reply);
    }

    [Receives]
    void ReceiveEquipStrengthenResponse(PBEquipStrengthenResponse reply)
    {
        if (!IsRefused(reply.result)) StrongUI.Opened?.RefreshStrong();
    }

    [Receives]
    void ReceiveBuyStrengthenResponse(PBBuyStrengthenResponse reply)
    {
        if (IsRefused(reply.result)) return;
        Dialogs.Tip(StrongUI.Strengthened);
        StrongUI.Opened?.RefreshStrong();
    }

    [Receives(S2C_EquipItemResponse)]
    void ReceiveEquipItemResponse() { }

    [Receives]
    void ReceiveEquipStepResponse(PBEquipStepResponse reply)
    {
        DetailsUI.Existing?.IsCompOver = true;
        if (!IsRefused(reply.result)) DetailsUI.Opened?.ReplaceDetailUI();
    }
}
