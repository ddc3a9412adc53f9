namespace Veloria.Client;

/// <summary>A window's sweeps of one dungeon: a request for each, and the result window asks for the next.</summary>
public sealed class SweepSeries
{
    public const int NeedsThreeStars = 199;

    /// <summary>False from a sweep's request to its reply.</summary>
    bool isCanReq = true;
    int dungeon;

    /// <summary>Those of the campaign and of the Grim Castles.</summary>
    public static IEnumerable<SweepSeries> All =>
        ((SweepSeries?[])[DungeonInfoUI.Existing?.Sweeps, GrimholdDungeonUI.Existing?.Sweeps]).OfType<SweepSeries>();

    /// <summary>Sweeps that have not been answered yet.</summary>
    public int Left { get; private set; }

    /// <summary>A reply is due. After a lost connection the waiting box is closed, so a request without one no longer counts.</summary>
    public bool IsAwaitingReply => !isCanReq && UIManager.Instance.isOpenWindow(UIName.WAITING_UI);

    /// <summary>Whether the player can sweep a stage with these stars. If not, a tip says why.</summary>
    public static bool CheckSD(int stars)
    {
        if (!Gates.Pass(OpenUILevel.SWEEP)) return false;
        if (stars < Campaign.MostStars) Dialogs.Tip(NeedsThreeStars);
        return stars >= Campaign.MostStars;
    }

    /// <summary>Greys those of a stage's buttons that would be refused, and writes why beside them. They still answer a press.</summary>
    /// <param name="isSpent">Whether no attempt is left today.</param>
    /// <param name="starRule">The text beside the sweeps while stars are missing.</param>
    public static void ShowObstacle(
        bool isSpent, int stars, int starRule, UILabel reason, MobUIClickButton fight, params ReadOnlySpan<MobUIClickButton> sweeps)
    {
        var spent = isSpent ? Dialogs.Text(Texts.NoAttempts) : "";
        var obstacle = isSpent ? spent
            : !Gates.IsOpen(OpenUILevel.SWEEP) ? GameClient.Instance.OpeningText(OpenUILevel.SWEEP)
            : stars < Campaign.MostStars ? Dialogs.Text(starRule)
            : "";
        fight.ShowObstacle(spent);
        foreach (var button in sweeps) button.ShowObstacle(obstacle, reason);
    }

    public void Begin(int dungeonId, int times)
    {
        dungeon = dungeonId;
        Left = times;
        ReqSD();
    }

    public void ReqSD()
    {
        if (IsAwaitingReply) return;
        isCanReq = false;
        GameClient.Instance.mRunFightType = RunFightType.RunFightType_Normal;
        Dialogs.Ask(server => server.ReqFubenSweepRequest(dungeon, 1));
    }

    /// <summary>A reply that is due still counts.</summary>
    public void CancelRest() => Left = 0;

    /// <summary>Cancels the rest too; false when no reply was due.</summary>
    public bool StopWaiting()
    {
        if (isCanReq) return false;
        isCanReq = true;
        Left = 0;
        return true;
    }

    /// <summary>Counts the attempt and, unless the window has closed, shows the result.</summary>
    public void Receive(PBFubenSweepResponse reply, UIBase window)
    {
        isCanReq = true;
        if (Dialogs.IsRefused(reply.result))
        {
            CancelRest();
            SaoDangResultUI.Opened?.PlayClosingShow();
            return;
        }
        Left = Math.Max(0, Left - 1);
        if (GameClient.Instance.DungeonData.TryGetValue(reply.fid, out var record)) record.num = Math.Max(0, record.num - reply.num);
        if (!window.isOpen) return;
        // Made first: a window that has to load would open, and empty its list, after it has got the reply.
        var results = SaoDangResultUI.Instance;
        if (!results.isOpen) UIManager.Instance.OpenUI(UIName.SAO_DANG_RESULT_UI);
        results.SetInfo(reply);
    }
}
