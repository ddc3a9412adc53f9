namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveSuitsResponse(PBSuitsResponse reply)
    {
        if (IsRefused(reply.result)) return;
        Cache.fashionDic.Clear();
        foreach (var costume in reply.suits) Cache.fashionDic[costume.id] = costume;
        // After a reconnect this list shows whether a request whose reply was lost has been carried out.
        FashionUI.Opened?.Refresh();
        FashionMapUI.Opened?.Refresh();
    }

    [Receives]
    void ReceiveSuitsStrResponse(PBSuitsStrResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) FashionUI.Existing?.SuitStrResponse();
    }

    [Receives]
    void ReceiveSuitsEquipResponse(PBSuitsEquipResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Client.HeroData.GetValueOrDefault(reply.hid)?.suits = reply.id;
        MainUI.Existing?.SetShow();
        FashionUI.Opened?.SuitsEquipResponse();
    }

    [Receives]
    void ReceiveSuitsReliveResponse(PBSuitsReliveResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Cache.fashionDic.GetValueOrDefault(reply.id)?.level = 0;
        ReliveTagUI.Opened?.FashionReliveResponse(reply.id);
        FashionReliveUI.Opened?.FashionReliveResponse(reply.id);
    }

    [Receives]
    void ReceiveSuitsComResponse(PBSuitsComResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Cache.fashionDic[reply.id] = new() { id = reply.id };
        GetRoleUI.Present(reply.id);
        GetStarSPUI.Opened?.SuitsComResponse(reply);
        FashionMapUI.Opened?.Refresh();
        PackUI.Opened?.SuitsComResponse(reply);
    }
}
