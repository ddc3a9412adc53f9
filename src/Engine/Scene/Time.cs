namespace Veloria.Engine;

/// <summary>The clocks of a world: game time follows <see cref="Scale"/>, real time never does.</summary>
public sealed class Time
{
    /// <summary>Length of a fixed step in game seconds.</summary>
    public const float Step = 0.05f;

    /// <summary>After a stall no more steps than this are made up for.</summary>
    const int MostSteps = 10;

    double owed;

    /// <summary>Speed of game time; 0 stands still.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>Game seconds since the last frame.</summary>
    public float Delta { get; private set; }

    /// <summary>Real seconds since the last frame.</summary>
    public float RealDelta { get; private set; }

    public double Game { get; private set; }
    public double Real { get; private set; }
    public long Frames { get; private set; }
    public long Steps { get; private set; }

    /// <summary>Fixed steps as the player's watch counts them: they go on while the game stands still.</summary>
    public long RealSteps => (long)(Real / Step + 1e-6);

    internal void Advance(float realSeconds)
    {
        RealDelta = realSeconds;
        Real += realSeconds;
        Delta = realSeconds * Scale;
        Game += Delta;
        owed = Math.Min(owed + Delta, MostSteps * (double)Step);
        Frames++;
    }

    // Asked again before every step, since a step may change the scale.
    internal bool TakeStep()
    {
        if (owed + 1e-6 < Step || Scale == 0) return false;
        owed -= Step;
        Steps++;
        return true;
    }
}
