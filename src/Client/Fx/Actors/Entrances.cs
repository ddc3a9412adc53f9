using System.Numerics;

namespace Veloria.Client;

/// <summary>Plays clips at given fixed steps, which count from its start and must rise.</summary>
public sealed class DrakmorBorn : FxScript
{
    public Animation? ani;
    public int[] PlayTime = [];
    public string[] PlayAni = [];

    int startTime, playCount;

    protected override void FixedStep()
    {
        if (playCount >= PlayTime.Length || ++startTime != PlayTime[playCount]) return;
        if (playCount < PlayAni.Length) ani?.Play(PlayAni[playCount]);
        playCount++;
    }
}

/// <summary>Lets stones slide into one of several arrangements and then vanish.</summary>
public sealed class StoneMove : FxScript
{
    /// <summary>Each has one child for each stone.</summary>
    [FromLayout] SceneObject[] StonePos = [];
    public SceneObject? StoneObj;

    /// <summary>The part of the remaining way that a stone covers in a frame.</summary>
    [FromLayout] float MoveSpeed = 0.1f;
    public int stoneclose = 60;

    SceneObject? Selpos;
    int time;

    protected override void FirstFrame() => Selpos = StonePos.Length > 0 ? Pick(StonePos) : null;

    protected override void Frame()
    {
        if (Selpos == null || StoneObj == null) return;
        for (var i = 0; i < Math.Min(Selpos.Children.Count, StoneObj.Children.Count); i++)
        {
            var stone = StoneObj.Children[i];
            stone.WorldPosition = Vector3.Lerp(stone.WorldPosition, Selpos.Children[i].WorldPosition, MoveSpeed);
        }
    }

    protected override void FixedStep()
    {
        if (++time > stoneclose) StoneObj?.Active = false;
    }
}
