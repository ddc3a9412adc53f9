namespace Veloria.Client;

partial class TcpReceiveBuf
{
    // The waiting box stays for the pet's answer, which follows.
    [Receives]
    void ReceiveChangeTeamResponse(PBChangeTeamResponse reply)
    {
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
