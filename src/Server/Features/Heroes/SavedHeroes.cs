namespace Veloria.Server;

partial class Realm
{
    [SetsRight]
    void SetHeroesRight(Action<string> report)
    {
        foreach (var player in Players())
        {
            if (player.Heroes.Count == 0)
            {
                player.Heroes = NewPlayer.Heroes.ToDictionary(id => id, _ => new Hero());
                report($"{player.Name} had no heroes");
            }
            foreach (var (id, hero) in player.Heroes)
                if (SetRight(hero)) report($"hero {id} of {player.Name} lacked a part");
            if (SetTeamRight(player)) report($"the team of {player.Name} couldn't fight");
        }
    }

    static bool SetRight(Hero hero)
    {
        var whole = new Hero();
        var isWhole = hero.Gear.Count == whole.Gear.Count && hero.Foster.Count == whole.Foster.Count && hero.Jewels.Length == whole.Jewels.Length
            && (hero.FosterRoll.Count == 0 || hero.FosterRoll.Count == whole.Foster.Count);
        if (isWhole) return false;
        hero.Gear = [.. hero.Gear.Concat(whole.Gear).Take(whole.Gear.Count)];
        hero.Foster = [.. hero.Foster.Concat(whole.Foster).Take(whole.Foster.Count)];
        hero.Jewels = [.. hero.Jewels.Concat(whole.Jewels).Take(whole.Jewels.Length)];
        hero.FosterRoll = [];
        return true;
    }

    static bool SetTeamRight(Player player)
    {
        List<int> team = [.. player.Team.Where(player.Heroes.ContainsKey).Distinct().Take(Player.MaxTeam)];
        if (team.Count == 0) team.Add(player.Heroes.Keys.First());
        if (team.SequenceEqual(player.Team)) return false;
        player.Team = team;
        return true;
    }
}
