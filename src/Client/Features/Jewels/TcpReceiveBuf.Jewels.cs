namespace Veloria.Client;

// Answers to wearing, raising and making jewels.
partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveEquipJewelResponse(PBEquipJewelResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Client.mJewelRoleList.Remove(Client.jewelId);
        if (reply.jid > 0) Client.mJewelRoleList[reply.jid] = reply.hid;
        JewelSelectUI.Opened?.RecordChange(reply.jid);
        if (reply.pos == (int)JewelType.Book) RoleInfoUI.Opened?.AdornLeftJewel(reply.jid);
        else if (reply.pos == (int)JewelType.Crystal) RoleInfoUI.Opened?.AdornRightJewel(reply.jid);
        JewelUI.Opened?.JewelEquipResponse(reply.jid);
    }

    [Receives]
    void ReceiveJewelStrthResponse(PBJewelStrthResponse reply)
    {
        if (StoreRaisedJewel(reply.result, reply.info)) JewelUI.Opened?.StrthResponse();
    }

    [Receives]
    void ReceiveJewelRefineResponse(PBJewelRefineResponse reply)
    {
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

    [Receives]
    void ReceiveJewelReliveResponse(PBJewelReliveResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        ReliveTagUI.Opened?.JewelReliveResponse(reply.uid);
        JewelReliveUI.Opened?.JewelReliveResponse(reply.uid);
    }

    [Receives]
    void ReceiveJewelCombineResponse(PBJewelCombineResponse reply)
    {
        CloseWaiting();
        TcpSendBuf.Instance.JewelChipRequest();
        if (!IsRefused(reply.result)) JewelComponentUI.Opened?.PlayGrabAnimation();
    }

    [Receives]
    void ReceiveJewelMeltingResponse(PBJewelMeltingResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) JewelComponentUI.Existing?.ReceiveJewelMeltingResponse(reply.num);
    }

    [Receives]
    void ReceiveJewelChip(PBJewelChipResponse reply)
    {
        if (!IsRefused(reply.result))
        {
            Cache.jewelChipDic.Clear();
            foreach (var chip in reply.info) Cache.jewelChipDic[chip.chipId] = chip.num;
            HeldChips.RefreshDot();
            JewelComponentUI.Opened?.JewelChipResponse(reply);
        }
        CloseWaiting();
    }

    [Receives]
    void ReceiveJewelSellResponse(PBJewelSellResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) PackUI.Opened?.ReceiveSellBatchResponse(reply.sellmoney);
    }
}
