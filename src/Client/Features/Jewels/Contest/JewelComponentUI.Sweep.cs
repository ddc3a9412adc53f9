namespace Veloria.Client;

// The five-times grab: results without fights, shown one after another in a scrolling panel.
partial class JewelComponentUI
{
    const int GrabNumber = 2424;
    const int MostGrabs = 5;

    [FromLayout] SceneObject sweepPanel = null!, sweepRewadItemGo = null!, SweepRewardItemObj = null!, sweepCompleteGo = null!, hurry = null!;
    [FromLayout] UIDraggablePanel sweepDragPanel = null!;
    [FromLayout] UIGrid sweepRewardGird = null!;

    /// <summary>Runs once, when the player closes the results.</summary>
    [Fresh] public FunctionCall? Fight5Callback;

    SeriesResults results = null!;
    bool isGrabSucess;

    static readonly PressTable<JewelComponentUI> sweep = new PressTable<JewelComponentUI>()
        .On("CloseSweepBtn", static ui => ui.CloseSweep())
        .On("Hurry", static ui => ui.results.Hurry())
        .OnPrefix<string>("grab5Btn", static (ui, pid) => ui.GrabFiveTimes(pid));

    public delegate void FunctionCall();

    /// <summary>A five-times grab is running.</summary>
    public bool IsGrabing { get; set; }

    BoxCollider dragPanelBoxCollider => sweepDragPanel.Get<BoxCollider>()!;

    void ResetSweep()
    {
        sweepCompleteGo.Active = sweepPanel.Active = IsGrabing = false;
        results.Clear();
        results.Begin();
    }

    void GrabFiveTimes(string pid)
    {
        if (ClickFight || !Gates.Pass(OpenUILevel.QUICK_JEWELGRAB)) return;
        isGrabSucess = false;
        if (HasEnergy) ConfirmEndOfTruce(() => Grab5Start(pid));
        else Client.OpenQuickBuyVim(false);
    }

    void Grab5Start(string target)
    {
        BeginGrab(target);
        IsGrabing = true;
        results.Begin();
        NextGrab();
    }

    void NextGrab()
    {
        if (HasEnergy)
        {
            Dialogs.Ask(static server => server.JewelFightEndRequest(FightOutcome.Won), Texts.OneMoment);
            return;
        }
        AbandonGrab();
        Client.OpenQuickBuyVim(false);
    }

    public void ReceiveJewelFightEndResult(PBJewelEndFightResponse reply)
    {
        var items = SeriesResults.ItemsOf(reply.rewardItem, reply.boxReward).ToList();
        results.Add(GrabNumber, reply.exp, reply.rewardMoney, items, block => block.Show("FontLab_1042", reply is { rewardItem: [], boxReward: [] }));
        if (results.Count == 1)
        {
            sweepPanel.Active = true;
            dragPanelBoxCollider.Enabled = false;
        }
        isGrabSucess |= items.Exists(static item => item.bid == Client.jewelChipId);
        if (isGrabSucess || results.Count >= MostGrabs) IsGrabing = false;
    }

    void StepSweep()
    {
        if (!results.Step()) return;
        if (IsGrabing) NextGrab();
        else SetCompleteAni();
    }

    void SetCompleteAni()
    {
        results.ShowEnd(sweepCompleteGo);
        dragPanelBoxCollider.Enabled = true;
    }

    void CloseSweep()
    {
        if (IsGrabing) return;
        Server.JewelChipRequest();
        ResetSweep();
        ClickFight = false;
        FightResult.Existing?.isOpenLevelUI = false;
        if (isGrabSucess) plunderPanel.Active = false;
        var callback = Fight5Callback;
        Fight5Callback = null;
        callback?.Invoke();
    }
}
