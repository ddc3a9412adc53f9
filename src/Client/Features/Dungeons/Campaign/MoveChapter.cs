using System.Numerics;

namespace Veloria.Client;

/// <summary>Pages the campaign map by a wipe or by the wheel.</summary>
public sealed class MoveChapter : Component, IWheelTarget
{
    readonly Swipe swipe = new(far: 100);
    WheelPages wheel;

    public void OnPress(bool down)
    {
        if (down) swipe.Press();
        else Turn(swipe.Release());
    }

    public void OnDrag(Vector2 by) => swipe.Drag(by);

    public bool Wheel(float notches)
    {
        Turn(wheel.Turn(notches));
        return true;
    }

    static void Turn(int pages)
    {
        if (pages != 0) DungeonMapUI.Opened?.ChapterChange(pages > 0);
    }
}
