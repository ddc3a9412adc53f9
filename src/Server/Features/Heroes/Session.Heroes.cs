namespace Veloria.Server;

partial class Session
{
    PBHeroFullResponse Answer(PBHeroFullRequest request)
    {
        var hero = Player.HeroRecord(request.hid) ?? throw new Refusal("This hero hasn't joined you yet.");
        return new() { hid = hero.hid, info = new() { hid = hero.hid, attrs = HeroAttributes.Of(hero) } };
    }

    PBChangeTeamResponse Answer(PBChangeTeamRequest request)
    {
        Player.Team = Player.CheckTeam(request.team);
        return new() { power = Player.Power(), team = Player.Team };
    }
}
