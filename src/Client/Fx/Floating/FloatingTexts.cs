using System.Numerics;

namespace Veloria.Client;

/// <summary>Lets a damage number rise faster and faster and fade within a second; its maker removes it.</summary>
public sealed class FontMove : Component
{
    const float Acceleration = 300;

    UILabel? mLab;
    UISprite? mSpr;
    float mAlpha, speed;

    protected override void Created()
    {
        mLab = Owner.GetBelow<UILabel>();
        mSpr = Owner.GetBelow<UISprite>();
        Restart();
    }

    /// <summary>Starts at rest, a little above or below its place, so that numbers of one point don't cover each other.</summary>
    public void Restart()
    {
        mAlpha = 1;
        speed = 0;
        Rise(World.Looks.Range(-35, 10));
    }

    protected override void Frame()
    {
        speed += Acceleration * Time.Delta;
        mAlpha -= Time.Delta;
        Rise(speed * Time.Delta);
    }

    void Rise(float by)
    {
        Owner.MoveOwn(new(0, by, 0));
        mLab?.alpha = mAlpha;
        mSpr?.alpha = mAlpha;
    }
}

/// <summary>A level text that rises evenly and fades within a second.</summary>
public sealed class LeveupMove : Component
{
    [FromLayout] float movespeed = 200, liveTime = 2;

    UILabel? mLab;
    float mAlpha = 1;
    Vector3 initPostion;

    protected override void Created() => mLab = Owner.GetBelow<UILabel>();

    protected override void FirstFrame() => initPostion = Owner.WorldPosition;

    public void PlayFx(string text)
    {
        mLab?.text = text;
        Owner.Destroy(liveTime);
    }

    public void Reset() => (mAlpha, Owner.WorldPosition) = (1, initPostion);

    protected override void Frame()
    {
        Owner.MoveOwn(new(0, movespeed * Time.Delta, 0));
        mAlpha -= Time.Delta;
        mLab?.alpha = mAlpha;
    }
}

/// <summary>Makes a flash flicker: every few steps it jumps to another turn and size.</summary>
public sealed class LVLUP_Item_flash : Component
{
    const int ZFrom = 0, ZTo = 360;

    [FromLayout] int RandTime = 2;
    [FromLayout] float sizeChangeRangeFrom = 1, sizeChangeRangeTo = 1;

    Vector3 oldSize;
    int startTime;

    protected override void FirstFrame() => oldSize = Owner.Scale;

    protected override void FixedStep()
    {
        if (++startTime < RandTime) return;
        startTime = 0;
        Owner.WorldRotation = SceneObject.Turn(new(0, 0, World.Looks.Range(ZFrom, ZTo)));
        Owner.Scale = oldSize * World.Looks.Range(sizeChangeRangeFrom, sizeChangeRangeTo);
    }
}
