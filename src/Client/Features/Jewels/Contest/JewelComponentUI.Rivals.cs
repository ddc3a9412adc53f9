namespace Veloria.Client;

// The rivals who hold a chip, the single grab, and the truce.
partial class JewelComponentUI
{
    const int EndsTruce = 2422, ContestedAlready = 2423, TruceLeft = 2427, SlimChance = 1201;
    const int RefreshPause = 5000, Second = 1000, Grabbed = 1;

    [FromLayout] SceneObject plunderPanel = null!, plunderItem = null!, roleHeadGo = null!;
    [FromLayout] UIGrid plunderGrid = null!;
    [FromLayout] UIDraggablePanel plunderDragPanel = null!;
    [FromLayout] ItemBase wantedChip = null!;
    [FromLayout] MobUIClickButton refreshBtn = null!;
    [FromLayout] UILabel refreshCDLabel = null!;

    [FromLayout] SceneObject trucePanel = null!, trucePropGo = null!, truceBtn = null!, truceTimeObj = null!;
    [FromLayout] UIGrid trucePropGrid = null!;
    [FromLayout] UILabel truceTimeLabel = null!;

    readonly Dictionary<string, PBRival> PBRivalDic = [];

    /// <summary>When the truce ends, by the server's clock, and the pause of the refresh button, by the device's; 0 for none.</summary>
    long truceTime, refreshCDTime;

    /// <summary>The seconds that the labels show.</summary>
    long shownTruce, shownPause;

    static readonly PressTable<JewelComponentUI> contest = new PressTable<JewelComponentUI>()
        .On("closePlunderBtn", static ui => ui.plunderPanel.Active = false)
        .On("refreshBtn", static ui => ui.RefreshRivals())
        .On("truceBtn", static ui => ui.SetTrucePropGrid())
        .On("closeTrucePanel", static ui => ui.trucePanel.Active = false)
        .OnPrefix<string>("grabBtn", static (ui, pid) => ui.Grab(pid))
        .OnPrefix("trucePropGo", static (_, flag) => BuyTruce(flag));

    /// <summary>A grab is under way, and the grab buttons do nothing.</summary>
    public bool ClickFight { private get; set; }

    /// <summary>Of the rival who was chosen last for a single grab.</summary>
    public string TargetName { get; private set; } = "";

    public int Targetpower { get; private set; }

    static bool HasEnergy => Client.PlayerInfo.vim >= JewelChips.Energy;

    void ResetContest()
    {
        plunderPanel.Active = trucePanel.Active = ClickFight = false;
        EndRefreshPause();
        SetTruce(0);
    }

    static void AskForRivals(int chip)
    {
        if (HeldChips.GetJewelChipNum(chip) > 0) return;
        Client.jewelChipId = chip;
        Dialogs.Ask(server => server.JewelRivalRequest(chip), Texts.OneMoment);
    }

    public void JewelRivalResponse(PBJewelRivalResponse reply)
    {
        PBRivalDic.Clear();
        foreach (var rival in reply.info) PBRivalDic[rival.pid] = rival;
        if (pageType != PageTypeOfGrab.GrabJewelPage) return;
        ShowRivals();
        SetPlunderList(reply.info);
    }

    void ShowRivals()
    {
        plunderPanel.Active = PBRivalDic.Count > 0;
        wantedChip.ItemBaseInit(ItemInfoTable.Instance.getItemData(Client.jewelChipId), 0, needTips: true, needDrag: false);
    }

    void SetPlunderList(List<PBRival> rivals)
    {
        plunderGrid.Fill(plunderItem, rivals.Index(), (cell, entry) => ShowRival(cell, entry.Item), static entry => "plaerItem" + Digits(entry.Index));
        SetPlayerInfo();
        plunderDragPanel.ResetPosition();
        Report("SetPlunderList");
    }

    public override void SetPlayerInfo()
    {
        plunderGrid.ShowGates("grab5Btn", OpenUILevel.QUICK_JEWELGRAB);
        ShowMeltingPrice();
    }

    void ShowRival(SceneObject cell, PBRival rival)
    {
        cell.GetBelow<PlayerHead>(inactive: true)!.SetHeadIcon(rival.head, rival.frame, rival.level);
        cell.GetBelow<UIGrid>(inactive: true)!.Fill(roleHeadGo, rival.entry, static (head, hero) =>
            head.GetBelow<RoleHeadBase>(inactive: true)!.SetRelivedHead(hero.key, 0, 0, hero.value, needTips: false, needDrag: false));
        cell.SetText("nameLab", PlayerText.Escape(rival.name));
        cell.SetText("probabilityLab", GetProStr(rival.pro / 100));
        cell.FindDeep("grabBtn")!.Name += rival.pid;
        var fiveTimes = cell.FindDeep("grab5Btn")!;
        fiveTimes.Name += rival.pid;
        fiveTimes.Active = JewelChips.IsBot(rival.pid);
    }

    static string GetProStr(int percent) => Dialogs.Text(SlimChance + percent switch { > 100 => 0, > 50 => 4, > 30 => 3, > 20 => 2, > 10 => 1, _ => 0 });

    void RefreshRivals()
    {
        Server.JewelRivalRequest(Client.jewelChipId);
        refreshCDTime = Client.GetNowTime(isSec: false) + RefreshPause;
        shownPause = -1;
        refreshBtn.clickEnabled = false;
    }

    void ShowRefreshCD()
    {
        if (refreshCDTime == 0) return;
        var left = refreshCDTime - Client.GetNowTime(isSec: false);
        if (left is <= 0 or > RefreshPause) EndRefreshPause();
        else if (left / Second != shownPause) refreshCDLabel.text = $"{Dialogs.Text(Texts.Refresh)}({shownPause = left / Second})";
    }

    void EndRefreshPause()
    {
        refreshCDTime = 0;
        refreshBtn.clickEnabled = true;
        refreshCDLabel.text = Dialogs.Text(Texts.Refresh);
    }

    // --- the single grab ---

    void Grab(string pid)
    {
        if (ClickFight || !PBRivalDic.TryGetValue(pid, out var rival)) return;
        IsGrabing = false;
        TargetName = rival.name;
        Targetpower = rival.power;
        if (rival.data == Grabbed) Dialogs.Tip(ContestedAlready);
        else if (!HasEnergy) Client.OpenQuickBuyVim(false);
        else ConfirmEndOfTruce(() => JewelFightStart(pid));
    }

    void ConfirmEndOfTruce(Action grab)
    {
        if (truceTime > 0) Dialogs.Confirm(Dialogs.Text(EndsTruce), grab);
        else grab();
    }

    // The fight state is entered when the server has accepted.
    void JewelFightStart(string target)
    {
        BeginGrab(target);
        Dialogs.Ask(server => server.JewelFightRequest(target), Texts.OneMoment);
    }

    void BeginGrab(string target)
    {
        Client.jewelTarget = target;
        Client.mReadyType = ReadyType.Ready_Jewel;
        Client.mRunFightType = RunFightType.RunFightType_Quick;
        ClickFight = true;
    }

    /// <summary>No answer to a grab will come: it was refused, lost with the connection, or there is no energy for it.</summary>
    public void AbandonGrab()
    {
        ClickFight = IsGrabing = false;
        results.End();
        dragPanelBoxCollider.Enabled = true;
    }

    // --- the truce ---

    void SetTruce(long end)
    {
        truceTime = Math.Max(end, 0);
        shownTruce = -1;
        truceBtn.Active = end <= 0;
        truceTimeObj.Active = end > 0;
    }

    void StepTruce()
    {
        if (truceTime == 0) return;
        var seconds = (truceTime - Client.GetSynNowTime()) / Second;
        if (seconds < 0)
        {
            truceTime = 0;
            Server.JewelChipRequest();
        }
        else if (seconds != shownTruce)
        {
            shownTruce = seconds;
            truceTimeLabel.text = Dialogs.Text(TruceLeft) + UIManager.Instance.GetHourCountDownTime(int.CreateSaturating(seconds));
        }
    }

    void SetTrucePropGrid()
    {
        trucePanel.Active = true;
        trucePropGrid.Fill(trucePropGo, Global.truceItemIds.Select(ItemInfoTable.Instance.getItemData).OfType<ItemInfo>(), static (cell, flag) =>
        {
            cell.GetBelow<ItemBase>(inactive: true)!.ItemBaseInit(flag, Client.GetItemNum(flag.mID), needTips: false, needDrag: false);
            cell.SetText("flagName", flag.mItemName);
            cell.SetText("desLabel", flag.mItemFunctionDescribe);
        }, static flag => "trucePropGo" + Digits(flag.mID));
    }

    /// <summary>A flag may have been bought in the dialog over them.</summary>
    public void RefreshFlags()
    {
        if (trucePanel.Active) SetTrucePropGrid();
    }

    static void BuyTruce(int flag)
    {
        if (flag == Global.truceItemIds[0]) Client.OpenQuickBuyTruce1();
        else if (flag == Global.truceItemIds[1]) Client.OpenQuickBuyTruce2();
    }

    public void UseItemResponse()
    {
        trucePanel.Active = false;
        Server.JewelChipRequest();
    }
}
