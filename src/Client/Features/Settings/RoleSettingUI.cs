namespace Veloria.Client;

/// <summary>What the player can set about themselves: name, portrait, signature and sound; and the way back to the login.</summary>
public sealed partial class RoleSettingUI : UIBase<RoleSettingUI>
{
    const int TopLevel = 410;

    [FromLayout] SceneObject contentPanel = null!;
    [FromLayout] SoundPanel systemPanel = null!;
    [FromLayout] UILabel roleName = null!, teamID = null!, teamLevel = null!, teamExp = null!, heroMaxLevel = null!;
    [FromLayout] UISprite headIcon = null!, wornIcon = null!, wornFrame = null!;
    [FromLayout] UIFilledSprite expFill = null!;

    // What stands behind a panel closes it, and some of its buttons do more than their name alone says.
    static readonly PressTable<RoleSettingUI> presses = new PressTable<RoleSettingUI>(andPrefixes: true)
        .On("CloseBtn", ui => ui.CloseSelf())
        .On("BlackBGAll", ui => ui.CloseSelf())
        .On("EditBtn", ui => ui.OpenEditPanel())
        .On("ReqNameOKBtn", ui => ui.ReqNameOK())
        .On("CancelBtn", ui => ui.CancelName())
        .On("ChangeSingLabBtn", ui => ui.OpenSignPanel())
        .On("ChangeBtn", ui => ui.SendSign())
        .On("CloseSignBtn", ui => ui.CloseSignPanel())
        .On("ChangeHeadIconAndBoxBtn", ui => ui.OpenIcoAndBoader())
        .On("CloseIconAndBoxBtn", ui => ui.CloseIcoAndBoader())
        .On("IcoBtn", ui => ui.WhenOpenIcoAndBoader(Icons, needRefresh: true))
        .On("BoxBtn", ui => ui.WhenOpenIcoAndBoader(Frames, needRefresh: true))
        .On("CheckBox", (ui, button) => ui.ChooseBoader(button))
        .On("SaveBtn", ui => ui.ReqIconOK())
        .On("ReSetBtn", ui => ui.ReSetIcoAndBoader())
        .On("SystemSettingBtn", ui => ui.systemPanel.Open())
        .On("SoundBtn", ui => ui.systemPanel.Switch())
        .On("CloseSystemBtn", ui => ui.systemPanel.Close())
        .On("BlackBGS_System", ui => ui.systemPanel.Close())
        .On("BackLoginBtn", _ => Client.AskLogOut())
        .OnMade("GoToDungeon", ui => ui.LeaveToCampaign())
        .OnMade("GoToTower", ui => ui.LeaveIf(OpenUILevel.TOWER, UIName.TOWER_UI))
        .OnMade("GoToRoleInfo", ui => ui.LeaveToHero())
        .OnMade("GoToMarketBox", ui => ui.LeaveToMarket(MarketType.Reward))
        .OnMade("GoToRecharge", ui => ui.LeaveToMarket(MarketType.Recharge))
        .OnMade("GoToPVP", ui => ui.LeaveIf(OpenUILevel.PVP, UIName.PVP_UI))
        .OnMade("GoToJewelGrab", ui => ui.LeaveToJewelGrab())
        .OnMade("GoToBoss", ui => ui.LeaveIf(OpenUILevel.FRIEND_BOSS, UIName.BOSS_UI))
        .OnMade("GoToMysticalShop", ui => ui.LeaveToTrader())
        .OnPrefix<string>("BlackBGS", (ui, _) => ui.CloseFront())
        .OnPrefix<string>("IconName_", (ui, id, row) => ui.ChooseIcon(id, row));

    static PBPlayerInfo Player => Client.PlayerInfo;

    public override void OnGetPressMessageOver(SceneObject pressed) => presses.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        editPanel.Close(false);
        changeSignPanel.Close(false);
        systemPanel.Close();
        CheckSprite.Active = false;
        contentPanel.Active = !ComesBack;
        if (ComesBack) ReopenIcoAndBoader();
        else icoAndBoxPanel.Close(false);
        ShowPlayer();
        UIManager.Instance.OpenUI(UIName.MAIN_BTN_UI);
    }

    void ShowPlayer()
    {
        roleName.text = PlayerText.Escape(Player.nick_name);
        teamID.text = Player.pid;
        ShowPortrait();
        var rises = Player.level < TcpMessageManage.Instance.mMaxTeamLevel;
        teamLevel.text = Digits(Player.level) + (rises ? "" : Dialogs.Text(TopLevel));
        teamExp.text = rises ? $"{Digits(Player.curExp)}/{Digits(Player.maxExp)}" : "0/0";
        expFill.fillAmount = Client.LevelProgress;
        heroMaxLevel.text = Digits(Player.max_hero_level);
        ShowSign();
    }

    /// <summary>A press beside the open panel closes it.</summary>
    void CloseFront()
    {
        if (currentIndex == IconPanel) CloseIcoAndBoader();
        else CancelName();
    }
}
