namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives]
    void ReceivePetHomeResponse(PBPetHomeResponse reply)
    {
        if (IsRefused(reply.result)) return;
        Client.PetData.Clear();
        foreach (var pet in reply.pets) Client.PetData[pet.id] = pet;
        CheckPetRedPointAll();
    }

    [Receives]
    void ReceivePetGetResponse(PBPetGetResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        CheckPetRedPointAll();
        PetUI.Opened?.PetGetResponse();
    }

    [Receives]
    void ReceivePetLevelUpResponse(PBPetLevelUpResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) PetUI.Opened?.PetLevelUpResponse();
    }

    [Receives]
    void ReceivePetStepUpResponse(PBPetStepUpResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) PetUI.Opened?.PetStepUpResponse();
    }

    [Receives]
    void ReceivePetEquipResponse(PBPetEquipResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        // Only the first guard of a hero in the team may follow it into fights.
        if (Client.formationPetId > 0 && !Client.IsGuardOf(Client.FormationList, Client.formationPetId)) TcpSendBuf.Instance.PetInTeamRequest(0);
        RoleInfoUI.Opened?.PetEquipResponse();
        MainUI.Existing?.SetShow();
    }

    // The waiting box stays: the push comes before the reply that it belongs to, and a press in between would be a second request.
    [Receives]
    void ReceivePetRefreshResponse(PBRefreshPet reply)
    {
        foreach (var pet in reply.petInfo) Client.PetData[pet.id] = pet;
    }

    [Receives]
    void ReceivePetReliveResponse(PBPetReliveSaveResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) ReliveTagUI.Opened?.PetReliveResponse();
    }

    [Receives]
    void ReceivePetComResponse(PBPetKeyComResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        PackUI.Opened?.PetComResponse();
        GetStarSPUI.Opened?.PetComResponse();
    }
}
