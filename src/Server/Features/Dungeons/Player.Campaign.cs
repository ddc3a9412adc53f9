namespace Veloria.Server;

/// <summary>The fight that was begun last.</summary>
/// <param name="Reply">What its end was answered with; null while the client has still to tell it.</param>
public sealed record OpenFight(int Dungeon, List<int> Team, byte[]? Reply = null);

partial class Day
{
    /// <summary>Wins by campaign stage.</summary>
    public Dictionary<int, int> Wins { get; set; } = [];
}

partial class Player
{
    /// <summary>Stars by campaign stage; only stages that were won.</summary>
    public Dictionary<int, int> Stages { get; set; } = [];

    /// <summary>Boxes that are open and star rewards that are taken.</summary>
    public HashSet<int> StageBoxes { get; set; } = [];

    public HashSet<int> StarRewards { get; set; } = [];

    public OpenFight? Fight { get; set; }

    public bool HasWonChapter(int chapter) => Campaign.LastOf(chapter) is { } last && Stages.ContainsKey(last);

    public int RunsLeft(DungeonInfo dungeon) => dungeon.mEnterCount - Day.Wins.GetValueOrDefault(dungeon.mID);

    public void BeginFight(int stage, List<int> team)
    {
        if (!Campaign.Holds(stage) || DungeonInfoTable.Instance.getDungeonInfo(stage) is not { } dungeon)
            throw new Refusal("Nobody knows this place.");
        if (Level < dungeon.mMinLevel) throw new Refusal($"This stage opens at level {dungeon.mMinLevel}.");
        if (Campaign.Gate(stage) is { } gate && !IsOpen(gate)) throw new Refusal("You are too young for these stages.");
        if (!IsReached(stage)) throw new Refusal("The road doesn't lead there yet.");
        if (RunsLeft(dungeon) < 1) throw new Refusal("That is enough of this stage for today.");
        if (Stamina.Count < dungeon.mUseVitality) throw new Refusal("You are short of stamina.");
        Fight = new(stage, CheckTeam(team));
    }

    /// <summary>Books a win and its stamina.</summary>
    public void RecordWin(DungeonInfo dungeon, int fallen)
    {
        Stages[dungeon.mID] = Math.Max(Stages.GetValueOrDefault(dungeon.mID), Campaign.Stars(fallen));
        Day.Wins[dungeon.mID] = Day.Wins.GetValueOrDefault(dungeon.mID) + 1;
        Stamina.Add(-Math.Min(dungeon.mUseVitality, Stamina.Count));
        Did(Deed.CampaignWin);
        if (Campaign.IsElite(dungeon.mID)) Did(Deed.EliteWin);
        else if (Campaign.IsMaster(dungeon.mID)) Did(Deed.MasterWin);
    }

    [Measures(StandingKind.CampaignStars)]
    int CampaignStars() => Stages.Values.Sum();

    [Measures(StandingKind.CampaignChapter)]
    int NormalChaptersWon() => ChaptersWon(Campaign.FirstNormal);

    [Measures(StandingKind.EliteChapter)]
    int EliteChaptersWon() => ChaptersWon(Campaign.FirstElite);

    int ChaptersWon(int firstStage)
    {
        var won = 0;
        while (HasWonChapter(Campaign.ChapterOf(firstStage) + won)) won++;
        return won;
    }

    bool IsReached(int stage) =>
        (Campaign.First.Contains(stage) || Stages.ContainsKey(stage) || Stages.Keys.Any(won => Unlocks(won, stage)))
        && (!Campaign.IsElite(stage) || Stages.ContainsKey(Campaign.TwinOf(stage)));

    static bool Unlocks(int won, int stage) => DungeonInfoTable.Instance.getDungeonInfo(won)?.mNextDungeon == stage;
}
