using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

// Name, portrait and signature of the player.
partial class TcpReceiveBuf
{
    /// <summary>The first name belongs to the one who asked for it; any other was changed in the settings.</summary>
    [Receives(S2C_EditNickNameResponse)]
    void ReceiveEditNickNameResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBEditNickNameResponse>(content);
        if (IsRefused(reply.result)) return;
        // From the first name on the next one may cost something.
        if (reply.editNameCD != 0) Client.EditNameCD = reply.editNameCD;
        if (CreateNameUI.Opened is { } first) first.SetNameOver(reply);
        else RoleSettingUI.Instance.ReciveEditNickNameResponse(reply);
    }

    [Receives(S2C_EditIconRespons)]
    void ReceiveEditIconResponse(byte[] content) => RoleSettingUI.Instance.ReciveEditIconResponse(Program.GetInfo<PBEditIconResponse>(content));

    [Receives(S2C_HeadFrameResponse)]
    void ReceiveHeadFrameResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBHeadFrameResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) RoleSettingUI.Instance.TakeHeadFrames(reply);
    }

    /// <summary>News of a frame that the player has won or lost.</summary>
    [Receives(S2C_IcoFrame)]
    void ReceiveIcoFrameResponse(byte[] content) => MessageBoxManager.Instance.AddShowTips(Program.GetInfo<PBIconFrame>(content).content);

    [Receives(S2C_ChangeSignResponse)]
    void ReceiveChangeSignResponse(byte[] content)
    {
        if (IsRefused(Program.GetInfo<PBChangeSignResponse>(content).result)) return;
        Dialogs.Tip(60);
        // Also where the window has been closed meanwhile: the next one shows the signature that is held.
        TcpSendBuf.Instance.GetSignRequest();
        FriendsUI.Opened?.CloseSignPanel();
        RoleSettingUI.Opened?.CloseSignPanel();
    }

    [Receives(S2C_GetSignResponse)]
    void ReceiveGetSignResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBGetSignResponse>(content);
        if (IsRefused(reply.result)) return;
        Client.playerSign = reply.sign;
        RoleSettingUI.Existing?.ShowSign();
    }
}
