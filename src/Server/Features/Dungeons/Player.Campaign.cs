namespace Veloria.Server;

/// <summary>The fight that was begun last.</summary>
/// <param name="Reply">What its end was answered with; null while the client has still to tell it.</param>
public sealed record OpenFight(int Dungeon, List<int> Team, byte[]? Reply = null);

partial class Day
{
    /// <summary>Wins by campaign stage.</summary>
    public Dictionary<int, int> Wins { get; set; } = [];

    /// <summary>Purchases of attempts by campaign stage.</summary>
    public Dictionary<int, int> AttemptPurchases { get; set; } = [];
}

partial class Player
{
    /// <summary>Stars by campaign stage; only stages that were won.</summary>
    [Limits(0, Campaign.MostStars)]
    public Dictionary<int, int> Stages { get; set; } = [];

    /// <summary>Boxes that are open and star rewards that are taken.</summary>
    public HashSet<int> StageBoxes { get; set; } = [];

    public HashSet<int> StarRewards { get; set; } = [];

    public OpenFight? Fight { get; set; }

    public bool HasWonChapter(int chapter) => Campaign.LastOf(chapter) is { } last && Stages.ContainsKey(last);

    public int AttemptPurchases(int stage) => Day.AttemptPurchases.GetValueOrDefault(stage);

    /// <summary>Never below 0, though an update may take away attempts that were used the same day.</summary>
    public int RunsLeft(DungeonInfo dungeon) =>
        Math.Max(dungeon.mEnterCount * (1 + AttemptPurchases(dungeon.mID)) - Day.Wins.GetValueOrDefault(dungeon.mID), 0);

    public void BeginFight(int stage, List<int> team)
    {
        CheckStage(stage, runs: 1);
        Fight = new(stage, CheckTeam(team));
    }

    /// <summary>Refuses sweeps that the player can't make. A fight that is still open ends: its attempt may be swept away.</summary>
    public DungeonInfo BeginSweeps(int stage, int count)
    {
        if (!IsOpen(OpenUILevel.SWEEP)) throw new Refusal("You are too young to sweep.");
        if (count is < 1 or > Campaign.MostSweeps) throw new Refusal("Nobody sweeps that often.");
        if (Stages.GetValueOrDefault(stage, EliteStars(stage)) < Campaign.MostStars) throw new Refusal("Sweeping needs three stars.");
        var dungeon = CheckStage(stage, count);
        EndOpenFight();
        return dungeon;
    }

    /// <summary>A fight that was begun and not settled no longer counts.</summary>
    public void EndOpenFight()
    {
        if (Fight is { Reply: null }) Fight = null;
    }

    /// <param name="offered">The rewards of the chapter.</param>
    public void TakeStarReward(int id, IEnumerable<int> offered, int stars)
    {
        if (!offered.Contains(id) || DungeonStarRewardTable.Instance.GetRewardsInfo(id) is not { } reward)
            throw new Refusal("There is no such reward.");
        if (stars < reward.mStarNum) throw new Refusal("This takes more stars.");
        if (!StarRewards.Add(id)) throw new Refusal("This reward has been taken.");
        Give(reward.rewardList);
    }

    /// <summary>Refills a stage's attempts, and returns the price.</summary>
    public int BuyAttempts(DungeonInfo dungeon, bool defaultEdition)
    {
        if (RunsLeft(dungeon) > 0) throw new Refusal("You still have attempts at this stage.");
        var price = Campaign.AttemptPrice(AttemptPurchases(dungeon.mID), defaultEdition)
            ?? throw new Refusal("No more attempts can be bought today.");
        Pay(mMoneyType.MONEY_DIAMOND, price);
        // Wins beyond the allowance, from before an update lowered it, don't use up what is bought now.
        Day.Wins[dungeon.mID] = dungeon.mEnterCount * (1 + AttemptPurchases(dungeon.mID));
        Day.AttemptPurchases[dungeon.mID] = AttemptPurchases(dungeon.mID) + 1;
        return price;
    }

    /// <summary>Of the campaign or of the Grim Castles.</summary>
    public static bool IsStage(int dungeon) => Campaign.Holds(dungeon) || EliteChapters.DetailOfDungeon(dungeon) != null;

    public static DungeonInfo CampaignStage(int stage) =>
        IsStage(stage) && DungeonInfoTable.Instance.getDungeonInfo(stage) is { } dungeon
            ? dungeon
            : throw new Refusal("Nobody knows this place.");

    DungeonInfo CheckStage(int stage, int runs)
    {
        var dungeon = CampaignStage(stage);
        if (Level < dungeon.mMinLevel) throw new Refusal($"This stage opens at level {dungeon.mMinLevel}.");
        if (Campaign.Gate(stage) is { } gate && !IsOpen(gate)) throw new Refusal("You are too young for these stages.");
        if (EliteChapters.DetailOfDungeon(stage) is { } detail) CheckEliteWay(detail);
        else if (!IsReached(dungeon)) throw new Refusal("The road doesn't lead there yet.");
        if (RunsLeft(dungeon) < runs) throw new Refusal("That is enough of this stage for today.");
        if (Stamina.Count < runs * dungeon.mUseVitality) throw new Refusal("You are short of stamina.");
        return dungeon;
    }

    /// <summary>Books a win and its stamina.</summary>
    public void RecordWin(DungeonInfo dungeon, int fallen)
    {
        if (!Stages.ContainsKey(dungeon.mID)) MeetCompanionAt(dungeon.mID);
        Stages[dungeon.mID] = Math.Max(Stages.GetValueOrDefault(dungeon.mID), Campaign.Stars(fallen));
        SpendRun(dungeon);
        Did(Deed.CampaignWin);
        if (Campaign.IsElite(dungeon.mID)) Did(Deed.EliteWin);
        else if (Campaign.IsMaster(dungeon.mID)) Did(Deed.MasterWin);
    }

    void SpendRun(DungeonInfo dungeon)
    {
        Day.Wins[dungeon.mID] = Day.Wins.GetValueOrDefault(dungeon.mID) + 1;
        SpendStamina(dungeon);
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

    bool IsReached(DungeonInfo stage) =>
        (Campaign.First.Contains(stage.mID) || Stages.ContainsKey(stage.mID) || Stages.Keys.Any(won => Unlocks(won, stage)))
        && (!Campaign.IsElite(stage.mID) || Stages.ContainsKey(Campaign.TwinOf(stage.mID)));

    /// <summary>A side stage opens when the road leads past it.</summary>
    static bool Unlocks(int won, DungeonInfo stage) => DungeonInfoTable.Instance.getDungeonInfo(won)?.mNextDungeon is { } next
        && (stage.mDungeonShowType == DungeonShowType.Dungeon_Branch ? won < stage.mID && stage.mID < next : next == stage.mID);
}
