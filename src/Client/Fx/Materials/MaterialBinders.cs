using System.Numerics;

namespace Veloria.Client;

/// <summary>Copies values that the object's clips have moved into a private copy of a material, in every frame.</summary>
/// <typeparam name="TRenderer">The kind of renderer that it looks for on its own object.</typeparam>
public abstract class MaterialBinder<TRenderer> : FxScript where TRenderer : Visual
{
    public Color color1;
    [FromLayout] protected Color color2;

    /// <summary>The properties that take the values; an empty name writes nothing.</summary>
    public string color1Name = "";
    [FromLayout] protected string color2Name = "";
    [FromLayout] string floatName = "";
    [FromLayout] float MateFloat;

    /// <summary>The material to copy; unless set, the renderer's own.</summary>
    [FromLayout] Material? Mater;

    TRenderer? mesh;
    Material? CopyMater;

    protected virtual void SetUp(Material copy) { }

    protected virtual void Write(Material copy)
    {
        if (color1Name != "") copy.SetColor(color1Name, color1);
        if (color2Name != "") copy.SetColor(color2Name, color2);
        if (floatName != "") copy.SetFloat(floatName, MateFloat);
    }

    protected override void FirstFrame()
    {
        mesh = Get<TRenderer>();
        Mater ??= mesh?.CommonMaterial;
        mesh?.CommonMaterial = Mater;
        CopyMater = CopyMaterial(mesh);
        if (CopyMater != null) SetUp(CopyMater);
    }

    protected override void AfterFrame()
    {
        if (CopyMater == null) return;
        Write(CopyMater);
        mesh!.CommonMaterial = CopyMater;
    }
}

/// <summary>Starts from the colours of the material.</summary>
public abstract class ColorBinder<TRenderer> : MaterialBinder<TRenderer> where TRenderer : Visual
{
    protected ColorBinder() => color1 = color2 = Color.White;

    protected override void SetUp(Material copy)
    {
        if (color1Name != "") color1 = copy.GetColor(color1Name);
        if (color2Name != "") color2 = copy.GetColor(color2Name);
    }
}

public sealed class Animation_Color : ColorBinder<Visual>, IReusableScript;
public sealed class Animation_Color_skined : ColorBinder<SkinnedMeshRenderer>;
public sealed class Animation_ColorTrail : ColorBinder<TrailRenderer>, IReusableScript;

/// <summary>Also takes one of several pictures.</summary>
public sealed class Animation_ColorChangeTex : ColorBinder<Visual>
{
    [FromLayout] Texture[] texs = [];

    protected override void SetUp(Material copy)
    {
        base.SetUp(copy);
        if (texs.Length > 0) copy.MainTexture = Pick(texs);
    }
}

/// <summary>Also shows a random cell of its sheet.</summary>
public abstract class CellColorBinder<TRenderer> : ColorBinder<TRenderer> where TRenderer : Visual
{
    [FromLayout] int U_sum = 1, v_sum = 1;

    protected override void SetUp(Material copy)
    {
        base.SetUp(copy);
        new CellSheet(copy, U_sum, v_sum).ShowAnyButFirst(Chance);
    }
}

public sealed class Animation_ColorRandUV : CellColorBinder<Visual>, IReusableScript;
public sealed class Animation_ColorRandUV_trailRender : CellColorBinder<TrailRenderer>;

/// <summary>Also writes offset and tiling of the picture <see cref="UVName"/>.</summary>
public abstract class UVBinder<TRenderer> : MaterialBinder<TRenderer> where TRenderer : Visual
{
    public Vector2 UVOffect;
    [FromLayout] Vector2 UVTiliing = Vector2.One;
    public string UVName = "";

    protected override void Write(Material copy)
    {
        if (UVName != "") copy.SetTiling(UVName, new(UVTiliing, UVOffect.X, UVOffect.Y));
        base.Write(copy);
    }
}

public sealed class Animation_UV : UVBinder<Visual>;
public sealed class Animation_UV_lineRender : UVBinder<LineRenderer>;
public sealed class Animation_UV_skined : UVBinder<SkinnedMeshRenderer>;
public sealed class Animation_UV_trailRender : UVBinder<TrailRenderer>, IReusableScript;
