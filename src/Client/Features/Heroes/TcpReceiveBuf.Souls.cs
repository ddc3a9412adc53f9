namespace Veloria.Client;

// Awakening, soul swap and rebirth.
partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveAwakeResponse(PBAwakeResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) RoleAwakeUI.Opened?.ReceiveAwakeResponse(reply.hid);
    }

    [Receives]
    void ReceiveSoulExchageResponse(PBSoulExchangeResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) SoulChangeUI.Opened?.SoulExchageResponse();
    }

    [Receives]
    void ReceiveReliveHomeResponse(PBReliveHomeResponse reply)
    {
        if (IsRefused(reply.result)) return;
        ReliveTagUI.Opened?.ReliveHomeResponse(reply);
        RoleNirvanaUI.Opened?.ReliveHomeResponse(reply);
    }

    [Receives]
    void ReceiveReliveSaveResponse(PBReliveSaveResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        foreach (var (jewel, _) in Client.mJewelRoleList.Where(worn => worn.Value == reply.hid).ToList()) Client.mJewelRoleList.Remove(jewel);
        ReliveTagUI.Opened?.ReliveSaveResponse(reply);
        RoleNirvanaUI.Opened?.ReliveSaveResponse(reply);
        MainUI.Existing?.SetShow();
    }
}
