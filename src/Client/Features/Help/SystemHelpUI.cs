using static Veloria.Tables.OpenUILevel;

namespace Veloria.Client;

/// <summary>The help index: topics, each a page of text or a list of features with a shortcut to each.</summary>
public sealed class SystemHelpUI : UIBase<SystemHelpUI>
{
    const int Title = 5207, BarDepth = -1800, TextTopic = 1, ListTopic = 2, CardsAbreast = 3;

    [FromLayout] SceneObject ui_ItemPanel = null!, ui_TextPanel = null!, ui_SecondItemPanel = null!, itemPrefabs = null!;

    /// <summary>The templates of a feature: the row of a list, and the card of one that is short.</summary>
    [FromLayout] SceneObject itemSecondPrefabs = null!, itemSecondCard = null!;
    [FromLayout] float cardWidth;
    [FromLayout] UILabel ui_Title = null!, pageText = null!;
    [FromLayout] UIGrid itemPanelGrid = null!, itemSecondPanelGrid = null!;
    [FromLayout] UIDraggablePanel itemListPanel = null!, textListPanel = null!, itemSecondListPanel = null!;

    /// <summary>Who stands beside the text of a topic, named after its number.</summary>
    [FromLayout] List<SceneObject> hosts = [];

    static readonly PressTable<SystemHelpUI> releases = new PressTable<SystemHelpUI>()
        .On("CloseUI", static ui => ui.StepBack())
        .OnPrefix("itemPrefabs_", static (ui, id) => ui.OpenTopic(id))
        .OnPrefix("Btn_", static (ui, number) => ui.GoToAnotherUIByType(number));

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        Client.IsShowPlayerInfoUI(false, PlayerType.P_MoyDiTi, BarDepth);
        itemPrefabs.Active = itemSecondPrefabs.Active = itemSecondCard.Active = false;
        InitMainUI();
    }

    void InitMainUI()
    {
        GoToMainUI();
        itemPanelGrid.Fill(itemPrefabs, SystemHelpMainTable.Instance.mData.Values.OrderBy(static topic => topic.mID),
            static (cell, topic) => cell.Get<ItemPrefabsInfo>()!.InitItemPrefabs(topic), static topic => $"itemPrefabs_{topic.mID}");
        itemListPanel.ResetPosition();
    }

    void GoToMainUI() => ShowPage(ui_ItemPanel, Dialogs.Text(Title));

    void ShowPage(SceneObject page, string title)
    {
        foreach (var other in (SceneObject[])[ui_ItemPanel, ui_TextPanel, ui_SecondItemPanel]) other.Active = other == page;
        ui_Title.text = title;
    }

    void StepBack()
    {
        if (ui_ItemPanel.Active) CloseAndBack();
        else GoToMainUI();
    }

    void OpenTopic(int id)
    {
        var topic = SystemHelpMainTable.Instance.GetSystemHelpMainInfo(id);
        if (topic is { mType: TextTopic }) InitTextUI(topic);
        else if (topic is { mType: ListTopic }) InitSecondUI(topic);
    }

    void InitTextUI(SystemHelpMainInfo topic)
    {
        ShowPage(ui_TextPanel, topic.mSecondTitle);
        pageText.text = topic.mContentText;
        foreach (var host in hosts) host.Active = host.Name == $"host_{topic.mID}";
        textListPanel.ShowFromStart();
    }

    void InitSecondUI(SystemHelpMainInfo topic)
    {
        ShowPage(ui_SecondItemPanel, topic.mSecondTitle);
        var entries = topic.mSecondID.Select(SystemHelpSecondTable.Instance.GetSystemHelpSecondInfo).OfType<SystemHelpSecondInfo>().ToList();
        var asCards = entries.Count <= CardsAbreast;
        itemSecondPanelGrid.maxPerLine = asCards ? Math.Max(entries.Count, 1) : 1;
        itemSecondPanelGrid.cellWidth = cardWidth;
        itemSecondPanelGrid.Fill(asCards ? itemSecondCard : itemSecondPrefabs, entries,
            static (cell, entry) => cell.Get<ItemPrefabsInfo>()!.InitItemSecondPrefabs(entry), static entry => $"itemSecondPrefabs_{entry.mID}");
        itemSecondListPanel.ResetPosition();
    }

    // --- shortcuts ---

    /// <summary>Also serves the advice after a lost fight, while this window stays hidden.</summary>
    public void GoToAnotherUIByType(int number)
    {
        switch (number)
        {
            case 1: ToLeader(null); break;
            case 2:
                DungeonReadyUI.Instance.OpenType = SetRoleType.SetRoleType_Set;
                LeaveFor(UIName.DUNGEON_READY_UI);
                break;
            case 3: ToMarket(MarketType.Reward); break;
            case 4 when ShopUI.MayEnter(ShopType.mystical_shop):
                ShopUI.Instance.ShopType = ShopType.mystical_shop;
                LeaveFor(UIName.SHOP_UI);
                break;
            case 5:
                DungeonMapUI.PrepareFromHome();
                LeaveFor(UIName.DUNGEON_MAP_UI);
                break;
            case 6 when Gates.Pass(TOWER): LeaveFor(UIName.TOWER_UI); break;
            case 7 when Gates.Pass(DAILY_CHALLENGE):
                DailyChallengeUI.Instance.currentState = DailyChallengeUI.DailyPage;
                UIManager.Instance.OpenUI(UIName.DAILY_CHALLENGE_UI);
                CloseSelf();
                break;
            case 8 when Gates.PassTo(PVP):
                Leave();
                Client.OpenPVPUI(PVPUIOpenState.PVP_OpenRefresh);
                break;
            case 9 when Gates.Pass(JEWEL_GRAB):
                JewelComponentUI.Prepare(PageTypeOfGrab.GrabJewelPage, needSlideBtn: true);
                LeaveFor(UIName.JEWEL_COMBINE_UI);
                break;
            case 10 when Gates.Pass(MYSTICAL): LeaveFor(UIName.MYSTICAL_UI); break;
            case 11 when Gates.Pass(FRIEND_BOSS): LeaveFor(UIName.BOSS_UI); break;
            case 12: ToMarket(MarketType.Market); break;
            case 13 when Gates.Pass(ROLE_FOSTER): ToLeader(TagPage.Foster); break;
            case 14 when Gates.Pass(ROLE_PROCTICE): ToLeader(TagPage.Practice); break;
        }
        UIManager.Instance.CloseUI(UIName.LOADING_UI);
    }

    void ToLeader(TagPage? page)
    {
        Client.SelRoleID = Client.FormationList.FirstOrDefault();
        RoleInfoUI.Instance.OpenType(HeroListType.FormationList);
        if (page != null) RoleInfoUI.Instance.CurrentPage = page.Value;
        LeaveFor(UIName.ROLE_INFO_UI);
    }

    void ToMarket(MarketType page)
    {
        MarketUI.Instance.CurrentPage = page;
        LeaveFor(UIName.MARKET_UI);
    }

    void LeaveFor(string window)
    {
        Leave();
        UIManager.Instance.OpenUI(window);
    }

    void Leave()
    {
        CloseSelf();
        MainBtnUI.Instance.Record(false);
        UIManager.Instance.CloseUI(UIName.MAIN_BTN_UI);
    }
}
