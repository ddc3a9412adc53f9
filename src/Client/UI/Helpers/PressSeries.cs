using System.Numerics;

namespace Veloria.Client;

/// <summary>For dialogs that take something: a series of quick presses on what lies below agrees to nothing, however long it goes on.</summary>
sealed class PressSeries
{
    /// <summary>Fixed steps after which a press no longer belongs to a series.</summary>
    const int Rest = 8;

    readonly PointerEvents pointer = World.Current.Service<PointerEvents>();
    Vector2 place;
    long opened;

    static long Now => World.Current.Time.RealSteps;

    /// <summary>The press that is being answered was meant for what lay there before.</summary>
    public bool GoesOn => Math.Min(pointer.Pace, Now - opened) < Rest && Vector2.Distance(pointer.Position, place) < PointerEvents.Drift;

    /// <summary>The dialog has opened.</summary>
    public void NoteOpening() => (place, opened) = (pointer.Position, Now);
}
