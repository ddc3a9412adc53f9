using System.Numerics;

namespace Veloria.Engine;

/// <summary>
/// Holds off presses that were meant for what lay there before: the second half of a double click, a row that has just moved up, a
/// window that has opened under the pointer. Where something has changed, a press counts only on a button that has stood there for a
/// moment, or that stood there already when the pointer last pressed: so a series is as fast as the finger. Nothing is held off
/// where the pointer has come since.
/// </summary>
sealed class PressGuard(PointerEvents pointer)
{
    /// <summary>Fixed steps: less than it takes to see something new and to press it.</summary>
    public const int Moment = 6;

    /// <summary>How far a change reaches. A hand that clicks twice drifts, and all rows of a list move up together.</summary>
    const float Reach = 100;

    /// <summary>Buttons around the last press, as they stood before it.</summary>
    readonly List<Command> familiar = [];

    // Far off the screen, so that the first look only takes note.
    Vector2 place = new(1e6f), changedAt;
    Command current, pressed;
    long changed = -Moment;

    static long Now => World.Current.Time.RealSteps;

    bool IsCalm => Now - changed >= Moment;

    /// <summary>Notes what has changed under the pointer since the last look.</summary>
    public void Look()
    {
        var found = pointer.Find(place);
        // Behind it everything waits as it was.
        if (found?.GetAbove<IWaitingCover>() != null) return;
        var now = new Command(found, current);
        if (now.Id != current.Id && !now.HasScrolledHere(current)) (changed, changedAt) = (Now, place);
        current = now;
        if (place == pointer.Position) return;
        place = pointer.Position;
        if (!IsReached(place)) changed = Now - Moment;
        current = new(pointer.Find(place));
    }

    /// <summary>Whether a press at this place would count.</summary>
    public bool Allows(Vector2 at)
    {
        Look();
        if (IsCalm || !IsReached(at)) return true;
        var command = new Command(pointer.Find(at));
        return command.Id == 0 || command.LeadsBack && pressed.LeadsBack || familiar.Exists(command.IsSame);
    }

    /// <summary>Hears of a press that counts, before it is answered.</summary>
    public void NotePress(SceneObject? target)
    {
        pressed = new(target);
        var isCalm = IsCalm;
        if (isCalm) familiar.Clear();
        foreach (var box in pointer.Boxes)
        {
            var centre = pointer.PlaceOf(box.Owner.ToWorld(box.centre));
            // In a quick series, what lies beyond the last change has stood there all the while.
            if (Vector2.Distance(centre, place) > 2 * Reach || !isCalm && IsReached(centre) || pointer.Find(centre) != box.Owner) continue;
            familiar.Add(new(box.Owner));
        }
        if (isCalm) familiar.Add(pressed);
    }

    /// <summary>The button that was pressed last has done what it said, and says something else now.</summary>
    public void ForgetPressed()
    {
        familiar.RemoveAll(pressed.IsSame);
        current = new() { Id = -1 };
    }

    bool IsReached(Vector2 at) => Vector2.Distance(at, changedAt) <= Reach;

    /// <summary>What a press on an object means, as far as the names on the way to it say.</summary>
    readonly struct Command
    {
        /// <summary>Buttons pulse and grow under a finger.</summary>
        const float Drift = 10;

        readonly SceneObject? thing;
        readonly int meaning;
        readonly UIPanel? panel;
        readonly Vector3 at, panelAt;

        /// <param name="before">What lay there until now: a gap between two rows still belongs to their list.</param>
        public Command(SceneObject? found, Command before = default)
        {
            if (found?.Get<MobUIClickButton>() == null && found?.Get<ButtonMessage>() == null && found?.Get<ClickListener>() == null)
            {
                if (before.panel is { Alive: true }) (thing, meaning, panel, panelAt) = (before.thing, before.meaning, before.panel, before.panel.Owner.WorldPosition);
                return;
            }
            (thing, at) = (found, found.WorldPosition);
            panel = found.GetAbove<UIPanel>();
            panelAt = panel?.Owner.WorldPosition ?? default;
            LeadsBack = found.Get<KeyFinger>() is { keys: [Key.Escape] };
            var names = new HashCode();
            for (var above = found; above != null; above = above.Parent)
            {
                names.Add(above.Name);
                // A window that opens again may show something else.
                if (above.Get<ITouchGate>() != null) names.Add(above.Hidings);
            }
            Id = meaning = names.ToHashCode();
        }

        /// <summary>0 for what answers no press.</summary>
        public int Id { get; init; }

        /// <summary>Closes a window and does nothing else: a chain of them closes as fast as one can press.</summary>
        public bool LeadsBack { get; }

        /// <summary>The same button in the same place, or one that has taken its place under the same name.</summary>
        public bool IsSame(Command other) => Id == other.Id && Vector3.Distance(at, other.at) <= Drift;

        /// <summary>The player has scrolled the list, or it still glides. What lay there still means the same, wherever it is.</summary>
        public bool HasScrolledHere(Command before) =>
            panel != null && before is { thing: { Alive: true } thing } && before.panel == panel && before.panelAt != panelAt
            && new Command(thing).Id == before.meaning;
    }
}

/// <summary>On a window that covers everything while an answer is on its way, mostly unseen.</summary>
public interface IWaitingCover;

/// <summary>On a button that can be pressed through the <see cref="IWaitingCover"/>, since its press asks the server for nothing.</summary>
public sealed class PressedWhileWaiting : Component;
