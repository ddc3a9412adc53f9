namespace Veloria.Engine;

/// <summary>Turns wheel movement into single pages. A touchpad sends many small parts of a notch, and a flick many notches.</summary>
public struct WheelPages
{
    const double Pause = 0.25;

    float turned;
    double next;

    /// <summary>1 for the next page, -1 for the one before, 0 to stay.</summary>
    public int Turn(float notches)
    {
        var now = World.Current.Time.Real;
        if (now < next) return 0;
        turned += notches;
        if (MathF.Abs(turned) < 1) return 0;
        var page = MathF.Sign(turned);
        turned = 0;
        next = now + Pause;
        return page;
    }
}
