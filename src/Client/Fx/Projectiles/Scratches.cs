using System.Numerics;

namespace Veloria.Client;

/// <summary>Strews copies of a scratch, each with a trail of another length, width and colour.</summary>
public sealed class cat_grabs : FxScript
{
    [FromLayout] SceneObject? GrabObject, Root;

    /// <summary>The property of the trail's material that takes one of the colours.</summary>
    [FromLayout] string ColorName = "";
    [FromLayout] Color[] Colors = [];
    [FromLayout] int Num = 1, trailStartWidthMax = 20, trailStartWidthMin = 50;
    [FromLayout] float Xfrom, Xto, Yfrom, Yto, Zfrom, Zto, trailTimeMax = 0.6f, trailTimeMin = 0.3f;

    protected override void FirstFrame()
    {
        if (GrabObject == null || Root == null) return;
        for (var i = 0; i < Num; i++)
        {
            var time = Chance.Range(trailTimeMax, trailTimeMin);
            var width = Chance.Range(trailStartWidthMax, trailStartWidthMin);
            var scratch = Spawn(GrabObject, Root, Draw(new(Xfrom, Yfrom, Zfrom), new(Xto, Yto, Zto)));
            if (scratch.Get<TrailRenderer>() is not { } trail) continue;
            trail.time = time;
            trail.startWidth = width;
            trail.endWidth = width / 2;
            if (Colors.Length > 0) CopyMaterial(trail)?.SetColor(ColorName, Pick(Colors));
        }
    }
}

/// <summary>Starts with given angles in the world.</summary>
public sealed class cat_grab_trim : FxScript
{
    [FromLayout] Vector3 Rota;

    protected override void FirstFrame() => Owner.WorldRotation = SceneObject.Turn(Rota);
}

/// <summary>Draws its line from just before its object upwards, with a random slant and width.</summary>
public sealed class catgrab_status : FxScript
{
    const float Nearer = 10;

    [FromLayout] int height, Zfrom, Zto, widthfrom, widthto;

    protected override void FirstFrame()
    {
        if (Get<LineRenderer>() is not { } line) return;
        var foot = Owner.WorldPosition + Vector3.UnitX * Nearer;
        line.Connect(foot, foot + new Vector3(0, height, Chance.Range(Zfrom, Zto)));
        line.startWidth = line.endWidth = Chance.Range(widthfrom, widthto);
    }
}
