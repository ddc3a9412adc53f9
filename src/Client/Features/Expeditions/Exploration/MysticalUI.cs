using System.Numerics;
using static Veloria.Client.TypeOfDungeonMap;

namespace Veloria.Client;

/// <summary>Exploration: the chain of maps of the player or of a friend, and the guards of the next.</summary>
public sealed partial class MysticalUI : UIBase<MysticalUI>
{
    public const int BackText = 5804;

    const int OwnTitle = 5800, FriendTitle = 5812, ClearFirstText = 5843, FriendLockedText = 5805, FriendIdleText = 5806;
    const int HiddenBarDepth = -1800, FirstMapOutOfSight = 5, ScrolledTo = 309;

    [FromLayout] FullScreenView mysticalMapPanel = null!;
    [FromLayout] SceneObject mapParentPanel = null!, mapPrefabs = null!, fingerTips = null!, BackToSelfBtn = null!;
    [FromLayout] Vector2[] mapPosition = [];
    [FromLayout] string[] BGNameList = [];
    [FromLayout] UILabel mysticalTitlelabel = null!, diamondLabel = null!, vimLabel = null!, maxVimLabel = null!;
    public UILabel DiamondChange = null!, VimChange = null!;
    [FromLayout] ReadyToFightInfo readyFightpanel = null!;

    [Fresh] public List<PBMystical> mysticalOfMaps = [];

    readonly List<MysticalDungeonMap> maps = [];

    /// <summary>Whose chart has been scrolled, and to which map; from then on the player scrolls it.</summary>
    (string Owner, int Map) scrolledTo;

    static readonly PressTable<MysticalUI> releases = new PressTable<MysticalUI>()
        .On("CloseUI", static ui => ui.Leave())
        .On("addBtn", static (ui, button) => ui.ClickMapIco(ui.maps.IndexOf(button.GetAbove<MysticalDungeonMap>()!) + 1))
        .On("CloseReadyFightUI", static ui => ui.readyFightpanel.Owner.Active = false)
        .On("StartDungeon", static ui => ui.StartFight())
        .On("AddDiamond", static ui => ui.OpenRecharge())
        .On("AddVim", static _ => Client.OpenQuickBuyVim(true))
        .OnPrefix("map", static (ui, id) => ui.ClickMapIco(id))
        .OnPrefix("enemyInfo_", static (_, _) => Dialogs.ReleaseTips());

    static readonly PressTable<MysticalUI> presses = new PressTable<MysticalUI>()
        .OnPrefix<int>("enemyInfo_", static (_, role, cell) =>
            TipsMesManager.Instance.OpenHeroTips(role, Client.SelDungeonID, cell, TipsUIType.T_TipsDef));

    /// <summary>
    /// The player has asked for the maps, to leave a panel or to see a friend's. Midnight, a new VIP level and a new connection
    /// ask, too, even several times at once; what is open and chosen then stays.
    /// </summary>
    bool closesPanels;

    /// <summary>Whose maps are shown, or have been asked for.</summary>
    public string CurrentPlayerId { get; private set; } = "";

    public bool IsOnMySelfMysticalUI => CurrentPlayerId == Client.PlayerInfo.pid;

    /// <summary>The map last chosen.</summary>
    public MysticalInfo? CurrentMystical { get; private set; }

    static long Now => Client.GetSynNowTime();

    public override void OnGetPressMessageOver(SceneObject pressed) =>
        _ = releases.Run(pressed) || startReleases.Run(pressed) || resultReleases.Run(pressed) || friendReleases.Run(pressed);

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        friendPresent.Show(Currencies.Diamonds, ExplorationRules.HelpDiamonds, drag: false);
        Client.IsShowPlayerInfoUI(false, PlayerType.P_MoyDiTi, HiddenBarDepth);
        UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
        UIManager.Instance.CloseUI(UIName.MAIN_BTN_UI);
        CurrentPlayerId = Client.PlayerInfo.pid;
        scrolledTo = (Client.PlayerInfo.pid, -1);
        readyFightpanel.Owner.Active = cloudObj.Active = false;
        diamondLabel.text = vimLabel.text = "";
        maxVimLabel.text = $"/{Global.MaxNumOfVim}";
        SetPlayerInfo();
        // What was shown last may be a friend's.
        closesPanels = true;
        ReceiveMaps(TcpMessageManage.Instance.mMysticalResponse ?? new());
        RequestMaps();
    }

    /// <summary>A visit to a friend goes on, and guards whom the team is to fight show again.</summary>
    public override Action? RememberChoice()
    {
        var (player, map) = (CurrentPlayerId, CurrentMystical?.mId ?? 0);
        if (!IsOnMySelfMysticalUI) return () => TravelTo(player);
        if (!readyFightpanel.Owner.Active) return null;
        return () => { if (maps[map - 1].typeOfDungeonMap == Self_Lock) ClickMapIco(map); };
    }

    public override void SetPlayerInfo()
    {
        if (Client.m_PlayerInfo is not { } player || !isOpen) return;
        AmountLabels.Show(Owner, diamondLabel, Global.UIDiamondPos, mMoneyType.MONEY_DIAMOND);
        AmountLabels.ShowReserve(vimLabel, player.vim, maxVimLabel, Global.MaxNumOfVim, Global.UIVimPos);
    }

    public void ReceiveMaps(PBMysticalResponse home)
    {
        LastNumOfHelp = home.saveCount;
        mysticalOfMaps = home.mystical;
        CurrentSearchMystical = mysticalOfMaps.Find(map => (map.id, map.overTime) == (CurrentSearchMystical.id, CurrentSearchMystical.overTime))
            ?? CurrentSearchMystical;
        InitMapInfo();
        var keepsPanels = !closesPanels;
        closesPanels = false;
        if (mysticalInfoPanel.Active &= keepsPanels && IsPanelTrue)
        {
            ShowLockedKinds();
            nextRebuild = 0;
        }
        if (helpFriendPanel.Active &= keepsPanels) TcpSendBuf.Instance.GetFriendMysticalResquest();
    }

    /// <summary>Whether the maps are still as the info panel tells.</summary>
    bool IsPanelTrue => mysticalLeftResult.Active
        ? mysticalOfMaps.Contains(CurrentSearchMystical)
        : CurrentMystical is { } map && maps[map.mId - 1].typeOfDungeonMap == Self_Unlock_Unadd;

    void RequestMaps()
    {
        closesPanels = true;
        TcpSendBuf.Instance.MysticalRequest(CurrentPlayerId);
    }

    void InitMapInfo()
    {
        mysticalTitlelabel.text = IsOnMySelfMysticalUI ? Dialogs.Text(OwnTitle) : Dialogs.Text(FriendTitle, ("#", VisitedName));
        BackToSelfBtn.Active = !IsOnMySelfMysticalUI;
        var count = Math.Min(Math.Min(mysticalOfMaps.Count, MysticalInfoTable.Instance.mData.Count), mapPosition.Length);
        var isFirstView = maps.Count == 0;
        while (maps.Count < count) maps.Add(MakeMap(maps.Count));
        foreach (var (i, cell) in maps.Index())
        {
            if (!(cell.Owner.Active = i < count)) continue;
            cell.InitDungeonMap(MysticalDungeonMap.CheckMapType(mysticalOfMaps[i], IsOnMySelfMysticalUI, Now), i / 10f);
            cell.CountDownTo(mysticalOfMaps[i].overTime);
            // One after the other: all figures in one frame would make it a long one.
            if (cell.modelRole.Owner.Active) cell.Schedule(() => cell.modelRole.ShowBossOf(MapRow(i + 1).mDungeonID), i / 10f);
        }
        if (isFirstView) mysticalMapPanel.ScrollToStart();
        var next = maps.FindIndex(0, count, static cell => cell.typeOfDungeonMap == Self_Lock);
        var hasGuards = next >= 0 && maps[count - 1].typeOfDungeonMap == Self_Lock;
        fingerTips.Active = hasGuards && Client.PlayerInfo.level >= GuardsOf(MapRow(next + 1)).mMinLevel;
        if (hasGuards) fingerTips.Position = new(mapPosition[next], fingerTips.Position.Z);
        var callsForHelp = maps.FindIndex(0, count, static cell => cell.typeOfDungeonMap == Friend_Unlock_Risking);
        ScrollToMap(hasGuards ? next : callsForHelp);
    }

    /// <param name="map">Negative if none needs the player.</param>
    void ScrollToMap(int map)
    {
        if (map < 0 && scrolledTo.Owner == CurrentPlayerId || scrolledTo == (CurrentPlayerId, map)) return;
        scrolledTo = (CurrentPlayerId, map);
        if (map >= FirstMapOutOfSight) mysticalMapPanel.ScrollTo(ScrolledTo);
        else mysticalMapPanel.ScrollToStart();
    }

    MysticalDungeonMap MakeMap(int index)
    {
        var row = MapRow(index + 1);
        var made = mapPrefabs.Copy(mapParentPanel);
        made.Name = $"map{row.mId}";
        made.Position = new(mapPosition[index], 0);
        var cell = made.Get<MysticalDungeonMap>()!;
        cell.BG.spriteName = BGNameList[index];
        cell.dungeonName.text = row.mTitle;
        return cell;
    }

    static MysticalInfo MapRow(int id) => MysticalInfoTable.Instance.GetMysticalInfo(id)!;

    void ClickMapIco(int id)
    {
        if (mysticalOfMaps.ElementAtOrDefault(id - 1) is not { } map) return;
        CurrentMystical = MapRow(id);
        switch (maps[id - 1].typeOfDungeonMap)
        {
            case Self_Lock when id > 1 && mysticalOfMaps[id - 2].clear != 1:
                var advice = Dialogs.Text(ClearFirstText, ("#", MapRow(id - 1).mTitle));
                MessageBoxManager.Instance.AddShowTips($"{Dialogs.Text(Texts.StillLocked)},{advice}");
                break;
            case Self_Lock: InitReadyToFightPanel(GuardsOf(CurrentMystical)); break;
            case Self_Unlock_Unadd: InitLeftIntroducePanel(CurrentMystical); break;
            case Friend_Lock: Dialogs.Tip(FriendLockedText); break;
            case Friend_Unlock_Unadd: Dialogs.Tip(FriendIdleText); break;
            default: OpenMysticalResult(map); break;
        }
    }

    static DungeonInfo GuardsOf(MysticalInfo map) => DungeonInfoTable.Instance.getDungeonInfo(map.mDungeonID)!;

    void InitReadyToFightPanel(DungeonInfo guards)
    {
        Client.SelDungeonID = guards.mID;
        readyFightpanel.Owner.Active = true;
        readyFightpanel.ShowFoesAndDrops(guards);
    }

    void StartFight()
    {
        if (GuardsOf(CurrentMystical!).mMinLevel is var level && Client.PlayerInfo.level < level)
        {
            Dialogs.Tip(Texts.OpensAtLevel, ("_Level", level));
            return;
        }
        Client.mReadyType = ReadyType.Ready_mystical;
        Client.FightTarget.MysticalID = CurrentMystical!.mId;
        GoTo(UIName.SET_ROLE_READY_UI);
    }

    void OpenRecharge()
    {
        UIManager.Instance.OpenUI(UIName.MAIN_UI);
        MarketUI.Instance.currentPage = MarketType.Recharge;
        GoTo(UIName.MARKET_UI);
    }

    void Leave()
    {
        if (mysticalInfoPanel.Active) CloseInfoPanel();
        else if (!IsOnMySelfMysticalUI) TravelTo(Client.PlayerInfo.pid);
        else
        {
            // The answer updates the red dot in the challenge hub.
            RequestMaps();
            CloseAndBack();
        }
    }
}
