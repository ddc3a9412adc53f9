namespace Veloria.Client;

/// <summary>The fates of a pet, and which of them the player has met.</summary>
static class PetFates
{
    const int MostFates = 3;
    const string Met = "[00ff00]", Open = "[d06114]";

    /// <summary>The names of the fates, a line each, coloured by whether they are met.</summary>
    public static string Describe(int pet)
    {
        var lines = new List<string>();
        for (var i = 1; i <= MostFates; i++)
            if (PetFateTable.Instance.GetFateInfo(pet * 10 + i) is { } fate) lines.Add($"{(IsMet(fate, pet) ? Met : Open)}{fate.mName}[-]");
        return string.Join('\n', lines);
    }

    static bool IsMet(PetFate fate, int pet)
    {
        var client = GameClient.Instance;
        return fate.mFateType switch
        {
            PetFateType.GET => fate.mFateIds.All(client.PetData.ContainsKey),
            PetFateType.POSTION => Guarded(pet) is { } hero && fate.mFateIds.Contains(hero.mHeroType),
            PetFateType.SEX => Guarded(pet) is { } hero && fate.mFateIds.Contains(hero.mSex),
            PetFateType.FORMATION => fate.mFateIds.All(other => MasterOf(other) is > 0 and var master && client.FormationList.Contains(master)),
            _ => true,
        };
    }

    static RoleData? Guarded(int pet) => MasterOf(pet) is > 0 and var master ? RoleTable.Instance.getRoleData(master) : null;

    static int MasterOf(int pet) => GameClient.Instance.PetData.GetValueOrDefault(pet)?.masterid ?? 0;
}
