namespace Veloria.Server;

partial class Session
{
    PBChangeTeamResponse Answer(PBChangeTeamRequest request)
    {
        Player.Team = Player.CheckTeam(request.team);
        return new() { power = Player.Power(), team = Player.Team };
    }

    PBPetInTeamResponse Answer(PBPetInTeamRequest request)
    {
        Player.SetTeamPet(request.id);
        return new() { id = request.id };
    }

    PBAidChangeTeamResponse Answer(PBAidChangeTeamRequest request)
    {
        Player.SetAidTeam(request.team);
        return new() { power = Player.Power(), team = Player.AidTeam };
    }

    List<PBFightHeroInfo> Fighters(List<int> team) => Player.Fighters(team);
}
