namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveChangeTeamResponse(PBChangeTeamResponse reply)
    {
        // The team window also sends the pet. That answer follows this one, and closes the waiting box.
        if (DungeonReadyUI.Opened == null) CloseWaiting();
        if (IsRefused(reply.result)) return;
        Client.ChangePower(reply.power);
        if (DungeonReadyUI.Opened is { } formation) formation.SetOver();
        else if (RoleInfoUI.Opened is { } hero) hero.ReplcaceFormationResult(reply.team);
        else Client.SetFormation(reply.team);
        Client.SetTeamHeroFateId();
    }

    [Receives]
    void ReceivePetInTeamResponse(PBPetInTeamResponse reply)
    {
        Client.ForgetTeamSave();
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Client.formationPetId = reply.id;
        SetRoleReadyUI.Opened?.SetFormationPet(reply.id);
    }

    [Receives]
    void ReceiveAidChangeTeamResponse(PBAidChangeTeamResponse reply)
    {
        Client.ForgetTeamSave();
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Refill(Client.AidFormationList, reply.team);
        Client.ChangePower(reply.power);
        AidUI.Opened?.ReceiveAidChangeTeamResponse();
    }
}
