namespace Veloria.Client;

/// <summary>The hero list: those who can be summoned now, those who have joined, and those whose soul stones are too few.</summary>
public sealed partial class RoleListUI : UIBase<RoleListUI>
{
    const int SlideDepth = -1100, AskSummon = 37;

    public UIDraggablePanel RoleDrag = null!;
    public RadioButtonGroup radioButtonGroup = null!;
    [FromLayout] UILabel staminaLab = null!, goldLab = null!, diamondLab = null!;

    /// <summary>0 shows all heroes, else those of one hero type.</summary>
    [Fresh] public int selPage;

    /// <summary>The next opening begins with the first tab, at the top.</summary>
    [Fresh] public bool mResetPos = true;

    static readonly PressTable<RoleListUI> presses = new PressTable<RoleListUI>()
        .OnPrefix("Page", static (ui, page) => ui.ShowPage(page));

    static readonly PressTable<RoleListUI> releases = new PressTable<RoleListUI>()
        .On("CloseUI", static ui => ui.CloseAndBack())
        .On("AddTili", static _ => TcpSendBuf.Instance.BuyPowerHomeRequest())
        .On("AddMoney", static _ => TcpSendBuf.Instance.ReqBuyGoldHomeRequest())
        .On("AddDiamond", static _ => Client.CheckOrRechVIP(true))
        .OnPrefix("Role_", static (ui, hid) => ui.ShowHero(hid))
        .OnPrefix("No_Role", static (ui, hid) => ui.ShowMissingHero(hid))
        .OnPrefix("Can_Role", static (_, hid) => AskToSummon(hid));

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        if (mResetPos) selPage = 0;
        ResetList(toStart: mResetPos);
        radioButtonGroup.SelectIndex(selPage);
        mResetPos = false;
        SetPlayerInfo();
        Client.IsShowPlayerInfoUI(false, PlayerType.P_MoyDiTi, 0);
        SlideBtnUI.OpenFor(this, SlideDepth);
        ReportOpened();
    }

    public override void CloseWindow()
    {
        base.CloseWindow();
        spList = [];
        UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
    }

    public override void SetPlayerInfo()
    {
        staminaLab.text = $"{Digits(Client.PlayerInfo.curPower)}/{Digits(Client.PlayerInfo.maxPower)}";
        goldLab.text = Client.GetNumeral(Client.Holds(Currencies.Gold));
        diamondLab.text = Client.GetNumeral(Client.Holds(Currencies.Diamonds));
    }

    public override void Record(bool childState) => RecordUIManager.StartRecordUI(new() { uiBase = this });

    void ShowPage(int page)
    {
        selPage = page;
        ResetList(toStart: true);
        radioButtonGroup.SelectIndex(page);
    }

    void ShowHero(int hid)
    {
        if (!Client.HeroData.ContainsKey(hid)) return;
        Client.SelRoleID = hid;
        RoleInfoUI.Instance.OpenType(HeroListType.OwnList);
        // First, since this window takes the shortcut bar with it and the next may want it.
        CloseSelf();
        UIManager.Instance.OpenUI(UIName.ROLE_INFO_UI);
        Record(false);
    }

    void ShowMissingHero(int hid)
    {
        PlayerGuideInfoUI.heroId = hid;
        GoTo(UIName.PLAYER_GUIDE_INFO_UI);
    }

    static void AskToSummon(int hid)
    {
        if (RoleTable.Instance.getRoleData(hid) is not { } role || StarInfoTable.Instance.getStarData(role.mStar) == null)
        {
            Log.Warn($"Hero {hid} can't be summoned: its star has no row.");
            return;
        }
        Dialogs.Confirm(Dialogs.Text(AskSummon, ("_Name", role.mName), ("_Num", role.SoulsToSummon())), () => TcpSendBuf.Instance.HeroBornRequest(hid));
    }

    public void ReceiveHeroBornResponse(PBHeroBornResponse reply)
    {
        if (Dialogs.IsRefused(reply.result)) return;
        Client.HeroData[reply.hero.hid] = reply.hero;
        TcpSendBuf.Instance.ReqHeroSP();
        GetRoleUI.Present(reply.hero.hid);
    }

    public void ReceiveSPResult()
    {
        ResetList();
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "ResetHeroOver");
    }
}
