using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives(S2C_SuitsResponse)]
    void ReceiveSuitsResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBSuitsResponse>(content);
        if (IsRefused(reply.result)) return;
        Cache.fashionDic.Clear();
        foreach (var costume in reply.suits) Cache.fashionDic[costume.id] = costume;
        // After a lost connection the list tells what became of a request without a reply.
        FashionUI.Opened?.Refresh();
        FashionMapUI.Opened?.Refresh();
    }

    [Receives(S2C_SuitsStrResponse)]
    void ReceiveSuitsStrResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBSuitsStrResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) FashionUI.Existing?.SuitStrResponse();
    }

    [Receives(S2C_SuitsEquipResponse)]
    void ReceiveSuitsEquipResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBSuitsEquipResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Client.HeroData.GetValueOrDefault(reply.hid)?.suits = reply.id;
        MainUI.Existing?.SetShow();
        FashionUI.Opened?.SuitsEquipResponse();
    }

    [Receives(S2C_SuitsReliveResponse)]
    void ReceiveSuitsReliveResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBSuitsReliveResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Cache.fashionDic.GetValueOrDefault(reply.id)?.level = 0;
        ReliveTagUI.Opened?.FashionReliveResponse(reply.id);
        FashionReliveUI.Opened?.FashionReliveResponse(reply.id);
    }

    [Receives(S2C_SuitsComResponse)]
    void ReceiveSuitsComResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBSuitsComResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Cache.fashionDic[reply.id] = new() { id = reply.id };
        GetRoleUI.Present(reply.id);
        GetStarSPUI.Opened?.SuitsComResponse(reply);
        FashionMapUI.Opened?.Refresh();
        PackUI.Opened?.SuitsComResponse(reply);
    }
}
