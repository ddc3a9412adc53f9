namespace Veloria.Client;

/// <summary>Writes the colours that a clip animates into the material of the figure beside it.</summary>
public sealed class RoleAnimation : Component
{
    [FromLayout] Color MainColor = Color.White, OutlineColor = Global.OutLineColor, AddColor = Color.Black;
    [FromLayout] bool bChange;

    SkinnedMeshRenderer? mesh;

    public bool Change { get => bChange; set => bChange = value; }

    public void ChangeColor() => bChange = true;

    /// <summary>Back to the figure's own colours.</summary>
    public void Reset()
    {
        MainColor = Color.White;
        OutlineColor = Global.OutLineColor;
        AddColor = Color.Black;
        bChange = false;
        Write();
    }

    // After the frame's clips, or a flash would show one frame late.
    protected override void AfterFrame()
    {
        if (bChange) Write();
    }

    void Write()
    {
        if ((mesh ??= Get<SkinnedMeshRenderer>())?.OwnMaterial is not { } skin) return;
        skin.SetColor("_Color", MainColor);
        skin.SetColor("_OutlineColor", OutlineColor);
        skin.SetColor("_AddedColor", AddColor);
    }
}
