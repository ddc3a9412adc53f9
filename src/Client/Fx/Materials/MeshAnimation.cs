namespace Veloria.Client;

/// <summary>Once asked to, writes the three colours of a model's material in every frame.</summary>
public sealed class MeshAnimation : FxScript
{
    [FromLayout] Color MainColor = Color.White, OutlineColor = Global.OutLineColor;
    public Color AddColor = Color.Black;
    [FromLayout] bool bChange;

    /// <summary>The material to copy; unless set, the renderer's own.</summary>
    [FromLayout] Material? Mater;

    Visual? mesh;
    Material? CopyMater;

    public bool Change { get => bChange; set => bChange = value; }

    public void ChangeColor() => bChange = true;

    protected override void FirstFrame()
    {
        mesh = Get<Visual>();
        CopyMater = (Mater ?? mesh?.CommonMaterial)?.Copy();
    }

    protected override void AfterFrame()
    {
        if (!bChange || mesh == null || CopyMater == null) return;
        CopyMater.SetColor("_Color", MainColor);
        CopyMater.SetColor("_OutlineColor", OutlineColor);
        CopyMater.SetColor("_AddedColor", AddColor);
        mesh.CommonMaterial = CopyMater;
    }
}
