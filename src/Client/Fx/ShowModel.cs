namespace Veloria.Client;

/// <summary>The place of a hero, monster or boss.</summary>
public sealed class ShowModel : WindowModel
{
    /// <summary>Asks for all clips of the plain attack, one after another.</summary>
    const string WholeAttack = "att0";
    const int PaintedByItself = 121;

    RoleData? m_RoleData;

    /// <summary>A mark beside the figure that windows show or hide.</summary>
    public SceneObject? LockObj;

    /// <summary>The clips of which a tap plays one.</summary>
    [FromLayout] string[] PlayAni = ["interact00"];

    public int mAddFashionId;

    /// <summary>The colours that fade when the figure dies.</summary>
    Color outlineColor = Color.Clear, addedColor = Color.Clear;
    bool isDied;
    float dieAlpha = 1;

    /// <summary>How much taller than others a hero may be where heroes pose: the windows have no more room above their heads.</summary>
    public const float TallestPose = 1.06f;

    /// <summary>How much larger than in fights the models of windows are.</summary>
    const float WindowScale = 1.6f;

    protected override string Idle => "stand00";
    protected override float Largest =>
        m_RoleData?.mRoleType == RoleFightType.RoleFight_Player ? TallestPose * WindowScale : base.Largest;
    protected override bool KeepsColours => mAddID == PaintedByItself;

    /// <summary>Fades the figure away.</summary>
    public bool IsDied { set => isDied = value; }

    /// <summary>Shows a figure of the hero table, or with number 0 nobody.</summary>
    /// <param name="path">The folder of the model: "RoleUI/", or "Role/" for the one of the fights.</param>
    /// <param name="fashionId">Its costume; 0 for none.</param>
    public void AddShowModel(int modelID, string path, int fashionId)
    {
        if (modelID >= 1 && modelID == mAddID && fashionId == mAddFashionId)
        {
            Refresh();
            return;
        }
        RemoveModel();
        m_RoleData = RoleTable.Instance.getRoleData(modelID);
        if (m_RoleData == null) return;
        SetPressBox(m_RoleData.mBodyWidth, m_RoleData.mBodyHight);
        mAddID = modelID;
        mAddFashionId = fashionId;
        var costume = fashionId != 0 ? FashionTable.Instance.GetFashionById(fashionId) : null;
        Load(path + (costume?.mRes ?? m_RoleData.mModelRes));
    }

    protected override void ForgetIds()
    {
        base.ForgetIds();
        mAddFashionId = 0;
    }

    protected override void setMeshColor()
    {
        base.setMeshColor();
        if (SkinMeshRender?.CommonMaterial is { } skin)
        {
            outlineColor = skin.GetColor("_OutlineColor");
            addedColor = skin.GetColor("_AddedColor");
        }
    }

    protected override void PlayTap(Animation figure)
    {
        if (PlayAni.Length == 0) return;
        var clip = PlayAni[World.Looks.Range(0, PlayAni.Length)];
        if (clip != WholeAttack)
        {
            PlayThenStand(figure, clip);
            return;
        }
        figure.Play(WholeAttack + "0");
        for (var hit = 1; hit < m_RoleData?.mNorAtkInfo.Count; hit++) figure.PlayQueued(WholeAttack + hit);
        figure.PlayQueued(Idle);
    }

    protected override void Frame()
    {
        if (!isDied || SkinMeshRender?.OwnMaterial is not { } skin) return;
        dieAlpha -= Time.Delta;
        if (dieAlpha <= 0)
        {
            dieAlpha = 0;
            isDied = false;
        }
        outlineColor = outlineColor.With(dieAlpha);
        addedColor = addedColor.With(dieAlpha);
        skin.SetColor("_OutlineColor", outlineColor);
        skin.SetColor("_AddedColor", addedColor);
    }
}
