namespace Veloria.Client;

/// <summary>The buttons of the home screen: the ways to all features that the player's level has opened.</summary>
public sealed partial class MainBtnUI : UIBase<MainBtnUI>
{
    [FromLayout] UILabel PlayerLevel = null!;
    public UILabel PlayerName = null!;
    [FromLayout] UISprite icon = null!, head_frame = null!, VipLab = null!;
    public UISprite vipBg = null!;
    public UIFilledSprite TeamExpSpr = null!;

    /// <summary>What comes and goes with events, in a row of its own.</summary>
    public UIGrid topBtnGrid = null!;
    [FromLayout] SceneObject SpecialActiveBtn = null!, LimitTimeSellBtn = null!, startGameActiveBtn = null!, startGameMoneyBtn = null!;
    [FromLayout] SceneObject MonthFundBtn = null!, redPacketBtn = null!, halfMonthBtn = null!, teamBuyBtn = null!;
    public SceneObject LuckyChargeBtn = null!, SGEntrance = null!;

    /// <summary>The rows of what is always there or comes with the player's level.</summary>
    [FromLayout] UIGrid featureGrid = null!, fightGrid = null!;

    /// <summary>Rebirth stands in the row until pets need its place; then it is found in the small menu.</summary>
    [FromLayout] SceneObject petBtn = null!, reliveBtn = null!, giftNumBtn = null!;
    public SceneObject smallMenuReliveBtn = null!;

    public override void InitUI()
    {
        base.InitUI();
        RightBtnGroupAnimCallBack();
        // Each comes with its event.
        foreach (var button in topBtnGrid.Owner.Children) button.Active = false;
        shopBtnPrefab.Active = false;
        comicBtn.Active = comicUrl != "";
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        giftNumBtn.Active = Global.GetIntValue(Client.mOpenCliendFunc, GiftCodes);
        CheckWeChatPos();
        systemPanel.Close();
        SetOnlineRewardInfoOnMainBtnUI();
        asksForDots = true;
        ShowOpenFeatures();
        if (openSmallBtnGroupObj) OpenSmallMenu();
        else
        {
            // Closes the menu without its animation: only the button turns back.
            CloseSmallMenu();
            SmallBtnGroupObj.Active = false;
        }
        openSmallBtnGroupObj = false;
        CheckEventButtons();
        SetPlayerInfo();
        Client.IsShowPlayerInfoUI(true, PlayerType.P_MoyDiTi, 0);
        // A lost fight of the arena may lead here.
        PlayerInfoUI.Existing?.ShowHeldCoins();
        if (UIManager.Instance.isOpenWindow(UIName.SLIDE_BTN_UI)) UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
        CheckDots();
        topBtnGrid.Reposition();
        if (Client.m_PlayerInfo?.guild is null or "") Client.guildShopRefrensh = false;
        RedPointManager.Instance.SetGuildSpr();
        RightBtnTween.tweenGroup = (int)RightBtnState;
        if (RightBtnState == SlideBtnState.Close) RestRightBtnGroup();
        shopInletObj.Active = bOpenShop;
        if (bOpenShop) SetShopBtn();
        ReportOpened();
    }

    const int GiftCodes = 2;

    void ShowOpenFeatures()
    {
        foreach (var button in Owner.AllBelow<OpensByLevel>(inactive: true)) button.Check();
        var pets = Gates.IsOpen(OpenUILevel.PET) && GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_PetOpen) != -1;
        petBtn.Active = smallMenuReliveBtn.Active = pets;
        reliveBtn.Active = !pets;
        featureGrid.Reposition();
        fightGrid.Reposition();
    }

    /// <summary>Brings a window back together with the home screen.</summary>
    public void RecordHasChild(UIBase child) => RecordSelf(child);

    /// <summary>A new level may open features and shops.</summary>
    public void LevelHasRisen()
    {
        SetPlayerInfo();
        isResetShop = true;
        if (isOpen) ShowOpenFeatures();
    }

    // --- who plays ---

    public override void SetPlayerInfo()
    {
        if (Client.m_PlayerInfo is not { } player) return;
        PlayerLevel.text = Digits(player.level);
        VipLab.spriteName = $"VIP_{player.vip}";
        vipBg.spriteName = player.vip switch { < 1 => "V0", < 6 => "V1", < 9 => "V6", _ => "V9" };
        VipLab.MakePixelPerfect();
        vipBg.MakePixelPerfect();
        UpdateNickInfo();
        UpdateTeamExp();
    }

    public void UpdateNickInfo()
    {
        if (Client.m_PlayerInfo is not { } player) return;
        PlayerName.text = PlayerText.Escape(player.nick_name);
        Pictures.SetPortrait(icon, head_frame, player.icon, player.frame);
    }

    public void UpdateTeamExp()
    {
        if (Client.m_PlayerInfo != null) TeamExpSpr.fillAmount = Client.LevelProgress;
    }
}
