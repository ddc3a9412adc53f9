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

    /// <summary>The heroes as a fight takes them. Every kind of fight gets its side from here.</summary>
    List<PBFightHeroInfo> Fighters(List<int> team)
    {
        var roster = Player.Roster() with { Team = team };
        return
        [
            .. from hero in team.Select(id => roster.Heroes[id])
               select new PBFightHeroInfo
               {
                   hid = hero.hid,
                   attrs = HeroAttributes.Of(hero, roster),
                   skills = hero.skills,
                   level = hero.Level(),
                   step = hero.Step(),
                   suits = hero.suits,
               },
        ];
    }
}
