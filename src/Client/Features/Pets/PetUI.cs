namespace Veloria.Client;

public enum PetPage { LEVEL, STEP, FATE, AWAKE }

/// <summary>The pets: the list and the chosen one on the left, and on the right a page for raising it or for calling it.</summary>
public sealed partial class PetUI : UIBase<PetUI>
{
    const int BarDepth = -650;
    const float ForeignLetters = 0.85f;

    [FromLayout] PetLeftMapInfo mapInfo = null!;
    [FromLayout] PetLevelInfoUI levelInfo = null!;
    [FromLayout] PetStepUI stepInfo = null!;
    [FromLayout] PetFateUI fateInfo = null!;
    [FromLayout] PetGetUI getInfo = null!;
    [FromLayout] PetAttributePanel activatePanel = null!;
    [FromLayout] RadioButtonGroup radioBtnGroup = null!;
    [FromLayout] SceneObject StepRedPoint = null!, LevelUpObj = null!, LevelUpParent = null!;

    /// <summary>The chosen pet, while the window is open.</summary>
    PetInfo petInfo = null!;

    /// <summary>The pet that is chosen when the window opens again.</summary>
    [Fresh] public PetInfo? LastChoosePet;

    /// <summary>The pet to turn to if its charm is composed in the window of its sources.</summary>
    [Fresh] public PetInfo? FatePetPetInfo;

    PetPage currentPage;

    /// <summary>The player's gold when the page was filled.</summary>
    int shownGold;

    static readonly PressTable<PetUI> presses = new PressTable<PetUI>().On("PetSkill", static ui => ui.mapInfo.SkillTips.Active = true);

    static readonly PressTable<PetUI> releases = new PressTable<PetUI>()
        .On("CloseUI", static ui => ui.CloseAndBack())
        .On("levelBtn", static ui => ui.TurnTo(PetPage.LEVEL))
        .On("breakBtn", static ui => ui.TurnTo(PetPage.STEP))
        .On("fateBtn", static ui => ui.TurnTo(PetPage.FATE))
        .On("getPetBtn", static ui => ui.PetGetRequest())
        .On("upBtn", static ui => ui.PetLevelUpRequest(1))
        .On("up5Btn", static ui => ui.PetLevelUpRequest(PetLevelInfoUI.Several))
        .On("stepUpBtn", static ui => ui.PetStepUpRequest())
        .On("showAllAttrBtn", static ui => ui.activatePanel.ShowAllPetInfo(ui.petInfo))
        .On("closeactivatePanel", static ui => ui.activatePanel.Owner.Active = false)
        .On("activatePanelBg", static ui => ui.activatePanel.Owner.Active = false)
        .On("PetSkill", static ui => HeldTips.Release(ui.mapInfo.SkillTips))
        .On("Porp", static ui => Client.GetItemWay(Global.PetStepUpId, ui))
        .On("propIcon", static ui => Client.GetItemWay(Global.PetLevelUpId, ui))
        .On("moneyIcon", static _ => Client.OpenQuickBuymoney(true))
        .On("stepMoneyIcon", static _ => Client.OpenQuickBuymoney(true))
        .On("ControllerListEnable", static ui => ui.mapInfo.ToggleList())
        .On("PersonGuard", static ui => ui.GoToGuardSlots())
        .OnPrefix("petItem", static (ui, id) => ui.Choose(id))
        .OnPrefix("itemBase", static (ui, _) => Client.GetItemWay(Composing.PieceOf(ui.petInfo), ui, DropType.PetKey));

    protected override RadioButtonGroup PageTabs => radioBtnGroup;

    /// <summary>The record of the chosen pet; null if the player lacks it.</summary>
    PBPetInfo? Own => Client.PetData.GetValueOrDefault(petInfo.mId);

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        if (!Client.Platform.HasLongWords) return;
        foreach (var label in Owner.AllBelow<UILabel>(inactive: true)) label.Owner.Scale *= ForeignLetters;
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
        Client.IsShowPlayerInfoUI(true, PlayerType.P_MoyDiTi, BarDepth);
        if ((LastChoosePet ?? PetOrder.ForList().FirstOrDefault()) is not { } first)
        {
            CloseAndBack();
            return;
        }
        petInfo = first;
        currentPage = PetPage.LEVEL;
        TakePetOfBag();
        mapInfo.SkillTips.Active = activatePanel.Owner.Active = LevelUpObj.Active = false;
        Refresh();
        mapInfo.Reveal(petInfo);
    }

    /// <summary>A charm that was used in the bag calls its pet, or leads to the step that it pays for.</summary>
    void TakePetOfBag()
    {
        if (PackUI.Existing is not { PetId: > 0 and var id } bag) return;
        bag.PetId = 0;
        if (PetTable.Instance.GetPetInfoById(id) is not { } pet) return;
        petInfo = LastChoosePet = pet;
        if (Own != null) currentPage = PetPage.STEP;
        else PetGetRequest();
    }

    public override void Record(bool childState)
    {
        LastChoosePet = petInfo;
        RecordSelf(childState ? GetStarSPUI.Instance : null);
    }

    public override void SetPlayerInfo()
    {
        if (Own != null && shownGold != Client.Holds(Currencies.Gold)) OpenPage();
    }

    public override Action Remember()
    {
        var pet = petInfo;
        return () => LastChoosePet = pet;
    }

    /// <summary>Shows the list, the chosen pet and its page as the client's state has them now.</summary>
    public void Refresh()
    {
        mapInfo.SetPetList();
        ShowChosen();
    }

    void ShowChosen()
    {
        mapInfo.SetPetInfo(petInfo);
        OpenPage();
    }

    void Choose(int id)
    {
        if (PetTable.Instance.GetPetInfoById(id) is not { } pet) return;
        petInfo = LastChoosePet = pet;
        if (Own == null) currentPage = PetPage.LEVEL;
        ShowChosen();
    }

    void TurnTo(PetPage page)
    {
        currentPage = page;
        OpenPage();
    }

    /// <summary>The present page for a pet of the player, else the page on which it is called.</summary>
    void OpenPage()
    {
        var own = Own;
        shownGold = Client.Holds(Currencies.Gold);
        radioBtnGroup.Owner.Active = own != null;
        radioBtnGroup.SelectIndex((int)currentPage);
        StepRedPoint.Active = Client.GameClientCheckStepRedPoint(petInfo);
        getInfo.Owner.Active = own == null;
        levelInfo.Owner.Active = own != null && currentPage == PetPage.LEVEL;
        stepInfo.Owner.Active = own != null && currentPage == PetPage.STEP;
        fateInfo.Owner.Active = own != null && currentPage == PetPage.FATE;
        if (own == null) getInfo.SetPetInfo(petInfo);
        else if (currentPage == PetPage.LEVEL) levelInfo.SetLevelInfo(petInfo, own);
        else if (currentPage == PetPage.STEP) stepInfo.SetStepInfo(petInfo, own);
        else fateInfo.SetFate(petInfo.mId);
    }

    /// <summary>To the hero whom the pet guards, or to the first of the team who has a free slot.</summary>
    void GoToGuardSlots()
    {
        var slots = PetGrowth.OpenSlots(Client.PlayerInfo.level);
        var team = Client.FormationList.FindAll(Client.HeroData.ContainsKey);
        var hero = Own?.masterid is > 0 and var master
            ? master
            : team.FirstOrDefault(id => Client.HeroData[id].pets.Count < slots, team.FirstOrDefault());
        if (!Client.HeroData.ContainsKey(hero)) return;
        Client.SelRoleID = hero;
        RoleInfoUI.Instance.OpenType(HeroListType.FormationList);
        GoTo(UIName.ROLE_INFO_UI);
        RoleInfoUI.Instance.OpenGuards();
    }

    public void _ChangeMaxLine() => mapInfo.ListHasMoved();
}
