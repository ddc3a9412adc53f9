/*
 * Switches a rotation tween on and off by counting fixed steps in one counter, which serves both
 * the gap and the shake. Rest ends a shake and straightens the object.
 */
namespace Veloria.Client;

/// <summary>Rattles a reward box or a marker now and then, from <see cref="Play"/> until <see cref="Stop"/>.</summary>
public sealed class Shake : FxScript
{
    public TweenRotation? starBoxShakeTween;
    [FromLayout] int ShakeGapFrame = 100, ShakeFrame = 5;

    int fixedFrame;
    bool needShake, isShaking;

    public void Play()
    {
        fixedFrame = 0;
        needShake = true;
        isShaking = false;
    }

    public void Stop()
    {
        needShake = false;
        Rest();
    }

    void Rest()
    {
        fixedFrame = 0;
        isShaking = false;
        starBoxShakeTween?.Enabled = false;
        starBoxShakeTween?.Owner.Rotation = default;
    }

    protected override void FixedStep()
    {
        if (!needShake) return;
        // With 100 and 5, a shake starts on step 101 and rests 6 steps later. ShakeFrame must stay
        // below ShakeGapFrame, or this reset keeps the shake from ending.
        if (++fixedFrame > ShakeGapFrame)
        {
            fixedFrame = 0;
            isShaking = true;
            starBoxShakeTween?.Enabled = true;
        }
        if (isShaking && fixedFrame > ShakeFrame) Rest();
    }
}
