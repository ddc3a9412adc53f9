using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives(S2C_PropsStrengthResponse)]
    void ReceivePropStrengthResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBPropsStrengthResponse>(content);
        CloseWaiting();
        TextAnimationManager.Existing?.ResetNeedControlObj();
        if (!IsRefused(reply.result)) EquipIntensifyUI.Existing?.PropsStrengthResponse(reply);
    }

    [Receives(S2C_PropsStepResponse)]
    void ReceivePropsStepResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBPropsStepUpResponse>(content);
        CloseWaiting();
        TextAnimationManager.Existing?.ResetNeedControlObj();
        if (!IsRefused(reply.result)) EquipIntensifyUI.Existing?.PropsStepResponse(reply);
    }

    [Receives(S2C_PropsRefineResponse)]
    void ReceivePropRefineResponse(byte[] content)
    {
        TextAnimationManager.Existing?.ResetNeedControlObj();
        EquipIntensifyUI.Existing?.PropsRefineResponse(Program.GetInfo<PBPropsRefineResponse>(content));
    }

    [Receives(S2C_EquipStarResponse)]
    void ReceiveEquipStarResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBEquipStarResponse>(content);
        CloseWaiting();
        var page = EquipIntensifyUI.Existing?.equipUpStarInfo;
        page?.hasServerReturn = true;
        if (!IsRefused(reply.result)) page?.receiveUpStar(reply);
    }

    [Receives(S2C_EquipStrengthenResponse)]
    void ReceiveEquipStrengthenResponse(byte[] content)
    {
        if (!IsRefused(Program.GetInfo<PBEquipStrengthenResponse>(content).result)) StrongUI.Opened?.RefreshStrong();
    }

    [Receives(S2C_BuyStrengthenResponse)]
    void ReceiveBuyStrengthenResponse(byte[] content)
    {
        if (IsRefused(Program.GetInfo<PBBuyStrengthenResponse>(content).result)) return;
        Dialogs.Tip(StrongUI.Strengthened);
        StrongUI.Opened?.RefreshStrong();
    }
}
