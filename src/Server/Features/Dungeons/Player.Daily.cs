using System.Text.Json.Serialization;

namespace Veloria.Server;

partial class Day
{
    /// <summary>Attempts used, won or lost: by daily challenge, by trial, and of the book.</summary>
    [JsonPropertyName("ChallengeWins")]
    public Dictionary<int, int> ChallengeFights { get; set; } = [];

    [JsonPropertyName("TrialWins")]
    public Dictionary<int, int> TrialFights { get; set; } = [];

    [JsonPropertyName("BookWins")]
    public int BookFights { get; set; }

    public int ChallengePurchases { get; set; }
}

partial class Player
{
    /// <summary>Stages of the book that are cleared, counted through all pages.</summary>
    [Limits(0, 1000)]
    public int BookStages { get; set; }

    /// <summary>Pages whose reward is taken.</summary>
    public HashSet<int> BookRewards { get; set; } = [];

    public int OwnAttempts(ChallengeInfo challenge) => Math.Max(0, challenge.ChallengeNum - Day.ChallengeFights.GetValueOrDefault(challenge.ID));

    /// <summary>Bought attempts serve any challenge once its own are used up.</summary>
    public int SpareAttempts() => Math.Max(0, Day.ChallengePurchases - ChallengeInfoTable.Instance.mData.Values
        .Sum(challenge => Math.Max(0, Day.ChallengeFights.GetValueOrDefault(challenge.ID) - challenge.ChallengeNum)));

    public int MostChallengePurchases() => VipTable.Instance.getVipData(Vip)?.mBuyDailyDungeonNum ?? 0;

    public int ChallengePurchasesLeft() => Math.Max(0, MostChallengePurchases() - Day.ChallengePurchases);

    public int TrialAttempts(SFightInfo trial) => Math.Max(0, trial.mSFightNum - Day.TrialFights.GetValueOrDefault(trial.mID));

    public int BookAttempts() => Math.Max(0, BookDungeon.AttemptsPerDay - Day.BookFights);

    public bool HasFinishedPage(int page) => BookStages > BookDungeon.Place(page, BookDungeon.BossStage);

    /// <summary>Begins a fight outside the campaign, whose mode has checked its own attempts.</summary>
    public List<int> BeginSideFight(DungeonInfo dungeon, int level, List<int> team)
    {
        if (Level < level) throw new Refusal($"This fight opens at level {level}.");
        if (Stamina.Count < dungeon.mUseVitality) throw new Refusal("You are short of stamina.");
        Fight = new(dungeon.mID, CheckTeam(team));
        return Fight.Team;
    }

    /// <summary>Books the end of a fight that has a number of attempts a day; others don't change.</summary>
    public void SpendAttempt(DungeonInfo dungeon)
    {
        if (DailyDungeons.DifficultyIn(dungeon.mID) is { } row) Count(Day.ChallengeFights, row.ID / DailyDungeons.Difficulties);
        else if (Trials.Of(dungeon.mID) is { } trial) Count(Day.TrialFights, trial.mID);
        else if (BookDungeon.Holds(dungeon.mID))
        {
            Day.BookFights++;
            SpendStamina(dungeon);
        }

        static void Count(Dictionary<int, int> attempts, int kind) => attempts[kind] = attempts.GetValueOrDefault(kind) + 1;
    }

    public void SpendStamina(DungeonInfo dungeon) => Stamina.Add(-Math.Min(dungeon.mUseVitality, Stamina.Count));
}
