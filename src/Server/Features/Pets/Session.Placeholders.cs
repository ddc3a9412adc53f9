namespace Veloria.Server;

// Empty state for what every login asks for but the server does not run yet.
partial class Session
{
    PBPetHomeResponse Answer(PBPetHomeRequest _) => new();

    PBPetInTeamResponse Answer(PBPetInTeamRequest request) => request.id == 0 ? new() : throw new Refusal("This pet hasn't joined you yet.");
}
