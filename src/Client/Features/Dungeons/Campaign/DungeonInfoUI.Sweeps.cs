namespace Veloria.Client;

// The day's attempts, their purchase, and sweeps.
partial class DungeonInfoUI
{
    const int WinWithAllHeroes = 25003;

    [FromLayout] UILabel numInfo = null!, sdBtnNum = null!, sweepObstacle = null!;
    [FromLayout] MobUIClickButton fightButton = null!, SaodangBtn = null!, SaodangBtn10 = null!;
    [FromLayout] SceneObject saoDangObj = null!, mBuyNumBtn = null!;

    /// <summary>How many sweeps the second button makes.</summary>
    int SaoNum;

    public SweepSeries Sweeps { get; } = new();

    public int LastSaoNum => Sweeps.Left;

    public void ShowAttempts()
    {
        var progress = Progress;
        numInfo.Owner.Parent!.Active = saoDangObj.Active = progress != null;
        var isSpent = progress is { num: < 1 };
        mBuyNumBtn.Active = isSpent;
        numInfo.text = $"{progress?.num}/{Dungeon.mEnterCount}";
        SetSaoDangBtnNum();
        SweepSeries.ShowObstacle(isSpent, progress?.star ?? 0, WinWithAllHeroes, sweepObstacle, fightButton, SaodangBtn, SaodangBtn10);
    }

    public void SetSaoDangBtnNum()
    {
        if (Progress is { } progress) SaoNum = StageAttempts.ShowSweeps(sdBtnNum, Dungeon, progress.num);
    }

    void Sweep(int times)
    {
        if (Sweeps.IsAwaitingReply || !SweepSeries.CheckSD(Progress?.star ?? 0) || !StageAttempts.HasAttempt(Progress) || !IsPowerFull(times)) return;
        SweepGuid.Instance.Swept();
        Sweeps.Begin(Dungeon.mID, times);
    }

    public void PBFubenSweepResponse(PBFubenSweepResponse reply)
    {
        Sweeps.Receive(reply, this);
        if (isOpen) ShowAttempts();
        DungeonMapUI.Opened?.UnmarkSpentStage();
    }

    public void BuyFubenResponse(PBBuyFubenResponse reply)
    {
        StageAttempts.Receive(reply);
        ShowAttempts();
    }
}
