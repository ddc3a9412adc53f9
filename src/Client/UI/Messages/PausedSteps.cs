namespace Veloria.Client;

/// <summary>The fixed steps of a message that goes on in real time while a paused fight has none.</summary>
struct PausedSteps
{
    float owed;

    /// <summary>To be asked every frame; 0 while game time runs.</summary>
    public int Due(Time time)
    {
        owed = time.Scale == 0 ? owed + time.RealDelta : 0;
        var due = (int)(owed / Time.Step);
        owed -= due * Time.Step;
        return due;
    }
}
