namespace Veloria.Client;

public enum FashionPage { Fashion, Strong }

/// <summary>The wardrobe of the hero window's hero: its own clothes and its costumes, to look at, wear and strengthen.</summary>
public sealed partial class FashionUI : UIBase<FashionUI>
{
    const int AtLevel = 2507, OwnClothes = 23000, BarDepth = -1800;

    [FromLayout] SceneObject fashionPrefab = null!;
    [FromLayout] UIGrid fashionGrid = null!;
    [FromLayout] UIDraggablePanel fashionDragPanel = null!;
    [FromLayout] ShowModel showModel = null!;
    [FromLayout] RadioButtonGroup tabs = null!;
    [FromLayout] UILabel costumeName = null!, description = null!;
    [FromLayout] PowerList unlocks = null!;

    /// <summary>The costume's own values, and beside them what its levels add.</summary>
    public AttributeRows baseAttributes = null!;
    [FromLayout] SceneObject fashionInfo = null!, normalInfo = null!, saveBtn = null!, equipedBtn = null!;

    FashionPage currentPage;
    int heroId;

    /// <summary>The chosen costume; 0 for the hero's own clothes.</summary>
    int fashionId;

    /// <summary>What the hero's clothes gave when the window opened.</summary>
    List<IntKeyValue> oldAttrs = [];

    static readonly PressTable<FashionUI> releases = new PressTable<FashionUI>()
        .On("CloseBtn", static ui => ui.Close())
        .On("fashionTagBtn", static ui => ui.OpenPage(FashionPage.Fashion))
        .On("strongTagBtn", static ui => { if (Gates.Pass(OpenUILevel.FASHION_STRONG)) ui.OpenPage(FashionPage.Strong); })
        .On("closeStrongBtn", static ui => ui.OpenPage(FashionPage.Fashion))
        .On("suitMapBtn", static ui => ui.GoToSuits())
        .On("saveBtn", static ui => ui.SuitEquipReq())
        .On("strongBtn", static ui => ui.SuitsStrongReq())
        .OnPrefix("fashionItem", static (ui, id) => ui.Choose(id))
        .OnPrefix("strongProp", static (ui, item) => Client.GetItemWay(item, ui));

    static Dictionary<int, PBSuitsInfo> Owned => Client.TcpMessage.fashionDic;

    static TextAnimationManager FloatingTexts => TextAnimationManager.Instance;

    FashionInfo? Chosen => FashionTable.Instance.GetFashionById(fashionId);

    int Level => Owned.GetValueOrDefault(fashionId)?.level ?? 0;

    int Worn => Client.HeroData.GetValueOrDefault(heroId)?.suits ?? 0;

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        Client.IsShowPlayerInfoUI(false, PlayerType.P_MoyDiTi, BarDepth);
        heroId = RoleInfoUI.Instance.HeroID;
        if (FashionTable.Instance.GetFashionListByHeroId(heroId) == null)
        {
            CloseAndBack();
            return;
        }
        fashionId = Worn;
        oldAttrs = BonusesOf(fashionId);
        SuccessObj.Active = false;
        SetFashionList();
        fashionDragPanel.ResetPosition();
        OpenPage(FashionPage.Fashion);
    }

    public override Action Remember()
    {
        var hero = heroId;
        return () => RoleInfoUI.Instance.HeroID = hero;
    }

    public override Action RememberChoice()
    {
        var (costume, page) = (fashionId, currentPage);
        return () =>
        {
            fashionId = costume;
            OpenPage(page);
        };
    }

    /// <summary>Shows the list and the chosen costume as the client's state has them now.</summary>
    public void Refresh()
    {
        SetFashionList();
        SetFashionInfo();
    }

    // The hero window, which comes back, shows the changes that were recorded here.
    void Close()
    {
        FloatingTexts.ClearCurrentUIAnimationInfo();
        CloseAndBack();
    }

    void GoToSuits()
    {
        FloatingTexts.ClearCurrentUIAnimationInfo();
        FashionMapUI.Instance.HeroId = heroId;
        GoTo(UIName.FASHION_MAP_UI);
    }

    void OpenPage(FashionPage page)
    {
        currentPage = page;
        tabs.SelectIndex((int)page);
        FloatingTexts.ClearCurrentUIAnimationInfo();
        SetFashionInfo();
    }

    void Choose(int id)
    {
        if (id == 0 || Owned.ContainsKey(id))
        {
            fashionId = id;
            SetFashionInfo();
        }
        else if (FashionTable.Instance.GetFashionById(id) is { } costume) Client.GetItemWay(costume.mPatchId, this, DropType.Fashion);
    }

    void SetFashionList()
    {
        var costumes = FashionTable.Instance.GetFashionListByHeroId(heroId) ?? [];
        fashionGrid.Fill(fashionPrefab, [null, .. costumes.Where(static costume => costume.mIsOpen)], (SceneObject place, FashionInfo? costume) =>
        {
            var cell = place.GetBelow<FashionBase>(inactive: true)!;
            if (costume == null) cell.SetDefault(heroId, needTips: false, needDrag: false);
            else if (Owned.TryGetValue(costume.mId, out var own)) cell.Init(own, needTips: false, needDrag: false);
            else
            {
                cell.InitBase(costume, 0, needTips: false, needDrag: false);
                cell.SetGray();
            }
            // All of them fit the hero in the mirror.
            place.Show("wearer", false);
            place.Show("ready", costume != null && Client.CanSew(costume));
        }, static costume => CellName(costume?.mId ?? 0));
        SetEquipBtnStatus();
    }

    static string CellName(int costume) => $"fashionItem{costume}";

    void SetEquipBtnStatus()
    {
        var worn = CellName(Worn);
        var chosen = CellName(fashionId);
        foreach (var place in fashionGrid.Owner.Children)
        {
            place.GetBelow<FashionBase>()?.SetTips(place.Name == worn, Dialogs.Text(Texts.Worn));
            place.Show("chosen", place.Name == chosen);
        }
        (equipedBtn.Active, saveBtn.Active) = (fashionId == Worn, fashionId != Worn);
    }

    void SetFashionInfo()
    {
        var costume = Chosen;
        SetEquipBtnStatus();
        showModel.AddShowModel(heroId, "RoleUI/", fashionId);
        costumeName.text = costume?.mName ?? Dialogs.Text(OwnClothes);
        normalInfo.Active = costume == null;
        fashionInfo.Active = costume != null && currentPage == FashionPage.Fashion;
        fashionStrongPanel.Active = costume != null && currentPage == FashionPage.Strong;
        if (costume == null) return;
        var plain = CostumeMath.Attributes(costume, 0);
        var grown = CostumeMath.Attributes(costume, Level);
        description.text = costume.mDes;
        baseAttributes.SetValues(plain);
        baseAttributes.SetExtras(attribute => $"+{grown[(int)attribute] - plain[(int)attribute]}");
        unlocks.Show([.. FashionActivateTable.Instance.GetActivateList(costume.mId)?.Select(ActivationLine) ?? []]);
        SetFashionStrongInfo(costume);
    }

    (bool IsAwake, string Words) ActivationLine(FashionActivate activation)
    {
        var isAwake = Level >= activation.level;
        var line = Dialogs.Text(AtLevel, ("_Level", activation.level)) + Client.AttributeList(activation.mAttrs, heroId);
        return (isAwake, isAwake ? line : line + Dialogs.Text(Texts.LockedSuffix));
    }

    void SuitEquipReq() => Dialogs.Ask(server => server.RequestSuitsEquip(fashionId, heroId));

    /// <summary>Records the change since the window opened, however often the hero has changed clothes.</summary>
    public void SuitsEquipResponse()
    {
        SetEquipBtnStatus();
        showModel.PlayAniByName("cheer00", bStand: true);
        FloatingTexts.ClearRecordAnimation();
        foreach (var (type, value) in BonusesOf(Worn)) FloatingTexts.CalculateRoleAttrList((RoleATTR)type, value, heroId);
        foreach (var (type, value) in oldAttrs) FloatingTexts.CalculateRoleAttrList((RoleATTR)type, -value, heroId);
    }

    static List<IntKeyValue> BonusesOf(int id) =>
        Owned.TryGetValue(id, out var own) && FashionTable.Instance.GetFashionById(id) is { } costume ? CostumeMath.Worn(costume, own.level) : [];
}
