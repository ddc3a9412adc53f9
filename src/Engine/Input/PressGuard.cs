using System.Numerics;

namespace Veloria.Engine;

/// <summary>
/// Holds off presses that were meant for what lay there before: the second half of a double click, a row that has just moved up, a
/// window that has opened under the pointer. Where something has changed, a press counts only on a command that has lain there for a
/// moment. The same command in the same place needs none, so that a series is as fast as the finger, nor does a place to which the
/// pointer has been moved since.
/// </summary>
sealed class PressGuard(PointerEvents pointer)
{
    /// <summary>Fixed steps: less than it takes to see something new and to press it.</summary>
    const int Moment = 7;

    /// <summary>How far a change reaches. A hand that clicks twice drifts, and all rows of a list move up together.</summary>
    const float Reach = 100;

    // Nowhere, so that the first look only takes note.
    Vector2 place = new(float.NaN), changedAt;
    Command lying, known;
    long changed = -Moment;

    static long Now => World.Current.Time.RealSteps;

    /// <summary>Notes what has changed under the pointer since the last look.</summary>
    public void Look()
    {
        var found = pointer.Find(place);
        // Behind it everything waits as it was.
        if (found?.GetAbove<IWaitingCover>() != null) return;
        var now = new Command(found);
        if (now.Way != lying.Way && !now.HasScrolledHere(lying)) (changed, changedAt) = (Now, place);
        lying = now;
        if (place != pointer.Position)
        {
            place = pointer.Position;
            if (!IsReached(place)) changed = Now - Moment;
            lying = new(pointer.Find(place));
        }
        // What is covered for a while and comes back is still known.
        if (Now - changed >= Moment && lying.Way != 0) known = lying;
    }

    /// <summary>Whether a press at this place would count.</summary>
    public bool Allows(Vector2 at)
    {
        Look();
        if (Now - changed >= Moment || !IsReached(at)) return true;
        var pressed = new Command(pointer.Find(at));
        return pressed.Way == 0 || pressed.Way == known.Way || pressed.LeadsBack && known.LeadsBack;
    }

    /// <summary>Whatever lies under the pointer means something else now.</summary>
    public void Forget() => lying = known = new() { Way = -1 };

    bool IsReached(Vector2 at) => Vector2.Distance(at, changedAt) <= Reach;

    /// <summary>What a press on an object means, as far as the names on the way to it say; 0 for what answers none.</summary>
    readonly struct Command
    {
        readonly SceneObject? thing;
        readonly UIPanel? panel;
        readonly Vector3 panelAt;

        public Command(SceneObject? found)
        {
            if (found == null || found.Get<MobUIClickButton>() == null && found.Get<ButtonMessage>() == null && found.Get<ClickListener>() == null) return;
            thing = found;
            panel = found.GetAbove<UIPanel>();
            panelAt = panel?.Owner.WorldPosition ?? default;
            LeadsBack = found.Get<KeyFinger>() is { keys: [Key.Escape] };
            var way = new HashCode();
            for (var at = found; at != null; at = at.Parent)
            {
                way.Add(at.Name);
                // A window that opens again may show something else.
                if (at.Get<ITouchGate>() != null) way.Add(at.Hidings);
            }
            Way = way.ToHashCode();
        }

        public int Way { get; init; }

        /// <summary>Closes a window and does nothing else: a chain of them closes as fast as one can press.</summary>
        public bool LeadsBack { get; }

        /// <summary>The player has scrolled the list, or it still glides.</summary>
        public bool HasScrolledHere(Command before) =>
            panel != null && before is { thing.Alive: true } && before.panel == panel && before.panelAt != panelAt;
    }
}

/// <summary>On a box that covers everything while an answer is on its way, and is hardly ever seen.</summary>
public interface IWaitingCover;
