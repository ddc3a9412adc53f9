namespace Veloria.Server;

/// <summary>Points that come back with time, up to a cap. What is given may go beyond it.</summary>
public sealed class Reserve
{
    public required int Count { get; set; }

    /// <summary>When the last point came back, in milliseconds since 1970; 0 while nothing is missing.</summary>
    public long Since { get; set; }

    public void Add(long points) => Count = int.CreateSaturating(Count + points);

    public void Regenerate(long now, long interval, int cap)
    {
        // A clock that was set back must not hold the points back until it has caught up.
        if (Since == 0 || Since > now) Since = now;
        var points = Math.Min((now - Since) / interval, Math.Max(0, cap - Count));
        Add(points);
        Since = Count >= cap ? 0 : Since + points * interval;
    }

    public long Next(long now, long interval) => (Since == 0 ? now : Since) + interval;
}
