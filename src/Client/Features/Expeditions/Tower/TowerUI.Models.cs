namespace Veloria.Client;

// The chosen monsters as figures, which appear one after another.
partial class TowerUI
{
    [FromLayout] SceneObject modelGrid = null!;
    [FromLayout] TowerMonsterModelUI modelTemplate = null!;

    /// <summary>Steps between two births.</summary>
    [FromLayout] int enemyBirthGapTime = 10;

    readonly List<TowerMonsterModelUI> modelList = [];
    bool addModel;
    int preModelIndex = -1, addModelGapTime;

    public void ClearModelGrid() => ClearEnemies();

    void ClearEnemies()
    {
        foreach (var model in modelList) model.Owner.Destroy();
        modelList.Clear();
    }

    void AddModel(RoleData role, int count, float x)
    {
        var place = modelTemplate.Owner.Copy(modelGrid);
        (place.Active, place.Position) = (true, place.Position with { X = x });
        var model = place.Get<TowerMonsterModelUI>()!;
        model.Init(role.mID, count > 1 ? $"X {count}" : "");
        modelList.Add(model);
    }

    void StartReveal()
    {
        preModelIndex = -1;
        addModelGapTime = 0;
        addModel = true;
    }

    protected override void FixedStep()
    {
        if (!addModel) return;
        var modelIndex = ++addModelGapTime / enemyBirthGapTime;
        if (modelIndex >= modelList.Count)
        {
            addModel = false;
            if (modelList.Count > 0) GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "SetTowerEnemyOver");
            return;
        }
        if (modelIndex <= preModelIndex) return;
        preModelIndex = modelIndex;
        var model = modelList[modelIndex];
        model.Owner.Position = model.Owner.Position with { Z = modelIndex * 50 - 200 };
        model.StartBirth();
    }

    void FateOutModel()
    {
        foreach (var model in modelList) model.ModelFadeOut();
    }
}
