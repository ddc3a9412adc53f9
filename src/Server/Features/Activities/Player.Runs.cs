namespace Veloria.Server;

/// <summary>What a player has claimed in one run of a calendar entry: how often, by the reward's id.</summary>
public sealed class RunClaims
{
    /// <summary>Its number, which a clock from before the realm's first day makes negative.</summary>
    [Limits(int.MinValue, int.MaxValue)]
    public int Run { get; set; }

    public Dictionary<int, int> Counts { get; set; } = [];

    /// <summary>How far the player was at the run's end towards goals that aren't counted in deeds, by the reward's id.</summary>
    public Dictionary<int, int> Results { get; set; } = [];

    /// <summary>Those of the run before, which goes on if the clock was wrong meanwhile.</summary>
    public RunClaims? Former { get; set; }
}

public sealed record TopUp([property: KeptAhead] DateOnly Day, int Diamonds);

// The bookkeeping of the calendar's runs. A new run starts with no claims and no progress.
partial class Player
{
    /// <summary>By the entry's id; only its latest two runs are kept.</summary>
    public Dictionary<int, RunClaims> Claims { get; set; } = [];

    /// <summary>The packs of the days in <see cref="PastDeeds"/>, by their diamonds without any bonus.</summary>
    public List<TopUp> TopUps { get; set; } = [];

    internal int DoneIn(CalendarRun run, Deed deed) => DoneBetween(deed, run.First, run.Last);

    internal int Claimed(CalendarRun run, int reward) => ClaimsIn(run)?.Counts.GetValueOrDefault(reward) ?? 0;

    internal void AddClaim(CalendarRun run, int reward, int count = 1) => BeginClaims(run).Counts[reward] = Claimed(run, reward) + count;

    /// <summary>Null while the run goes on, also after a clock that was ahead has ended it for a moment.</summary>
    internal int? ResultOf(CalendarRun run, int reward) =>
        Day.Date > run.Last && ClaimsIn(run) is { } claims && claims.Results.TryGetValue(reward, out var result) ? result : null;

    internal void KeepResult(CalendarRun run, int reward, int result) => BeginClaims(run).Results[reward] = result;

    /// <summary>Books the only claim that a reward has in a run.</summary>
    internal void ClaimOnce(CalendarRun run, int reward)
    {
        if (Claimed(run, reward) > 0) throw new Refusal(Activity.AlreadyClaimed);
        AddClaim(run, reward);
    }

    /// <summary>Of rewards of which the player takes one, the one to give without asking. A hero whom the player has would only be soul stones.</summary>
    internal ActiveTaskReward ChooseFrom(IReadOnlyList<ActiveTaskReward> rewards) =>
        rewards.FirstOrDefault(reward => reward.mType != (int)RewardItemType.Hero || !Heroes.ContainsKey(reward.mId)) ?? rewards[0];

    RunClaims? ClaimsIn(CalendarRun run)
    {
        var latest = Claims.GetValueOrDefault(run.Id);
        return latest?.Run == run.Number ? latest : latest?.Former?.Run == run.Number ? latest.Former : null;
    }

    RunClaims BeginClaims(CalendarRun run)
    {
        if (ClaimsIn(run) is { } begun) return begun;
        var former = Claims.GetValueOrDefault(run.Id);
        former?.Former = null;
        return Claims[run.Id] = new() { Run = run.Number, Former = former };
    }

    /// <summary>The calendar's first day has moved back by so many cycles, and each run has a higher number since.</summary>
    internal void RenumberClaims(int cycles)
    {
        foreach (var (id, latest) in Claims)
        {
            var runs = cycles * (CalendarTable.Instance.mData.GetValueOrDefault(id)?.days.Count ?? 0);
            latest.Run += runs;
            latest.Former?.Run += runs;
        }
    }

    internal int TopUpsOf(int diamonds, DateOnly first, DateOnly last) =>
        TopUps.Count(topUp => topUp.Diamonds == diamonds && topUp.Day >= first && topUp.Day <= last);

    void RecordTopUp(int diamonds)
    {
        TopUps.RemoveAll(topUp => topUp.Day != Day.Date && !PastDeeds.ContainsKey(topUp.Day));
        TopUps.Add(new(Day.Date, diamonds));
    }
}
