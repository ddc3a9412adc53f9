using System.Collections;

namespace Veloria.Client;

// The quick challenge: a request for each floor below the best, and each floor's rewards shown before the next is asked for.
partial class TowerUI
{
    const int SweptFloorTitle = 1436, BeatSomebodyFirst = 28011, MarkerOffset = 80, EntriesInSight = 2;

    [FromLayout] SceneObject quickChallengeBtn = null!, sweepPanel = null!, sweepRewadItemGo = null!, sweepCompleteGo = null!;
    [FromLayout] UIDraggablePanel sweepDragPanel = null!;
    public VirtualGrid sweepRewardGird = null!;
    [FromLayout] AudioSource itemSound = null!;

    /// <summary>Seconds before an entry, and between its items.</summary>
    [FromLayout] float interval = 0.15f, intervalchild = 0.3f;

    /// <summary>How far the list scrolls in a step.</summary>
    [FromLayout] float moveSpeed = 40;

    /// <summary>A floor with the rewards that have been shown so far.</summary>
    sealed record SweptFloor(int Floor, List<PBItemInfo> Items);

    readonly List<SweptFloor> sweptFloors = [];
    /// <summary>Takes presses while floors are swept.</summary>
    [FromLayout] SceneObject hurry = null!;
    Routine? sweepShow;
    IEnumerator? sweepSteps;
    bool isSweeping, isHurried;

    bool CanSweep => currentFloor <= homeResponse.maxFloor - 1;

    public void TowerSweepResponse(PBTowerSweepResponse response)
    {
        if (!isSweeping) return;
        if (!sweepPanel.Active)
        {
            sweepPanel.Active = true;
            sweepDragPanel.Enabled = false;
            sweepRewardGird.Fill(sweepRewadItemGo, sweptFloors, ShowSweptFloor);
        }
        currentFloor = response.floor;
        ShowQuickChallenge();
        ClearSelection();
        ClearEnemies();
        hurry.Active = true;
        sweepShow?.Stop();
        sweepSteps = RevealSweep(response);
        sweepShow = StartRoutine(isHurried ? RevealAtOnce() : sweepSteps);
    }

    /// <summary>Shows at once what is still to be revealed, here and on all further floors.</summary>
    void HurrySweep()
    {
        isHurried = true;
        sweepShow?.Stop();
        sweepShow = StartRoutine(RevealAtOnce());
    }

    /// <summary>Not in the step of the answer, since the last step asks for the next floor.</summary>
    IEnumerator RevealAtOnce()
    {
        yield return Wait.Frame;
        while (sweepSteps?.MoveNext() == true) { }
    }

    public void EndSweeps()
    {
        isSweeping = hurry.Active = false;
        if (!sweepPanel.Active) return;
        sweepCompleteGo.Active = sweepDragPanel.Enabled = true;
        sweepCompleteGo.Position = sweepCompleteGo.Position with { Y = sweptFloors.Count * -sweepRewardGird.cellHeight - MarkerOffset };
        sweepDragPanel.SetDragAmount(0, 1, updateScrollbars: true);
        rewardSound.Play();
    }

    void ShowQuickChallenge()
    {
        quickChallengeBtn.Active = CanSweep;
        resetBtn.Active = !CanSweep && (currentFloor > 1 || surplusChoiceNum < TowerRules.ChoicesPerFloor);
        var canReset = TowerRules.CanReset(currentFloor, SurplusEnemyNum, surplusChoiceNum);
        resetBtn.Get<MobUIClickButton>()!.Refuse(canReset ? "" : Dialogs.Text(BeatSomebodyFirst));
        freeResetRedPoint.Owner.Active = canReset;
    }

    void QuickChallenge()
    {
        if (IsBusy) return;
        isSweeping = true;
        isHurried = false;
        RequestSweep();
    }

    void RequestSweep() => Dialogs.Ask(server => server.TowerSweepRequest(currentFloor));

    IEnumerator RevealSweep(PBTowerSweepResponse response)
    {
        const mMoneyType Coins = mMoneyType.MONEY_TOWER;
        yield return Wait.Seconds(interval);
        var entry = new SweptFloor(response.floor - 1, []);
        sweptFloors.Add(entry);
        sweepRewardGird.Fill(sweepRewadItemGo, sweptFloors, ShowSweptFloor, toStart: false);
        for (var way = sweepRewardGird.cellHeight; sweptFloors.Count > EntriesInSight && way > 0; way -= moveSpeed)
        {
            sweepDragPanel.MoveBy(new(0, Math.Min(way, moveSpeed), 0));
            yield return Wait.Seconds(Time.Step);
        }
        var coins = response.rewardMoney.Where(static money => money.key == (int)Coins)
            .Select(static money => new PBItemInfo { bid = Currencies.Items[Coins], num = money.value });
        foreach (var item in coins.Concat(response.rewardItem).Concat(response.rewardEx))
        {
            yield return Wait.Seconds(intervalchild);
            entry.Items.Add(item);
            PopLastItem(entry);
        }
        yield return Wait.Seconds(intervalchild);
        if (CanSweep) RequestSweep();
        else EndSweeps();
    }

    void PopLastItem(SweptFloor entry)
    {
        if (sweepRewardGird.CellOf(NameOf(entry)) is not { } row) return;
        ShowSweptFloor(row, entry);
        row.AllBelow<RewardCell>().LastOrDefault()?.Get<TweenScale>()!.Replay();
        itemSound.Play();
    }

    static string NameOf(SweptFloor entry) => "sweepItem" + Digits(entry.Floor + 1);

    static void ShowSweptFloor(SceneObject row, SweptFloor entry)
    {
        row.Name = NameOf(entry);
        row.SetText("TitleNum", Dialogs.Text(SweptFloorTitle, ("$", entry.Floor)));
        foreach (var (index, cell) in row.AllBelow<RewardCell>(inactive: true).Index())
        {
            cell.Owner.Active = index < entry.Items.Count;
            if (cell.Owner.Active) cell.Show(entry.Items[index].bid, entry.Items[index].num);
        }
    }

    void CloseSweep()
    {
        if (isSweeping && CanSweep) Dialogs.Tip(Texts.StoppedEarly, ("$", homeResponse.maxFloor - currentFloor));
        HideSweep();
        MoveOn();
    }

    void HideSweep()
    {
        sweepShow?.Stop();
        sweptFloors.Clear();
        sweepPanel.Active = sweepCompleteGo.Active = isSweeping = hurry.Active = false;
    }
}
