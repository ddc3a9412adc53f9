using System.Numerics;

namespace Veloria.Engine;

// Moves in real time: lists scroll while the game stands still.
partial class UIDraggablePanel
{
    const float Friction = 5, Strength = 13, FadeIn = 6, Slowest = 10;

    /// <summary>How fast the bars fade away, in opacity a second.</summary>
    public float DelteSpeed = 3;

    /// <summary>Seconds for which the bars stay after the last touch.</summary>
    public float DelteTime = 3;

    /// <summary>Seconds since the last touch.</summary>
    public float startDelte;

    Vector3 speed, dragged;
    bool returning;

    /// <summary>Hides both bars; with <see cref="ShowCondition.WhenDragging"/> until the next touch.</summary>
    public void CloseScrollBar()
    {
        if (verticalScrollBar != null) verticalScrollBar.alpha = 0;
        if (horizontalScrollBar != null) horizontalScrollBar.alpha = 0;
        startDelte = DelteTime;
    }

    public void StopSpring()
    {
        speed = dragged = default;
        returning = false;
    }

    public void OnPress(bool down)
    {
        if (down)
        {
            if (!Enabled) return;
            StopSpring();
            Measure();
        }
        else if (touched && CanMove)
        {
            // The pressed cell still has another size, so the measure from the press holds unless cells have come or gone since.
            if (seenOrder != World.OrderVersion) Measure();
            returning = Overshoot() != default;
        }
        touched = down;
    }

    public void OnDrag(Vector2 by)
    {
        if (!touched || !Enabled || !Matrix4x4.Invert(Owner.Matrix, out var back)) return;
        var own = Vector3.TransformNormal(new(by, 0), back);
        own = new(shouldMoveHorizontally ? own.X : 0, shouldMoveVertically ? own.Y : 0, 0);
        // Past its ends the content follows half as far.
        var over = Overshoot();
        if (over.X * own.X < 0) own.X /= 2;
        if (over.Y * own.Y < 0) own.Y /= 2;
        dragged += own;
        MoveContent(own);
        ShowOnBars();
    }

    public bool Wheel(float notches)
    {
        Measure();
        if (!CanMove) return false;
        StopSpring();
        var way = notches * IWheelTarget.Notch;
        MoveContent(shouldMoveVertically ? new(0, way, 0) : new(-way, 0, 0));
        PullBack();
        startDelte = 0;
        return true;
    }

    protected internal override void FirstFrame()
    {
        if (showScrollBars != ShowCondition.OnlyIfNeeded || (horizontalScrollBar == null && verticalScrollBar == null)) return;
        // A bar that isn't needed doesn't show even once.
        UpdateBars();
        Fade(seconds: 1);
    }

    protected internal override void AfterFrame()
    {
        var seconds = Time.RealDelta;
        if (seconds <= 0) return;
        if (touched)
        {
            speed = Vector3.Lerp(speed, dragged / seconds, 1 - MathF.Exp(-20 * seconds));
            dragged = default;
        }
        else if (speed != default || returning) Glide(seconds);
        if (horizontalScrollBar == null && verticalScrollBar == null) return;
        if (seenOrder != World.OrderVersion) UpdateBars();
        Fade(seconds);
    }

    void Glide(float seconds)
    {
        var by = speed * seconds;
        speed *= MathF.Exp(-Friction * seconds);
        var over = Overshoot();
        if (over.X != 0) (by.X, speed.X) = (Back(over.X), 0);
        if (over.Y != 0) (by.Y, speed.Y) = (Back(over.Y), 0);
        returning = over != default;
        if (speed.Length() < Slowest) speed = default;
        MoveContent(by);
        ShowOnBars();

        float Back(float way) => MathF.Abs(way) < 0.5f ? way : way * (1 - MathF.Exp(-Strength * seconds));
    }

    void Fade(float seconds)
    {
        if (showScrollBars == ShowCondition.Always) return;
        var wanted = true;
        if (showScrollBars == ShowCondition.WhenDragging)
        {
            startDelte = touched ? 0 : startDelte + seconds;
            wanted = startDelte < DelteTime;
        }
        Fade(verticalScrollBar, wanted && shouldMoveVertically, seconds);
        Fade(horizontalScrollBar, wanted && shouldMoveHorizontally, seconds);
    }

    void Fade(UIScrollBar? bar, bool wanted, float seconds)
    {
        if (bar == null) return;
        var old = bar.alpha;
        var alpha = Math.Clamp(old + (wanted ? FadeIn : -DelteSpeed) * seconds, 0, 1);
        if (alpha != old) bar.alpha = alpha;
    }
}
