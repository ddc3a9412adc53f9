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
        CheckPetRedPointAll();
    }

    [Receives(S2C_PetGetResponse)]
    void ReceivePetGetResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBPetGetResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        CheckPetRedPointAll();
        PetUI.Opened?.PetGetResponse();
    }

    [Receives(S2C_PetLevelUpResponse)]
    void ReceivePetLevelUpResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBPetLevelUpResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) PetUI.Opened?.PetLevelUpResponse();
    }

    [Receives(S2C_PetStepUpResponse)]
    void ReceivePetStepUpResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBPetStepUpResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) PetUI.Opened?.PetStepUpResponse();
    }

    [Receives(S2C_PetEquipResponse)]
    void ReceivePetEquipResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBPetEquipResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        // Only the first guard of a hero in the team may follow it into fights.
        if (Client.formationPetId > 0 && !Client.IsGuardOf(Client.FormationList, Client.formationPetId)) TcpSendBuf.Instance.PetInTeamRequest(0);
        RoleInfoUI.Opened?.PetEquipResponse();
        MainUI.Existing?.SetShow();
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
