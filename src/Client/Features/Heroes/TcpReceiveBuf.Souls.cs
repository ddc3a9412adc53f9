using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

// Awakening, soul exchange and rebirth.
partial class TcpReceiveBuf
{
    [Receives(S2C_AwakeResponse)]
    void ReceiveAwakeResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBAwakeResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) RoleAwakeUI.Opened?.ReceiveAwakeResponse(reply.hid);
    }

    [Receives(S2C_SoulExchangeResponse)]
    void ReceiveSoulExchageResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBSoulExchangeResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) SoulChangeUI.Opened?.SoulExchageResponse();
    }

    [Receives(S2C_ReliveHomeResponse)]
    void ReceiveReliveHomeResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBReliveHomeResponse>(content);
        if (IsRefused(reply.result)) return;
        ReliveTagUI.Opened?.ReliveHomeResponse(reply);
        RoleNirvanaUI.Opened?.ReliveHomeResponse(reply);
    }

    [Receives(S2C_ReliveSaveResponse)]
    void ReceiveReliveSaveResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBReliveSaveResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        foreach (var (jewel, _) in Client.mJewelRoleList.Where(worn => worn.Value == reply.hid).ToList()) Client.mJewelRoleList.Remove(jewel);
        ReliveTagUI.Opened?.ReliveSaveResponse(reply);
        RoleNirvanaUI.Opened?.ReliveSaveResponse(reply);
        MainUI.Existing?.SetShow();
    }
}
