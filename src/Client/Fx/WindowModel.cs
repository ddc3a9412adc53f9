using System.Numerics;

namespace Veloria.Client;

/// <summary>
/// A place in a window where a live figure stands, with its shadow. It answers taps with a clip and passes presses and
/// drags on, so that the window can be swiped over the figure.
/// </summary>
public abstract partial class WindowModel : Component
{
    const string ModelName = "Model", ShadowName = "Shadow";

    [Keep] SceneObject? modelObj, m_ShadowObj;
    [Keep] Animation? mRoleAni;
    [Keep] BoxCollider? mBoxCollider;

    // --- how the window wants it ---

    public float ModelSize = 1;

    /// <summary>Flattens the figure, so that it fits between two panels.</summary>
    [FromLayout] float ModelThick = 1;
    [FromLayout] bool bAddShadowObj = true;

    /// <summary>The place takes touches as large as the figure.</summary>
    [FromLayout] bool bAddPressBox = true;
    [FromLayout] int m_ShadowDepth = 1;

    /// <summary>Shows it as a shadow of this colour.</summary>
    public bool bModelBlack;
    [FromLayout] Color modelBlackColor = Color.Black, modelBlackAddColor = new(30 / 255f, 30 / 255f, 30 / 255f);
    public bool bGray;
    [FromLayout] bool bShowModel = true;

    public SkinnedMeshRenderer? SkinMeshRender;
    MeshRenderer[] MeshRender = [];

    /// <summary>Whose figure stands here or is on its way; 0 for nobody's.</summary>
    public int mAddID;

    /// <summary>Counts requests and removals. A figure that arrives after the number has changed is dropped.</summary>
    int wish;

    public Animation? RoleAni => mRoleAni;
    public SceneObject? ModelObj => modelObj;

    /// <summary>What the figure does while nothing happens.</summary>
    protected abstract string Idle { get; }

    /// <summary>The largest scale of a model at which its head is still below what windows have at their top.</summary>
    protected virtual float Largest => float.PositiveInfinity;

    /// <summary>How high the figure stands above its place.</summary>
    protected virtual float Offset => 0;

    /// <summary>The same figure was asked for again: it begins anew with its present settings.</summary>
    protected void Refresh()
    {
        if (modelObj == null) return;
        setMeshColor();
        SetMeshGray();
        mRoleAni?.Play(Idle);
    }

    protected void SetPressBox(float width, float height)
    {
        if (!bAddPressBox) return;
        mBoxCollider = Owner.GetOrAdd<BoxCollider>();
        mBoxCollider.Enabled = true;
        mBoxCollider.size = new(width * ModelSize, height * ModelSize, 1);
        mBoxCollider.centre = new(0, Offset + height * ModelSize / 2, 1);
    }

    protected void Load(string path)
    {
        var loader = DownloadManager.Instance;
        if (loader.getObj(path) is SceneObject known)
        {
            Place(known);
            return;
        }
        var asked = ++wish;
        loader.StartDownload(new() { [path] = new() { DownLoadPath = path, bSaveRes = true, TakesTurns = true } }, () =>
        {
            if (asked != wish || !Alive) return;
            if (loader.getObj(path) is SceneObject figure) Place(figure);
            // So that the next wish tries again.
            else ForgetIds();
        });
    }

    void Place(SceneObject figure)
    {
        ClearPlace();
        Owner.Scale = Vector3.One;
        modelObj = figure.Copy(Owner);
        modelObj.Name = ModelName;
        modelObj.SetLayer(WindowSpace.Layer);
        modelObj.Position = new(0, Offset, 0);
        modelObj.Scale *= new Vector3(ModelThick, 1, 1) * MathF.Min(1, Largest / figure.Scale.Y);
        foreach (var particles in modelObj.AllBelow<ParticleSystem>(inactive: true)) particles.startSize *= ModelSize;
        mRoleAni = modelObj.GetBelow<Animation>();
        mRoleAni?.Play(Idle);
        modelObj.TurnWorld(new(0, 90, 0));

        SkinMeshRender = modelObj.AllBelow<SkinnedMeshRenderer>(inactive: true).FindLast(static mesh => mesh.Owner.Name == "rolemesh");
        MeshRender = [.. modelObj.AllBelow<MeshRenderer>(inactive: true).Where(static mesh => mesh is not SkinnedMeshRenderer)];
        setMeshColor();
        SetMeshGray();
        AddShadow();
        Owner.Scale = new(ModelSize, ModelSize, 1);
        // Outlines don't shrink with their figure.
        if (ModelSize < 1 && SkinMeshRender?.OwnMaterial is { } skin) skin.SetFloat("_Outline", skin.GetFloat("_Outline") * ModelSize);
        modelObj.Active = bShowModel;
        if (mRoleAni?.GetClip(Idle) is { } idle) mRoleAni.clip = idle;
    }

    void AddShadow()
    {
        if (!bAddShadowObj || AssetStore.Find<SceneObject>("Prefabs/Shadow") is not { } shadow) return;
        m_ShadowObj = shadow.Copy(Owner);
        m_ShadowObj.Name = ShadowName;
        m_ShadowObj.SetLayer(WindowSpace.Layer);
        m_ShadowObj.Position = default;
        m_ShadowObj.Rotation = default;
        m_ShadowObj.Scale = Vector3.One;
        m_ShadowObj.GetBelow<Visual>()?.depth = m_ShadowDepth;
        m_ShadowObj.Active = bShowModel;
    }

    /// <summary>Empties the place, also of what is still on its way.</summary>
    public void RemoveModel()
    {
        wish++;
        ClearPlace();
        ForgetIds();
        mBoxCollider?.Enabled = false;
    }

    protected virtual void ForgetIds() => mAddID = 0;

    // By name, since a place may have been copied with the figure in it.
    void ClearPlace()
    {
        foreach (var child in Owner.Children.ToArray())
            if (child.Name is ModelName or ShadowName) child.DestroyNow();
        modelObj = null;
        m_ShadowObj = null;
        mRoleAni = null;
        SkinMeshRender = null;
        MeshRender = [];
    }

    public void SetModelShow(bool show)
    {
        bShowModel = show;
        modelObj?.Active = show;
        m_ShadowObj?.Active = show;
    }

    /// <param name="bStand">It then goes back to standing.</param>
    public void PlayAniByName(string ani, bool bStand)
    {
        mRoleAni?.Play(ani);
        if (bStand) mRoleAni?.PlayQueued(Idle);
    }
}
