namespace Veloria.Client;

/// <summary>Turns soul stones of one hero into as many of another, at a price.</summary>
public sealed class SoulChangeUI : UIBase<SoulChangeUI>
{
    const int SlideDepth = -750, SpecialQuality = 5, ChooseGiven = 2906, ChooseReceived = 2907;
    const float AmountMiddle = -87;

    [FromLayout] UILabel SoulLab = null!, DiamondLab = null!, changeNumLabel = null!;
    [FromLayout] SceneObject selectGo = null!, selectListGo = null!, selectLeftPos = null!, selectRightPos = null!, noSouls = null!;
    [FromLayout] SceneObject givePrefab = null!, receivePrefab = null!, expendPrefab = null!;
    [FromLayout] SceneObject rightAddBtn = null!, changeNumPanel = null!, expendGo = null!, changePromptPanel = null!, exchangeFx = null!;
    [FromLayout] MobUIClickButton chagenBtn = null!;
    [FromLayout] UILabel leftName = null!, rightName = null!;
    [FromLayout] ShowModel leftFigure = null!, rightFigure = null!;
    [FromLayout] VirtualGrid soulGrid = null!;
    [FromLayout] UIGrid expendGrid = null!, promptGrid = null!;
    [FromLayout] ItemBase leftSelectItem = null!, rightSelectItem = null!, promptLeftItem = null!, promptRightItem = null!;

    /// <summary>The fixed steps of the effect at which what was given disappears, and at which it ends.</summary>
    [FromLayout] int playDelayTime = 20, playFxAllTime = 40;

    CountButtons countButtons = null!;
    Stepper changeCount = null!;

    /// <summary>The soul whose count is being chosen.</summary>
    int selectId;
    int curSelectId, curSelectCount, exchangeId, playFxTime;

    static readonly PressTable<SoulChangeUI> presses = CountButtons.Presses<SoulChangeUI>("add", "sub", static ui => ui.countButtons);

    static readonly PressTable<SoulChangeUI> releases = CountButtons.Releases<SoulChangeUI>("add", "sub", static ui => ui.countButtons)
        .On("CloseUI", static ui => ui.CloseAndBack())
        .On("leftAddBtn", static ui => ui.ListOwnSouls())
        .On("rightAddBtn", static ui => ui.ListOtherSouls())
        .On("cancelBtn", static ui => ui.selectGo.Active = false)
        .On("okNumBtn", static ui => ui.ConfirmCount())
        .On("cancelNumBtn", static ui => ui.changeNumPanel.Active = false)
        .On("chagenBtn", static ui => ui.SetPrompt())
        .On("okChangeBtn", static ui => ui.SoulExchangeRequest())
        .On("cancelChangeBtn", static ui => ui.changePromptPanel.Active = false)
        .On("helpBtn", static _ => HelpUI.Show(HelpType.SoulChange))
        .On("AddDiamond", static ui => ui.GoRecharge())
        .OnPrefix("itemSoul", static (ui, id) => ui.ChooseCount(id))
        .OnPrefix("changeItemSoul", static (ui, id) => ui.ChooseReceivedSoul(id));

    List<Cost>? Price => SoulExchange.Price(curSelectId, exchangeId, curSelectCount)?
        .ConvertAll(static price => new Cost(price.Item, Currencies.OfItem(price.Item), price.Count));

    /// <summary>The text that says what an exchange still lacks; 0 when nothing is missing.</summary>
    int Missing => curSelectId < 1 ? ChooseGiven : Price is not { } price ? ChooseReceived : price.Exists(static cost => cost.IsShort) ? Texts.NotEnough : 0;

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        changeCount = new(count => changeNumLabel.text = Digits(count));
        countButtons = new(AddToCount);
        givePrefab.Active = receivePrefab.Active = expendPrefab.Active = false;
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        Client.IsShowPlayerInfoUI(false, PlayerType.P_MoyDiTi, -1800);
        SlideBtnUI.OpenFor(this, SlideDepth);
        selectGo.Active = changeNumPanel.Active = changePromptPanel.Active = false;
        ClearChoice();
        SetPlayerInfo();
    }

    public override void CloseWindow()
    {
        countButtons.Release();
        UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
        base.CloseWindow();
    }

    public override void SetPlayerInfo()
    {
        AmountLabels.Show(Owner, SoulLab, AmountMiddle, mMoneyType.MONEY_SOUL_STONE);
        AmountLabels.Show(Owner, DiamondLab, AmountMiddle, mMoneyType.MONEY_DIAMOND);
    }

    /// <summary>The player may have gone to buy the diamonds for an exchange.</summary>
    public override Action? RememberChoice()
    {
        var (given, count, received) = (curSelectId, curSelectCount, exchangeId);
        return exchangeFx.Active ? null : () =>
        {
            if (Client.GetItemNum(given) < count) return;
            (curSelectId, curSelectCount, exchangeId) = (given, count, received);
            ShowChoice();
        };
    }

    /// <summary>An exchange whose reply was lost may have been carried out, so it isn't offered again.</summary>
    public void RefreshAfterReconnect()
    {
        if (!changePromptPanel.Active) return;
        changePromptPanel.Active = false;
        ClearChoice();
    }

    void GoRecharge()
    {
        Record(false);
        // First, since this window takes the shortcut bar with it and the market wants it.
        CloseSelf();
        MarketUI.Instance.CurrentPage = MarketType.Recharge;
        UIManager.Instance.OpenUI(UIName.MARKET_UI);
    }

    void ClearChoice()
    {
        curSelectId = curSelectCount = exchangeId = playFxTime = 0;
        exchangeFx.Active = false;
        ShowChoice();
    }

    void ListOwnSouls() => ListSouls(selectRightPos, givePrefab, Client.GetItemNum,
        SoulChangeItemTable.Instance.openList.Where(id => id != exchangeId && Client.GetItemNum(id) > 0));

    void ListOtherSouls() => ListSouls(selectLeftPos, receivePrefab, static _ => 0,
        SoulChangeTable.Instance.GetChangeList(QualityOf(curSelectId)).Where(id => id != curSelectId));

    void ListSouls(SceneObject place, SceneObject template, Func<int, int> count, IEnumerable<int> ids)
    {
        List<int> souls = [.. ids.Where(static id => ItemInfoTable.Instance.getItemData(id) != null)];
        (selectGo.Active, noSouls.Active, selectListGo.Position) = (true, souls.Count == 0, place.Position);
        soulGrid.Fill(template, souls, (cell, id) => ShowSoul(cell.GetBelow<ItemBase>(inactive: true)!, id, count(id)), id => template.Name + id);
    }

    static int QualityOf(int soul) => SoulChangeItemTable.Instance.GetChangeItemInfo(soul)?.mQuality ?? 0;

    static void ShowSoul(ItemBase cell, int soul, int count, bool tips = false)
    {
        cell.Owner.Active = soul > 0;
        if (soul < 1) return;
        cell.ItemBaseInit(ItemInfoTable.Instance.getItemData(soul), count, tips, false);
        cell.SetSpecialS(QualityOf(soul) == SpecialQuality);
    }

    void ChooseCount(int soul)
    {
        selectId = soul;
        changeNumPanel.Active = true;
        changeCount.Start(Client.GetItemNum(soul), soul == curSelectId ? curSelectCount : 1);
    }

    void AddToCount(int more) => countButtons.Add(changeCount, more);

    void ConfirmCount()
    {
        curSelectId = selectId;
        curSelectCount = changeCount.Value;
        changeNumPanel.Active = false;
        selectGo.Active = false;
        ShowChoice();
    }

    void ChooseReceivedSoul(int soul)
    {
        exchangeId = soul;
        selectGo.Active = false;
        ShowChoice();
    }

    void ShowChoice()
    {
        expendGo.Active = Price != null;
        if (expendGo.Active) SetExpendGrid(expendGrid);
        else exchangeId = 0;
        ShowSoul(leftSelectItem, curSelectId, curSelectCount);
        ShowSoul(rightSelectItem, exchangeId, curSelectCount);
        ShowOwner(curSelectId, leftName, leftFigure);
        ShowOwner(exchangeId, rightName, rightFigure);
        rightAddBtn.Active = curSelectId > 0;
        chagenBtn.ShowObstacle(Missing > 0 ? Dialogs.Text(Missing) : "");
    }

    static void ShowOwner(int soul, UILabel name, ShowModel figure)
    {
        var role = RoleTable.Instance.getRoleData(HeroGrowth.HeroOfSoul(soul));
        name.text = role?.mName ?? "";
        figure.AddShowModel(role?.mID ?? 0, "RoleUI/", 0);
    }

    void SetExpendGrid(UIGrid grid)
    {
        grid.maxPerLine = Math.Max(Price!.Count, 1);
        grid.Fill(expendPrefab, Price, static (cell, cost) =>
        {
            cell.SetText("price", cost.Price(Cost.Short));
            if (cost.Money is { } money) cell.GetBelow<UISprite>(inactive: true)!.SetMoney(money);
        });
    }

    void SetPrompt()
    {
        if (Missing is > 0 and var missing) Dialogs.Tip(missing);
        else
        {
            changePromptPanel.Active = true;
            ShowSoul(promptLeftItem, curSelectId, curSelectCount, tips: true);
            ShowSoul(promptRightItem, exchangeId, curSelectCount, tips: true);
            SetExpendGrid(promptGrid);
        }
    }

    public void SoulExchangeRequest() => Dialogs.Ask(server => server.SoulExchangeRequest(curSelectId, exchangeId, curSelectCount));

    public void SoulExchageResponse() => (changePromptPanel.Active, exchangeFx.Active) = (false, exchangeId > 0);

    protected override void FixedStep()
    {
        countButtons.Step();
        if (!exchangeFx.Active) return;
        if (++playFxTime == playDelayTime) leftSelectItem.Owner.Active = expendGo.Active = false;
        if (playFxTime < playFxAllTime) return;
        Client.getItemInfo = new(exchangeId, curSelectCount);
        ClearChoice();
        UIManager.Instance.OpenUI(UIName.GET_ITEM_UI);
    }
}
