namespace Veloria.Client;

partial class TcpSendBuf
{
    public void SendChangeTeamRequest(List<int> team) => Send(new PBChangeTeamRequest { team = team });

    /// <summary>Pet 0 leaves the formation without one.</summary>
    public void PetInTeamRequest(int id) => Send(new PBPetInTeamRequest { id = id });

    public void AidChangeTeamRequest(List<int> team) => Send(new PBAidChangeTeamRequest { team = team });
}
