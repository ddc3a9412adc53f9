namespace Veloria.Client;

// The server tells every change of the player and the heroes by itself, before the answer to what caused it.
partial class TcpReceiveBuf
{
    const int ArenaLevel = 10;

    [Receives]
    void ReceiveRefreshPlayer(PBRefreshPlayer push)
    {
        foreach (var money in push.money) Client.ChangeMoneyData((mMoneyType)money.key, money.value);
        foreach (var value in push.other) Client.RefreshPlayer(value);
        // The windows close for the replay, and show the gains when they open after it.
        if (!QuickFightManager.Instance.ReplayIsDue) Client.SetPlayerInfo();
    }

    [Receives]
    void ReceivePlayerUpLevelResponse(PBPlayerUpLevelResponse push)
    {
        // Whichever of the two pushes comes first opens what the level opens.
        if (Client.PlayerInfo.level != push.n_level) Client.RefreshPlayer(new() { key = (int)PlayerValue.Level, value = push.n_level });
        UpgradeUI.Instance.SetData(push);
        if (Client.mGameState == GameState.GameState_Fight || QuickFightManager.Instance.ReplayIsDue) FightResult.Instance.isOpenLevelUI = true;
        else if (Client.mGameState == GameState.GameState_Room) ShowLevelUpInRoom();
        CheckPlayerUpLevel(push.n_level);
    }

    /// <summary>A level that sweeps bring waits for the end of their chain.</summary>
    static void ShowLevelUpInRoom()
    {
        DungeonInfoUI.Opened?.SetExpGoldReward();
        GrimholdDungeonUI.Opened?.SetReadyFightBtnState();
        if (SweepSeries.All.Any(static series => series.IsAwaitingReply)) SaoDangResultUI.Instance.CloseWhenCall = Show;
        else if (JewelComponentUI.Opened is { IsGrabing: true } contest) contest.Fight5Callback = Show;
        else if (PVPUI.Opened is { IsGrabing: true } arena) arena.Fight5Callback = Show;
        else Show();

        static void Show() => UIManager.Instance.OpenUI(UIName.UPGRADE_UI);
    }

    public void CheckPlayerUpLevel(int mlevel)
    {
        if (mlevel == ArenaLevel && Cache.mPVPHome == null) TcpSendBuf.Instance.PVPHomeRequest();
    }

    [Receives]
    void ReceiveRefreshHero(PBRefreshHero reply)
    {
        foreach (var hero in reply.bInfo)
        {
            if (!Client.HeroData.ContainsKey(hero.hid))
            {
                Client.UpdateSPlist(hero.hid);
                if (Client.mGameState == GameState.GameState_Fight) Client.HeroOfWin = hero.hid;
            }
            Client.HeroData[hero.hid] = hero;
        }
        MainUI.Existing?.ShowLevels();
    }

    [Receives]
    void ReceiveAddPointResponse(PBAddPointResponse reply) => Client.AddPointResponse(reply);

    [Receives]
    void ReceivePBRedPointNotice(PBRedPointNotice notice)
    {
        if (notice.type == (int)RedPointChange.Show) RedPointManager.Instance.AddRedPoint(notice.index);
        else if (notice.type == (int)RedPointChange.Hide) RedPointManager.Instance.DelRedPoint(notice.index);
    }
}
