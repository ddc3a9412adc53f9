using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives(S2C_PetHomeResponse)]
    void ReceivePetHomeResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBPetHomeResponse>(content);
        if (IsRefused(reply.result)) return;
        Client.PetData.Clear();
        foreach (var pet in reply.pets) Client.PetData[pet.id] = pet;
    }

    // The waiting box stays: the push comes before the reply that it belongs to, and a press in between would be a second request.
    [Receives(S2C_PetRefreshReponse)]
    void ReceivePetRefreshResponse(byte[] content)
    {
        foreach (var pet in Program.GetInfo<PBRefreshPet>(content).petInfo) Client.PetData[pet.id] = pet;
    }

    [Receives(S2C_PetReliveResponse)]
    void ReceivePetReliveResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBPetReliveSaveResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) ReliveTagUI.Opened?.PetReliveResponse();
    }
}
