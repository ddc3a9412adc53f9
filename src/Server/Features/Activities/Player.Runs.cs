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

    /// <summary>Those of the run before, which may go on: the clock may have been wrong meanwhile.</summary>
    public RunClaims? Former { get; set; }
}

public sealed record TopUp([property: KeptAhead] DateOnly Day, int Diamonds);

// The bookkeeping of the calendar's runs. A new run starts with no claims and no progress.
partial class Player
{
    /// <summary>Enough for a clock that is wrong several times in a row.</summary>
    const int RunsKept = 5;

    /// <summary>By the entry's id, those of the run in which something was claimed last.</summary>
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

    IEnumerable<RunClaims> ClaimsOf(int id)
    {
        for (var claims = Claims.GetValueOrDefault(id); claims != null; claims = claims.Former) yield return claims;
    }

    RunClaims? ClaimsIn(CalendarRun run) => ClaimsOf(run.Id).FirstOrDefault(claims => claims.Run == run.Number);

    RunClaims BeginClaims(CalendarRun run)
    {
        if (ClaimsIn(run) is { } begun) return begun;
        ClaimsOf(run.Id).ElementAtOrDefault(RunsKept - 2)?.Former = null;
        return Claims[run.Id] = new() { Run = run.Number, Former = Claims.GetValueOrDefault(run.Id) };
    }

    /// <summary>The calendar's first day has moved back by so many cycles, and each run has a higher number since.</summary>
    internal void RenumberClaims(int cycles)
    {
        foreach (var id in Claims.Keys)
        {
            var runs = cycles * (CalendarTable.Instance.mData.GetValueOrDefault(id)?.days.Count ?? 0);
            foreach (var claims in ClaimsOf(id)) claims.Run += runs;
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
