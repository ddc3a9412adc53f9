namespace Veloria.Client;

// The mesh channel colours the figure: a hit's flash plays once, then a state's tint or a boss's glow comes back.
partial class UnitView
{
    const string Flash = "ani", StateTint = "anistate", BossGlow = "bossani";

    /// <summary>The one role whose outline is drawn thicker.</summary>
    const int ThickOutlineRole = 3105;
    const float ThickOutline = 0.02f;

    static readonly Color LedHalo = new(1, 0.92f, 0.5f);

    RoleAnimation? mRoleAnimation;

    public Animation? MeshAni { get; private set; }

    /// <summary>Plays the default clip of an effect's player once on the figure.</summary>
    public void AddMeshAni(SceneObject aniObj)
    {
        if (!PlayOnMesh(aniObj, Flash)) return;
        if (!MeshAni!.PlayQueued(StateTint)) MeshAni.PlayQueued(BossGlow);
    }

    /// <summary>The same, until <see cref="delMeshAni"/>.</summary>
    public void AddStateMeshAni(SceneObject aniObj) => PlayOnMesh(aniObj, StateTint);

    public void delMeshAni(bool alive)
    {
        MeshAni?.RemoveClip(StateTint);
        StopMeshAni();
        if (alive) PlayBossAni();
    }

    public void StopMeshAni()
    {
        MeshAni?.Stop();
        mRoleAnimation?.Reset();
        if (MeshRender?.OwnMaterial is not { } skin) return;
        skin.SetFloat("_Gray", 0);
        skin.SetFloat("_Outline", role.mID == ThickOutlineRole ? ThickOutline : Shaders.OutlineWidth);
    }

    void ShowHalo(bool led) => MeshRender?.OwnMaterial?.SetColor("_Halo", led ? LedHalo : Color.Clear);

    public void PlayBossAni() => MeshAni?.Play(BossGlow);

    bool PlayOnMesh(SceneObject source, string name)
    {
        if (MeshAni == null || source.Get<Animation>()?.clip is not { } clip) return false;
        StopMeshAni();
        if (!ReferenceEquals(MeshAni.GetClip(name), clip)) MeshAni.AddClip(clip, name);
        return MeshAni.Play(name);
    }
}
