namespace Veloria.Rules;

/// <summary>Daily challenges: a difficulty's id is challenge × 100 + difficulty. Weekdays count from 1 for Monday to 7.</summary>
public static class DailyDungeons
{
    public const int AttemptPrice = 200, Difficulties = 100;

    /// <summary>What a request to buy attempts calls the daily dungeons.</summary>
    public const int PurchaseType = 1;

    public static int Weekday(DayOfWeek day) => day == DayOfWeek.Sunday ? 7 : (int)day;

    public static IEnumerable<int> Weekdays(string list) => list.Split(',').Select(static day => int.TryParse(day, out var number) ? number : 0);

    public static bool IsOpenOn(int challenge, int weekday) =>
        ChallengeInfoTable.Instance.GetChallengeInfo(challenge) is { } row && Weekdays(row.OpenTime).Contains(weekday);

    public static ChallengeDetailInfo? Difficulty(int challenge, int hard) =>
        challenge is > 0 and < int.MaxValue / Difficulties && hard is > 0 and < Difficulties
            ? ChallengeDetailInfoTable.Instance.GetChallengeDetailInfo(challenge * Difficulties + hard)
            : null;

    /// <summary>The difficulty that is fought in this dungeon.</summary>
    public static ChallengeDetailInfo? DifficultyIn(int dungeon) =>
        ChallengeDetailInfoTable.Instance.mData.Values.FirstOrDefault(row => row.DungeonID == dungeon);

    public static bool IsReached(int challenge, int level) => level >= Difficulty(challenge, 1)?.OpenLv;
}

/// <summary>Three kinds of trial, each with a left one (an even key) and a right one.</summary>
public static class Trials
{
    public const int FirstKey = 10, LastKey = 15, Closed = 0, Open = 1;

    public static int LeftKey(int kind) => FirstKey + 2 * kind;

    public static int KindOf(int key) => (key - FirstKey) / 2;

    public static bool IsLeft(int key) => key % 2 == 0;

    /// <summary>The level at which the easiest trial of a kind can be fought.</summary>
    public static int OpeningLevel(int kind) => SpecialFightTable.Instance.mSFightData.Values.Where(trial => KindOf(trial.mID) == kind)
        .SelectMany(static trial => trial.mSFightIDList).Select(DungeonInfoTable.Instance.getDungeonInfo).OfType<DungeonInfo>()
        .Select(static dungeon => dungeon.mMinLevel).DefaultIfEmpty().Min();

    /// <summary>Left and right take turns; both are open on Sunday.</summary>
    public static bool IsOpenOn(int key, int weekday) => weekday == 7 || weekday % 2 == (IsLeft(key) ? 1 : 0);

    /// <summary>The trial that has this dungeon as a difficulty.</summary>
    public static SFightInfo? Of(int dungeon) =>
        SpecialFightTable.Instance.mSFightData.Values.FirstOrDefault(trial => trial.mSFightIDList.Contains(dungeon));
}

/// <summary>The book dungeon: pages count from 1, their stages from 0; the last is the boss.</summary>
public static class BookDungeon
{
    public const int Stages = 5, BossStage = 4, AttemptsPerDay = 5;

    /// <summary>The outcomes in its end request: <see cref="FightOutcome"/> the other way round.</summary>
    public const int Lost = 0, Won = 1;

    public static int Pages => DiamondDungeonInfoTable.Instance.mData.Count;

    public static int FirstClearDiamonds => GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_DungeonDiamondNumber);

    /// <summary>A page's row lists its boss first.</summary>
    public static DungeonInfo? DungeonOf(int page, int stage) =>
        stage is >= 0 and < Stages && DiamondDungeonInfoTable.Instance.GetDiamondDungeonInfo(page) is { } row
            ? DungeonInfoTable.Instance.getDungeonInfo(row.mDungeonId[(stage + 1) % Stages])
            : null;

    public static bool Holds(int dungeon) => DiamondDungeonInfoTable.Instance.mData.Values.Any(page => page.mDungeonId.Contains(dungeon));

    /// <summary>How many stages of the book come before this one.</summary>
    public static int Place(int page, int stage) => (page - 1) * Stages + stage;
}

/// <summary>Fights that a player has a number of a day, won or lost.</summary>
public static class CountedFights
{
    public static bool Holds(int dungeon) =>
        DailyDungeons.DifficultyIn(dungeon) != null || Trials.Of(dungeon) != null || BookDungeon.Holds(dungeon);
}
