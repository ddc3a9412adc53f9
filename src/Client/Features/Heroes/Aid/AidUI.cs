namespace Veloria.Client;

/// <summary>The aid formation: heroes outside the team who strengthen its rows. Edits stay here until they are confirmed.</summary>
public sealed partial class AidUI : UIBase<AidUI>
{
    const int MainPage = 0, SelectionPage = 1, PreviewPage = 2;
    const int BarDepth = -400, NoBonus = 5611;

    [FromLayout] UITable attrTable = null!;
    [FromLayout] UIDraggablePanel attrDragpanel = null!;
    [FromLayout] UILabel frontAttrLab = null!, middleAttrLab = null!, backAttrLab = null!;

    /// <summary>The edited aid team: the hero of each slot, 0 for none.</summary>
    [Fresh] public int[] formationDic = [];
    int openPosNum, currentPage;

    static readonly PressTable<AidUI> releases = new PressTable<AidUI>()
        .On("changeBtn", static ui => ui.ChangeAidRole())
        .On("previewBtn", static ui => ui.PreivewAidRole())
        .On("CloseUI", static ui => ui.Back())
        .On("closeSelection", static ui => ui.Back())
        .On("closePreview", static ui => ui.Back())
        .On("OKBtn", static ui => ui.AidChangeTeamRequest())
        .On("ArrowRightBtn", static ui => ui.Next(1))
        .On("ArrowLeftBtn", static ui => ui.Next(-1))
        .OnPrefix("selAidRole", static (ui, hid) => ui.PressListedHero(hid))
        .OnPrefix("Sel", static (ui, slot) => ui.PressSlot(slot))
        .OnPrefix("hero", static (ui, slot) => ui.PressStand(slot))
        .OnPrefix("unGetRole", static (ui, hid) => Client.ShowWayTo(hid, ui));

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        formationDic = new int[formationHero.Length];
        formationHeadList = [.. formationHero.Select(static slot => slot.GetBelow<RoleHeadBase>(inactive: true)!)];
        lockSprs = [.. formationHero.Select(static slot => slot.FindDeep("lock")!)];
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        Client.IsShowPlayerInfoUI(true, PlayerType.P_MoyDiTi, BarDepth);
        UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
        SetOpenPosNum();
        HeroListGrouping();
        InitModelPos();
        ShowSavedTeam();
    }

    public override Action RememberChoice()
    {
        var (front, lists) = (heroPos, currentPage == PreviewPage);
        return () =>
        {
            InitModelPos(front);
            SetAidHeroInfo();
            if (lists) PreivewAidRole();
        };
    }

    public void ReceiveAidChangeTeamResponse() => ShowSavedTeam();

    void ShowSavedTeam()
    {
        ShowPage(MainPage);
        SetFormationList();
        SetFromationHero();
        SetAidHeroInfo();
        SetAllAidAttr();
    }

    void ShowPage(int page)
    {
        currentPage = page;
        selHeroPanel.Active = page == SelectionPage;
        previewPanel.Active = page == PreviewPage;
        heroFlyobj.Active = false;
        flyEnd = true;
    }

    void Back()
    {
        if (currentPage == MainPage)
        {
            CloseAndBack();
            return;
        }
        ShowPage(MainPage);
        SetFormationList();
    }

    public void SetOpenPosNum()
    {
        openPosNum = AIdPosLevelTable.Instance.GetAidHeroPosByLevel(Client.PlayerInfo.level);
        for (var slot = 0; slot < lockSprs.Length; slot++) lockSprs[slot].Active = slot >= openPosNum;
    }

    /// <summary>Drops the edits. Saved entries with a slot that isn't here or a hero that isn't the player's are left out.</summary>
    public void SetFormationList()
    {
        Array.Clear(formationDic);
        foreach (var head in formationHeadList) head.Owner.Active = false;
        foreach (var (hid, slot) in Client.AidFormationList.Select(AidEntry.Decode))
        {
            if (slot < 0 || slot >= formationDic.Length || !Client.HeroData.TryGetValue(hid, out var hero)) continue;
            formationDic[slot] = hid;
            formationHeadList[slot].Owner.Active = true;
            formationHeadList[slot].SetHead(hero);
        }
    }

    public void SetAllAidAttr()
    {
        frontAttrLab.text = BonusLines(1);
        middleAttrLab.text = BonusLines(2);
        backAttrLab.text = BonusLines(3);
        attrTable.Reposition();
        attrDragpanel.ResetPosition();
    }

    string BonusLines(int row) =>
        AidBonuses.ForRow(row, formationDic, Client.HeroData) is { Count: > 0 } totals
            ? string.Join('\n', totals.Select(static total => Client.GetAttrStr(total.Key, total.Value)))
            : Dialogs.Text(NoBonus);

    public void AidChangeTeamRequest()
    {
        var entries = formationDic.Select(static (hid, slot) => new AidEntry(hid, slot)).Where(static entry => entry.Hero > 0);
        List<int> team = [.. entries.Select(static entry => entry.Code)];
        Client.SendTeamSave(() => Dialogs.Ask(server => server.AidChangeTeamRequest(team)));
    }

    void PressStand(int slot)
    {
        if (formationDic[slot] > 0)
        {
            Client.SelRoleID = formationDic[slot];
            RoleInfoUI.Instance.OpenType(HeroListType.OwnList);
            RoleInfoUI.Instance.CurrentPage = TagPage.Detail;
            GoTo(UIName.ROLE_INFO_UI);
        }
        else if (slot < openPosNum) ChangeAidRole();
        else TellOpeningLevel(slot);
    }

    static void TellOpeningLevel(int slot) =>
        Dialogs.Tip(Texts.OpensAtLevel, ("_Level", AIdPosLevelTable.Instance.GetAidOpenLevelById(slot + 1)));

    /// <summary>Writes which row of the formation gains.</summary>
    /// <param name="append">Names the row's heroes instead of the row.</param>
    public static void SetHeroType(UILabel lab, int type, bool append)
    {
        ReadOnlySpan<int> texts = append ? [5605, 5606, 5607, 5619] : [46, 47, 48, 5620];
        lab.text = type is >= 1 and <= AidBonuses.AllRows ? Dialogs.Text(texts[type - 1]) : "";
    }

    static string BonusText(AidHero aid, int value) => Client.GetAttrStr(aid.mAttrType, value, false, aid.mId);
}
