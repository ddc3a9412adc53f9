namespace Veloria.Engine;

static class Pace
{
    /// <summary>
    /// Seconds by which a movement goes on in this frame. What made it start may have taken long; that is no part of the
    /// movement.
    /// </summary>
    public static float Of(Time time, bool real, bool starting)
    {
        var seconds = real ? time.RealDelta : time.Delta;
        return starting && time.RealDelta > Time.Step ? seconds * Time.Step / time.RealDelta : seconds;
    }
}
