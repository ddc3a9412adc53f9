namespace Veloria.Client;

// The day's attempts, their purchase, and sweeps. A chain of sweeps is a request for each; the result window asks for the next.
partial class DungeonInfoUI
{
    const int SweepTimes = 66, BoughtToday = 80, BuyAttempts = 82, NeedsThreeStars = 199, NoMorePurchases = 25000;

    public UILabel numInfo = null!, sdBtnNum = null!;
    public SceneObject saoDangObj = null!, mBuyNumBtn = null!;

    /// <summary>False from a sweep's request to its reply.</summary>
    bool isCanReq = true;

    /// <summary>How many sweeps the second button makes.</summary>
    int SaoNum;

    /// <summary>Sweeps of the chain that have not been answered yet.</summary>
    public int LastSaoNum { get; private set; }

    /// <summary>A request that was lost with its connection took the waiting box with it.</summary>
    public bool IsAwaitingSweep => !isCanReq && UIManager.Instance.isOpenWindow("WaitingUI");

    public void ShowAttempts()
    {
        var progress = Progress;
        numInfo.Owner.Parent!.Active = saoDangObj.Active = progress != null;
        mBuyNumBtn.Active = progress is { num: < 1 };
        numInfo.text = $"{progress?.num}/{Dungeon.mEnterCount}";
        SetSaoDangBtnNum();
    }

    public void SetSaoDangBtnNum()
    {
        if (Progress is not { } progress) return;
        SaoNum = Math.Min(progress.num, Campaign.MostSweeps);
        if (Dungeon.mUseVitality > 0) SaoNum = Math.Min(SaoNum, Client.PlayerInfo.curPower / Dungeon.mUseVitality);
        if (SaoNum < 1) SaoNum = Math.Min(Dungeon.mEnterCount, Campaign.MostSweeps);
        sdBtnNum.text = Dialogs.Text(SweepTimes, ("_Times", SaoNum));
    }

    /// <summary>Where there is none left, more are offered.</summary>
    bool HasAttempt()
    {
        if (Progress is not { num: < 1 }) return true;
        ResetSdNum();
        return false;
    }

    bool CheckSD()
    {
        if (!Gates.Pass(OpenUILevel.SWEEP)) return false;
        if (Progress is { star: >= Campaign.MostStars }) return true;
        Dialogs.Tip(NeedsThreeStars);
        return false;
    }

    void Sweep(int times)
    {
        if (IsAwaitingSweep || !CheckSD() || !HasAttempt() || !IsPowerFull(times)) return;
        LastSaoNum = times;
        ReqSD();
    }

    public void ReqSD()
    {
        if (IsAwaitingSweep) return;
        isCanReq = false;
        Client.mRunFightType = RunFightType.RunFightType_Normal;
        Dialogs.Ask(server => server.ReqFubenSweepRequest(Dungeon.mID, 1));
    }

    public void EndSweeps() => LastSaoNum = 0;

    /// <summary>False when no sweep was under way.</summary>
    public bool ForgetLostSweep()
    {
        if (isCanReq) return false;
        isCanReq = true;
        EndSweeps();
        return true;
    }

    public void PBFubenSweepResponse(PBFubenSweepResponse reply)
    {
        isCanReq = true;
        if (Dialogs.IsRefused(reply.result))
        {
            EndSweeps();
            SaoDangResultUI.Opened?.EndChain();
            return;
        }
        LastSaoNum = Math.Max(0, LastSaoNum - 1);
        if (Client.DungeonData.TryGetValue(reply.fid, out var record)) record.num = Math.Max(0, record.num - reply.num);
        if (!isOpen) return;
        ShowAttempts();
        // Made first: a window that has to load would open, and empty its list, after it has got the reply.
        var results = SaoDangResultUI.Instance;
        if (!results.isOpen) UIManager.Instance.OpenUI(results.Name);
        results.SetInfo(reply);
    }

    void ResetSdNum()
    {
        if (Progress is not { bid: var id, buy: var bought }) return;
        if (Campaign.AttemptPrice(bought, Client.Platform == PlatformType.Dravik) is not { } price)
        {
            Dialogs.Tip(NoMorePurchases);
            return;
        }
        Dialogs.Confirm($"{Dialogs.Text(BuyAttempts, ("_Money", price))}({Dialogs.Text(BoughtToday, ("_Num", bought))})", () =>
        {
            if (Client.CostDiamondValidate(price)) TcpSendBuf.Instance.ReqBuyFubenRequest(id);
        });
    }

    public void BuyFubenResponse(PBBuyFubenResponse reply)
    {
        if (Dialogs.IsRefused(reply.result) || !Client.DungeonData.TryGetValue(reply.fid, out var record)) return;
        (record.num, record.buy) = (reply.num, record.buy + 1);
        ShowAttempts();
    }
}
