using System.Numerics;

namespace Veloria.Client;

/// <summary>Blows groups of spinning pieces from spawn points to end points, where they vanish.</summary>
public sealed class blowInTheWind : FxScript
{
    const int FirstGroup = 3;
    const float ArrivalDistance = 50;

    /// <param name="LerpSpeed">The part of the remaining way that it covers in a frame.</param>
    /// <param name="RotaSpeed">Degrees a frame.</param>
    readonly record struct blowInfo(SceneObject MoveObj, float LerpSpeed, float RotaSpeed, Vector3 TargetPos);

    /// <summary>Each is both a template and a spawn point.</summary>
    public SceneObject[] FlyingObject = [];
    public SceneObject[] EndPosObject = [];
    [FromLayout] float sizeMax = 0.5f, sizeMin = 1.5f, moveSpeedMax = 10, moveSpeedMin = 1;
    [FromLayout] int rotaSpeedMax = 5, rotaSpeedMin = -5;
    public int sumAppearMax = 6, sumAppearMin = 3;

    /// <summary>Seconds for which groups appear, and between them.</summary>
    public float timeUltra = 1, AddTime = 1;

    readonly List<blowInfo> Movelist = [];
    float StartTime, StartAddTime;

    protected override void FirstFrame() => Launch(FirstGroup);

    void Launch(int count)
    {
        if (FlyingObject.Length == 0 || EndPosObject.Length == 0) return;
        for (var i = 0; i < count; i++)
        {
            var piece = Spawn(Pick(FlyingObject), Owner);
            piece.WorldPosition = Pick(FlyingObject).WorldPosition;
            var target = Pick(EndPosObject).WorldPosition;
            Movelist.Add(new(piece, Math.Clamp(Chance.Range(moveSpeedMin, moveSpeedMax), 0, 1), Chance.Range(rotaSpeedMin, rotaSpeedMax), target));
            piece.Scale = new(Chance.Range(sizeMin, sizeMax));
        }
    }

    protected override void Frame()
    {
        foreach (var (piece, share, turn, target) in Movelist)
        {
            if (!piece.Active) continue;
            piece.WorldPosition = Vector3.Lerp(piece.WorldPosition, target, share);
            piece.TurnWorld(Vector3.UnitX * turn);
            if (Vector3.Distance(piece.WorldPosition, target) < ArrivalDistance) piece.Active = false;
        }
        if (StartAddTime >= timeUltra) return;
        StartAddTime += Time.Delta;
        if ((StartTime += Time.Delta) <= AddTime) return;
        StartTime = 0;
        Launch(Chance.Range(sumAppearMax, sumAppearMin));
    }
}
