namespace Veloria.Client;

/// <summary>The left side of the pet window: the chosen pet with its name, its hero and its skill, over the list of all pets.</summary>
public sealed class PetLeftMapInfo : Component
{
    const int GuardsNobody = 2855, CanBeCalled = 2863, FightsWith = 2874;
    const int OneLine = 30, LeastPerLine = 4;

    [FromLayout] SceneObject petPrefab = null!;
    [FromLayout] UIDraggablePanel petDragpanel = null!;
    [FromLayout] UIGrid petGrid = null!;

    /// <summary>Lifts the list, so that its second line comes into sight.</summary>
    [FromLayout] TweenPosition drawer = null!;
    [FromLayout] BoxCollider ControllerListEnable = null!;
    [FromLayout] UISprite toggleSign = null!;

    public ShowPetModel model = null!;
    [FromLayout] UILabel petNameLabel = null!, curPersonLvLab = null!, guard = null!;
    [FromLayout] UISprite Vocation = null!, qualitySign = null!, guardSign = null!, SkillIcon = null!;
    [FromLayout] SceneObject guardGb = null!;
    public SceneObject SkillTips = null!;
    [FromLayout] UILabel skillTitle = null!, skillText = null!;

    bool isChangePerLine;

    static GameClient Client => GameClient.Instance;

    public void SetPetList()
    {
        petGrid.maxPerLine = CellsPerLine(isChangePerLine, PetTable.Instance.OpenNum);
        petGrid.Fill(petPrefab, PetOrder.ForList(), FillCell, CellName);
    }

    public static int CellsPerLine(bool expanded, int pets) => expanded ? Math.Max(LeastPerLine, (pets + 1) / 2) : OneLine;

    public void RefreshCell(PetInfo pet)
    {
        if (petGrid.Owner.Child(CellName(pet)) is { } cell) FillCell(cell, pet);
    }

    public void Reveal(PetInfo pet)
    {
        if (petGrid.Owner.Child(CellName(pet)) is { } cell) petDragpanel.Reveal(cell);
    }

    static string CellName(PetInfo pet) => $"petItem{pet.mId}";

    static void FillCell(SceneObject cell, PetInfo pet)
    {
        var head = cell.GetBelow<PetHeadBase>(inactive: true)!;
        var own = Client.PetData.GetValueOrDefault(pet.mId);
        if (own != null) head.Init(own, pet, needTips: false, needDrag: false);
        else head.InitBase(pet, needTips: false, needDrag: false);
        head.SetShadow(own == null);
        head.GuardIcon.Enabled = own?.masterid > 0;
        var note = own != null ? 0 : PetOrder.HasCharm(pet) ? CanBeCalled : PetOrder.HasPieces(pet) ? Texts.Combine : 0;
        if (note != 0) head.ShowTips(Dialogs.Text(note));
        cell.Show("bgEffect", note != 0);
    }

    public void SetPetInfo(PetInfo pet)
    {
        var chosen = CellName(pet);
        foreach (var cell in petGrid.Owner.Children) cell.GetBelow<PetHeadBase>()?.SetSelectIconActive(cell.Name == chosen);
        model.AddShowModel(pet.mId, false);
        Vocation.spriteName = Digits(pet.mId);
        qualitySign.SetQuality(pet.GetQualityName());
        petNameLabel.text = PetTexts.NameWithStep(pet);
        var own = Client.PetData.GetValueOrDefault(pet.mId);
        guardGb.Active = curPersonLvLab.Owner.Active = own != null;
        curPersonLvLab.text = $"LV.{own?.Level()}";
        var master = own?.masterid > 0 ? RoleTable.Instance.getRoleData(own.masterid) : null;
        guardSign.color = master == null ? Color.Grey : Color.White;
        guard.text = master?.mName ?? Dialogs.Text(GuardsNobody);
        ShowSkill(pet.mSkillId);
    }

    void ShowSkill(int id)
    {
        var skill = id > 0 ? SkillDetailInfoTable.Instance.getSkillDetailData(id) : null;
        SkillIcon.Owner.Parent!.Active = skill != null;
        if (skill == null) return;
        SkillIcon.SetPicture(skill.mAtlas, Digits(skill.mID));
        skillTitle.text = $"{skill.mSkillName}        Lv.1";
        skillText.text = $"{Dialogs.Text(FightsWith)}\n{skill.mSkillDescript}";
    }

    /// <summary>The second line is laid out before the list rises, and taken away after it has sunk.</summary>
    public void ToggleList()
    {
        ControllerListEnable.Enabled = false;
        isChangePerLine = !isChangePerLine;
        if (isChangePerLine) Rearrange();
        drawer.Play(isChangePerLine);
    }

    public void ListHasMoved()
    {
        toggleSign.spriteName = isChangePerLine ? "AN-suo" : "AN-shen";
        Rearrange();
        ControllerListEnable.Enabled = true;
    }

    void Rearrange()
    {
        petGrid.maxPerLine = CellsPerLine(isChangePerLine, PetTable.Instance.OpenNum);
        petGrid.Reposition();
        petDragpanel.ResetPosition();
    }
}
