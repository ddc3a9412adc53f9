namespace Veloria.Server;

partial class Player
{
    internal const int MaxTeam = 4;

    public List<int> Team { get; set; } = [];

    /// <summary><see cref="AidEntry"/> codes, in the order of their slots.</summary>
    public List<int> AidTeam { get; set; } = [];

    /// <summary>The pet last chosen to follow the team; see <see cref="FollowingPet"/>.</summary>
    public int TeamPet { get; set; }

    /// <summary>The heroes of a team that the client names, if they may fight together.</summary>
    public List<int> CheckTeam(List<int> team)
    {
        List<int> heroes = [.. team.Where(hero => hero > 0)];
        if (heroes.Count is 0 or > MaxTeam || heroes.Distinct().Count() < heroes.Count || !heroes.TrueForAll(Heroes.ContainsKey))
            throw new Refusal("This team can't go.");
        if (heroes.Count == MaxTeam && !Stages.ContainsKey(GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_FourOpenDID)))
            throw new Refusal("The fourth place of the team isn't open yet.");
        if (AidTeam.Exists(code => heroes.Contains(AidEntry.Decode(code).Hero)))
            throw new Refusal("A hero who lends a hand can't fight as well.");
        return heroes;
    }

    public void SetAidTeam(List<int> codes)
    {
        var entries = codes.Select(AidEntry.Decode).OrderBy(entry => entry.Slot).ToList();
        var open = IsOpen(OpenUILevel.AID) ? AIdPosLevelTable.Instance.GetAidHeroPosByLevel(Level) : 0;
        if (entries.Exists(entry => entry.Slot < 0 || entry.Slot >= open)) throw new Refusal("This aid place isn't open yet.");
        if (entries.DistinctBy(entry => entry.Slot).Count() < entries.Count || entries.DistinctBy(entry => entry.Hero).Count() < entries.Count)
            throw new Refusal("One hero to a place, and one place to a hero.");
        if (entries.Exists(entry => !Heroes.ContainsKey(entry.Hero) || !AidHeroTable.Instance.OpenHeroList.Contains(entry.Hero)))
            throw new Refusal("This hero can't lend a hand.");
        if (entries.Exists(entry => Team.Contains(entry.Hero))) throw new Refusal("This hero already fights in your team.");
        AidTeam = entries.ConvertAll(entry => entry.Code);
    }

    public void SetTeamPet(int pet)
    {
        if (pet != 0 && !GuardsTeam(pet)) throw new Refusal("Only the first guards of your team can come along.");
        TeamPet = pet;
    }

    /// <summary>The chosen pet while it is the first guard of a hero in the team, else 0.</summary>
    public int FollowingPet() => GuardsTeam(TeamPet) ? TeamPet : 0;

    /// <summary>The heroes as a fight takes them. Every kind of fight gets its side from here.</summary>
    public List<PBFightHeroInfo> Fighters(List<int> team)
    {
        var roster = Roster() with { Team = team };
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

    /// <summary>The team for a fight with another player. Both sides get the same share of life on top, so neither gains by it.</summary>
    public List<PBFightHeroInfo> FightersAgainst(Player rival)
    {
        var percent = DuelRules.LifePercent(Math.Min(Level, rival.Level));
        var fighters = Fighters(Team);
        foreach (var attributes in fighters.Select(static hero => hero.attrs))
            attributes[(int)RoleATTR.ATTR_LIFE] = int.CreateSaturating((long)attributes[(int)RoleATTR.ATTR_LIFE] * percent / 100);
        return fighters;
    }

    bool GuardsTeam(int pet) => Team.Exists(hero => HeroRecord(hero)?.GuardPet() == pet);
}
