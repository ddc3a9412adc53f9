namespace Veloria.Engine;

static class Pace
{
    /// <summary>
    /// The frame time for animations, capped: the frame that started an animation may have been slow, and the animation
    /// must not skip that time.
    /// </summary>
    public static float Of(Time time, bool real, bool starting)
    {
        var seconds = real ? time.RealDelta : time.Delta;
        return starting && time.RealDelta > Time.Step ? seconds * Time.Step / time.RealDelta : seconds;
    }
}
