namespace Veloria.Client;

// A single fight, and the run of five with its growing list of rewards.
partial class PVPUI
{
    public delegate void FunctionCall();

    const int FightNumber = 2430, RunWon = 1673, RunLost = 1674;
    const int FightsPerRun = 5, EntryHeight = 280, GrantedBox = 1;
    const float RaysTurn = -20;

    public SceneObject sweepPanel = null!, sweepTemplate = null!, sweepCellTemplate = null!, completeObj = null!, winBg = null!;
    public UIDraggablePanel sweepDragPanel = null!;
    public UIGrid sweepGrid = null!;
    public AudioSource itemAudio = null!, doneAudio = null!;

    /// <summary>Seconds before an entry shows, and between its cells.</summary>
    public float interval = 0.15f, intervalchild = 0.3f;

    public int moveSpeed = 40;

    /// <summary>Runs once, when the list of a run is closed.</summary>
    [Fresh] public FunctionCall? Fight5Callback;

    bool clickFight, isGrabing, isAddChild, sweepMove;
    int grabCount, addItemNum, sweepChildHeight;
    float sweepTime, curintervalchild;
    PBEndPVPFightResponse? PvpEndFightResponse;
    List<PBItemInfo> sweepItemList = [];
    UIGrid? itemGrid;

    public string SelectPlayerID { get => Client.FightTarget.OpponentID; set => Client.FightTarget.OpponentID = value; }

    /// <summary>While set, the fight buttons do nothing.</summary>
    public bool ClickFight { set => clickFight = value; }

    public bool IsGrabing { get => isGrabing; set => isGrabing = value; }

    public void ClickFihgtBtn(int index)
    {
        if (Challenge(index)) StartFight();
    }

    public void ClickQuickFihgtBtn(int index)
    {
        if (!Challenge(index)) return;
        (isGrabing, grabCount) = (true, 0);
        StartFight();
    }

    /// <summary>The server has refused a start or an end: the buttons work again, and the list of a run can be closed.</summary>
    public void AbortFight()
    {
        ClickFight = IsGrabing = false;
        sweepDragPanel.Enabled = true;
    }

    /// <summary>Chooses the rival at a position of the list, if a fight may start.</summary>
    bool Challenge(int index)
    {
        if (clickFight || index < 0 || index >= EnemyNameIndexList.Count || !HasEnergy()) return false;
        var rival = PlayersInfoDis[EnemyNameIndexList[index]];
        (SelectPlayerID, Client.FightTarget.OpponentName, Client.FightTarget.OpponentPower) = (rival.pid, rival.nick_name, rival.fightPoint);
        Client.mReadyType = ReadyType.Ready_PVP;
        PlayerInfoUI.Instance.IsShowPVP = false;
        return clickFight = true;
    }

    static bool HasEnergy()
    {
        if (Client.PlayerInfo.vim >= ArenaRules.EnergyPerFight) return true;
        Client.OpenQuickBuyVim(false);
        return false;
    }

    // The client stays in the room until the replay begins, so a refusal has nothing to undo.
    void StartFight()
    {
        Client.mRunFightType = RunFightType.RunFightType_Quick;
        Dialogs.Ask(server => server.StartPVPFightRequest(SelectPlayerID, 0), Loading);
    }

    /// <summary>A result of the run.</summary>
    public void PVPEndFightResponse(PBEndPVPFightResponse reply)
    {
        PvpEndFightResponse = reply;
        if (grabCount == 0)
        {
            sweepPanel.Active = true;
            sweepGrid.ClearActivedChild(setPool: false);
            sweepDragPanel.Enabled = false;
        }
        if (++grabCount >= FightsPerRun) isGrabing = false;
    }

    void StepRun()
    {
        if (PvpEndFightResponse is { } result && (sweepTime += Time.Step) > interval)
        {
            if (isAddChild) StepCells();
            else ShowSweepResult(result);
        }
        if (!sweepMove) return;
        if (sweepChildHeight < 1) sweepMove = false;
        else sweepDragPanel.MoveBy(new(0, moveSpeed, 0));
        sweepChildHeight -= moveSpeed;
    }

    void StepCells()
    {
        if ((curintervalchild += Time.Step) <= intervalchild) return;
        curintervalchild = 0;
        if (addItemNum < sweepItemList.Count)
        {
            SetSweepItemGrid(sweepItemList[addItemNum++]);
            return;
        }
        (isAddChild, PvpEndFightResponse) = (false, null);
        if (isGrabing) NextFight();
        else SetCompleteAni();
    }

    void ShowSweepResult(PBEndPVPFightResponse result)
    {
        (sweepTime, curintervalchild, addItemNum, isAddChild) = (0, 0, 0, true);
        var entry = sweepGrid.AddChildFromTemplate(sweepTemplate, $"Fight_{grabCount}", forcecreate: true);
        itemGrid = entry.GetBelow<UIGrid>();
        sweepItemList =
        [
            .. result.rewardItem,
            .. result.boxReward.Where(static box => box.status == GrantedBox).Select(static box => new PBItemInfo { bid = box.bid, num = box.num }),
            .. result.rewardMoney.Where(static money => money.key == (int)mMoneyType.MONEY_PVP)
                .Select(static coins => new PBItemInfo { bid = Global.moneyItemDic[mMoneyType.MONEY_PVP], num = coins.value }),
        ];
        entry.SetText("EXPLabelInfo", Digits(result.exp));
        entry.SetText("MoneyLabelInfo", Digits(result.rewardMoney.FindLast(static money => money.key == (int)mMoneyType.MONEY_GOLD)?.value ?? 0));
        entry.SetText("TitleNum", Dialogs.Text(FightNumber, ("$", grabCount)));
        entry.SetText("Result", Dialogs.Text(QuickFightManager.Instance.Result == ArenaRules.Won ? RunWon : RunLost));
        itemGrid?.maxPerLine = Math.Max(sweepItemList.Count, 1);
        sweepGrid.Reposition();
        if (grabCount == 1) sweepDragPanel.ResetPosition();
        else (sweepMove, sweepChildHeight) = (true, EntryHeight);
    }

    void SetSweepItemGrid(PBItemInfo item)
    {
        if (itemGrid == null) return;
        var cell = itemGrid.AddChildFromTemplate(sweepCellTemplate, $"Item_{item.bid}", forcecreate: true);
        if (ItemInfoTable.Instance.getItemData(item.bid) is { } row) cell.GetBelow<ItemBase>()!.ItemBaseInit(row, item.num, true, true);
        itemGrid.Reposition();
        itemAudio.Play();
    }

    void NextFight()
    {
        if (HasEnergy()) StartFight();
        else AbortFight();
    }

    void SetCompleteAni()
    {
        completeObj.Position = completeObj.Position with { Y = grabCount * -EntryHeight };
        completeObj.Active = sweepDragPanel.Enabled = true;
        completeObj.Get<Animation>()?.Play("map_celebrate");
        doneAudio.Play();
    }

    protected override void Frame()
    {
        if (winBg.ActiveInScene) winBg.TurnWorld(new(0, 0, RaysTurn * Time.Delta));
    }

    void ResetRun()
    {
        sweepPanel.Active = completeObj.Active = clickFight = isGrabing = sweepMove = isAddChild = false;
        PvpEndFightResponse = null;
    }

    void CloseRunList()
    {
        if (isGrabing) return;
        sweepGrid.ClearActivedChild(setPool: false);
        ResetRun();
        FightResult.Existing?.isOpenLevelUI = false;
        var call = Fight5Callback;
        Fight5Callback = null;
        call?.Invoke();
    }
}
