using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

// Name, portrait and signature of the player.
partial class TcpReceiveBuf
{
    /// <summary>The first name belongs to the one who asked for it; any other was changed in the settings.</summary>
    [Receives]
    void ReceiveEditNickNameResponse(PBEditNickNameResponse reply)
    {
        CloseWaiting();
        RoleSettingUI.Existing?.awaitsFreeName = false;
        if (IsRefused(reply.result)) return;
        // From the first name on the next one may cost something.
        if (reply.editNameCD != 0) Client.EditNameCD = reply.editNameCD;
        if (CreateNameUI.Opened is { } first) first.SetNameOver(reply);
        else RoleSettingUI.Instance.ReciveEditNickNameResponse(reply);
    }

    [Receives]
    void ReceiveEditIconResponse(PBEditIconResponse reply) => RoleSettingUI.Instance.ReciveEditIconResponse(reply);

    [Receives]
    void ReceiveHeadFrameResponse(PBHeadFrameResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) RoleSettingUI.Instance.TakeHeadFrames(reply);
    }

    /// <summary>News of a frame that the player has won or lost.</summary>
    [Receives]
    void ReceiveIcoFrameResponse(PBIconFrame frame) => MessageBoxManager.Instance.AddShowTips(frame.content);

    [Receives]
    void ReceiveChangeSignResponse(PBChangeSignResponse reply)
    {
        if (IsRefused(reply.result)) return;
        Dialogs.Tip(Texts.Saved);
        // Also where the window has been closed meanwhile: the next one shows the signature that is held.
        TcpSendBuf.Instance.GetSignRequest();
        FriendsUI.Opened?.CloseSignPanel();
        RoleSettingUI.Opened?.CloseSignPanel();
    }

    [Receives]
    void ReceiveGetSignResponse(PBGetSignResponse reply)
    {
        if (IsRefused(reply.result)) return;
        Client.playerSign = reply.sign;
        RoleSettingUI.Existing?.ShowSign();
    }
}
