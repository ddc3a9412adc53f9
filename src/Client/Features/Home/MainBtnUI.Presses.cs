namespace Veloria.Client;

partial class MainBtnUI
{
    /// <summary>Where the comic about the game can be read; without an address it has no button.</summary>
    [FromLayout] string comicUrl = "";
    [FromLayout] SceneObject comicBtn = null!;

    public SoundPanel systemPanel = null!;

    /// <summary>The month fund has been looked at since the login.</summary>
    bool clickMonthFund;

    public bool ClickMonthFund { get => clickMonthFund; set => clickMonthFund = value; }

    static readonly PressTable<MainBtnUI> releases = new PressTable<MainBtnUI>()
        // heroes and fights
        .On("1InfoBtn", static ui => ui.OpenHeroes())
        .On("2Team", static ui => ui.OpenTeam())
        .On("6PVE", static ui => ui.OpenCampaign())
        .On("6PVEBtn", static ui => ui.OpenMapOnly())
        .On("2Daily", static ui => ui.Leave(UIName.DAILY_CHALLENGE_UI))
        .On("PetBtn", static ui => ui.Leave(UIName.PET_UI, OpenUILevel.PET))
        .On("AidBtn", static ui => ui.Leave(UIName.AID_UI, OpenUILevel.AID))
        .On("5PicBtn", static ui => ui.OpenHandbook())
        // tasks and goods
        .On("2ActivityBtn", static ui => ui.Leave(UIName.TASK_TAG_UI, OpenUILevel.DAILY_TASK))
        .On("3TaskBtn", static _ => Open(UIName.TASK_UI))
        .On("4BagBtn", static ui => ui.OpenBag())
        .On("4_StoreObj", static ui => ui.OpenMarket(MarketType.Reward))
        .On("MarketBtn", static ui => ui.OpenMarket(MarketType.Market))
        .On("VIPObj", static ui => ui.OpenVipLevels())
        .On("RechargeBtn", static ui => ui.OpenRecharge())
        .On("shopBtn", static ui => ui.OpenTrader())
        .On("GMShopBtn", static ui => ui.EnterShop(ShopType.Hai_shop1))
        .On("CloseShopUI", static ui => ui.CloseShops())
        .OnPrefix("ShopBtn", static (ui, id) => ui.OpenShop(id))
        // others
        .On("4Guild", static ui => ui.OpenGuild())
        .On("1Chat", static ui => ui.Leave(UIName.CHAT_UI))
        .On("MailBtnObj", static _ => Open(UIName.MAIL_NEW_UI))
        .On("HeadIconBtn", static _ => Open(UIName.ROLE_SETTING_UI))
        // events
        .On("ActiveBtn", static ui => ui.OpenHub(normal: true))
        .On("SpecialActiveBtn", static ui => ui.OpenHub(normal: false))
        .On("OnlineRewardBtn", static ui => ui.PressOnlineReward())
        .On("welfare", static ui => ui.OpenActivity(ActiveUI3.Instance.Welfare_aid))
        .On("LuckyCharge", static ui => ui.OpenActivity(ActiveUI3.LuckyCharge_aid))
        .On("StartGameActiveBtn", static ui => ui.Leave(UIName.STARTGAME_ACTIVE_UI))
        .On("CarnivalBtn", static ui => ui.Leave(UIName.sGAME_ENTRANCE_UI))
        .On("MonthFundBtn", static ui => ui.OpenMonthFund())
        .On("RedPacket", static _ => Open(UIName.RED_PAKCET_UI))
        .On("halfMonthActive", static ui => ui.Leave(UIName.HALF_MONTH_ACTIVE_UI))
        .On("teamBuyBtn", static ui => ui.Leave(UIName.TEAM_BUY_UI))
        .On("LimitTimeSell", static ui => ui.OpenDiscounts())
        .OnMade("998ShareFBObj", static _ => Social(0))
        .OnMade("999LikeFBObj", static _ => Social(1))
        .OnMade("997BindAccountObj", static _ => Social(2))
        // the small menu
        .On("smallMenuBtn", static ui => ui.OpenSmallMenu())
        .On("smallBtnGroupPanel", static ui => ui.CloseSmallMenu())
        .On("besideSmallMenu", static ui => ui.CloseSmallMenu())
        .On("2Comic", static ui => Browser.Instance.Open(ui.comicUrl))
        .On("3Help", static ui => ui.LeaveMenu(UIName.SYSTEM_HELP_UI))
        .On("friendsBtn", static ui => ui.LeaveMenu(UIName.FRIENDS_UI))
        .On("RankBtn", static ui => ui.OpenRanks())
        .On("FashionBtn", static ui => ui.LeaveMenu(UIName.FASHION_MAP_UI, OpenUILevel.FASHION))
        .On("JewelMetling", static ui => ui.OpenMelting())
        .On("soulChangeBtn", static ui => ui.LeaveMenu(UIName.SOUL_CHANGE_UI, OpenUILevel.SOUL_CHANGE))
        .On("ConversionKeyBtn", static ui => ui.OpenGiftCode())
        .On("vipWaiter", static _ => OpenService())
        .On("VipServiceBtn", static _ => OpenService())
        .On("5_weiXin", static _ => { })
        .On("weixinBtn", static _ => { })
        // It stands in two places, of which one shows.
        .OnPrefix<string>("4Relive", static (ui, _) => ui.OpenRebirth())
        // sound and session
        .On("SystemSettingBtn", static ui => ui.systemPanel.Open())
        .On("CloseSystemBtn", static ui => ui.systemPanel.Close())
        .On("SoundBtn", static ui => ui.systemPanel.Switch())
        .On("LoginLogBtn", static _ => Open(UIName.LOGIN_NOTE_UI))
        .On("BackLoginBtn", static _ => Client.AskLogOut())
        .On("SwitchRightBtn", static ui => ui.ClickRightBtnGroup());

    public override void OnGetPressMessageOver(SceneObject pressed)
    {
        if (!bCloseTween && SmallBtnGroupObj.FindDeep(pressed.Name) != pressed) CloseSmallMenu();
        releases.Run(pressed);
    }

    static void Open(string window) => UIManager.Instance.OpenUI(window);

    /// <summary>Makes room for a feature's window, which leads back here. Answers whether the player's level lets it open.</summary>
    bool Leave(string window, OpenUILevel? gate = null)
    {
        if (gate is { } feature && !Gates.Pass(feature)) return false;
        // The new window opens before this one closes: if it fails to open, the home screen stays.
        Open(window);
        CloseSelf();
        Record(false);
        return true;
    }

    void OpenCampaign()
    {
        DungeonMapUI.PrepareFromHome();
        Leave(UIName.DUNGEON_MAP_UI);
    }

    /// <summary>Does not ask for the shortcut bar beside the map.</summary>
    void OpenMapOnly()
    {
        DungeonMapUI.Instance.NeedReset = true;
        Leave(UIName.DUNGEON_MAP_UI);
    }

    void OpenMelting()
    {
        if (Gates.IsOpen(OpenUILevel.JEWEL_METLING)) JewelComponentUI.Prepare(PageTypeOfGrab.RedJewelChipPage, needSlideBtn: true);
        LeaveMenu(UIName.JEWEL_COMBINE_UI, OpenUILevel.JEWEL_METLING);
    }

    /// <summary>Leaves from the small menu, which is open again when the player comes back.</summary>
    void LeaveMenu(string window, OpenUILevel? gate = null)
    {
        if (!Leave(window, gate)) return;
        openSmallBtnGroupObj = true;
        if (gate is { } feature) LookedAt(feature);
    }

    /// <summary>A feature that has just opened bears a dot until it is first looked at.</summary>
    static void LookedAt(OpenUILevel feature)
    {
        var settings = Client.GameSetting;
        var dots = RedPointManager.Instance;
        switch (feature)
        {
            case OpenUILevel.FASHION when settings.fashionOpen:
                settings.fashionOpen = false;
                dots.SetMainFasionSpr();
                break;
            case OpenUILevel.JEWEL_METLING when settings.jewelMetlingOpen:
                settings.jewelMetlingOpen = false;
                dots.SetMainJewelSpr();
                break;
            case OpenUILevel.SOUL_CHANGE when settings.soulChangeOpen:
                settings.soulChangeOpen = false;
                dots.SetMainSoulChangeSpr();
                break;
            default: return;
        }
        Client.SaveData();
    }

    void OpenTeam()
    {
        DungeonReadyUI.Instance.OpenType = SetRoleType.SetRoleType_Set;
        Leave(UIName.DUNGEON_READY_UI);
    }

    // Recorded first: the list records itself as it opens, and has to lie on top.
    void OpenHeroes()
    {
        RoleListUI.Instance.mResetPos = true;
        Record(false);
        Open(UIName.ROLE_LIST_UI);
        CloseSelf();
    }

    void OpenHandbook()
    {
        Open(UIName.PLAYER_GUIDE_UI);
        CloseSelf();
    }

    // Without its data the window would have nothing to show; the next press finds it there.
    void OpenBag()
    {
        PackUI.Instance.PackUIState = PackUICloseState.P_CloseOnce;
        if (Client.TcpMessage.mPackHome != null) Leave(UIName.BAG_UI);
        else Dialogs.Ask(static server => server.ReqPack(), Texts.OneMoment);
    }

    void OpenRecharge()
    {
        if (Client.TcpMessage.mRechargeHome != null) OpenMarket(MarketType.Recharge);
        else TcpSendBuf.Instance.VIPRechargeHomeRequest();
    }

    const int WaitUnseen = 20;

    // Both windows ask the server at once; its answer ends the waiting.
    void OpenRanks()
    {
        if (!Gates.Pass(OpenUILevel.RANK)) return;
        RankUI.Instance.TreeTag = RankTreeTag.TopTen;
        Leave(UIName.RANK_UI);
        openSmallBtnGroupObj = true;
        Wait();
    }

    void OpenGuild()
    {
        if (Leave(Client.PlayerInfo.guild == "" ? UIName.CREATE_GUILD_UI : UIName.GUILD_UI, OpenUILevel.GUILD)) Wait();
    }

    static void Wait() => MessageBoxManager.Instance.OpenWaiting(Dialogs.Text(Texts.OneMoment), WaitUnseen);

    void OpenRebirth()
    {
        Leave(UIName.RELIVE_TAG_UI);
        openSmallBtnGroupObj = Gates.IsOpen(OpenUILevel.PET);
    }

    void OpenMonthFund()
    {
        Leave(UIName.MONTHFUND_UI);
        clickMonthFund = true;
    }

    void OpenDiscounts()
    {
        if (Client.FavourableIsOpen) Leave(UIName.FAVOURATE_UI);
    }
}
