namespace Veloria.Client;

/// <summary>
/// The cut-in of a hero's great skill. "Prefabs/FightFace/face_101" is the one layout, filled in for role 101, and "face_10102" for the
/// same role in its second costume.
/// </summary>
public sealed class FightFace : Component
{
    const string Prefix = "Prefabs/FightFace/face_";

    /// <summary>The portrait and its coloured echoes.</summary>
    public MeshRenderer[] portraits = [];
    public UILabel heroName = null!;

    public static void Provide(AssetStore store) =>
        store.Provide(Prefix, path => int.TryParse(path.AsSpan(Prefix.Length), out var id) ? Build(store, id) : null);

    /// <param name="costume">The one that the hero wears; 0 for none.</param>
    public static string PathOf(int roleId, int costume) =>
        Prefix + Digits(FashionTable.Instance.GetFashionById(costume) != null ? costume : roleId);

    static SceneObject? Build(AssetStore store, int id)
    {
        var costume = FashionTable.Instance.GetFashionById(id);
        if (RoleTable.Instance.getRoleData(costume?.heroId ?? id) is not { } role || store.Load<SceneObject>("Prefabs/FightFace") is not { } layout) return null;
        var made = layout.Copy(SceneObject.Template(Prefix));
        made.SetParent(null, keepWorld: false);
        var face = made.Get<FightFace>()!;
        face.heroName.text = role.mName;
        foreach (var portrait in face.portraits) portrait.OwnMaterial!.MainTexture = store.Load<Texture>("Portrait/" + (costume?.mRes ?? role.mModelRes));
        return made;
    }
}
