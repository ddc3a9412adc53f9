namespace Veloria.Client;

// Start, end and leaving of campaign and elite-chapter fights, and what other kinds share with them.
partial class TcpReceiveBuf
{
    /// <summary>
    /// Up to this guide point the guide waits for the result of a fight. When the server refuses the result, the guide has to start again.
    /// </summary>
    const int LastGuidedFight = 17;

    [Receives]
    void ReceiveFightResponse(PBStartFightResponse reply)
    {
        if (IsRefused(reply.result)) CloseWaiting();
        else StartFight(reply.infos);
    }

    /// <summary>The server has granted a fight. The waiting box stays until the loading screen covers it.</summary>
    void StartFight(List<PBFightHeroInfo> team)
    {
        if (Client.mGameState != GameState.GameState_Room)
        {
            Global.DebugLogWarning("FightError");
            // Left open, it would time out and drop a good connection.
            CloseWaiting();
            return;
        }
        TakeFighters(FightRender.Instance.FightHeroData, team);
        SetRoleReadyUI.Instance.StartFight();
    }

    static void TakeFighters(OrderedDictionary<int, PBFightHeroInfo> side, IEnumerable<PBFightHeroInfo> heroes)
    {
        side.Clear();
        foreach (var hero in heroes) side[hero.hid] = hero;
    }

    [Receives]
    void ReceivePVEResult(PBEndFightResponse reply)
    {
        // A second answer would count the win twice.
        if (FightRender.Instance.AwaitsResult && !EndsFight(reply.result, RestartGuide)) FightRender.Instance.ReceivePVEResult(reply);
    }

    static void RestartGuide()
    {
        if (Client.PlayerInfo.guide_point > LastGuidedFight) return;
        GuidManager.Instance.ClearAll();
        GuidManager.Instance.CheckGuidStart();
    }

    /// <summary>Shows why the server refused a fight's result, and leads home from there; false when it didn't refuse.</summary>
    static bool EndsFight(string result, Action? afterwards = null)
    {
        if (result == "") return false;
        FightRender.Instance.RefuseResult();
        MessageBoxManager.Instance.OpenMessageBox(result, MessageBoxType.MessageBox_SystemOk, _ =>
        {
            FightRender.Instance.DungeonOver();
            Client.BackRoom();
            afterwards?.Invoke();
        });
        return true;
    }

    [Receives]
    void ReceiveExitFightResponse(PBExitFightResponse reply)
    {
        // Each press of the exit button is answered.
        if (reply.result != "" || FightRender.Instance.PlayerCtrl == null) return;
        // The hub and the book ask for their attempts anew; the trials' records stay for the day.
        if (Trials.Of(FightRender.Instance.NowDungeonInfo.mID) is { } trial) TryTrainUI.RefreshSFightNum(new() { sf = trial.mID });
        RoleControl.Instance.ExitFight();
    }
}
