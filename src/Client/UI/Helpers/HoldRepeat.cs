namespace Veloria.Client;

/// <summary>
/// A button that goes on while it is held. The window tells of press and release and steps it with its own fixed steps;
/// it also lets go when it closes, since the release may then come too late.
/// </summary>
/// <param name="first">The step on which it repeats for the first time.</param>
/// <param name="every">Steps from one repetition to the next.</param>
public sealed class HoldRepeat(int first, int every = 1)
{
    Action<int>? action;
    int held, next;

    public bool Held => action != null;

    /// <param name="action">Gets the number of steps for which the button has been held, so that it can count faster after a while.</param>
    /// <param name="atOnce">The press itself counts too.</param>
    public void Press(Action<int> action, bool atOnce = true)
    {
        this.action = action;
        held = 0;
        next = first;
        if (atOnce) action(0);
    }

    /// <summary>Answers whether the press was too short for any repetition.</summary>
    public bool Release()
    {
        var brief = action != null && held < first;
        action = null;
        return brief;
    }

    /// <summary>Waits some steps more, so that the player can see what has happened.</summary>
    public void Pause(int steps) => next = held + steps;

    public void Step()
    {
        if (action == null || ++held < next) return;
        next = held + every;
        action(held);
    }
}
