using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

// Answers to wearing, raising and making jewels.
partial class TcpReceiveBuf
{
    [Receives(S2C_EquipJewelResponse)]
    void ReceiveEquipJewelResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBEquipJewelResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Client.mJewelRoleList.Remove(Client.jewelId);
        if (reply.jid > 0) Client.mJewelRoleList[reply.jid] = reply.hid;
        JewelSelectUI.Opened?.RecordChange(reply.jid);
        if (reply.pos == (int)JewelType.Book) RoleInfoUI.Opened?.AdornLeftJewel(reply.jid);
        else if (reply.pos == (int)JewelType.Crystal) RoleInfoUI.Opened?.AdornRightJewel(reply.jid);
        JewelUI.Opened?.JewelEquipResponse(reply.jid);
    }

    [Receives(S2C_JewelStrthResponse)]
    void ReceiveJewelStrthResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBJewelStrthResponse>(content);
        if (StoreRaisedJewel(reply.result, reply.info)) JewelUI.Opened?.StrthResponse();
    }

    [Receives(S2C_JewelRefineResponse)]
    void ReceiveJewelRefineResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBJewelRefineResponse>(content);
        if (StoreRaisedJewel(reply.result, reply.info)) JewelUI.Opened?.RefineResponse();
    }

    /// <summary>False after a refusal.</summary>
    bool StoreRaisedJewel(string result, PBJewelInfo? jewel)
    {
        CloseWaiting();
        TextAnimationManager.Existing?.ResetNeedControlObj();
        if (IsRefused(result)) return false;
        if (jewel != null && Client.mJewelList.ContainsKey(jewel.uid)) Client.mJewelList[jewel.uid] = jewel;
        return true;
    }

    [Receives(S2C_PBJewelReliveResponse)]
    void ReceiveJewelReliveResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBJewelReliveResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        ReliveTagUI.Opened?.JewelReliveResponse(reply.uid);
        JewelReliveUI.Opened?.JewelReliveResponse(reply.uid);
    }

    [Receives(S2C_JewelCombineResponse)]
    void ReceiveJewelCombineResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBJewelCombineResponse>(content);
        CloseWaiting();
        TcpSendBuf.Instance.JewelChipRequest();
        if (!IsRefused(reply.result)) JewelComponentUI.Opened?.PlayGrabAnimation();
    }

    [Receives(S2C_JewelMeltingResponse)]
    void ReceiveJewelMeltingResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBJewelMeltingResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) JewelComponentUI.Existing?.ReceiveJewelMeltingResponse(reply.num);
    }

    [Receives(S2C_JewelChipResponse)]
    void ReceiveJewelChip(byte[] content)
    {
        var reply = Program.GetInfo<PBJewelChipResponse>(content);
        if (!IsRefused(reply.result))
        {
            Cache.jewelChipDic.Clear();
            foreach (var chip in reply.info) Cache.jewelChipDic[chip.chipId] = chip.num;
            HeldChips.RefreshDot();
            JewelComponentUI.Opened?.JewelChipResponse(reply);
        }
        CloseWaiting();
    }
}
