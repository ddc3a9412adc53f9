/*
 * Steps through a list of AniInfo records, with NextStep as the only way forward. Frame drives
 * moves and ends them by position, while FixedStep ends clips by time and repeats the shake of
 * either kind. When the list runs out, the owner is switched off.
 */
using System.Numerics;

namespace Veloria.Client;

public enum AniEnmu { AniEnmu_Move, AniEnmu_Ani }

/// <summary>One step of a <see cref="charactar_AniPlay"/>: a move along z, or a clip for some fixed steps.</summary>
[LayoutRecord]
public sealed class AniInfo
{
    public int time;
    public string aniName = "";
    public Vector3 startPos, endPos, StartRota = new(0, 0, -15), ChangeRota;
    public float RotaSpeed = 1, speed;
    public bool bCurve;
    public AnimationCurve MoveCurve = AnimationCurve.Zero;
    public float CurveRunTime;
    public AniEnmu aniType;
    public float aniSpeed = 1;
    public AnimationClip? ShakeAni;
    public int ShakeTime;
}

/// <summary>Leads a model through a sequence of moves and clips, with shakes, and then switches its own object off.</summary>
public sealed class charactar_AniPlay : FxScript
{
    public Animation? Ani;
    public List<AniInfo> PlayAni = [];

    int state = -1;
    AniInfo? nowPlay;
    StepCounter startTime, ShakeAddTime;
    Animation? rig;

    protected override void FirstFrame()
    {
        rig = CameraRig.Find();
        NextStep();
    }

    void NextStep()
    {
        // The index starts at -1, so the first call takes entry 0; past the end the result is
        // null.
        nowPlay = PlayAni.ElementAtOrDefault(++state);
        if (nowPlay == null)
        {
            Owner.Active = false;
            return;
        }
        startTime = ShakeAddTime = default;
        Ani?.SetSpeed(nowPlay.aniName, nowPlay.aniSpeed);
        Ani?.Play(nowPlay.aniName);
        if (nowPlay.aniType == AniEnmu.AniEnmu_Move) Owner.Position = nowPlay.startPos;
        Ani?.Owner.Rotation = nowPlay.StartRota;
    }

    protected override void Frame()
    {
        if (nowPlay is not { aniType: AniEnmu.AniEnmu_Move } move) return;
        // The curve scales the speed, not the position: a value of 0.5 halves it. Its clock is
        // kept in the record itself.
        var factor = move.bCurve ? move.MoveCurve.Evaluate(move.CurveRunTime += Time.Delta) : 1;
        Owner.MoveOwn(Vector3.UnitZ * (factor * move.speed * Time.Delta));
        Ani?.Owner.TurnWorld(move.ChangeRota * (move.RotaSpeed * Time.Delta));
        // The end counts only in the direction of travel: from z 0 to 50, the move ends above 50.
        if (move.startPos.Z < move.endPos.Z ? Owner.Position.Z > move.endPos.Z : Owner.Position.Z < move.endPos.Z) NextStep();
    }

    protected override void FixedStep()
    {
        if (nowPlay is { aniType: AniEnmu.AniEnmu_Ani } && startTime.Exceeds(nowPlay.time)) NextStep();
        // NextStep may just have replaced or cleared nowPlay, so it is matched afresh here.
        if (nowPlay is { ShakeAni: { } shake } && ShakeAddTime.Exceeds(nowPlay.ShakeTime)) CameraRig.Shake(rig, shake);
    }
}
