namespace Veloria.Client;

/// <summary>The cut-in of a hero's great skill. "Prefabs/FightFace/face_101" is the one layout, filled in for role 101.</summary>
public sealed class FightFace : Component
{
    const string Prefix = "Prefabs/FightFace/face_";

    /// <summary>The portrait and its coloured echoes.</summary>
    public MeshRenderer[] portraits = [];
    public UILabel heroName = null!;

    public static void Provide(AssetStore store) =>
        store.Provide(Prefix, path => int.TryParse(path.AsSpan(Prefix.Length), out var id) ? Build(store, id) : null);

    static SceneObject? Build(AssetStore store, int roleId)
    {
        if (RoleTable.Instance.getRoleData(roleId) is not { } role || store.Load<SceneObject>("Prefabs/FightFace") is not { } layout) return null;
        var made = layout.Copy(SceneObject.Template(Prefix));
        made.SetParent(null, keepWorld: false);
        var face = made.Get<FightFace>()!;
        face.heroName.text = role.mName;
        foreach (var portrait in face.portraits) portrait.OwnMaterial!.MainTexture = store.Load<Texture>("Portrait/" + role.mModelRes);
        return made;
    }
}
