namespace Veloria.Client;

/// <summary>
/// Times the points of one resource that come back by themselves. Counts change only when the server says so;
/// this tells when to ask it, and what a countdown shows. All times are milliseconds.
/// </summary>
public sealed class Regeneration(int type)
{
    const int Minute = 60_000;

    /// <summary>Fixed steps until a point that nobody has answered for is asked for again.</summary>
    const int Patience = 100;

    bool asked;
    int waited;

    /// <summary>When the next point is due, by the server's clock; 0 before the first answer.</summary>
    public long NextTime { get; private set; }

    /// <summary>Time from one point to the next.</summary>
    public long GapTime { get; private set; }

    /// <summary>The same in whole minutes.</summary>
    public int StepMinutes { get; private set; }

    /// <summary>Time left until the next point.</summary>
    public long RenewNext { get; private set; }

    /// <summary>Time left until nothing is missing.</summary>
    public long RenewAll { get; private set; }

    /// <summary>Once a fixed step.</summary>
    /// <param name="missing">Points up to the cap. With none missing, the countdowns keep their last values.</param>
    public void Step(long now, int missing)
    {
        if (missing <= 0)
        {
            // The time to the next point begins anew with the first one that is spent: that is when to ask for it.
            NextTime = Math.Min(NextTime, now);
            return;
        }
        Count(now, missing);
        if (NextTime <= 0 || now < NextTime) return;
        if (asked && ++waited < Patience) return;
        if (asked) waited = 0;
        asked = true;
        TcpSendBuf.Instance.AddPointRequest(type, 0);
    }

    public void Take(PBAddPointResponse reply, long now, int missing)
    {
        // When this machine's clock is ahead of the server's, the answer names the same point again. Then asked stays set, or each answer
        // would lead to the next request.
        asked &= reply.nextTime == NextTime;
        NextTime = reply.nextTime;
        GapTime = reply.interval;
        StepMinutes = (int)(reply.interval / Minute);
        Count(now, missing);
    }

    void Count(long now, int missing)
    {
        RenewNext = NextTime - now;
        RenewAll = RenewNext + (long)StepMinutes * (missing - 1) * Minute;
    }
}
