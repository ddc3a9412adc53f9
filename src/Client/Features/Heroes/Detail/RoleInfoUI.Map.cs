namespace Veloria.Client;

// The side with the figure, and the ways from it to gear, jewels, costumes and awakening.
partial class RoleInfoUI
{
    const int LeftJewel = 0, RightJewel = 1;
    const int NoCostume = 2521;

    /// <summary>The foot of the figure for heroes who can awaken, and for all others.</summary>
    [FromLayout] SceneObject lv50Go = null!, lv1Go = null!;
    [FromLayout] SceneObject awakeRedPoint = null!, fashionGo = null!, petProtectGo = null!;

    List<int> formationList = [];
    bool isFahionOpen;

    static readonly PressTable<RoleInfoUI> mapReleases = new PressTable<RoleInfoUI>()
        .On("leftJewel", static ui => ui.PressJewel(LeftJewel))
        .On("rightJewel", static ui => ui.PressJewel(RightJewel))
        .On("suitBtn", static ui => ui.OpenSuits())
        .On("awakeBtn", static ui => ui.OpenAwakening())
        .On("fashionBtn", static ui => ui.OpenCostumes())
        .OnPrefix("equipBase_", static (ui, slot) => ui.OpenGear(slot));

    public static bool CheckAwakeRedPoint(PBBaseHeroInfo hero) => Awakening.Obstacle(hero, Client.Holds) == AwakeningObstacle.None;

    void SetMapSide()
    {
        var awakens = LeftMapInfo.Awakens(heroId);
        lv50Go.Active = awakens;
        lv1Go.Active = !awakens;
        CheckAwakening();
        isFahionOpen = FashionTable.Instance.GetFashionListByHeroId(heroId)?.Any(static costume => costume.mIsOpen) == true;
        leftMapInfo.SetRoleModelInfo(heroId);
    }

    void CheckAwakening() => awakeRedPoint.Active = LeftMapInfo.Awakens(heroId) && CheckAwakeRedPoint(Hero);

    void OpenGear(int slot)
    {
        EquipIntensifyUI.Instance.Choose(heroId, slot);
        // It may have been left for a material's stage, and would still be on the page of steps.
        EquipIntensifyUI.Instance.CurrentState = EquipIntensifyUI.StrengthenPage;
        LeavePracticeTag(LeavePracticeType.Equip);
    }

    void OpenSuits()
    {
        FloatingTexts.ClearRecordAnimation();
        EquipIntensifyInfoUI.Open(heroId);
    }

    void OpenAwakening()
    {
        FloatingTexts.ClearRecordAnimation();
        GoTo(UIName.ROLE_AWAKE_UI);
    }

    void OpenCostumes()
    {
        FloatingTexts.ClearRecordAnimation();
        if (isFahionOpen) GoTo(UIName.FASHION_UI);
        else Dialogs.Tip(NoCostume);
    }

    void PressJewel(int slot)
    {
        if (!Gates.Pass(OpenUILevel.JEWEL)) return;
        Client.heroId = heroId;
        Client.jewelId = Math.Max(Hero.jewels.ElementAtOrDefault(slot), 0);
        if (Client.jewelId > 0)
        {
            JewelUI.Instance.changeJewelShow = true;
            GoTo(UIName.JEWEL_UI);
        }
        else JewelSelectUI.Open(SiftJewel.AdornLeft + slot, jewelId: 0);
        FloatingTexts.ClearRecordAnimation();
    }

    public void AdornLeftJewel(int jewelId) => Adorn(LeftJewel, jewelId, leftMapInfo.SetLeftJewel);

    public void AdornRightJewel(int jewelId) => Adorn(RightJewel, jewelId, leftMapInfo.SetRightJewel);

    void Adorn(int slot, int jewelId, Action<int> show)
    {
        HeroFullRequest();
        show(jewelId);
        Hero.jewels[slot] = jewelId;
        UIManager.Instance.CloseUI(UIName.JEWEL_SELECT_UI);
        if (jewelId < 1 || JewelSelectUI.Existing?.orignalJewelInfo == null) FloatingTexts.PlayRecordRoleAttrInfoAnimation();
    }

    /// <summary>Puts a hero in the place of the team's hero that is shown.</summary>
    public void ReplaceFormationHero(int id)
    {
        if (formationList.IndexOf(heroId) is not (>= 0 and var place)) return;
        formationList[place] = Client.SelRoleID = heroId = id;
        formationList = Client.GetSortList(formationList);
        Dialogs.Ask(server => server.SendChangeTeamRequest(formationList), Texts.OneMoment);
    }

    public void ReplcaceFormationResult(List<int> team)
    {
        UIManager.Instance.CloseUI(UIName.WAITING_UI);
        Client.SetFormation(team);
        ListHeroes();
        SetMapSide();
        OpenLeftPage(currentPage);
    }
}
