namespace Veloria.Client;

// A single fight, and the run of five with its growing list of rewards.
partial class PVPUI
{
    public delegate void FunctionCall();

    const int FightNumber = 2430, RunWon = 1673, RunLost = 1674;
    const int FightsPerRun = 5;
    const float RaysTurn = -20;

    [FromLayout] SceneObject sweepPanel = null!, sweepTemplate = null!, sweepCellTemplate = null!, completeObj = null!, winBg = null!, hurry = null!;
    [FromLayout] UIDraggablePanel sweepDragPanel = null!;
    [FromLayout] UIGrid sweepGrid = null!;
    [FromLayout] AudioSource itemAudio = null!, doneAudio = null!;

    /// <summary>Runs once, when the list of a run is closed.</summary>
    [Fresh] public FunctionCall? Fight5Callback;

    bool clickFight, isGrabing;
    SeriesResults results = null!;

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
        isGrabing = true;
        results.Begin();
        StartFight();
    }

    /// <summary>The server has refused a start or an end: the buttons work again, and the list of a run can be closed.</summary>
    public void AbortFight()
    {
        ClickFight = IsGrabing = false;
        results.End();
        sweepDragPanel.Enabled = true;
    }

    /// <summary>Chooses the rival at a position of the list, if a fight may start.</summary>
    bool Challenge(int index)
    {
        if (clickFight || index < 0 || index >= EnemyNameIndexList.Count || !HasEnergy()) return false;
        var rival = PlayersInfoDis[EnemyNameIndexList[index]];
        SelectPlayerID = rival.pid;
        Client.FightTarget.OpponentName = rival.nick_name;
        Client.FightTarget.OpponentPower = rival.fightPoint;
        Client.mReadyType = ReadyType.Ready_PVP;
        return clickFight = true;
    }

    // Energy is no help to somebody without attempts: the server then says how to get those.
    static bool HasEnergy()
    {
        if (Client.PlayerInfo.vim >= ArenaRules.EnergyPerFight || Cache.mPVPHome?.pvp_times == 0) return true;
        Client.OpenQuickBuyVim(false);
        return false;
    }

    // The client stays in the room until the replay begins, so a refusal has nothing to undo.
    void StartFight()
    {
        Client.mRunFightType = RunFightType.RunFightType_Quick;
        Dialogs.Ask(server => server.StartPVPFightRequest(SelectPlayerID, 0), Texts.OneMoment);
    }

    /// <summary>A result of the run.</summary>
    public void PVPEndFightResponse(PBEndPVPFightResponse reply)
    {
        if (results.Count == 0)
        {
            sweepPanel.Active = true;
            results.Clear();
            sweepDragPanel.Enabled = false;
        }
        var coins = reply.rewardMoney.Where(static money => money.key == (int)mMoneyType.MONEY_PVP)
            .Select(static money => new PBItemInfo { bid = Global.moneyItemDic[mMoneyType.MONEY_PVP], num = money.value });
        results.Add(FightNumber, reply.exp, reply.rewardMoney, SeriesResults.ItemsOf(reply.rewardItem, reply.boxReward).Concat(coins),
            static block => block.SetText("Result", Dialogs.Text(QuickFightManager.Instance.Result == FightOutcome.Won ? RunWon : RunLost)));
        if (results.Count >= FightsPerRun) isGrabing = false;
    }

    void StepRun()
    {
        if (!results.Step()) return;
        if (isGrabing) NextFight();
        else SetCompleteAni();
    }

    void NextFight()
    {
        if (HasEnergy()) StartFight();
        else AbortFight();
    }

    void SetCompleteAni()
    {
        results.ShowEnd(completeObj);
        sweepDragPanel.Enabled = true;
        completeObj.Get<Animation>()?.Play("map_celebrate");
        doneAudio.Play();
    }

    protected override void Frame()
    {
        if (winBg.ActiveInScene) winBg.TurnWorld(new(0, 0, RaysTurn * Time.Delta));
    }

    void ResetRun()
    {
        sweepPanel.Active = completeObj.Active = clickFight = isGrabing = false;
        results.Clear();
    }

    void CloseRunList()
    {
        if (isGrabing) return;
        ResetRun();
        PlayerInfoUI.Instance.ShowHeldCoins();
        FightResult.Existing?.isOpenLevelUI = false;
        var call = Fight5Callback;
        Fight5Callback = null;
        call?.Invoke();
    }
}
