namespace Veloria.Tests;

partial class Veteran
{
    /// <summary>Both leave room: other heroes can be summoned, and these can still gain levels.</summary>
    public const int HeroCount = 24, HeroLevel = 50;

    [VeteranStep(Order = -20)]
    static void GatherHeroes(Player player)
    {
        List<RoleData> missing = [.. player.MissingHeroes()];
        var wanted = HeroCount - player.Heroes.Count;
        // Spread over the table, so that all qualities are among them.
        for (var i = 0; i < wanted; i++) player.AddHero(missing[i * missing.Count / wanted].mID);
        foreach (var (id, hero) in player.Heroes)
        {
            while (hero.Level < HeroLevel) player.AddHeroExperience(id, player.HeroRecord(id)!.levels[0].maxExp);
        }
    }
}
