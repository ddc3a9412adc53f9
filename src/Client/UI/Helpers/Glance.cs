namespace Veloria.Client;

/// <summary>
/// The moment for which a reward box, or results that a press has hurried, stay at least, so that the second half of a
/// double press doesn't close them unread.
/// </summary>
sealed class Glance
{
    const int Steps = 8;

    long begun = -Steps;

    static long Now => World.Current.Time.RealSteps;

    public bool IsOver => Now - begun >= Steps;

    public void Begin() => begun = Now;
}
