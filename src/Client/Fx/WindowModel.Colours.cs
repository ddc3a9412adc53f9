namespace Veloria.Client;

// Each place colours materials of its own, so that the same figure elsewhere stays as it is.
partial class WindowModel
{
    /// <summary>Figures whose colours are their own affair.</summary>
    protected virtual bool KeepsColours => false;

    protected virtual void setMeshColor()
    {
        if (SkinMeshRender == null)
        {
            Global.DebugLogWarning("SkinMeshRender is null");
            return;
        }
        if (!bModelBlack && KeepsColours) return;
        ForEachMaterial(skin =>
        {
            skin.SetColor("_Color", bModelBlack ? modelBlackColor : Color.White);
            skin.SetColor("_AddedColor", bModelBlack ? modelBlackAddColor : Color.Black);
        });
    }

    void SetMeshGray()
    {
        if (SkinMeshRender == null) Global.DebugLogWarning("SkinMeshRender is null");
        else ForEachMaterial(skin => skin.SetFloat("_Gray", bGray ? 1 : 0));
    }

    void ForEachMaterial(Action<Material> change)
    {
        if (SkinMeshRender?.OwnMaterial is { } body) change(body);
        foreach (var mesh in MeshRender)
            if (mesh.OwnMaterial is { } other) change(other);
    }
}
