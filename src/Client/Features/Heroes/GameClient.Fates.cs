namespace Veloria.Client;

partial class GameClient
{
    /// <summary>For each hero of the formation the heroes that complete its fates.</summary>
    public readonly Dictionary<int, List<int>> teamFateHeroIds = [];

    public void SetTeamHeroFateId()
    {
        teamFateHeroIds.Clear();
        foreach (var hero in mFormationList.Where(static hero => hero >= 1))
            teamFateHeroIds[hero] = [.. Fates.Rows(hero).OfType<FateInfo>().SelectMany(Fates.Partners)];
    }
}
