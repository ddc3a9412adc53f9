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
        PackUI.Opened?.SuitsComResponse(reply);
    }
}
