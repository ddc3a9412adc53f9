using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    // The waiting box stays for the pet's answer, which follows.
    [Receives(S2C_PBChangeTeamResponse)]
    void ReceiveChangeTeamResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBChangeTeamResponse>(content);
        if (IsRefused(reply.result)) return;
        Client.ChangePower(reply.power);
        if (DungeonReadyUI.Opened is { } formation) formation.SetOver();
        else if (RoleInfoUI.Opened is { } hero) hero.ReplcaceFormationResult(reply.team);
        else Client.SetFormation(reply.team);
        Client.SetTeamHeroFateId();
    }

    [Receives(S2C_PetInTeamResponse)]
    void ReceivePetInTeamResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBPetInTeamResponse>(content);
        Client.ForgetTeamSave();
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Client.formationPetId = reply.id;
        SetRoleReadyUI.Opened?.SetFormationPet(reply.id);
    }

    [Receives(S2C_AidChangeTeamResponse)]
    void ReceiveAidChangeTeamResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBAidChangeTeamResponse>(content);
        Client.ForgetTeamSave();
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Refill(Client.AidFormationList, reply.team);
        Client.ChangePower(reply.power);
        AidUI.Opened?.ReceiveAidChangeTeamResponse();
    }
}
