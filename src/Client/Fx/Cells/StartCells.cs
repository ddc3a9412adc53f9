using System.Numerics;

namespace Veloria.Client;

/// <summary>Shows a random cell, chosen once.</summary>
public abstract class StartCell<TRenderer> : FxScript where TRenderer : Visual
{
    [FromLayout] int UCount = 1, VCount = 1;

    protected override void FirstFrame()
    {
        if (Get<TRenderer>()?.OwnMaterial is { } meta) new CellSheet(meta, UCount, VCount).ShowAny(Chance);
    }
}

public sealed class random_uv : StartCell<Visual>, IReusableScript;
public sealed class random_uv_Particle : StartCell<ParticleSystem>, IReusableScript;

/// <summary>Shows a random cell outside the first column and row, chosen once.</summary>
public abstract class StartInnerCell<TRenderer> : FxScript where TRenderer : Visual
{
    [FromLayout] int U_sum = 1;
    public int v_sum = 1;

    protected override void FirstFrame()
    {
        if (Get<TRenderer>()?.OwnMaterial is { } meta) new CellSheet(meta, U_sum, v_sum).ShowAnyButFirst(Chance);
    }
}

public sealed class random_xXx_uv : StartInnerCell<Visual>;
public sealed class random_xXx_uv_trailRender : StartInnerCell<TrailRenderer>;

/// <summary>Deals the rows of a sheet to several renderers, none twice.</summary>
public sealed class random_words_1 : FxScript
{
    [FromLayout] int UCount = 1;
    public int VCount = 1;
    public Visual[] meshs = [];

    protected override void FirstFrame()
    {
        var rows = Enumerable.Range(0, VCount).ToList();
        foreach (var mesh in meshs)
        {
            if (mesh.OwnMaterial is not { } material) continue;
            var sheet = new CellSheet(material, UCount, VCount);
            if (rows.Count > 0) sheet.Show(0, Take(rows));
        }
    }
}

/// <summary>A column of signs that changes now and then while it runs once from the top of its sheet to the bottom.</summary>
public sealed class WordsChangeBar : FxScript
{
    const float ColumnStep = 0.05f;

    [FromLayout] int UCount = 1, URandTime = 20, VRandTime = 20;
    [FromLayout] float AddSpeed = 0.05f;

    StepCounter UStartTime, VStartTime;
    Material? mater;
    Vector2 UVOffset;

    float DrawColumn() => Chance.Range(0, UCount) * ColumnStep;

    protected override void FirstFrame()
    {
        mater = CopyMaterial(Get<Visual>());
        UVOffset = new(DrawColumn(), 1);
        mater?.SetTiling(Material.Main, new(1f / UCount, 1, UVOffset.X, UVOffset.Y));
    }

    protected override void FixedStep()
    {
        if (UStartTime.Reaches(URandTime)) UVOffset.X = DrawColumn();
        if (VStartTime.Reaches(VRandTime)) UVOffset.Y = MathF.Max(UVOffset.Y - AddSpeed, 0);
        mater?.SetOffset(Material.Main, UVOffset);
    }
}
