namespace Veloria.Client;

partial class GameClient
{
    const int FatesOfHero = 5;

    /// <summary>For each hero of the formation the heroes that complete its fates.</summary>
    public readonly Dictionary<int, List<int>> teamFateHeroIds = [];

    public void SetTeamHeroFateId()
    {
        teamFateHeroIds.Clear();
        foreach (var hero in mFormationList)
        {
            if (hero < 1) continue;
            var others = new List<int>();
            for (var fate = 1; fate <= FatesOfHero; fate++)
                if (FateInfoTable.Instance.GetFateInfo(hero * 10 + fate) is { } row) others.AddRange(row.mRoleList);
            teamFateHeroIds[hero] = others;
        }
    }
}
