namespace Veloria.Server;

/// <summary>Places from 1 that are won by beating their holders.</summary>
sealed class Ladder
{
    readonly List<string> start;
    readonly Dictionary<string, int> moved;

    /// <param name="start">The pids in the order in which they began.</param>
    /// <param name="moved">The saved places of those who have joined or swapped since.</param>
    public Ladder(List<string> start, Dictionary<string, int> moved)
    {
        (this.start, this.moved) = (start, moved);
        // Newcomers stand in line behind the others. A damaged save may have gaps there, or places that don't exist.
        var last = start.Count;
        foreach (var (pid, place) in moved.Where(entry => entry.Value < 1 || entry.Value > start.Count).OrderBy(entry => entry.Value).ToList())
        {
            if (place < 1) moved.Remove(pid);
            else moved[pid] = ++last;
        }
    }

    public int Count => Math.Max(start.Count, moved.Values.DefaultIfEmpty().Max());

    /// <summary>0 for somebody who has no place.</summary>
    public int PlaceOf(string pid) => moved.TryGetValue(pid, out var place) ? place : start.IndexOf(pid) + 1;

    public string At(int place) => moved.FirstOrDefault(entry => entry.Value == place).Key ?? start[place - 1];

    public List<string> Top(int count) => [.. Enumerable.Range(1, Math.Min(count, Count)).Select(At)];

    public void Join(string pid)
    {
        if (PlaceOf(pid) == 0) moved[pid] = Count + 1;
    }

    /// <summary>The winner takes the loser's place if it is the better one.</summary>
    public void RecordWin(string winner, string loser)
    {
        var own = PlaceOf(winner);
        var other = PlaceOf(loser);
        if (other < own) (moved[winner], moved[loser]) = (other, own);
    }

    /// <summary>The places on offer to the holder of one: the top three, five better ones, the own and the next two.</summary>
    /// <param name="reach">The best place that the player's strength promises; the five are spread from there.</param>
    /// <param name="preferred">Places that come first where they lie within that span.</param>
    public IEnumerable<int> Offer(int place, int reach, IEnumerable<int> preferred, Random random)
    {
        const int Podium = 3, Above = 5, Below = 2, LeastSpan = 10;
        var farthest = Math.Max(Math.Min(Math.Max(reach, place / 2), place - LeastSpan), Podium + 1);
        var span = place - farthest;
        var spread = span <= Above ? Enumerable.Range(farthest, Math.Max(span, 0))
            : Enumerable.Range(0, Above).Select(band => farthest + random.Next(span * band / Above, span * (band + 1) / Above));
        var above = preferred.Where(other => other >= farthest && other < place).Concat(spread).Distinct().Take(Above);
        var last = Count;
        return Enumerable.Range(1, Podium).Concat(above).Concat(Enumerable.Range(place, 1 + Below)).Where(other => other <= last).Distinct().Order();
    }
}
