namespace Veloria.Server;

/// <summary>One run of a mini-game. It belongs to the realm, since its ranks are settled for all players at once.</summary>
public sealed class MiniGameSeason
{
    /// <summary>In milliseconds since 1970.</summary>
    [KeptAhead]
    public long Start { get; init; }

    [KeptAhead]
    public long End { get; init; }

    /// <summary>The real players who have taken part, by their number.</summary>
    public Dictionary<int, MiniGameProgress> Players { get; set; } = [];

    /// <summary>Of a dial, in diamonds.</summary>
    public long Pot { get; set; }

    /// <summary>Cleared when somebody plays on, which a clock that is set back allows.</summary>
    public bool UncollectedMailed { get; set; }

    /// <summary>To be read; that of a beginner for a player who has not taken part.</summary>
    public MiniGameProgress Peek(int player) => Players.GetValueOrDefault(player) ?? new();

    public MiniGameProgress Enter(int player)
    {
        UncollectedMailed = false;
        return Players[player] = Peek(player);
    }

    /// <summary>What the next season begins with: the lucky dice that were not thrown.</summary>
    internal Dictionary<int, MiniGameProgress> CarryOver() => Players.Where(entry => entry.Value.Board.LuckyDice > 0)
        .ToDictionary(entry => entry.Key, entry => new MiniGameProgress { Board = { LuckyDice = entry.Value.Board.LuckyDice } });
}

/// <summary>What one player has reached in a season.</summary>
public sealed class MiniGameProgress
{
    public int Score { get; set; }

    public HashSet<int> ClaimedAchievements { get; set; } = [];

    public WallProgress Wall { get; set; } = new();

    public BoardProgress Board { get; set; } = new();

    public void AddScore(int points) => Score = int.CreateSaturating((long)Score + points);

    internal int AchievementFigure(MiniGame game) => game == MiniGame.Wall ? Wall.WallsBroken() : Score;

    internal int StateOf(MiniGame game, MiniGameAchievement achievement) =>
        ClaimedAchievements.Contains(achievement.Id) ? MiniGameAchievement.Claimed
        : AchievementFigure(game) >= achievement.Goal ? MiniGameAchievement.Claimable
        : MiniGameAchievement.InProgress;

    /// <summary>Claims the achievements reached, empties the wall and spins the wheel as often as is left.</summary>
    internal List<ActiveTaskReward> TakeUncollected(MiniGame game, Random random)
    {
        var rewards = Wall.TakeUncollected();
        foreach (var achievement in MiniGameAchievement.All(game).Where(each => StateOf(game, each) == MiniGameAchievement.Claimable))
        {
            ClaimedAchievements.Add(achievement.Id);
            rewards.Add(achievement.Reward);
        }
        while (Board.WheelSpins > 0)
        {
            var prize = Board.SpinWheel(random);
            rewards.Add(new(prize.RewardID, prize.RewardType, prize.RewardNum));
        }
        return rewards.FindAll(reward => reward.mType > 0);
    }
}

partial class Realm
{
    /// <summary>The latest season of each game; an ended one stays until the next is asked for.</summary>
    public Dictionary<MiniGame, MiniGameSeason> MiniGames { get; set; } = [];

    /// <summary>The end of each game's last season whose ranks were paid. A clock that is set back pays none of them again.</summary>
    public Dictionary<MiniGame, long> MiniGameRanksPaid { get; set; } = [];
}

partial class Day
{
    /// <summary>Hammers, tickets and spins bought; their price rises with the count.</summary>
    public Dictionary<MiniGame, int> MiniGamePurchases { get; set; } = [];

    public Dictionary<MiniGame, int> FreeSpinsUsed { get; set; } = [];
}
