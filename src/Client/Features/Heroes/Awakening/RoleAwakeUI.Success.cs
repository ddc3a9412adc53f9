using System.Numerics;

namespace Veloria.Client;

// What was spent flies to the hero, a light flashes, and the hero cheers.
partial class RoleAwakeUI
{
    const int FlashSteps = 35;

    [FromLayout] SceneObject leftInfoObj = null!, exitAwakeAni = null!, whiteLight = null!, flyTarget = null!;
    [FromLayout] Vector3 flyTargetPostion;
    [FromLayout] float flyTime = 5;
    [FromLayout] int flyGapFrame = 10;

    readonly List<SceneObject> flyObjList = [];
    bool awakeSucess;
    int playtime;

    public void ReceiveAwakeResponse(int hid)
    {
        foreach (var cell in expendPropGrid.Owner.AllBelow<ItemBase>())
        {
            var copy = cell.Owner.Copy(flyTarget);
            copy.WorldPosition = cell.Owner.WorldPosition;
            flyObjList.Add(copy);
        }
        leftInfoObj.Active = false;
        exitAwakeAni.Active = true;
        awakeSucess = true;
        playtime = 0;
        AwakeSuccedAni(0);
    }

    void AwakeSuccedAni(int idx)
    {
        if (idx >= flyObjList.Count) return;
        TweenPosition.Begin(flyObjList[idx], flyTime, flyTargetPostion);
        TweenScale.Begin(flyObjList[idx], flyTime, Vector3.Zero);
    }

    protected override void FixedStep()
    {
        if (!awakeSucess) return;
        var flash = Math.Max(flyObjList.Count, 1) * flyGapFrame;
        if (++playtime % flyGapFrame == 0) AwakeSuccedAni(playtime / flyGapFrame);
        if (playtime == flash)
        {
            whiteLight.Active = true;
            foreach (var tween in whiteLight.AllBelow<Tween>()) tween.Replay();
        }
        if (playtime < flash + FlashSteps) return;
        showModel.PlayAniByName("cheer00", bStand: true);
        ResetFlyAniGo();
    }

    void ResetFlyAniGo()
    {
        foreach (var copy in flyObjList) copy.Destroy();
        flyObjList.Clear();
        leftInfoObj.Active = true;
        exitAwakeAni.Active = false;
        whiteLight.Active = false;
        awakeSucess = false;
        SetAwakeInfo();
    }
}
