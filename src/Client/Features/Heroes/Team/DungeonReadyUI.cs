namespace Veloria.Client;

/// <summary>Who opened the formation window, and so where it leads afterwards.</summary>
public enum SetRoleType { SetRoleType_Fight, SetRoleType_Set, SetRoleType_Slide, SetRoleType_Island }

/// <summary>The formation window. Its edits stay its own until the server has accepted them.</summary>
public sealed partial class DungeonReadyUI : UIBase<DungeonReadyUI>
{
    const int PetPage = 4, BarDepth = -1800;
    const int TeamFull = 5514, ServesAsAid = 5618;

    [FromLayout] SceneObject RoleTitleLabObj = null!, RoleBase = null!, Seal = null!;
    public VirtualGrid RoleGrid = null!;
    [FromLayout] UIDraggablePanel RoleDrag = null!;
    public RadioButtonGroup radioButtonGroup = null!;
    public List<DungeonReadySelItem> NpcSortList = [];

    /// <summary>The frames of the slots blink when the team is full.</summary>
    [FromLayout] List<TweenAlpha> selectSprAlpha = [];

    /// <summary>Stands in the list when the tab has no hero.</summary>
    [FromLayout] SceneObject noHeroes = null!;

    /// <summary>Pulses while the edited team isn't kept yet.</summary>
    [FromLayout] ButtonEffect StartFight = null!;

    [Fresh] public SetRoleType OpenType;

    /// <summary>0 all heroes, 1 to 3 one hero type, 4 pets.</summary>
    int selPage;

    /// <summary>The edited team, from front to back.</summary>
    [Fresh] public List<int> AllList = [];
    int MaxTeamNum = GameClient.TeamSlots;

    static readonly PressTable<DungeonReadyUI> releases = new PressTable<DungeonReadyUI>()
        .On("CloseUI", static ui => ui.CloseSet())
        .On("StartFight", static ui => ui.PressStart())
        .On("FormationPet", static ui => ui.ClearPet())
        .On("petPlace", static ui => ui.ShowPage(PetPage))
        .OnPrefix("Page", static (ui, page) => ui.ShowPage(page))
        .OnPrefix("Sel", static (ui, slot) => ui.PressSlot(slot))
        .OnPrefix<int>("Role", static (ui, hid, cell) => ui.PressHero(hid, cell))
        .OnPrefix("petItem", static (ui, pet) => ui.SetFormationPet(pet));

    bool HasUnsavedTeam => !IsForIsland && (!AllList.SequenceEqual(Client.FormationList) || formationPetId != Client.formationPetId);

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        RoleBase.Active = petItem.Active = false;
        foreach (var slot in NpcSortList) slot.InitAnimObj();
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        RoleTitleLabObj.Active = false;
        SelectPage(0);
        AddSelInfo();
        ResetInfo();
        FourHeroOpen();
        OpenPetChoice();
        ShowPurpose();
        ReportOpened();
        Client.IsShowPlayerInfoUI(false, PlayerType.P_MoyDiTi, BarDepth);
    }

    public void AddSelInfo() => AllList = IsForIsland ? TeamForIsland() : [.. Client.FormationList];

    public void ResetInfo()
    {
        SetSelInfo();
        radioButtonGroup.SelectIndex(selPage);
        ResetRoleList();
    }

    public void SetSelInfo()
    {
        for (var slot = 0; slot < NpcSortList.Count; slot++) ShowSlot(slot);
    }

    public void FourHeroOpen()
    {
        MaxTeamNum = Client.OpenTeamSlots;
        SealedSlot.Show(Seal, "BG", "BGTYPE", "selectItemSpr");
    }

    /// <summary>Shows the heroes of the tab with their marks.</summary>
    public void ResetRoleList(bool toStart = true)
    {
        if (selPage == PetPage) return;
        var listed = FallenLast(Client.SortHeroList(selPage));
        RoleGrid.Fill(RoleBase, listed, AddRoleInfo, static hero => $"Role{hero.hid}", toStart);
        noHeroes.Active = listed.Count == 0;
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "SelFightRole");
    }

    void AddRoleInfo(SceneObject cell, PBBaseHeroInfo hero)
    {
        var item = cell.Get<DungeonReadyRoleItem>()!;
        var chosen = AllList.Contains(hero.hid);
        item.SetInfo(hero);
        item.ShowSelBack(chosen || Client.IsInAidFormation(hero.hid));
        item.SetSelSpr(chosen ? "jueding" : "selectAid");
        item.wounds.ShowWounds(WoundsOf(hero.hid));
    }

    void ShowPage(int page)
    {
        if (page == PetPage && !CheckPetList())
        {
            Dialogs.Tip(SetRoleReadyUI.NoGuardPet);
            return;
        }
        SelectPage(page);
        if (page == PetPage)
        {
            SetPetList();
            RoleDrag.ResetPosition();
        }
        else ResetRoleList();
    }

    void SelectPage(int page)
    {
        selPage = page;
        radioButtonGroup.SelectIndex(page);
        RoleGrid.Owner.Active = page != PetPage;
        petGrid.Owner.Active = page == PetPage;
        noHeroes.Active = noPets.Active = false;
    }

    void PressSlot(int slot)
    {
        RemoveSel(slot);
        RefreshPets();
    }

    void PressHero(int hid, SceneObject cell)
    {
        if (!Client.HeroData.ContainsKey(hid)) return;
        if (Client.IsInAidFormation(hid))
        {
            Dialogs.Tip(ServesAsAid);
            return;
        }
        if (AllList.Contains(hid)) RemoveSelRole(hid, cell);
        else if (WoundsOf(hid) is { hp: < 1 }) Dialogs.Tip(WornOut);
        else addSelRole(hid, cell);
        RefreshPets();
    }

    /// <param name="target">The cell that the hero flies in from.</param>
    public void addSelRole(int id, SceneObject target)
    {
        if (AllList.Count >= MaxTeamNum)
        {
            Dialogs.Tip(TeamFull);
            foreach (var blink in selectSprAlpha)
            {
                blink.Reset();
                blink.PlayForward();
            }
            return;
        }
        AllList = Client.GetSortList([.. AllList, id]);
        var first = AllList.IndexOf(id);
        NpcSortList[first].animationTarget = target;
        FlyFrom(first, DungeonReadySelItem.Inward);
        ResetRoleList(toStart: false);
    }

    /// <param name="target">The cell that the hero flies back to.</param>
    public void RemoveSelRole(int hid, SceneObject target)
    {
        var slot = AllList.IndexOf(hid);
        if (slot < 0) return;
        NpcSortList[slot].animationTarget = target;
        RemoveSel(slot);
    }

    /// <param name="id">The slot.</param>
    public void RemoveSel(int id)
    {
        if (id < AllList.Count)
        {
            FlyFrom(id, DungeonReadySelItem.Outward);
            AllList.RemoveAt(id);
        }
        ResetRoleList(toStart: false);
    }

    /// <summary>The hero of a slot flies, and each one behind it between its own slot and the one before.</summary>
    void FlyFrom(int first, int direction)
    {
        foreach (var slot in Enumerable.Range(first, AllList.Count - first))
        {
            var item = NpcSortList[slot];
            item.SetChoose(false);
            if (slot > first) item.animationTarget = NpcSortList[slot - 1].mItem;
            item.PlayTweenAnim(AllList[slot], direction, () => ShowSlot(slot));
        }
    }

    void ShowSlot(int slot)
    {
        if (slot < AllList.Count)
        {
            NpcSortList[slot].SetInfo(AllList[slot], true);
            NpcSortList[slot].wounds.ShowWounds(WoundsOf(AllList[slot]));
        }
        else NpcSortList[slot].SetChoose(false);
    }

    public void PressStart()
    {
        if (AllList.Count == 0)
        {
            Dialogs.Tip(WhyNobodyCanGo() ?? SetRoleReadyUI.TeamEmpty);
            return;
        }
        if (IsForIsland)
        {
            AskForIsland();
            return;
        }
        var team = AllList.ToList();
        var pet = formationPetId;
        Client.SendTeamSave(() => Dialogs.Ask(server =>
        {
            server.SendChangeTeamRequest(team);
            server.PetInTeamRequest(pet);
        }, Texts.OneMoment));
    }

    /// <summary>The server has accepted the team.</summary>
    public void SetOver()
    {
        Client.mNeedRecordFight = false;
        UIManager.Instance.CloseUI(UIName.WAITING_UI);
        Client.SetFormation(AllList);
        Client.SaveData();
        CloseSet();
        AllList.Clear();
    }

    public void CloseSet()
    {
        CloseSelf();
        if (OpenType == SetRoleType.SetRoleType_Slide || IsForIsland) RecordUIManager.OpenRecord(Name);
        else UIManager.Instance.OpenUI(OpenType == SetRoleType.SetRoleType_Set ? UIName.MAIN_BTN_UI : UIName.SET_ROLE_READY_UI);
    }
}
